import { Signal, set, timer } from '#engine';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { MOST_PROGRESS } from '#src/framework/res/loadBehindView';
import { loadingViewInGame } from '#src/framework/startup/LoadingUIViewV2';
import { showLoadFailure } from '#src/ui/tips/refusals';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { type StoryGraph, type StoryNode, StoryNodeID } from './graph';
import { makeNodes, type Node_Base, type StoryNodes } from './nodes';
import { PreviewScene } from './PreviewScene';
import { load, loadConfig, loadRes, prepareEffects, ResourceList } from './StoryFiles';
import { StoryNoNPCUI } from './StoryNoNPCUI';
import { StoryUI } from './StoryUI';
import { StoryUI_CreateRole } from './StoryUI_CreateRole';
import { StoryUI_SelectRole } from './StoryUI_SelectRole';

declare global {
  interface Modules {
    story_m: StoryManage;
  }
}

type StoryRow = Tables['cfg_story'];
type Leave = () => Promise<void>;

/** Values of `type` in a story's row: who is hidden while it plays in the current scene. */
const hides = { leader: 1, team: 2 };
/** The start-up changes maps itself after the stories of the role creation. */
const STORIES_OF_CREATION = [25, 4];
const START_MS = 100;
const screens = ['Scenes/HudViews/RoleHUDView.scene', 'Scenes/Story/Story.scene'];

/**
 * Plays stories: trees of nodes, each of which performs one action and then starts its children. A story plays in its
 * own scene or in the current one. Start it with `startup(id)` and await `finish()` for its end.
 */
@Injectable(moduleInjector)
export class StoryManage extends Module {
  static override readonly _name = 'story_m';

  readonly StoryNodeID = StoryNodeID;
  /** The view for short dialogues. */
  readonly noNpcTalk = StoryNoNPCUI;
  /** Number of nodes of each type played since the last story ended. */
  readonly executeList = new Map<StoryNodeID, number>();

  /** Settles when the story that was started last is about to begin, or could not be loaded. */
  loading: Promise<boolean> | undefined;

  /** Dispatched when a story's first nodes have placed its figures and its camera. */
  readonly onBegin = new Signal();

  private readonly preloadStoriesMap = new Set<number>();
  private readonly store = { mapid: 0, stroyid: 0, isPlaying: false };
  private events: StoryNodes | undefined;
  private storyScene = false;
  /** The last story has left its figures in its scene, for the player to look at until the next story begins. */
  private hasLeftFigures = false;
  /** The loading screen that is shown until the story begins. */
  private cover: ViewClass | null = null;
  /** The promise shared by all callers of `finish`. */
  private ending: Promise<void> | undefined;
  private endAction: (() => void) | undefined;

  get playing(): boolean {
    return this.store.isPlaying;
  }
  /** Map id of the running story, or 0 if it plays in the current scene. */
  get mapid(): number {
    return this.store.mapid;
  }
  get isStoryScene(): boolean {
    return this.storyScene;
  }

  // ── Playing ──

  /**
   * Resolves to whether the story is about to begin. `leave` ends what goes on in the current scene. It is called behind
   * the loading screen, and only if the story has its own scene and that has arrived.
   */
  startup(id: number, leave?: Leave): Promise<boolean> {
    this.loading = this.load(id, leave);
    return this.loading;
  }

  private async load(id: number, leave?: Leave): Promise<boolean> {
    let isReady = false;
    try {
      isReady = await this.prepare(id, leave);
    } finally {
      if (!isReady) this.uncover();
    }
    return isReady;
  }

  /** Resolves when the running story ends, or immediately if there is none. */
  finish(): Promise<void> {
    if (!this.playing) return Promise.resolve();
    this.ending ??= new Promise((resolve) => {
      this.endAction = resolve;
    });
    return this.ending;
  }

  /** Plays a node, and its children when it is done. */
  parseData(node: StoryNode | undefined): void {
    if (!node) {
      ELog.e('解析数据参数为空');
      return;
    }
    if (node.type === StoryNodeID.END) {
      this.end(!!node.props.isDestroy);
      return;
    }
    if (node.type === StoryNodeID.OPENUI) {
      this.openUI(node);
      return;
    }
    const player: Node_Base | undefined = this.nodes[node.type];
    if (!player) {
      ELog.e('没有找到节点类型： ', node.type);
      return;
    }
    // Count it first, because the node may end the story immediately.
    this.executeList.set(node.type, (this.executeList.get(node.type) ?? 0) + 1);
    player.receive(node);
  }

  getNode<Type extends keyof StoryNodes>(type: Type): StoryNodes[Type] {
    return this.nodes[type];
  }

  // ── Files ──

  /**
   * Returns the stories' resources for the caller to load: models, effects and tracks; the effects alone; and the
   * scenes.
   */
  async getResList(ids: readonly number[]): Promise<[urls: string[], effects: string[], scenes: string[]]> {
    const list = new ResourceList();
    const scenes = new Set<string>();
    for (const id of ids) {
      const row = m.st.table.cfg_story.row(id);
      if (!row) continue;
      const url = row.map_id && m.st.table.cfg_map.row(row.map_id)?.mapUrl;
      if (url) scenes.add(url);
      await loadConfig(row.config_name, list);
      this.addStoryId(id);
    }
    return [list.urls, [...list.effects], [...scenes]];
  }

  /** Marks a story's files as preloaded. */
  addStoryId(id: number): void {
    this.preloadStoriesMap.add(id);
  }

  // ── Screens ──

  showMain(): Promise<StoryUI | undefined> {
    return m.uiMgr.showUI(StoryUI);
  }

  async showCreate(node: StoryNode<StoryNodeID.OPENUI>, _openParam?: unknown): Promise<void> {
    await m.uiMgr.showAndUpdateUI(StoryUI_CreateRole, node);
  }

  async showSelect(_node: StoryNode<StoryNodeID.OPENUI>, openParam: readonly number[]): Promise<void> {
    await m.uiMgr.showAndUpdateUI(StoryUI_SelectRole, openParam);
  }

  loadUI(url: string): Promise<void> {
    return load([url]);
  }

  // ── Parts ──

  private get nodes(): StoryNodes {
    this.events ??= makeNodes();
    return this.events;
  }

  /** Resolves to whether the story will begin. */
  private async prepare(id: number, leave?: Leave): Promise<boolean> {
    await this.init();
    const row = m.st.table.cfg_story.row(id);
    if (!row) {
      ELog.e('剧情表没有的ID', id);
      return false;
    }
    set(this.store, { mapid: 0, stroyid: id });
    const list = new ResourceList();
    const graph = await loadConfig(row.config_name, list);
    if (!graph) {
      showLoadFailure();
      return false;
    }
    const scene = row.map_id ? await this.openScene(row, list, leave) : m.yd3Mgr.getCurShowScene();
    if (!row.map_id) hideFigures(row, graph);
    m.battle_m.close_cameraAround();
    if (!scene) {
      ELog.e('StoryManage.startup -> 没有场景且剧情表没有场景id');
      return false;
    }
    this.store.isPlaying = true;
    if (graph.hideObjs?.hideUI) {
      m.uiMgr.hideCurShowUI();
      m.main_m.hideMainView();
    }
    await this.loadMissing(id, list);
    for (const node of Object.values(this.nodes)) node.onAwake();
    ELog.i('执行剧情', row.config_name);
    timer.once(START_MS, this, this.begin, [scene, graph]);
    return true;
  }

  private async init(): Promise<void> {
    ELog.d('story init');
    this.storyScene = false;
    await m.ecsCtrl.initECS();
    for (const view of [StoryUI, StoryUI_CreateRole]) m.uiMgr.registUI(view);
  }

  /** Resolves to null if the scene failed to load or another one was requested meanwhile. */
  private async openScene({ id, map_id }: StoryRow, list: ResourceList, leave?: Leave): Promise<BaseShowScene | null> {
    const map = m.st.table.cfg_map.row(map_id ?? 0);
    this.store.mapid = map_id ?? 0;
    if (!map?.mapUrl) return m.yd3Mgr.getCurShowScene();
    for (const storyId of map.story_id ?? []) {
      const row = m.st.table.cfg_story.row(storyId);
      if (row) await loadConfig(row.config_name, list);
      this.addStoryId(storyId);
    }
    this.storyScene = true;
    if (!STORIES_OF_CREATION.includes(id)) {
      await this.coverScreen();
      await this.loadCovered([...screens, ...list.urls, map.mapUrl]);
      if (m.resMgr.filterResUrls([map.mapUrl]).length > 0) {
        showLoadFailure();
        return null;
      }
      await leave?.();
      m.ecsCtrl.onEnterOtherMap(this.mapid);
    }
    for (const url of screens) await this.loadUI(url);
    const before = m.yd3Mgr.getCurShowScene();
    const outcome = await m.yd3Mgr.loadScene(PreviewScene, map.mapUrl, list.urls, loadingViewInGame(), true);
    const scene = outcome === 'shown' ? m.yd3Mgr.getCurShowScene() : null;
    if (!scene) return null;
    this.addStoryId(id);
    m.ecsCtrl.startECS(scene);
    if (scene !== before || !this.hasLeftFigures) setCamera(scene, false);
    prepareEffects(list);
    return scene;
  }

  /** Hides the change of scene behind a loading screen until the story begins. */
  private async coverScreen(): Promise<void> {
    this.cover ??= loadingViewInGame();
    if (this.cover) await m.uiMgr.showUI(this.cover);
  }

  private async loadCovered(urls: readonly string[]): Promise<void> {
    const { cover } = this;
    // The loading screen would close itself when its bar is full.
    await load(urls, (share) => cover && m.uiMgr.updateUI(cover, { progress: MOST_PROGRESS * share }));
  }

  private uncover(): void {
    if (this.cover) m.uiMgr.hideUI(this.cover);
    this.cover = null;
  }

  /** Even preloaded files may still be loading. */
  private async loadMissing(id: number, list: ResourceList): Promise<void> {
    if (!this.preloadStoriesMap.has(id)) ELog.w('当前剧情没有预加载过资源，开始加载剧情资源', id);
    else if (m.resMgr.filterResUrls(list.urls).length === 0) return;
    await loadRes(list);
    this.addStoryId(id);
  }

  private begin(scene: BaseShowScene, graph: StoryGraph): void {
    this.uncover();
    setCamera(scene, true);
    if (this.hasLeftFigures) this.nodes[StoryNodeID.MODEL].onDestroy();
    this.hasLeftFigures = false;
    this.parseData(graph.data);
    this.onBegin.dispatch();
  }

  private openUI(node: StoryNode<StoryNodeID.OPENUI>): void {
    const { id } = node.props;
    const row = m.st.table.cfg_uiview.row(id);
    const open = methodOf(managerOf(row?.module), row?.openfunc);
    if (row && open) {
      open(node, row.openParam);
      return;
    }
    if (row) ELog.e(`UI: ${id}, row_ui.module:${row.module}, row_ui.openfunc: ${row.openfunc}`);
    else ELog.e('没有找到UI： ', id);
    for (const next of node.child ?? []) this.parseData(next);
  }

  /**
   * The frame in which a story ends is drawn before those who await the end go on, so it still shows the story.
   */
  private end(isDestroy: boolean): void {
    queueMicrotask(() => {
      this.exit(isDestroy);
      this.store.isPlaying = false;
      this.endAction?.();
      this.endAction = undefined;
      this.ending = undefined;
      ELog.i('当前剧情已结束');
    });
  }

  private exit(isDestroy: boolean): void {
    const played = [...this.executeList.keys()];
    this.executeList.clear();
    for (const type of played) {
      const node: Node_Base | undefined = this.nodes[type as keyof StoryNodes];
      if (isDestroy) node?.onDestroy();
      else node?.onReset();
    }
    this.hasLeftFigures = !isDestroy && this.storyScene;
    StoryUI.hide();
    if (!this.storyScene && m.YMain.isLoginEnd) showFigures(m.st.table.cfg_story.row(this.store.stroyid)?.type);
    m.uiMgr.showLastCurShow();
  }
}

function hideFigures({ type }: StoryRow, { hideObjs = {} }: StoryGraph): void {
  const { ecsCtrl } = m;
  ecsCtrl.canClickMove = false;
  if (!hideObjs.hideRole) return;
  if (type === hides.team) ecsCtrl.hideSelfTeam();
  if (type !== hides.leader) return;
  ecsCtrl.hideLeader();
  if (hideObjs.hideNpc) ecsCtrl.clearMapNPCShow();
}

function showFigures(type: number | undefined): void {
  const { ecsCtrl } = m;
  if (type === hides.team) ecsCtrl.showSelfTeam();
  if (type !== hides.leader) return;
  void ecsCtrl.initMapNPC();
  void ecsCtrl.showLeader();
  ecsCtrl.canClickMove = true;
}

function setCamera(scene: BaseShowScene, isOn: boolean): void {
  const camera = scene.getCamera();
  if (camera) camera.active = isOn;
}
