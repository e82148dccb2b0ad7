/*
 * Shows the icon and texts of a new function, then fades the pop-up out and lets a separate image
 * of the icon fly to the function's button. `fill` sets the start state and two timers, which
 * start `fade` and `fly`. The end of the flight closes the view, and closing asks for the next
 * announcement. `flyTarget` works out the button's place from its table row and the extra screen
 * width.
 */
import { set, timer } from '#engine';
import { BtnLocalType } from '#src/Bus/MainView/mainTypes';
import { childrenOf } from '#src/ui/children';
import { OpenWithIconViewUI } from '#src/ui/scenes/TipOpen/OpenWithIconViewUI';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { Announcement, type ViewRow } from './Announcement';

declare global {
  interface Views {
    OpenWithIconView: OpenWithIconView;
  }
}

/**
 * Position relative to `popView`, whose own position is added when the icon is placed.
 */
const START = { x: 370, y: 515, scaleX: 1, scaleY: 1 };
const FADE_AFTER = 1000;
/**
 * The flight starts 100 ms after the fade and ends at 1700 ms, when the pop-up has been gone for
 * 100 ms.
 */
const FLY_AFTER = 1100;
const LEAVE_MS = 600;

/** Shares of a wide screen's extra width by which buttons move. */
const [MIDDLE, RIGHT] = [0.5, 1];

/** Positions of the main screen's buttons. `step` is the spacing in the bottom row. */
const places: Partial<Record<number, readonly [x: number, y: number, share?: number, step?: number]>> = {
  [BtnLocalType.bottomFixedFunc]: [170, 1230, MIDDLE, 110],
  [BtnLocalType.rightActivityFunc]: [655, 343, RIGHT],
  [BtnLocalType.leftBaseFunc]: [5, 320],
  [BtnLocalType.bottomCultivateFunc]: [500, 1230, MIDDLE],
  [BtnLocalType.fightBtn]: [640, 945, RIGHT],
  [BtnLocalType.midFloatBtn]: [330, 1030, MIDDLE],
  [BtnLocalType.leftMainBtn]: [30, 1230, MIDDLE],
  [BtnLocalType.rightMainBtn]: [640, 1230, MIDDLE],
  [BtnLocalType.firendBtn]: [570, 1130, RIGHT],
  [BtnLocalType.mailBtn]: [655, 1130, RIGHT],
};

/** `spareWidth` is by how much the screen is wider than the design. */
export function flyTarget(
  button: Partial<Tables['cfg_mainuibutton']> | undefined,
  spareWidth = 0,
): { x: number; y: number } {
  const { local, sort } = button ?? {};
  // A button without `local`, `sort` or a listed place gets 0, 0. `sort` counts from 1: the third
  // button of the bottom row is at 170 + 110 * 2 = 390, and 250 of spare width moves it by half of
  // that, to 515.
  const [x, y, share = 0, step = 0] = (local && sort && places[local]) || [0, 0];
  return { x: x + share * spareWidth + step * ((sort ?? 1) - 1), y };
}

/** Announces a function with an icon that flies to its button. */
export class OpenWithIconView extends Announcement<OpenWithIconViewUI> {
  static readonly _name = 'OpenWithIconView';
  static readonly ress = OpenWithIconViewUI.ress;

  override afterInit(): void {
    this.ui = new OpenWithIconViewUI();
    // `bind` reads `this.ui`, so the UI has to exist first.
    this.bind();
  }

  protected override fill({ btnId }: ViewRow, func: Tables['cfg_functionopen'] | undefined): void {
    const { item, showImg, open_name, open_state, open_des1, open_des2, popView } = this.ui;
    const { name = '', open_state: state = '', open_des = '', open_icon = '' } = func ?? {};
    this.light(item);
    open_name.text = name;
    open_state.text = state;
    open_des1.text = `玩法解锁【${name}】`;
    open_des2.text = open_des;
    showImg.skin = open_icon;
    childrenOf(item).skin.skin = open_icon;
    // The previous announcement may have left the pop-up hidden or half faded.
    set(popView, { visible: true, alpha: 1 });
    set(showImg, { ...START, x: START.x + popView.x, y: START.y + popView.y, visible: true });
    timer.once(FADE_AFTER, this, this.fade);
    timer.once(FLY_AFTER, this, this.fly, [btnId]);
  }

  /**
   * Runs before each `fill` and on closing. Without it, a flight left over from the previous
   * function would close the view under the new one.
   */
  protected override stop(): void {
    const { popView, showImg } = this.ui;
    timer.clearAll(this);
    TweenUtil.clearTween(popView);
    TweenUtil.clearTween(showImg);
  }

  private fade(): void {
    const { popView } = this.ui;
    void TweenUtil.to(popView, { alpha: 0 }, LEAVE_MS, null, null, () => {
      // Alpha goes back to 1 only once the pop-up is hidden, so it doesn't flash up again.
      set(popView, { visible: false, alpha: 1 });
    });
  }

  private fly(btnId: number | undefined): void {
    const { showImg, popView } = this.ui;
    // `popView` has the design's width, so the difference is the spare width.
    const { x, y } = flyTarget(m.st.table.cfg_mainuibutton.row(btnId), this.ui.width - popView.width);
    // The lower buttons keep to the bottom of a tall screen.
    const drop = y > popView.height / 2 ? this.ui.height - popView.height : 0;
    // Half the icon's size is added to the button's position, and the icon shrinks to nothing on
    // its way there.
    const end = {
      x: x + Math.floor(showImg.width / 2),
      y: y + drop + Math.floor(showImg.height / 2),
      scaleX: 0,
      scaleY: 0,
    };
    void TweenUtil.to(showImg, end, LEAVE_MS, null, null, () => {
      // Resets the icon before `close`, which may bring up the next announcement in this same
      // view.
      set(showImg, { ...START, visible: false });
      this.close();
    });
  }
}
