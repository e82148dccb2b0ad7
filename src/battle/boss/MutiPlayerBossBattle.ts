import { maxBy, sample } from 'es-toolkit';
import { STEP_MS } from '#src/config/units';
import { destroyFigure } from '#src/ecs/control/destroyFigure';
import {
  CampType,
  EAFCompType,
  type ECSWorld,
  type Entity,
  FighterUIType,
  MovementSystem,
  NODE,
  ROLE_STATE,
  RoleStateComp,
} from '#src/ecs/core';
import type { Id } from '#src/proto';
import { AutoFightAI } from '../rules/AutoFightAI';
import { BuffProcceser } from '../rules/BuffProcceser';
import { CollisionUtil } from '../rules/CollisionUtil';
import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import { SkillProcceser } from '../rules/SkillProcceser';
import { BossBattle, DROP_HEIGHT } from './BossBattle';
import { entryOf, type PlayerEntry, type PlayerRecord, playerFighter } from './playerFighter';

const PLAYER_LIMIT = '57';
const DEFAULT_LIMIT = 5;

/** A boss fight shared by many players, who can join and leave. The boss's HP comes from the server. */
export class MutiPlayerBossBattle extends BossBattle {
  readonly otherPlayerMap = new Map<Id, Entity>();
  otherBornPoints: readonly Point[] = [];
  /** Number of players shown in this fight so far. Leaving does not free a slot. */
  playerCount = 0;
  maxPlayerCount = DEFAULT_LIMIT;
  /** Whether the HP of the player's heroes also comes from the server. */
  svrUpdateHp = false;
  roundCount = 0;
  /** Players who joined before the fight was set up. */
  private readonly cachedPlayers = new Map<Id, PlayerEntry>();

  async startFight(mapId: number, monsterId: number, svrUpdateHp = false): Promise<void> {
    this.endLast();
    this.playerCount = 0;
    this.maxPlayerCount = Number(m.st.generalCfgItem(PLAYER_LIMIT)?.value) || DEFAULT_LIMIT;
    this.svrUpdateHp = svrUpdateHp;
    const isThere = await this.enter(mapId, monsterId);
    this.otherBornPoints = this.d3Scene?.getOtherBornPoint() ?? [];
    this.isReady = isThere;
  }

  override get isReady(): boolean {
    return super.isReady;
  }
  override set isReady(isReady: boolean) {
    super.isReady = isReady;
    const players = [...this.cachedPlayers.values()];
    this.cachedPlayers.clear();
    if (isReady && !this.isStop) this.onPlayerEnter(players);
  }

  override initSelfTeam(_showType: FighterUIType, lookAt: Point): void {
    const showType = this.svrUpdateHp ? FighterUIType.UN_UPDATE_HP : FighterUIType.NORMAL;
    const points = this.d3Scene?.getStandPoints() ?? [];
    this.walkIn(showType, lookAt, points, (hero) => RoleStateComp.setEntityStateType(hero, ROLE_STATE.FIGHT));
  }

  // ── The fight ──

  override startFightLoop(team: readonly Entity[]): void {
    this.roundCount = 0;
    const { bossEntity, otherPlayerMap } = this;
    const { world } = m.ecsCtrl;
    if (bossEntity) this.steps.start(() => this.fightLoop(team, otherPlayerMap, bossEntity, world));
  }

  fightLoop(team: readonly Entity[], others: ReadonlyMap<Id, Entity>, boss: Entity, world: ECSWorld): void {
    // Other players' hits are only for show.
    const resolving = [...team, boss];
    const living = [...resolving, ...others.values()].filter((entity) => isAlive(entity) && !awaitsModel(entity));
    for (const entity of living) {
      BuffProcceser.dealBuffTime(entity, living);
      SkillProcceser.coolSkillCd(entity, STEP_MS, living);
      SkillProcceser.subSkillHitDelay(entity, STEP_MS);
    }
    AutoFightAI.oneLocalRoundFight(living, world, this.roundCount);
    this.roundCount++;
    AutoFightAI.dealSkillHit(resolving, world, resolving);
  }

  // ── Other players ──

  onPlayerEnter(players: readonly PlayerEntry[]): void {
    for (const player of players) {
      const { play_id } = player;
      if (!this.isReady) {
        if (!this.cachedPlayers.has(play_id)) this.cachedPlayers.set(play_id, player);
      } else if (play_id !== m.YMain.plyId && !this.otherPlayerMap.has(play_id)) {
        if (!this.addPlayer(player)) ELog.w('玩家数量已达上限,不创建显示');
      }
    }
  }

  onPlayerExit(playerId: Id): void {
    this.cachedPlayers.delete(playerId);
    if (playerId !== m.YMain.plyId) this.onOtherPlayerLeave(playerId);
  }

  /** Applies the server's push: the player's team and all other players by id. Anyone missing from it has left. */
  onPlayerUpdate(self: PlayerRecord | null | undefined, others: ReadonlyMap<Id, PlayerRecord>): void {
    if (self) this.onSelfTeamUpdate(self);
    for (const id of [...this.otherPlayerMap.keys()]) if (!others.has(id)) this.onOtherPlayerLeave(id);
    for (const [id, player] of others) {
      const entity = this.otherPlayerMap.get(id);
      if (entity) {
        followLife(entity, Number(player.role_now_hp));
        continue;
      }
      const entry = entryOf(player);
      if (entry) this.addPlayer(entry, Number(player.role_init_hp));
    }
  }

  private addPlayer(player: PlayerEntry, maxHp?: number): boolean {
    const entity = this.createPlayerEntity(player, maxHp);
    if (!entity) return false;
    this.otherPlayerMap.set(player.play_id, entity);
    this.showOtherPlayer(entity);
    return true;
  }

  createPlayerEntity(player: PlayerEntry, maxHp?: number): Entity | undefined {
    if (this.playerCount >= this.maxPlayerCount) return undefined;
    this.playerCount++;
    const config = playerFighter(player, maxHp || undefined);
    const { createHeroFighter, world } = m.ecsCtrl;
    return config && createHeroFighter(CampType.Own, config, world, FighterUIType.NORMAL);
  }

  showOtherPlayer(entity: Entity): void {
    const { world, getSelfTeam } = m.ecsCtrl;
    RoleStateComp.enableShowEntity(world, [entity]);
    MovementSystem.resetEntityMotionAndTrans(entity, this.pointForGuest(entity), DROP_HEIGHT);
    RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
    // Fighters of the player's camp are added to the player's team automatically.
    const team = getSelfTeam();
    const at = team.indexOf(entity);
    if (at >= 0) team.splice(at, 1);
  }

  /** A random born point where nobody stands or is about to, or else the one with the most room. */
  private pointForGuest(guest: Entity): Point {
    const others = [...m.ecsCtrl.getSelfTeam(), ...this.otherPlayerMap.values()].filter((other) => other !== guest);
    const radius = guest[EAFCompType.Motion]?.collisionRadius ?? 0;
    const roomAt = (pos: Point): number =>
      Math.min(...others.map((other) => CollisionUtil.getDisPow(pos, other[EAFCompType.MotionCtrl]!.targetPos)));
    const free = this.otherBornPoints.filter((pos) => !MoveAI.isTaken({ pos, radius }, others));
    return sample(free) ?? maxBy([...this.otherBornPoints], roomAt) ?? { x: 0, y: 0 };
  }

  onOtherPlayerLeave(playerId: Id): void {
    const entity = this.otherPlayerMap.get(playerId);
    if (entity) destroyFigure(entity);
    this.otherPlayerMap.delete(playerId);
  }

  // ── End ──

  protected override end(): void {
    super.end();
    this.svrUpdateHp = false;
    this.playerCount = 0;
  }

  override clearScene(): void {
    super.clearScene();
    for (const id of [...this.otherPlayerMap.keys()]) this.onOtherPlayerLeave(id);
  }
}

const isAlive = (entity: Entity): boolean => entity[EAFCompType.Fighter]?.isDead === false;

/** Models of other players and their summons load during the fight. Until then they have no animation to attack with. */
const awaitsModel = (entity: Entity): boolean => !!entity[EAFCompType.ModelShowComp]?.enabled && !entity[NODE];

/** Shows a dead fighter's death, or revives it if the server reports HP again. Living fighters are left alone. */
function followLife(entity: Entity, hp: number): void {
  if (isAlive(entity)) return;
  if (hp > 0) RoleStateComp.setFighterLife(entity, ROLE_STATE.FIGHT);
  else RoleStateComp.setFighterShowDead(entity);
}
