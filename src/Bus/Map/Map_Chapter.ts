/*
 * Shows the stages of the current chapter with the player's progress, and plays the advance after
 * a win. One node tree serves as this panel's content and as the main screen's minimap, so showing
 * and hiding the panel moves it to and fro, and updates reach it in either place. An update
 * compares the current stage with the stored one: a new chapter is laid out afresh, a mere move
 * puts the progress at rest, and a win runs chest, line and the return to the field.
 * `m.map.tweenChapter` marks a running advance.
 */
import { set } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { ChapterMapUI } from '#src/ui/scenes/Map/ChapterMapUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { MapRateAwardView } from './MapRateAwardView';
import { MapRateDetailView } from './MapRateDetailView';
import { StageAdvance } from './StageAdvance';
import { LIGHT_OFFSET, STAGE_NAME, StageLayer } from './StageLayer';
import { restMarker } from './StageMarker';
import { chapterOf, currentStage, isChapterOver, pictureOf, type StageRow } from './stages';

const { UE_CHAPTER_DOT } = UEConst;

const NODES_X = 100;
/** Margin to the right of the last stage. */
const RIGHT_MARGIN = 150;
const NARROWEST = 750;
/** Distance from the panel's left edge to the highlight of the current stage. */
const LIGHT_X = 233;

/** The map of the current chapter, with its stages and the player's progress. */
export class Map_Chapter extends UIPanel<ChapterMapUI> {
  static readonly _name = 'Map_ChapterUIView';
  static readonly ress = ChapterMapUI.ress;
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  /** The chapter and stage that were laid out last. */
  readonly store = { chapterid: 0, battleid: 0 };
  private stages!: StageLayer;
  private advance!: StageAdvance;

  override afterInit(): void {
    const ui = new ChapterMapUI();
    this.ui = ui;
    this.stages = new StageLayer(ui.nodes, (id, state) => this.openChest(id, state));
    this.advance = new StageAdvance({ layer: this.stages, panel: ui.map_panel, fire: ui.mapfire });
    m.map.setMiniMap(ui.nodes);
    EngineUtil.bindClickEvent(ui.btn_close, m.map.hide_chapter);
    EngineUtil.bindClickEvent(ui.btn_world, m.map.show_world);
    EngineUtil.bindClickEvent(ui.label_rank, this.showRanking, this);
  }

  override onLanguage(): void {
    const { btn_normal, btn_elite, mWorld, mProgress } = this.ui;
    // The text is a comma-separated list whose first two parts are skipped: "a,b,c,d" gives "c"
    // and "d".
    const [, , normal = '', elite = ''] = m.st.getLanguage(LanguageId.MAP_BUTTONS).split(',');
    set(btn_normal, { label: normal });
    set(btn_elite, { label: elite });
    mWorld.text = m.st.getLanguage(LanguageId.MAP_BOTTOMS).split(',')[1] ?? '';
    set(mProgress.style, { fontSize: 20, color: '#9DB4CA', align: 'center' });
  }

  override afterShow(): void {
    const { nodes, parent_box, map_panel } = this.ui;
    m.map.hideScanning();
    // Takes the nodes back from the minimap box and undoes the scale and offset they had there.
    parent_box.addChildAt(nodes, 0).scale(1).pos(0, 0);
    nodes.getChildByName(STAGE_NAME)!.visible = true;
    map_panel.hScrollBar?.stopScroll();
    this.showButton();
  }

  /** The advance begins on the battlefield of the won stage, which the player leaves whatever closes the map. */
  override afterHide(): void {
    const isAdvancing = m.map.tweenChapter;
    // Has to be cleared before `returnMiniMap`, which does nothing while the flag is set.
    m.map.tweenChapter = false;
    for (const popup of ['PrayGetAwardTip', MapRateAwardView] as const) m.uiMgr.hideUI(popup);
    // Stops the tweens before `rest`, or they would go on moving what it has just placed.
    this.advance.stop();
    this.showButton();
    this.rest(currentStage());
    m.map.returnMiniMap();
    if (isAdvancing) void m.battle_m.stopBattleFight();
  }

  /** Set `playsAdvance` when the player has just won a stage. The map then takes him back to the field. */
  override onUpdateUI(playsAdvance = false): void {
    const row = currentStage();
    if (!row) return;
    const { store } = this;
    void this.fetchRank();
    this.updateRank();
    const isLaidOut = store.chapterid === row.chapter;
    // The stage just won. At a chapter's end the current stage stays the won one. Otherwise it is
    // the stored one, so this must be read before `battleid` is overwritten: with 7 stored and 8
    // current, it is stage 7.
    const from = isChapterOver() ? row : m.st.getBattleItem(store.battleid);
    const hasMoved = store.battleid !== row.id || isChapterOver();
    store.battleid = row.id;
    if (!isLaidOut) this.openChapter(row);
    // In a chapter that was only now laid out, the won stage has no point on the map, so no chest
    // is opened.
    if (playsAdvance) void this.goOn(isLaidOut ? from : undefined, row);
    else if (isLaidOut && hasMoved) this.rest(row);
    this.placeNodes();
  }

  /** Returns the stage rows of a chapter. */
  findChapterTable(chapter: number): StageRow[] {
    return m.st.getMainline_arr().filter((row) => row.chapter === chapter);
  }

  private async fetchRank(): Promise<void> {
    if (await m.active_m.reqRank()) this.updateRank();
  }

  updateRank(): void {
    const { rank } = m.map;
    const { progress_box, mProgress } = this.ui;
    progress_box.visible = rank !== undefined;
    if (rank === undefined) return;
    // The rank is in ten-thousandths: 4567 is shown as 45.67.
    mProgress.innerHTML = RichTextUtil.convertColor(text(LanguageId.MAP_PROGRESS, (rank / 100).toFixed(2)));
  }

  showButton(isShown = true): void {
    this.ui.btn_world.visible = isShown;
    this.ui.btn_close.visible = isShown;
    this.ui.label_rank.visible = isShown && m.active_m.corpsIsOpen;
  }

  hideButton(): void {
    this.showButton(false);
  }

  /** Returns the player to the field, and closes the map once he is there. */
  async cutScenesOut(): Promise<void> {
    // Cleared before the map is hidden, so that `afterHide` doesn't stop the fight a second time.
    m.map.tweenChapter = false;
    if (!m.map.canBattleFight) void m.YMain.showChangeWait();
    await m.battle_m.stopBattleFight();
    m.map.hide_chapter();
  }

  private openChapter(row: StageRow): void {
    const chapter = chapterOf(row);
    this.ui.mName.text = chapter?.name ?? '';
    this.ui.op.skin = chapter ? pictureOf(chapter) : '';
    this.stages.layoutChapter(this.findChapterTable(row.chapter), row.id);
    // Must be set before `rest`, which ignores rows of any chapter but the stored one.
    this.store.chapterid = row.chapter;
    this.rest(row);
  }

  /** Puts the progress, highlight and marker in their final positions. */
  private rest(row: StageRow | undefined): void {
    if (!row || row.chapter !== this.store.chapterid) return;
    const { light, marker } = this.stages;
    this.stages.updateProgress(row.id);
    restMarker(marker, row);
    marker.visible = !isChapterOver();
    m.ueMgr.hide(UE_CHAPTER_DOT, light);
    // The dot is left out on a stage with a chest, and once the chapter is over.
    if (marker.visible && !row.stage_chest) m.ueMgr.show(UE_CHAPTER_DOT, light, LIGHT_OFFSET);
  }

  private async goOn(from: StageRow | undefined, row: StageRow): Promise<void> {
    m.map.tweenChapter = true;
    this.hideButton();
    m.ueMgr.hide(UE_CHAPTER_DOT, this.stages.light);
    if (from?.stage_chest) await this.advance.openChest(from, row.id);
    // Closing the map while the chest is open clears the flag. The line must not start then.
    if (!m.map.tweenChapter) return;
    // After the last stage there is no next point to draw a line to, so the player goes straight
    // back.
    if (!isChapterOver()) {
      this.stages.updateProgress(row.id);
      await this.advance.TweenLine(row);
    }
    await this.cutScenesOut();
  }

  private placeNodes(): void {
    const { nodes, bg, op, parent_box, map_panel } = this.ui;
    // Updates also run while the nodes are in the minimap, which has set its own position for
    // them.
    if (nodes.parent !== parent_box) return;
    nodes.x = NODES_X;
    bg.x = -NODES_X;
    op.x = -NODES_X;
    // A right edge of 900 gives a width of 1050, while 500 would give 650 and is raised to 750.
    parent_box.width = Math.max(NARROWEST, this.stages.rightEdge + RIGHT_MARGIN);
    map_panel.refresh();
    // A highlight at 633 scrolls to 400. One at 200 would give a negative offset and scrolls to 0.
    map_panel.scrollTo(Math.max(0, this.stages.light.x - LIGHT_X));
  }

  private openChest(id: number, state: boolean): void {
    // Taps on a chest count only on the large map, and not during the advance.
    if (!m.map.tweenChapter && !m.map.isSmallMap) void m.uiMgr.showAndUpdateUI(MapRateDetailView, { id, state });
  }

  private showRanking(): void {
    m.map.hide_chapter();
    void m.active_m.showCorpsView();
  }
}
