/*
 * This window runs the ceremony as a chain of states. A click in the default state starts the
 * reading of the finger, and once that effect ends the speech is typed out, the badge is stamped
 * and the button appears. readFinger and speak check the state before they act, so repeated clicks
 * and late callbacks change nothing. Hiding the window resets the state, and showing it starts
 * again from the default one.
 */
import { Ease, timer } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { MilitaryUpgradeViewUI } from '#src/ui/scenes/military/MilitaryUpgradeViewUI';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const { UE_JUNXIAN_GLOW, UE_JUNXIAN_ZHIWEN, UE_JUNXIAN_HUAPING, UE_JUNXIAN_LOOP, UE_JUNXIAN } = UEConst;
const READ_AFTER = 500;
const TYPE_MS = 50;
const STAMP_MS = 100;

enum State {
  hidden = -1,
  default,
  wait,
  ok,
}

/** The ceremony of a new rank: a fingerprint, a speech, a badge. */
export class MilitaryUpgradeUIView extends UIPanel<MilitaryUpgradeViewUI> {
  static readonly _name = 'MilitaryUpgradeUIView';
  static readonly ress = MilitaryUpgradeViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private state = State.hidden;
  private speech = '';

  override afterInit(): void {
    this.ui = new MilitaryUpgradeViewUI();
    // The scene's label holds the full speech. It is saved once here, because speak empties the
    // label before typing.
    this.speech = this.ui.txt_tip.text;
    const { black, btn_ok, img_bg } = this.ui;
    for (const node of [black, btn_ok]) EngineUtil.bindClickEvent(node, this.next, this);
    EngineUtil.bindClickEvent(img_bg, this.readFinger, this);
  }

  override afterShow(): void {
    const { sprite_ue, img_bg } = this.ui;
    this.enter(State.default);
    m.ueMgr.show(UE_JUNXIAN_GLOW, img_bg, { x: 283, y: 430 });
    m.ueMgr.show(UE_JUNXIAN_ZHIWEN, sprite_ue, { x: 280, y: 437 });
  }

  /** `rank` is the new rank. */
  override onUpdateUI(rank?: number): void {
    if (!rank) return;
    const leader = m.role_m.getRoleByIndex(0);
    const { txt_name, img_head, img_lv } = this.ui;
    txt_name.text = leader?.h_name ?? '';
    img_head.skin = (leader && m.st.GetHeroHeadRes(leader.role_id)) ?? '';
    // The picture's number is one above the rank and has two digits, so rank 2 loads number 03.
    img_lv.skin = `uiRes/advanced/fclip_advanced_${String(rank + 1).padStart(2, '0')}.png`;
  }

  override afterHide(): void {
    // A callback that still arrives after closing finds this state and stops in speak.
    this.state = State.hidden;
    TweenUtil.clearTween(this.ui.img_lv);
    for (const node of [this.ui.sprite_ue, this.ui.img_bg]) m.ueMgr.removeAll(node);
  }

  private enter(state: State): void {
    this.state = state;
    const { img_finger, img_wait, box_wait, box_ok } = this.ui;
    img_finger.visible = state === State.default;
    img_wait.visible = state === State.wait;
    box_wait.visible = state !== State.ok;
    box_ok.visible = state === State.ok;
  }

  private next(): void {
    // While the speech runs the button is invisible, so a click goes to readFinger, which ignores
    // it in this state. The window therefore can't be closed before the badge is shown.
    if (this.state === State.ok && this.ui.btn_ok.visible) this.onHide();
    else this.readFinger();
  }

  private readFinger(): void {
    if (this.state !== State.default) return;
    const { sprite_ue } = this.ui;
    // The state changes at once, so a second click can't start another reading during the delay.
    this.enter(State.wait);
    m.ueMgr.hide(UE_JUNXIAN_ZHIWEN, sprite_ue);
    this.delayWhileShown(READ_AFTER, () =>
      m.ueMgr.show(UE_JUNXIAN_HUAPING, sprite_ue, { x: 283, y: 430 }, () => this.speak()),
    );
  }

  private speak(): void {
    if (this.state !== State.wait) return;
    this.enter(State.ok);
    const { txt_tip, btn_ok, img_lv, img_bg } = this.ui;
    m.ueMgr.hide(UE_JUNXIAN_GLOW, img_bg);
    txt_tip.text = '';
    btn_ok.visible = false;
    img_lv.visible = false;
    this.loopWhileShown(TYPE_MS, this.type);
  }

  private type(): void {
    const { txt_tip } = this.ui;
    // The text grows by the timer's periods: with 4 letters shown and 2 periods, the next text has
    // 6. slice ends at the last letter, so a large step does no harm.
    txt_tip.text = this.speech.slice(0, txt_tip.text.length + timer.periods);
    if (txt_tip.text.length < this.speech.length) return;
    // Without this the loop would go on and stamp the badge again at its next run.
    timer.clear(this, this.type);
    this.stamp();
  }

  private stamp(): void {
    const { img_lv, sprite_ue, img_bg, btn_ok } = this.ui;
    img_lv.visible = true;
    // The badge starts at three times its size, and the tween below brings it down to normal.
    img_lv.scale(3);
    const shine = (): void => {
      const place = { x: 283, y: 590 };
      m.ueMgr.show(UE_JUNXIAN_LOOP, img_bg, place);
      m.ueMgr.show(UE_JUNXIAN, sprite_ue, place, () => {
        btn_ok.visible = true;
      });
    };
    void TweenUtil.to(img_lv, { scaleX: 1, scaleY: 1 }, STAMP_MS, null, Ease.bounceIn, shine);
  }
}
