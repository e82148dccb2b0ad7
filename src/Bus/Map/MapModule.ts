import { DisplayNode } from '#engine';
import { coverWhile } from '#src/Bus/Common/coverWhile';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { SingleRun } from '#src/framework/util/SingleRun';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { Map_Chapter } from './Map_Chapter';
import { Map_World } from './Map_World';
import { MapRateAwardView } from './MapRateAwardView';
import { STAGE_NAME } from './StageLayer';
import { chapterOf, currentStage, isChapterOver, pictureOf } from './stages';

declare global {
  interface Modules {
    map: MapModule;
  }
}

const { UE_ROT_SCA } = UEConst;

const OPENING = '打开地图中...';
const SMALL = 0.3;
/** Default width and height of the minimap, used if its box has no size. */
const WINDOW = 140;

/** The main-line maps: the chapter map, which is also the main screen's minimap, and the world map. */
@Injectable(moduleInjector)
export class MapModule extends Module {
  static override readonly _name = 'map';

  /** True while the stage layer is shown as the minimap, where it ignores taps. */
  isSmallMap = true;
  /** True while the advance to the next stage is animated. Fights and wait overlays are held back meanwhile. */
  tweenChapter = false;
  /** True while the field fight is running. */
  canBattleFight = false;
  /** Share of players that this player has overtaken, in ten-thousandths. */
  rank: number | undefined;
  /** True if the next chapter's unlock animation has been played. */
  isNewChapter = false;
  scaningPoint = { x: 0, y: 0 };

  private miniMap: DisplayNode | undefined;
  private miniMapBox: DisplayNode | undefined;
  private readonly scanning = new DisplayNode();
  private readonly storyStart = new SingleRun();
  private readonly fieldEntry = new SingleRun();

  override afterStart(): void {
    onceOpened(FIELD_VIEW_ID, this.onActivate, this);
  }

  /** The minimap unlocks together with the field, so the chapter view is built in advance. */
  async onActivate(): Promise<void> {
    m.uiMgr.registUI(Map_Chapter);
    m.uiMgr.registUI(Map_World);
    await m.battle_m.GetBattleId();
    await this.loadMiniMap();
  }

  // ── The large maps ──

  /**
   * Opens the chapter map, and resolves to whether it is open. Set `playsAdvance` after a won stage: then the map shows
   * the advance to the next one and takes the player back to the field.
   */
  readonly show_chapter = async (playsAdvance = false): Promise<boolean> => {
    const chapter = chapterOf(currentStage());
    const pictures = chapter ? [pictureOf(chapter)] : [];
    const missing = playsAdvance ? m.resMgr.filterResUrls([...Map_Chapter.ress, ...pictures]) : [];
    if (missing.length > 0) {
      // The battlefield has no menu, so nobody waits there for files. The next victory finds them loaded.
      void m.resMgr.loadWhole(missing);
      return false;
    }
    await m.resMgr.loadWhole(pictures);
    this.isSmallMap = false;
    return Boolean(await m.uiMgr.showAndUpdateUI(Map_Chapter, playsAdvance));
  };

  readonly hide_chapter = (): void => m.uiMgr.hideUI(Map_Chapter);

  /** Opens the world map. At the end of a chapter its story plays first. */
  readonly show_world = async (): Promise<void> => {
    const { story_m, battle_m, uiMgr } = m;
    const story = isChapterOver() && chapterOf(currentStage())?.story_id;
    const leave = async (): Promise<void> => {
      // The story takes the field's place, so the map has to be there when it ends.
      await uiMgr.loadUIAsync(Map_World, true, null, undefined, false);
      await battle_m.stopAllFieldFight();
    };
    const hasBegun = story ? await this.storyStart.run(() => story_m.startup(story, leave)) : false;
    // An earlier tap is about to begin it.
    if (hasBegun === undefined) return;
    if (!hasBegun) {
      await uiMgr.showUI(Map_World);
      return;
    }
    await story_m.finish();
    await coverWhile(OPENING, async () => {
      // The player may have gone on to the next chapter on another device.
      if (!isChapterOver() || !(await uiMgr.showUI(Map_World))) await battle_m.restartField();
    });
  };

  readonly hide_world = (): void => m.uiMgr.hideUI(Map_World);

  /** Goes to the field, or shows the unlock condition if it is still locked. */
  async gotoFieldFight(): Promise<void> {
    if (!m.funcOpen.isOpenOrExplain(FIELD_VIEW_ID)) return;
    // After a story there is no place behind the maps, so they stay until the field is there.
    await this.fieldEntry.run(async () => {
      const world = m.uiMgr.shownUI(Map_World);
      // On its usual layer it would hide the cover, and with it the sign of waiting.
      if (world) m.gLayerMgr.addNodeToLayer(world.ui, LayerType.GuideUILayer);
      await coverWhile(OPENING, () => m.battle_m.goNextChapter());
      this.hide_world();
      this.hide_chapter();
    });
  }

  /** Debug helper that shows a chest's reward. */
  async textMapAward(chestId: number): Promise<void> {
    await m.uiMgr.showAndUpdateUI(MapRateAwardView, { id: chestId });
  }

  // ── The minimap ──

  setMiniMap(layer: DisplayNode): void {
    this.miniMap = layer;
  }

  setScaningPos(x: number, y: number): void {
    this.scaningPoint = { x: x / 3, y: y / 3 };
  }

  /** Shows the minimap in a box of the main screen, if that box is visible. */
  onSmallMapShowChange(container: DisplayNode): void {
    if (this.tweenChapter) return;
    this.miniMapBox = container;
    if (!container.visible) {
      this.hideScanning();
      return;
    }
    const { miniMap } = this;
    const row = currentStage();
    if (!miniMap) void this.loadMiniMap();
    if (!miniMap || m.uiMgr.isShowing(Map_Chapter)) return;
    this.isSmallMap = true;
    if (!row) return;
    m.uiMgr.updateUI(Map_Chapter);
    const box = (container.name === 'mapBox' && container.getChildByName('miniMap')) || container;
    box.addChildAt(miniMap, 0).scale(SMALL);
    // It would be too small to read, and the main screen shows it below the minimap.
    miniMap.getChildByName(STAGE_NAME)!.visible = false;
    const [x, y] = row.pos ?? [0, 0];
    const [width, height] = [box.width || WINDOW, box.height || WINDOW];
    box.scrollRect = { x: 0, y: 0, width, height };
    miniMap.pos(-shown(x, width, miniMap.width), -shown(y, height, miniMap.height));
    this.scan(x, y);
  }

  hideScanning(): void {
    m.ueMgr.hide(UE_ROT_SCA, this.scanning);
    this.scanning.removeSelf();
  }

  /** Restores the minimap after the large map has closed. */
  returnMiniMap(): void {
    if (this.miniMapBox) this.onSmallMapShowChange(this.miniMapBox);
  }

  /** The minimap appears as soon as it is loaded. If that fails, its next refresh tries again. */
  private async loadMiniMap(): Promise<void> {
    if (await m.uiMgr.loadUIAsync(Map_Chapter, true, null, null, false)) this.returnMiniMap();
  }

  private scan(x: number, y: number): void {
    const { scanning } = this;
    this.hideScanning();
    this.miniMap?.addChild(scanning).scale(2).pos(x, y);
    m.ueMgr.show(UE_ROT_SCA, scanning, this.scaningPoint);
  }
}

/** Returns the scroll offset that centres `place` in the minimap, clamped to the image. */
const shown = (place: number, window: number, length: number): number =>
  Math.max(0, Math.min(SMALL * place - window / 2, SMALL * length - window));
