/*
 * Keeps one button pointing at the place where the player is not, and takes them there when it is
 * pressed. `update` stores the switch data, picks the destination from the current view state and
 * draws it as locked or open; `go` later reads that same choice.
 */
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { MainButton } from '#src/config/buttonIds';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { childrenOf } from '#src/ui/children';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { type CitySwitch, MainViewState } from '../mainTypes';
import { onPress } from './cells';

const frame = (isLocked: boolean): string => `uiRes/main-view/btn_maincity_leftdown${isLocked ? '_lock-' : ''}.png`;

const { MAIN_CITY, FIELD } = MainViewState;

/** Switches between the city and the field. */
export class CitySwitchButton {
  private data: CitySwitch | undefined;

  constructor(private readonly ui: MainViewUI) {
    onPress(ui.maincity, () => this.go());
  }

  /**
   * Called without an argument, it redraws the data from the last call.
   */
  update(data = this.data): void {
    this.data = data;
    if (!data) return;
    const state = m.main_m.curViewState;
    // In the city the button offers the field, and the reverse. In other states the previous
    // choice stays.
    if (state === MAIN_CITY) data.curBtnState = FIELD;
    if (state === FIELD) data.curBtnState = MAIN_CITY;
    const target = data.btnMap[data.curBtnState];
    // A destination missing from the map is drawn as locked.
    const isLocked = target?.isLock ?? true;
    const { maincity } = this.ui;
    childrenOf(maincity).frame.skin = frame(isLocked);
    childrenOf(maincity).skin.visible = !isLocked;
    if (!target) return;
    target.node = maincity;
    if (!isLocked) childrenOf(maincity).skin.skin = target.cfg.icon;
  }

  private async go(): Promise<void> {
    const target = this.data?.btnMap[this.data.curBtnState];
    if (!target) return;
    if (target.id === MainButton.city) {
      await m.main_m.onBtnClick(target);
      return;
    }
    if (isHeldByCopy() || !m.funcOpen.isOpenOrExplain(FIELD_VIEW_ID)) return;
    // The door is shown before the match starts. `showMatchUI` is called while the argument is
    // built, so the door is held with its result.
    await m.common_popUp_m.showTransmitDoor(m.st.getBattleItem(m.battle_m.getCurBattleId())?.map_afk);
    await m.common_popUp_m.holdTransmitDoor(m.battle_m.showMatchUI());
  }
}
