import { Ease, NodeEvent, set, stage, timer } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { GameUtil } from '#src/framework/game/GameUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RollMsgUI as RollMsgScene } from '#src/ui/scenes/broadCast/RollMsgUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { RollMsg } from './RollMsg';

const TOP = 170;
/** In a tabbed window the strip runs below the title bar, clear of the hero portraits. */
const TOP_IN_WINDOW = 72;
const MARGIN = 300;
const SMALLEST_WIDTH = 700;
/** How far the dark strip reaches beyond the text. */
const PADDING = 24;
/** Scroll speed in points per millisecond. */
const SPEED = 0.2;
const FADE_IN = 1000;
const STAY = 30_000;
const FADE_OUT = 800;

/** Displays the current announcement. */
export class RollMsgUI extends UIPanel<RollMsgScene> {
  static readonly _name = 'RollMsgUI';
  static readonly ress = RollMsgScene.ress;
  override layerType = LayerType.GuideUILayer;
  override labelType = LabelType.Dynamic;
  override interrupts = false;

  private _msg: RollMsg | undefined;
  /** Stage width at the time the text was positioned. */
  private placedFor = 0;

  override afterInit(): void {
    this.ui = new RollMsgScene();
    const { txt_cont } = this.ui;
    set(txt_cont.style, { family: 'MicrosoftYaHei', fontSize: 24, color: '#FFFFFF', leading: 16 });
    txt_cont.style.wordWrap = false;
    txt_cont.on(NodeEvent.LINK, this, this.openItem);
  }

  override afterShow(): void {
    this.everyFrameWhileShown(this.keepClear);
    if (this._msg) this.playMsg(true);
  }

  override afterHide(): void {
    this.stopMotion();
  }

  override onUpdateUI(): void {
    if (!this._msg) this.play(true);
  }

  /** The strip keeps its own size instead of filling the screen. */
  override size(): void {}

  override onResize(): void {
    if (this._msg && this.placedFor !== m.uiMgr.stageWidth) this.playMsg(false);
  }

  private play(fadesIn: boolean): void {
    this._msg?.recover();
    this._msg = m.broadCast.cache.nextRollMsg();
    if (this._msg) this.playMsg(fadesIn);
    else this.onHide();
  }

  private playMsg(fadesIn: boolean): void {
    const { ui, _msg } = this;
    const { txt_cont } = ui;
    const { stageWidth } = m.uiMgr;
    if (!_msg) return;
    this.stopMotion();
    this.placedFor = stageWidth;
    ui.width = Math.max(stageWidth - MARGIN, SMALLEST_WIDTH);
    ui.x = (stageWidth - ui.width) / 2;
    this.keepClear();
    ui.alpha = 1;
    txt_cont.innerHTML = RichTextUtil.convertAll(RichTextUtil.parseBBCode(_msg.str));
    txt_cont.y = (ui.height - 23) / 2;
    if (!_msg.isSlide) {
      txt_cont.x = (ui.width - txt_cont.contextWidth) / 2;
      this.fitGround();
      void TweenUtil.to(ui, { alpha: 0 }, FADE_OUT, this, Ease.backOut, () => this.play(false), STAY);
      return;
    }
    txt_cont.x = ui.width + ui.x;
    this.fitGround();
    if (fadesIn) void TweenUtil.from(ui, { alpha: 0 }, FADE_IN, this, Ease.backOut, this.roll);
    else this.roll();
  }

  private keepClear(): void {
    const { ui } = this;
    if (m.uiMgr.isShowing('ETabUIView')) ui.y = TOP_IN_WINDOW;
    // Fights have their panels and the boss's name at the top, and leave the bottom edge free.
    else ui.y = m.main_m.curViewState === MainViewState.NONE ? stage.height - ui.height : TOP;
  }

  /** An empty strip would lie across the screen before and after the text. */
  private fitGround(): void {
    const { x, txt_cont, ground } = this.ui;
    const left = Math.max(txt_cont.x - PADDING, -x);
    const right = Math.min(txt_cont.x + txt_cont.contextWidth + PADDING, m.uiMgr.stageWidth - x);
    ground.x = left;
    ground.width = Math.max(0, right - left);
  }

  private roll(): void {
    timer.frameLoop(1, this, this.onFrame);
  }

  private onFrame(): void {
    const { ui } = this;
    ui.txt_cont.x -= SPEED * timer.delta;
    this.fitGround();
    if (ui.txt_cont.x <= -ui.txt_cont.contextWidth - ui.x) this.play(false);
  }

  private stopMotion(): void {
    TweenUtil.clearTween(this.ui);
    timer.clear(this, this.onFrame);
  }

  private openItem(): void {
    const itemId = Number(this._msg?.params[1]);
    if (itemId) void GameUtil.openItemsTip(itemId);
  }
}
