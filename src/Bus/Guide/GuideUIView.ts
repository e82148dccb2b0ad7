import { type DisplayNode, Ease, NodeEvent, type NodePointerEvent, type Rect, set, stage, timer } from '#engine';
import { GUIDE_KEYS } from '#src/Bus/Task/TaskGuide';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { childrenOf } from '#src/ui/children';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { GuideViewUI } from '#src/ui/scenes/login/GuideViewUI';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { isReachable, placeOnStage, Shade } from './Shade';

declare global {
  interface Views {
    GuideUIView: GuideUIView;
  }
}

/** Targets centred below this y get the lower of the two text positions. Both positions are above the target. */
const HALF = 667;
const TEXT_Y = { upper: -300, lower: 200 };
/** Name of the box around the content of every popup. */
const POPUP_FRAME = 'contentBg';
/** Height of the text below a popup, with the main screen's bottom bar left free. */
const ROOM_BELOW = 228;
/** The skip button's usual distance from the bottom, and its least distance from what it must not cover. */
const [SHIP_BOTTOM, GAP] = [240, 12];
const TURN_MS = 1000;
const PULSE_MS = 500;
const FRAMES_BETWEEN_LOOKS = 3;
/** A dark image with a clear disc. */
const ROUND = 'uiRes/guide/round.png';

/** The guide overlay, which darkens everything but the target control and points at it. */
export class GuideUIView extends UIPanel<GuideViewUI> {
  static readonly _name = 'GuideUIView';
  static readonly ress = GuideViewUI.ress;
  override layerType = LayerType.GuideUILayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;

  declare private shade: Shade;
  private target: DisplayNode | undefined;
  private isRound = false;
  /** The y of the text's box in the scene. */
  private textTop = 0;
  private canSkip = false;

  /** Every run begins with a fresh overlay. */
  override onInit(...args: unknown[]): void {
    this.onDestroyUI();
    this.isLoaded = false;
    super.onInit(...args);
  }

  override afterInit(): void {
    const ui = new GuideViewUI();
    ui.name = GuideUIView._name;
    this.ui = ui;
    this.shade = ui.addChildAt(new Shade(ROUND, () => this.attract()), 0);
    this.textTop = ui.text_place.y;
    this.hideHitArea();
    this.hideGuildText();
    this.hideShipBtn();
  }

  override afterHide(): void {
    this.hideHitArea();
  }

  // ── Focus ──

  showHitArea(node: DisplayNode, isRound = false): void {
    this.target = node;
    this.isRound = isRound;
    this.follow();
    timer.frameLoop(FRAMES_BETWEEN_LOOKS, this, this.follow);
    this.attract();
    this.pulse();
  }

  hideHitArea(): void {
    this.target = undefined;
    timer.clear(this, this.follow);
    const { focusFrame_big_circle: big, focusFrame_small_circle: small } = this.ui;
    for (const circle of [big, small]) TweenUtil.clearTween(circle);
    this.showMarks(false);
  }

  /** Follows a moving target and gives way to anything that appears over it. */
  private follow(): void {
    const { target, ui, shade } = this;
    if (!target) return;
    const place = placeOnStage(target);
    shade.open(place, this.isRound);
    const [x, y] = [place.x + place.width / 2, place.y + place.height / 2];
    ui.focusFrame_big_circle.pos(x, y);
    ui.focusFrame_small_circle.pos(x, y);
    const isFree = !target.displayedInStage || isReachable(target);
    this.showMarks(isFree);
    ui.shipBtn.visible = isFree && this.canSkip;
    this.placeShipBtn(place);
  }

  /** Keeps the skip button clear of the target and of the text. */
  private placeShipBtn(target: Rect): void {
    const { shipBtn, img_text } = this.ui;
    const { x, width, height } = placeOnStage(shipBtn);
    const taken = img_text.visible ? [target, placeOnStage(img_text)] : [target];
    const tops = [
      stage.height - SHIP_BOTTOM - height,
      ...taken.flatMap((area) => [area.y - height - GAP, area.y + area.height + GAP]),
    ];
    const isFree = (y: number, area: Rect): boolean => !overlaps({ x, y, width, height }, area);
    const top = tops.find((y) => y >= 0 && y + height <= stage.height && taken.every((area) => isFree(y, area)));
    if (top !== undefined) shipBtn.bottom = stage.height - top - height;
  }

  private showMarks(isShown: boolean): void {
    this.shade.visible = isShown;
    this.ui.pointer.visible = isShown;
  }

  /** Draws attention to the target, initially and after every missed tap. */
  private attract(): void {
    const { focusFrame_big_circle: circle } = this.ui;
    TweenUtil.clearTween(circle);
    const rest = { rotation: 0, scaleX: 1, scaleY: 1 };
    set(circle, { ...rest, visible: true });
    void TweenUtil.to(circle, { rotation: 360, scaleX: 0, scaleY: 0 }, TURN_MS, null, null, () => {
      set(circle, { ...rest, visible: false });
    });
  }

  private pulse(): void {
    const { focusFrame_small_circle: circle } = this.ui;
    TweenUtil.clearTween(circle);
    circle.scale(1);
    const grow = (): unknown => TweenUtil.to(circle, { scaleX: 1, scaleY: 1 }, PULSE_MS, null, Ease.backOut, shrink);
    const shrink = (): unknown => TweenUtil.to(circle, { scaleX: 0.5, scaleY: 0.5 }, PULSE_MS, null, Ease.backIn, grow);
    shrink();
  }

  // ── Text and skipping ──

  async showGuideText(text = '', node?: DisplayNode): Promise<void> {
    const { img_text, text_place } = this.ui;
    img_text.visible = Boolean(text);
    if (!text) return;
    childrenOf(img_text)._txt.text = text;
    const { y, height } = node ? placeOnStage(node) : { y: 0, height: 0 };
    const isLow = y + height / 2 > HALF;
    text_place.y = isLow && hasRoomBelow(node) ? stage.height - ROOM_BELOW - TEXT_Y.lower : this.textTop;
    await TweenUtil.to(img_text, { x: 0, y: isLow ? TEXT_Y.lower : TEXT_Y.upper }, 20);
  }

  hideGuildText(): void {
    this.ui.img_text.visible = false;
  }

  showSkipBtn(onSkip: () => void): void {
    const { shipBtn } = this.ui;
    this.hideShipBtn();
    this.canSkip = true;
    shipBtn.visible = true;
    shipBtn.once(NodeEvent.UP, this, (event?: NodePointerEvent) => {
      for (const key of Object.values(GUIDE_KEYS)) CommonUtil.setItem(key, '0');
      this.hideShipBtn();
      event?.stopPropagation();
      onSkip();
    });
  }

  hideShipBtn(): void {
    const { shipBtn } = this.ui;
    this.canSkip = false;
    shipBtn.visible = false;
    shipBtn.offAllCaller(this);
  }
}

const overlaps = (one: Rect, other: Rect): boolean =>
  one.x < other.x + other.width + GAP &&
  other.x < one.x + one.width + GAP &&
  one.y < other.y + other.height &&
  other.y < one.y + one.height;

/** Returns whether the node is in a popup that leaves room for the text below it. Above, the text would cover it. */
function hasRoomBelow(node: DisplayNode | undefined): boolean {
  for (let frame = node; frame; frame = frame.parent ?? undefined) {
    if (frame.name !== POPUP_FRAME) continue;
    const { y, height } = placeOnStage(frame);
    return y + height <= stage.height - ROOM_BELOW;
  }
  return false;
}
