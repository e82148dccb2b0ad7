/*
 * Shows the chapters as plates on one wide map, where signs and fog tell passed, current and
 * locked ones apart. The plates are built once, and each update then sets them by the current
 * stage and places the arrow. If that chapter is won and another follows, an animation unlocks the
 * next plate and opens its window, whose button leads to the field. Otherwise the map scrolls to
 * the current chapter and the clouds part.
 */
import { Box, type DisplayNode, Ease, Image, Label, NodeEvent, set, stage, Tween, timer } from '#engine';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldMapUI } from '#src/ui/scenes/Map/WorldMapUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { bob } from './StageMarker';
import { type ChapterRow, chapterRows, currentStage, isChapterOver } from './stages';
import { played, waited } from './steps';

const { UE_WORLD_MAP_UNLOCK, UE_ANI_MAP_UNLOCK_BOOM, UE_MAPBOOM } = UEConst;

const PASSED = 'uiRes/battle/img_word_pass.png';
const LOCKED = 'uiRes/battle/img_word_lock_01.png';
const GREEN = '#62E643';
const RED = '#E63232';
/** Distance from the panel's left edge to a chapter that it has scrolled to. */
const MARGIN = 253;
/** Offset from a chapter's plate to the arrow above it, at rest and on landing. */
const arrowOffset = { x: 75, rest: -130, landing: -80 };
const BURST_DELAY = 480;

/** A chapter on the world map. */
interface Place {
  readonly row: ChapterRow;
  readonly plate: Box;
  /**
   * One image for both marks: it starts as the lock, and `seal` turns it into the passed mark.
   */
  readonly sign: Image;
  readonly fog: DisplayNode | null;
}

const positionOf = ({ pos: [x, y] = [0, 0] }: ChapterRow) => ({ x, y });

/** The world map with all chapters of the main line. */
export class Map_World extends UIPanel<WorldMapUI> {
  static readonly _name = 'map_world';
  static readonly ress = [
    ...WorldMapUI.ress,
    'res/atlas/uiRes/battle.atlas',
    ...['world.jpg', 'fog.png', 'cloud.png'].map((file) => `uiRes/imgs/map/${file}`),
  ];
  override layerType = LayerType.UnknowLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Keeps the order of `chapterRows`, since `showCurrent` takes the following entry as the next
   * chapter.
   */
  private places: readonly Place[] = [];
  private readonly effect_box = new Box();

  override afterInit(): void {
    const ui = new WorldMapUI();
    this.ui = ui;
    const { area1, area2, area3, area4, area5 } = childrenOf(ui.parent_box);
    const fogs = [area1, area2, area3, area4, area5];
    // There are five fog areas, matched by index, so a sixth chapter would have none.
    this.places = chapterRows().map((row, index) => this.addPlace(row, fogs[index] ?? null));
    this.effect_box.size(100, 100);
    // Added after the plates, so the arrow and the burst are drawn above them.
    ui.parent_box.addChildren(ui.arrow, this.effect_box);
    EngineUtil.bindClickEvent(ui.btn_close, m.map.hide_world);
    EngineUtil.bindClickEvent(ui.box_close, this.hideWin, this);
    EngineUtil.bindClickEvent(ui.win_mask, this.hideWin, this);
    EngineUtil.bindClickEvent(ui.btn_go, () => m.map.gotoFieldFight());
  }

  override afterShow(): void {
    const { left_cloud, right_cloud, map_panel } = this.ui;
    // Cloud tweens of an earlier showing may still run and would overwrite the values set below.
    for (const cloud of [left_cloud, right_cloud]) Tween.clearAll(cloud);
    map_panel.hScrollBar?.stopScroll();
    set(left_cloud, { x: 0, alpha: 1 });
    set(right_cloud, { x: 380, alpha: 1 });
    this.onUpdateUI();
  }

  override afterHide(): void {
    // Calls `closeWin` directly, as `hideWin` refuses to close a window without a close button.
    this.closeWin();
    this.ui.mask_box.visible = false;
    // Also drops a scroll that still waits for its frame.
    timer.clearAll(this);
  }

  override onUpdateUI(): void {
    const { arrow } = this.ui;
    const stageRow = currentStage();
    if (!stageRow) return;
    Tween.clearAll(arrow);
    for (const place of this.places) {
      // With chapter 3 current, chapter 2 gives -1 and is sealed, 3 gives 0 and gets the arrow,
      // and 4 gives 1 and is left as it is.
      const ahead = place.row.id - stageRow.chapter;
      if (ahead < 0) seal(place);
      else if (ahead === 0) this.showCurrent(place);
    }
  }

  showWin(row: ChapterRow): void {
    const { map_name, map_op, details, btn_go, map_tips, box_close, win_box, win_mask } = this.ui;
    map_name.text = row.name;
    map_op.skin = `uiRes/battle/${row.worldmap_src}`;
    details.text = row.detail ?? '';
    const chapter = currentStage()?.chapter ?? 0;
    const ahead = row.id - chapter;
    // The current chapter can be entered at any time, a later one only when the current one is
    // over.
    btn_go.visible = ahead === 0 || (ahead > 0 && isChapterOver());
    // The close button goes only if there is a later chapter to move on to. After the last one the
    // window can still be closed.
    const leadsOn = btn_go.visible && isChapterOver() && this.places.some((place) => place.row.id > chapter);
    box_close.visible = !leadsOn;
    map_tips.visible = !btn_go.visible;
    // The current chapter gets the red text too, but the line above has hidden it.
    set(map_tips, ahead < 0 ? { text: '已通关', color: GREEN } : { text: '未抵达', color: RED });
    win_mask.visible = true;
    D2TweenEffectUtil.showBoxTweemScale(win_box, 0, 1, 400);
  }

  /** A window that leads on to the next chapter has no close button and stays open. */
  hideWin(): void {
    if (this.ui.box_close.visible) this.closeWin();
  }

  private closeWin(): void {
    const { win_box, win_mask } = this.ui;
    Tween.clearAll(win_box);
    win_box.visible = false;
    win_mask.visible = false;
  }

  private addPlace(row: ChapterRow, fog: DisplayNode | null): Place {
    const plate = new Box();
    const ground = set(new Image(), { skin: 'uiRes/battle/lab_word_01.png' });
    const sign = set(new Image(), { name: 'imglock', skin: LOCKED });
    const name = set(new Label(), {
      text: row.name,
      font: 'Microsoft YaHei',
      fontSize: 26,
      color: '#FFFFFF',
    });
    plate.addChildren(ground, sign, name);
    plate.size(245, 47).pos(positionOf(row).x, positionOf(row).y);
    sign.pos(2, 2);
    name.size(180, 26).pos(70, 11);
    plate.on(NodeEvent.CLICK, this, () => this.showWin(row));
    this.ui.parent_box.addChild(plate);
    return { row, plate, sign, fog };
  }

  private showCurrent(place: Place): void {
    const { arrow, map_panel } = this.ui;
    const { x, y } = positionOf(place.row);
    const next = this.places[this.places.indexOf(place) + 1];
    const isAllWon = isChapterOver() && !next;
    // With the whole main line won, the last chapter is marked as passed and the arrow disappears.
    if (isAllWon) seal(place);
    else place.sign.visible = false;
    if (place.fog) place.fog.visible = false;
    arrow.visible = !isAllWon;
    bob(arrow, x + arrowOffset.x, y + arrowOffset.rest);
    // The end animation scrolls and moves the clouds itself, so the normal opening below must not
    // run as well.
    if (isChapterOver() && next) {
      void this.chapterEndShow(place, next);
      return;
    }
    timer.frameOnce(1, this, () => {
      // A chapter at x 600 scrolls to 347, and one at 200 to 0.
      map_panel.scrollTo(Math.max(0, x - MARGIN));
      void this.moveCloud();
    });
  }

  private async moveCloud(): Promise<void> {
    const { left_cloud, right_cloud } = this.ui;
    void TweenUtil.to(right_cloud, { x: 780, alpha: 0 }, 800);
    // Both clouds take 800 ms, so waiting for one covers both.
    await TweenUtil.to(left_cloud, { x: -400, alpha: 0 }, 800);
  }

  /** Plays the unlock animation of the next chapter and opens its window. */
  private async chapterEndShow(ended: Place, next: Place): Promise<void> {
    const { mask_box, map_panel, arrow } = this.ui;
    const { x, y } = positionOf(next.row);
    mask_box.visible = true;
    // Aims at the midpoint of the two chapters: x 400 and 800 give 600, less the margin 347.
    map_panel.scrollTo(Math.max(0, (positionOf(ended.row).x + x) / 2 - MARGIN));
    next.sign.visible = false;
    await this.moveCloud();
    await played(UE_WORLD_MAP_UNLOCK, next.plate, { x: 10, y: 12 });
    await played(UE_ANI_MAP_UNLOCK_BOOM, next.plate, { x: 30, y: 20 });

    // Ends the arrow's movement from `bob`, which would compete with the flight off the top.
    Tween.clearAll(arrow);
    await TweenUtil.to(arrow, { y: -stage.height }, 700, null, Ease.strongIn);
    arrow.x = x + arrowOffset.x;
    // The arrow lands 50 below its resting height: for a plate at y 300 that is 220 instead of
    // 170.
    const landing = y + arrowOffset.landing;
    void TweenUtil.to(arrow, { y: landing }, 600, null, Ease.sineIn);
    // The fall isn't awaited, so the burst starts about 120 ms before its 600 ms are over.
    await waited(BURST_DELAY, this);
    this.effect_box.pos(arrow.x, landing + 60);
    await played(UE_MAPBOOM, this.effect_box, { x: 50, y: 50 });

    // The ended chapter gets its passed mark only after the burst. Until then its sign stays
    // hidden.
    seal(ended);
    if (next.fog) next.fog.visible = false;
    mask_box.visible = false;
    m.map.isNewChapter = true;
    this.showWin(next.row);
    // Another device may have begun the chapter meanwhile, or won it. After a story, nothing lies behind the map.
    const { btn_go, map_tips, box_close } = this.ui;
    btn_go.visible = true;
    map_tips.visible = false;
    box_close.visible = false;
  }
}

/**
 * Sets fixed values, so repeating it at every update changes nothing.
 */
function seal({ sign, fog }: Place): void {
  set(sign, { skin: PASSED, visible: true });
  sign.pos(-6, -6);
  if (fog) fog.visible = false;
}
