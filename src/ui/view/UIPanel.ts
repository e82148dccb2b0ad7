import { type DisplayNode, Label, type Listener, NodeEvent, type Signal, set, timer } from '#engine';
import type { GameEvent, GameListener } from '#src/framework/events/GEventMgr';
import { DateUtil } from '#src/framework/time/DateUtil';
import { UIParent } from '../labels/UIParent';
import { LayerDepend, LayerType } from '../layers/LayerType';
import { catchSecondTapOn, catchTapsMeantForOthers } from '../layers/strayTaps';
import { ScreenConst } from './ScreenConst';
import { LUIBaseComp } from './UIBaseComp';
import { UIEventKey } from './UIEventKey';

/** Whether a view's texts are drawn in one layer above its other content. */
export enum LabelType {
  /** No label layer: texts stay in their controls. */
  Dynamic = 0,
  Static = 1,
}

const LARGEST_BACKGROUND = 1.3;

let openings = 0;

/**
 * Base of the game's views.
 *
 * ```ts
 * export class ServerListView extends UIPanel<ServerListUI> {
 *   static readonly _name = 'ServerListView';
 *   static readonly ress = ServerListUI.ress;
 *   override layerType = LayerType.PopUpUILayer;
 *
 *   override afterInit(): void {
 *     this.ui = new ServerListUI();
 *     EngineUtil.bindClickEvent(this.ui.btn_close, this.onHide, this);
 *   }
 * }
 *
 * const view = await m.uiMgr.showUI(ServerListView);
 * ```
 */
export class UIPanel<UI extends DisplayNode = DisplayNode> extends LUIBaseComp {
  /** Root node, created in `afterInit`. */
  declare ui: UI;
  layerType = LayerType.UnknowLayer;
  /** Whether the view is a full page. */
  isPage = false;
  /** Whether its opening ends what the player is doing, such as a walk to an NPC. Announcements must not. */
  interrupts = true;
  labelType = LabelType.Static;
  override layerDepend = LayerDepend.mutex;
  isLoaded = false;
  /** Differs each time that any view is shown. */
  opening = 0;
  /** The label layer; undefined until the view is first shown. */
  declare textUIParent: UIParent | undefined;
  private readonly atHide: (() => void)[] = [];
  /** Owns the timer of `countDownWhileShown`. */
  private readonly countDownOwner = {};

  // ── Hooks for subclasses ──

  /** Called once to create `ui` and bind its controls. Receives the arguments of `onInit` as an array. */
  afterInit(_args: readonly unknown[]): void {}
  /** Called once after `afterInit` to fill in the texts. */
  onLanguage(): void {}
  /** Called on every show, after `ui` is added to its layer. */
  afterShow(): void {}
  /** Called on every hide, after `ui` is removed from its layer. */
  afterHide(): void {}
  /** Called when the child "UImask" is clicked. */
  onClickMask(): void {}

  // ── Called by the view manager ──

  override onInit(...args: unknown[]): void {
    if (this.isLoaded) return;
    this.isLoaded = true;
    this.afterInit(args);
    this.onLanguage();
  }

  override onShow(): void {
    if (this.isShow()) return;
    const { ui } = this;
    if (!ui) {
      ELog.e(`${this.name}: ui is missing`);
      return;
    }
    ui.uuipanel = this;
    this.opening = ++openings;
    m.gLayerMgr.addNodeToLayer(ui, this.layerType);
    if (!this.isShow()) return;
    this.afterShow();
    this.resizeUI();
    this.attachLabelLayer();
    const mask = ui.getChildByName('UImask');
    mask?.off(NodeEvent.CLICK, this, this.onClickMask).on(NodeEvent.CLICK, this, this.onClickMask);
    if (this.layerType > LayerType.TouchLayer) catchTapsMeantForOthers(ui);
    this.sendEvent(UIEventKey.UI_SHOWED_EVENT_KEY);
  }

  override onHide(): void {
    if (!this.isShow()) return;
    catchSecondTapOn(this.ui);
    this.ui.removeSelf();
    this.sendEvent(UIEventKey.UI_HIDED_EVENT_KEY);
    for (const undo of this.atHide.splice(0)) undo();
    this.afterHide();
  }

  /**
   * Returns a function that hides the view, unless it has been closed and opened again by then. Call it before a request
   * whose reply closes the view.
   */
  closer(): () => void {
    const { opening } = this;
    return () => {
      if (this.opening === opening) this.onHide();
    };
  }

  override onDestroyUI(): void {
    if (!this.ui || this.ui.destroyed) return;
    this.onHide();
    m.gEventMgr.off(UIEventKey.UI_CHANGED_EVENT_KEY, this.onChange, this);
    this.ui.destroy();
  }

  override isShow(): boolean {
    return Boolean(this.ui?.parent);
  }

  /** A pooled view is hidden when it returns to the pool, and destroyed with the pool. */
  override onFree(): void {
    this.onHide();
  }

  override onKill(): void {
    this.onDestroyUI();
  }

  // ── Listeners and timers that end when the view is hidden ──
  // They are called with the view as `this`. A hidden view starts none, so a late reply leaves nothing running.

  /** Listens to a signal, or to an event of `gEventMgr`. Adding the same listener again changes nothing. */
  protected whileShown<A extends unknown[]>(signal: Signal<A>, listener: NoInfer<(...args: A) => void>): void;
  protected whileShown<Key extends GameEvent>(event: Key, listener: GameListener<Key>): void;
  protected whileShown(source: Signal<never[]> | GameEvent, listener: Listener): void {
    if (!this.isShow()) return;
    if (typeof source === 'string') {
      m.gEventMgr.off(source, listener, this).on(source, listener, this);
      this.undoAtHide(() => m.gEventMgr.off(source, listener, this));
    } else {
      source.add(listener, this);
      this.undoAtHide(() => source.remove(listener, this));
    }
  }

  /** Calls `tick` every `ms`. Starting it again restarts the interval; `timer.clear(this, tick)` stops it early. */
  protected loopWhileShown(ms: number, tick: () => void): void {
    this.scheduleUntilHide('loop', ms, tick);
  }

  protected everyFrameWhileShown(tick: () => void): void {
    this.scheduleUntilHide('frameLoop', 1, tick);
  }

  /** Calls `run` once after `ms`, unless the view is hidden first. */
  protected delayWhileShown(ms: number, run: () => void): void {
    this.scheduleUntilHide('once', ms, run);
  }

  /** Calls `show` now and every second with the seconds left, down to 0. Replaces the view's previous countdown. */
  protected countDownWhileShown(seconds: number, show: (left: number) => void): void {
    if (!this.isShow()) return;
    const stop = (): void => DateUtil.countdownClearAll(this.countDownOwner);
    stop();
    DateUtil.countdown(this.countDownOwner, seconds, show);
    // The first call of `show` may have hidden the view.
    if (this.isShow()) this.undoAtHide(stop);
    else stop();
  }

  /** Calls `undo` at the next hide, just before `afterHide`. */
  protected undoAtHide(undo: () => void): void {
    this.atHide.push(undo);
  }

  private scheduleUntilHide(kind: 'once' | 'loop' | 'frameLoop', wait: number, method: () => void): void {
    if (!this.isShow()) return;
    timer[kind](wait, this, method);
    this.undoAtHide(() => timer.clear(this, method));
  }

  // ── Size ──

  /** Called on every show and after every stage resize. */
  resizeUI(): void {
    this.layout();
    const { stageWidth, stageHeight } = m.uiMgr;
    if (!this.ui || (this.ui.width === stageWidth && this.ui.height === stageHeight)) return;
    this.size();
    this.scale();
    this.onResize();
  }

  size(): void {
    this.ui.size(m.uiMgr.disWidth, m.uiMgr.disHeight);
  }

  scale(): void {
    this.ui.scale(m.uiMgr.viewScale);
  }

  layout(): void {
    this.layoutCenter();
  }

  /** Stretches "bg" to the full height, centres "main_box" and stretches "UImask" over the whole view. */
  layoutCenter(): void {
    const bg = this.ui?.getChildByName('bg');
    if (bg) set(bg, { top: 0, bottom: 0, centerX: 0, mouseEnabled: true });
    const box = this.ui?.getChildByName('main_box');
    if (box) set(box, { centerX: 0, centerY: 0, mouseThrough: true });
    const mask = this.ui?.getChildByName('UImask');
    if (mask) set(mask, { top: 0, bottom: 0, left: 0, right: 0 });
  }

  /** Scales "bg" with the stage. Call it from `onResize`. */
  layoutBgMax(): void {
    this.ui?.getChildByName('bg')?.scale(Math.min(LARGEST_BACKGROUND, ScreenConst.scaleG));
  }

  // ── Texts ──

  /** Sets the button's "_txt" label from a language id or a literal text, and returns the label. */
  setBtnTxt(button: DisplayNode, idOrText: number | string): Label | undefined {
    const caption = button.getChildByName('_txt');
    if (!(caption instanceof Label)) return undefined;
    const text = typeof idOrText === 'number' ? m.st.getLanguage(idOrText) : idOrText;
    if (text) caption.text = text;
    return caption;
  }

  onChange(name: string, node: DisplayNode): void {
    this.textUIParent?.onChange(name, node);
  }

  private attachLabelLayer(): void {
    this.textUIParent = this.ui.getComponent(UIParent);
    if (this.textUIParent || this.labelType !== LabelType.Static) return;
    this.textUIParent = this.ui.addComponent(UIParent);
    m.gEventMgr.on(UIEventKey.UI_CHANGED_EVENT_KEY, this.onChange, this);
  }

  private sendEvent(event: typeof UIEventKey.UI_SHOWED_EVENT_KEY | typeof UIEventKey.UI_HIDED_EVENT_KEY): void {
    m.gEventMgr.event(event, { typeKey: this.name });
  }
}
