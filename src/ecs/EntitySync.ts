/*
 * Server pushes fill a roster of the roles on the map, and the roster is turned into entities
 * around the leader. The roster is updated even while the map is inactive, so activating it can
 * build the players from the latest data. Entities move between a shown and a hidden map, and the
 * hidden one is trimmed to a limit. Two timer loops run beside this: one sends the leader's
 * position, the other brings in players who are near and applies the crowd limit. Register the
 * pushes before the map becomes active, or the roster is still empty then.
 */
import { set, timer } from '#engine';
import { titlePathOf } from '#src/battle/fighterConfigs';
import type { PlayerLook } from '#src/battle/rules/FighterConfig';
import { type Point, setRotation } from '#src/battle/rules/facing';
import { onPush } from '#src/framework/network/onPush';
import { tell } from '#src/framework/network/replies';
import { MapUtitl } from '#src/map/MapUtitl';
import {
  type Id,
  type Pt_pos,
  type Pt_SenceRole,
  type Pt_SenRoleMsg,
  type Sc_10130002,
  type Sc_10130004,
  type Sc_10130006,
  SceneMsg,
} from '#src/proto';
import { destroyFigure } from './control/destroyFigure';
import type { Leader } from './control/Leader';
import { buildPlayerEntity } from './control/playerFigure';
import { EAFCompType, type Entity, MovementSystem, ROLE_STATE, RoleInfoComp, RoleStateComp } from './core';
import { ModelShowComp } from './ModelShowComp';

const SYNC_MS = 100;
/** Frames between two checks of the player count. */
const COUNT_FRAMES = 5;
/**
 * Entities past this count stay in `canShowOtherPlayers` and still follow their moves; they are
 * merely flagged with `unableShow`.
 */
const CROWD = 6;
/** View range from the leader, in cells along each axis. */
const SEE_RANGE = 10;
/** Smallest squared distance that counts as a move. */
const SMALLEST_STEP = 0.3;
const DEFAULT_SPEED = 10;
/** How many hidden players are kept for their return. In a busy city new ones come for hours. */
const KEPT = 30;

/** Syncs a shared map: shows the other players and sends the leader's moves. Entities are reused. */
export class EntitySync {
  /**
   * A player is in this map or in `unShowOtherPlayers`, never in both. Its insertion order decides
   * who falls within the crowd limit.
   */
  private readonly canShowOtherPlayers = new Map<Id, Entity>();
  /**
   * Ordered by the time of hiding, oldest first, because an entry is deleted on return and added
   * at the end when hidden again. `forgetLongestGone` relies on this.
   */
  private readonly unShowOtherPlayers = new Map<Id, Entity>();
  /** Everybody on the map, kept current while it is still loading. */
  private readonly sceneRoles = new Map<Id, Pt_SenceRole>();
  private isInitListenSync = false;
  private isInMap = false;
  /**
   * The exact position, not the cell that was sent. `reportPos` stores the object it is given, so
   * a caller must not change that point afterwards, or the loop would see no move.
   */
  private lastSyncPos: Point = { x: 0, y: 0 };

  constructor(private readonly leader: Leader) {}

  initListenSync(): void {
    if (this.isInitListenSync) return;
    this.isInitListenSync = true;
    onPush(SceneMsg.players, (data) => this.onSceneRoles(data));
    onPush(SceneMsg.move, (data) => this.onOtherMoveOrCross(data));
    onPush(SceneMsg.playerLeft, (data) => this.onLeave(data));
  }

  activeInMap(): void {
    this.isInMap = true;
    this.refreshEntity();
  }

  unActiveInMap(): void {
    this.isInMap = false;
  }

  /** Rebuilds the other players. */
  readonly refreshEntity = (): void => {
    if (!this.isInMap) return;
    // The shown players go to the hidden map first and are taken back from there, so trimming has
    // to wait until the loop is done. With 40 players shown and still on the map, trimming earlier
    // would destroy 10 entities that are about to be reused.
    this.clearOtherPlayerShow();
    for (const role of this.sceneRoles.values()) this.onPlayerInfoUpdate(role);
    this.forgetLongestGone();
  };

  clearOtherPlayerShow(): void {
    for (const uid of [...this.canShowOtherPlayers.keys()]) this.freeOtherPlayer(uid);
  }

  // ── Leader position ──

  startPosSyncLoop(): void {
    timer.loop(SYNC_MS, this, this.posSyncLoop);
  }

  stopPosSyncLoop(): void {
    timer.clear(this, this.posSyncLoop);
  }

  private posSyncLoop(): void {
    const at = this.leader.getLeaderPos();
    if (!at || (at.x === this.lastSyncPos.x && at.y === this.lastSyncPos.y)) return;
    this.reportPos(at);
  }

  reportPos(at: Point): void {
    // Client x is the negated map x, so the sign is dropped: (-12.7, 8.2) is sent as cell (12, 8).
    const cell = { x: Math.floor(Math.abs(at.x)), y: Math.floor(Math.abs(at.y)) };
    // Of the steps that wait for a lost connection, only the last one counts.
    if (!m.netMgr.isConnected) m.netMgr.abandon(SceneMsg.move);
    tell(SceneMsg.move, cell);
    ELog.i(`发送位置:x:${cell.x},y:${cell.y}`);
    this.lastSyncPos = at;
  }

  // ── Crowd limit ──

  startPlayerUpdateLoop(): void {
    timer.frameLoop(COUNT_FRAMES, this, this.updateShowLoop);
  }

  stopPlayerUpdateLoop(): void {
    timer.clear(this, this.updateShowLoop);
  }

  /** Marks the players beyond the crowd limit as not to be shown. */
  private updateShowLoop(): void {
    this.showWhoIsNear();
    let count = 0;
    for (const entity of this.canShowOtherPlayers.values()) {
      // Of eight entities, those counted 0 to 5 are allowed and 6 and 7 are not. The flag is set
      // anew on each pass, so a later player moves up when an earlier one is hidden.
      const state = entity[EAFCompType.RoleState];
      if (state) state.unableShow = count >= CROWD;
      count++;
    }
  }

  /** Shows hidden players whom the leader has approached. The server sends nothing of those who stand still. */
  private showWhoIsNear(): void {
    if (!this.isInMap) return;
    for (const role of this.sceneRoles.values()) {
      const isHidden = role.uid !== m.YMain.plyId && !this.canShowOtherPlayers.has(role.uid);
      if (isHidden && !this.checkIsLeaveSeeRange(role)) this.onPlayerInfoUpdate(role);
    }
  }

  // ── Server pushes ──

  private onSceneRoles(data: Sc_10130002): void {
    ELog.w('~~~~有玩家信息改变了~~~~~~~', data);
    this.sceneRoles.clear();
    for (const role of data.sence_roles) this.sceneRoles.set(role.uid, role);
    // Does nothing while the map is inactive; `activeInMap` then builds the entities from the
    // stored roles.
    this.refreshEntity();
  }

  private onOtherMoveOrCross(data: Sc_10130004): void {
    if (data.pos) {
      this.onMove(data.pos);
    } else if (data.sence_role) {
      ELog.w('~~~~有人跨区了~~~~~~~', data);
      this.sceneRoles.set(data.sence_role.uid, data.sence_role);
      if (this.isInMap) this.onPlayerInfoUpdate(data.sence_role);
    }
  }

  private onLeave(data: Sc_10130006): void {
    // The player's own role stays in the roster, where `dressLeader` looks for it.
    if (data.uid === m.YMain.plyId) return;
    ELog.w('~~~~有人离开场景了~~~~~~~', data);
    this.sceneRoles.delete(data.uid);
    this.freeOtherPlayer(data.uid);
    this.forgetLongestGone();
  }

  /** A player who was out of range may walk into it. */
  private onMove({ uid, x, y }: Pt_pos): void {
    const role = this.sceneRoles.get(uid);
    // Range checks and rebuilds read the position from the roster, so it is updated for hidden
    // players and on an inactive map too.
    if (role) set(role, { x, y });
    if (!this.isInMap) return;
    if (this.canShowOtherPlayers.has(uid)) this.onPlayerPosUpdate({ uid, x, y });
    else if (role && !this.checkIsLeaveSeeRange(role)) this.onPlayerInfoUpdate(role);
  }

  private onPlayerPosUpdate(pos: Pt_pos): void {
    const entity = this.canShowOtherPlayers.get(pos.uid);
    const transform = entity?.[EAFCompType.Transform];
    if (!entity || !transform) return;
    const target = MapUtitl.ins.getClientPosByMapPos({ x: pos.x, y: pos.y });
    // The limit is squared: a shift of 0.5 gives 0.25 and is ignored, while a whole unit gives 1
    // and starts a move.
    if ((transform.x - target.x) ** 2 + (transform.y - target.y) ** 2 < SMALLEST_STEP) return;
    MovementSystem.setLookTarMove(entity, target);
    setRotation(transform, target);
  }

  private onPlayerInfoUpdate(role: Pt_SenceRole): void {
    const { uid, role_info } = role;
    // `screenPlayer` holds back the other players, while the leader is dressed regardless of it.
    if (uid === m.YMain.plyId) this.updateLeader(uid, role_info);
    else if (!m.setting_m.screenPlayer) this.updateOther(role);
  }

  /** Gives a rebuilt leader the looks that the server has sent for the player, such as the mount. */
  dressLeader(): void {
    const role = this.isInMap && this.sceneRoles.get(m.YMain.plyId);
    if (role) this.updateLeader(role.uid, role.role_info);
  }

  private updateLeader(uid: Id, info: Pt_SenRoleMsg | null): void {
    const entity = this.leader.getLeader();
    if (!entity || !info) return;
    RoleInfoComp.updatePet(entity, info.pet);
    dress(entity, lookOf(uid, info));
    RoleInfoComp.updateRide(entity, info.ride_id);
  }

  private updateOther(role: Pt_SenceRole): void {
    const { uid, role_info: info } = role;
    const shown = this.canShowOtherPlayers.get(uid);
    if (shown) {
      // Checked here for a player who is already shown; for a hidden one `onMove` and
      // `showWhoIsNear` check before they come here.
      if (this.checkIsLeaveSeeRange(role)) {
        this.freeOtherPlayer(uid);
      } else {
        this.onPlayerPosUpdate(role);
        if (info) dress(shown, lookOf(uid, info));
      }
    }
    const entity = shown ?? this.showOther(role);
    if (entity && info) RoleInfoComp.updateRide(entity, info.ride_id);
  }

  /** Reuses or creates the player's entity. It stands at its cell's corner until its first move. */
  private showOther({ uid, x, y, role_info }: Pt_SenceRole): Entity | undefined {
    const look = role_info && lookOf(uid, role_info);
    const place = { x: -x, y };
    const known = this.unShowOtherPlayers.get(uid);
    const entity = known ?? (look ? buildPlayerEntity(look, place) : undefined);
    if (!entity) return undefined;
    this.unShowOtherPlayers.delete(uid);
    this.canShowOtherPlayers.set(uid, entity);
    RoleStateComp.enableShowEntity(m.ecsCtrl.world, [entity]);
    RoleStateComp.setEntityStateType(entity, ROLE_STATE.SAFE);
    MovementSystem.resetEntityMotionAndTrans(entity, place);
    // A new entity was already built from `look`; a reused one may still wear an older one.
    if (known && look) dress(known, look);
    return entity;
  }

  /**
   * Without a leader position a player counts as in range. With the leader at x = -12.5, cell 22
   * is 9.5 away and seen, while cell 23 is 10.5 away and not.
   */
  private checkIsLeaveSeeRange({ x, y }: Pt_SenceRole): boolean {
    const at = this.leader.getLeaderPos();
    if (!at) return false;
    return Math.abs(x - Math.abs(at.x)) > SEE_RANGE || Math.abs(y - Math.abs(at.y)) > SEE_RANGE;
  }

  private freeOtherPlayer(uid: Id): void {
    const entity = this.canShowOtherPlayers.get(uid);
    if (!entity) return;
    RoleStateComp.unableShowEntity(m.ecsCtrl.world, [entity]);
    this.canShowOtherPlayers.delete(uid);
    this.unShowOtherPlayers.set(uid, entity);
    RoleInfoComp.refreshLooks(entity);
  }

  private forgetLongestGone(): void {
    const { unShowOtherPlayers } = this;
    for (const [uid, entity] of unShowOtherPlayers) {
      // Map iteration starts at the oldest entry and allows deletion on the way. With 33 hidden
      // players, three are destroyed and the loop ends at 30.
      if (unShowOtherPlayers.size <= KEPT) return;
      unShowOtherPlayers.delete(uid);
      destroyFigure(entity);
    }
  }
}

function dress(entity: Entity, look: PlayerLook): void {
  RoleInfoComp.updateShowInfo(entity, look);
  ModelShowComp.updateModel(entity, look);
}

function lookOf(uid: Id, info: Pt_SenRoleMsg): PlayerLook {
  return {
    uid,
    heroId: info.hero_id,
    clasId: info.hero_id,
    heroName: info.nickname,
    lvl: info.hero_lv,
    title: titlePathOf(info.title_id),
    orgName: '',
    move_speed: info.move_speed || DEFAULT_SPEED,
    geneUnlockId: m.gene_m.getGeneUnlockID(info.hero_id, info.gene_lv),
    wingId: info.wing ? `${info.wing}` : '',
    fashionId: info.fashion_id,
    fashionColor: info.fashion_color,
    rank: info.military_lv,
    footId: info.foot_id,
  };
}
