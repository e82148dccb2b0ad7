import type { Point } from '#src/battle/rules/facing';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import { EffectSprite } from '#src/d3/models/EffectSprite';
import type { BaseShowScene, ShowSceneClass } from '#src/d3/scene/BaseShowScene';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { ask, SUCCESS, tell } from '#src/framework/network/replies';
import { loadingViewInGame } from '#src/framework/startup/LoadingUIViewV2';
import { fetchMap, isFetched } from '#src/map/fetchMap';
import { MapUtitl } from '#src/map/MapUtitl';
import { EXPLORATION_MAP, MAIN_CITY_MAP } from '#src/map/mapIds';
import { SceneMsg } from '#src/proto';
import { showLoadFailure } from '#src/ui/tips/refusals';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { EMapCollider } from '../EMapCollider';
import type { EntitySync } from '../EntitySync';
import { MultiPlayerShowScene } from '../MultiPlayerShowScene';
import type { BattleWorld } from './BattleWorld';
import type { Leader } from './Leader';
import type { LeaderControl } from './LeaderControl';
import type { LeaderWalk } from './LeaderWalk';
import type { MapNpcs } from './MapNpcs';

enum EMapType {
  NONE,
  SingleSafeMap,
  MutiSafeMap,
}

/** Camera offset from the leader on single-player maps that have none of their own. */
const SINGLE_MAP_VIEW = [16, 14.3, -6.7] as const;
/** Number of map scenes kept cached for the player's return. */
const KEPT_SCENES = 3;

interface SceneOrder {
  readonly type: ShowSceneClass;
  readonly row: Tables['cfg_map'];
  readonly resources?: readonly string[] | null;
  readonly loadingView?: ViewClass | null;
}

/** Dependencies of `Maps`. */
interface MapParts {
  readonly battle: BattleWorld;
  readonly leader: Leader;
  readonly walk: LeaderWalk;
  readonly control: LeaderControl;
  readonly npcs: MapNpcs;
  readonly sync: EntitySync;
}

/** Switches the world between maps. If entries overlap, the latest wins. */
export class Maps {
  /** Undefined before the first map. The id may be 0. */
  private mapId: number | undefined;
  private mapType = EMapType.NONE;
  private readonly lastSafePosMap = new Map<number, Point>();
  /** Sequence number of the current or last map entry. */
  private entry = 0;
  /** Sequence number of the last request to enter a shared or battle map, which may still wait for its files. */
  private request = 0;
  /** Keys of the cached safe map scenes, most recent first. */
  private sceneKeys: readonly string[] = [];

  constructor(private readonly parts: MapParts) {}

  get curMapId(): number {
    return this.mapId ?? 0;
  }
  get isInSafeMap(): boolean {
    return this.mapType !== EMapType.NONE;
  }
  get isInMutiSafeMap(): boolean {
    return this.mapType === EMapType.MutiSafeMap;
  }

  /** Returns where the leader stood when it last left that map. */
  readonly getLastSafePos = (mapId: number): Point | undefined => this.lastSafePosMap.get(mapId);

  /**
   * Enters a map shared with other players. The server has to admit the player. Resolves to undefined if the player has
   * gone elsewhere or asked to enter again meanwhile.
   */
  readonly onEnterSafeMap = async (
    mapId: number,
    skipLeaveNotice = false,
    resources?: readonly string[] | null,
    bornPosition?: Point | null,
    isQuiet = false,
  ): Promise<boolean | undefined> => {
    const row = this.rowToEnter(mapId);
    if (!row) return false;
    const { battle, leader, npcs, sync } = this.parts;
    const before = this.entry;
    const request = ++this.request;
    const isReplaced = (): boolean => before !== this.entry || request !== this.request;
    const isFetched = await this.fetchToEnter(mapId, loadingViewInGame());
    if (isReplaced()) return undefined;
    if (!isFetched) return false;
    if (!skipLeaveNotice) leaveSharedMap();
    sync.initListenSync();
    sync.unActiveInMap();
    const team = leader.fetchTeam();
    await showWait('联系霾隙抵抗组织总部中...');
    // Do not ask the server to enter if the player has gone elsewhere meanwhile.
    const code = isReplaced() ? undefined : await askToEnter(mapId);
    if (code !== SUCCESS || isReplaced()) {
      m.YMain.hideChangeWait();
      if (code === undefined || isReplaced()) return undefined;
      this.refuse(mapId, code, isQuiet);
      if (this.isInMutiSafeMap) this.stay();
      return false;
    }
    // The server expects newcomers at the spawn point.
    if (bornPosition) sync.reportPos(bornPosition);
    m.YMain.updateWaitViewContent('打开地图中...');
    const entry = await this.leaveForSafeMap(EMapType.MutiSafeMap);
    m.YMain.updateWaitViewContent('开始加载场景...');
    m.YMain.hideChangeWait();
    const scene = await this.openSafeMap(entry, mapId, { row, resources, loadingView: loadingViewInGame() });
    if (!scene) return entry === this.entry ? false : undefined;

    battle.renderSys.enableCollider(tappableOn(this.curMapId));
    // Before the leader is built, the camera has nobody to follow and may look at a wall.
    if (team) await showWait('开始加载场景...');
    this.startCamera();
    await npcs.initMapNPC();
    if (entry === this.entry) await leader.showLeader(team);
    if (team) m.YMain.hideChangeWait();
    if (entry !== this.entry) return undefined;
    this.placeLeader(bornPosition ?? scene.getSelfBornPoint());
    sync.startPlayerUpdateLoop();
    sync.activeInMap();
    this.startControl();
    return true;
  };

  /** Enters a single-player map. Resolves to undefined if the player has gone elsewhere meanwhile. */
  readonly onEnterSingleMap = async (mapId: number, bornPosition?: Point | null): Promise<boolean | undefined> => {
    const row = this.rowToEnter(mapId);
    if (!row) return false;
    const isFetched = await this.fetchToEnter(mapId, loadingViewInGame());
    if (!isFetched) return isFetched;
    leaveSharedMap();
    await showWait('打开地图中...');
    const entry = await this.leaveForSafeMap(EMapType.SingleSafeMap);
    m.YMain.updateWaitViewContent('开始加载场景...');
    m.YMain.hideChangeWait();
    const [resources, effects = []] = await storyFiles(row);
    const scene = await this.openSafeMap(entry, mapId, { row, resources, loadingView: loadingViewInGame() });
    if (!scene) return entry === this.entry ? false : undefined;

    prepareEffects(effects);
    await showWait('初始化场景1/4');
    this.parts.battle.renderSys.enableCollider(EMapCollider.npc);
    cameraScriptOf(scene)?.setFollowLerp(row.position ?? SINGLE_MAP_VIEW);
    this.startCamera();
    m.YMain.updateWaitViewContent('初始化场景2/4');
    const { leader, npcs } = this.parts;
    if (entry === this.entry) await npcs.initMapNPC();
    m.YMain.updateWaitViewContent('初始化场景3/4');
    if (entry === this.entry) await leader.showLeader();
    m.YMain.hideChangeWait();
    if (entry !== this.entry) return undefined;
    this.placeLeader(bornPosition ?? scene.getSelfBornPoint());
    this.startControl();
    return true;
  };

  /**
   * Enters a battle map, where the caller places its fighters. Resolves to null if the scene was not shown. If the map's
   * files don't arrive, the player stays on the current map. `_showLoading` has no effect: no loading screen shows.
   */
  readonly onEnterBattleMap = async (
    type: ShowSceneClass,
    mapId: number,
    _showLoading = true,
    resources?: readonly string[] | null,
  ): Promise<BaseShowScene | null> => {
    const row = mapRow(mapId);
    if (!row) return null;
    if (!isFetched(mapId)) {
      const request = ++this.request;
      if (!(await this.fetchToEnter(mapId, null)) || request !== this.request) return null;
    }
    this.onEnterOtherMap(mapId);
    const { entry } = this;
    const [storyResources = [], effects = []] = await storyFiles(row);
    const stunts = m.battle_m.blackScreenPreloadRess;
    const files = [...(resources ?? []), ...storyResources, ...stunts];
    const scene = await this.loadScene(entry, { type, row, resources: files });
    if (!scene) return null;
    prepareEffects(effects);
    this.parts.battle.startECS(scene);
    return scene;
  };

  /** Enters the exploration map. It uses no entities, so the world is paused. */
  readonly onEnterSkarnMap = async (): Promise<BaseShowScene | null> => {
    const row = this.rowToEnter(EXPLORATION_MAP);
    const type = m.skarnvel_m?.sceneClass;
    if (!row || !type || !(await this.fetchToEnter(row.id, loadingViewInGame()))) return null;
    this.leave();
    this.setMapId(EXPLORATION_MAP);
    const scene = await this.loadScene(this.entry, { type, row, loadingView: loadingViewInGame() });
    if (scene) this.parts.battle.stopECS();
    return scene;
  };

  /** Enters a map whose scene the caller loads. */
  readonly onEnterOtherMap = (mapId: number): void => {
    leaveSharedMap();
    this.leave();
    this.setMapId(mapId);
    this.parts.control.canClickMove = false;
  };

  readonly onLeaveSafeMap = (): void => {
    const { battle, leader, walk, control, npcs, sync } = this.parts;
    this.entry++;
    battle.stopECS();
    control.stopLeaderCtrl();
    sync.unActiveInMap();
    sync.stopPlayerUpdateLoop();
    sync.stopPosSyncLoop();
    npcs.clearMapNPCShow();
    leader.hideLeader();
    sync.clearOtherPlayerShow();
    const at = leader.getLeaderPos();
    if (at) this.lastSafePosMap.set(this.curMapId, at);
    this.mapType = EMapType.NONE;
    walk.forgetGoal();
  };

  /** Returns undefined for the current map, and for an unknown map, which is logged. */
  private rowToEnter(mapId: number): Tables['cfg_map'] | undefined {
    return mapId === this.mapId ? undefined : mapRow(mapId);
  }

  /** Returns whether the map can be entered now, or undefined if the player has gone elsewhere meanwhile. */
  private async fetchToEnter(mapId: number, loadingView: ViewClass | null): Promise<boolean | undefined> {
    const before = this.entry;
    const isLoaded = await fetchMap(mapId, loadingView);
    if (!isLoaded) showLoadFailure();
    return before === this.entry ? isLoaded : undefined;
  }

  private refuse(mapId: number, code: number, isQuiet: boolean): void {
    if (!isQuiet) {
      ELog.e(`跳转场景失败:${mapId}`);
      m.netMgr.showNetError(code, [], SceneMsg.enter);
    }
    ELog.e(`【进入场景】失败${m.netMgr.getErrByCode(code) ?? ''}`);
  }

  /** After a refused entry. The server has been told that the player left, so the others no longer see them. */
  private stay(): void {
    const { leader, sync } = this.parts;
    tell(SceneMsg.enter, { map_id: this.curMapId });
    const at = leader.getLeaderPos();
    if (at) sync.reportPos(at);
    sync.activeInMap();
  }

  private leave(): void {
    if (this.isInSafeMap) this.onLeaveSafeMap();
    else this.entry++;
  }

  private async leaveForSafeMap(type: EMapType): Promise<number> {
    this.leave();
    const { entry } = this;
    if (m.battle_m.isInField || m.battle_m.isFightBeginning) {
      m.battle_m.hide();
      await m.battle_m.stopAllFieldFight();
    }
    if (entry === this.entry) this.mapType = type;
    return entry;
  }

  private async openSafeMap(
    entry: number,
    mapId: number,
    order: Omit<SceneOrder, 'type'>,
  ): Promise<MultiPlayerShowScene | null> {
    const scene = await this.loadScene(entry, { ...order, type: MultiPlayerShowScene });
    if (!(scene instanceof MultiPlayerShowScene)) return null;
    this.keep(scene);
    this.parts.battle.startECS(scene);
    scene.initMap(mapId);
    this.setMapId(scene.mapId);
    cameraScriptOf(scene)?.setFollowLerpByMapId(mapId);
    return scene;
  }

  /** Locks the scene, so that it is only hidden on leaving and shows immediately on return. */
  private keep(scene: MultiPlayerShowScene): void {
    scene.lock = true;
    const { name } = scene.node;
    const keys = [name, ...this.sceneKeys.filter((key) => key !== name)];
    for (const key of keys.splice(KEPT_SCENES)) m.yd3Mgr.destroySceneCtrl(key);
    this.sceneKeys = keys;
  }

  /**
   * Resolves to null if the load failed or another map was requested meanwhile. After a failure any map can be entered.
   */
  private async loadScene(
    entry: number,
    { type, row, resources, loadingView }: SceneOrder,
  ): Promise<BaseShowScene | null> {
    await m.ecsCtrl.initECS();
    if (entry !== this.entry) return null;
    const outcome = await m.yd3Mgr.loadScene(type, row.mapUrl, resources, loadingView, true);
    if (entry !== this.entry) return null;
    if (outcome === 'shown') return m.yd3Mgr.getCurShowScene();
    if (outcome === 'failed') showLoadFailure();
    this.mapType = EMapType.NONE;
    this.mapId = undefined;
    return null;
  }

  private setMapId(mapId: number): void {
    this.mapId = mapId;
    SoundPlayer.ins().updateBGM();
  }

  private startCamera(): void {
    const { renderSys } = this.parts.battle;
    renderSys.startUpdateCam();
    renderSys.update(0);
  }

  /** Places the leader at ground height. */
  private placeLeader(point: Point | undefined): void {
    const { leader, battle } = this.parts;
    const scene = battle.curScene?.getD3Scene();
    if (point) leader.put(point, (scene && MapUtitl.ins.getHeight(this.curMapId, scene, point)) ?? undefined);
  }

  private startControl(): void {
    const { control, walk } = this.parts;
    control.canClickMove = true;
    void control.startLeaderCtrl();
    walk.isInPlayerCtrl = false;
  }
}

function mapRow(mapId: number): Tables['cfg_map'] | undefined {
  const row = m.st.table.cfg_map.row(mapId);
  if (!row) ELog.e(`场景不存在:${mapId}`);
  return row;
}

const leaveSharedMap = (): void => tell(SceneMsg.leave, {});

/**
 * Returns the server's result code, or undefined if a login leads the player into a fight. After another device has played,
 * the login refuses what was wanted before. Whoever was on the way home still goes there.
 */
async function askToEnter(mapId: number): Promise<number | undefined> {
  const { result } = (await ask(SceneMsg.enter, { map_id: mapId })).res;
  if (result === SUCCESS || !m.YMain.isLoggingIn) return result;
  await new Promise<void>((done) => m.gEventMgr.once(RECONNECTED_EVENT, done));
  if (m.YMain.isReconnect) return undefined;
  return mapId === MAIN_CITY_MAP ? askToEnter(mapId) : result;
}

async function showWait(text: string): Promise<void> {
  await m.YMain.showChangeWait();
  m.YMain.updateWaitViewContent(text);
}

/** Taps on other players do something only in the city and in the guild's camp. */
function tappableOn(mapId: number): number {
  if (mapId === MAIN_CITY_MAP) return EMapCollider.npc | EMapCollider.playerTitle;
  return mapId === GUILD_CAMP_MAP ? EMapCollider.all : EMapCollider.npc | EMapCollider.boss;
}

/** Returns the models and effects of the stories that play on a map. */
async function storyFiles({ story_id }: Tables['cfg_map']): Promise<readonly (readonly string[])[]> {
  return story_id?.length ? await m.story_m.getResList(story_id) : [];
}

function prepareEffects(effects: readonly string[]): void {
  if (effects.length > 0) m.yd3Mgr.preCreateD3Sprite(effects, 1, EffectSprite);
}

function cameraScriptOf(scene: BaseShowScene): CameraFollowScript | undefined {
  const camera = scene.getCamera();
  return camera ? addCompTo(camera, CameraFollowScript) : undefined;
}
