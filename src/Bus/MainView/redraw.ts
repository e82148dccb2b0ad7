/*
 * Finds the screen method that draws a given place and calls it with the buttons from the
 * registry. Two tables hold the choice: one for places with a single button, one for places with
 * lists. A place found in neither is left alone.
 */
import { MainButton } from '#src/config/buttonIds';
import type { ButtonRegistry } from './ButtonRegistry';
import { type MainScreen, SideList } from './MainScreen';
import { type BtnLists, BtnLocalType, type MainBtnItem } from './mainTypes';

type Single = 'updateFirendBtn' | 'updateMailBtn' | 'updateStongerBtn' | 'updateVipBtn';
type DrawLists = (screen: MainScreen, lists: BtnLists, rebuild: boolean) => void;

/**
 * The bottom places draw only `fixed_main`, whatever the scene. If it is absent they get an empty
 * list, not undefined.
 */
const fixed = ({ fixed_main = [] }: BtnLists): readonly MainBtnItem[] => fixed_main;

/**
 * Binds the side first and returns a function of the common shape, so the three side places can
 * share one screen method.
 */
const side =
  (list: SideList): DrawLists =>
  (screen, lists, rebuild) =>
    screen.updateRightOrLeftBtnList(lists, list, rebuild);

/** Places that hold a single button, whether it is visible or not. */
const singles: Partial<Record<BtnLocalType, readonly [update: Single, btnId: number]>> = {
  [BtnLocalType.firendBtn]: ['updateFirendBtn', MainButton.friends],
  [BtnLocalType.mailBtn]: ['updateMailBtn', MainButton.mail],
  [BtnLocalType.stongerBtn]: ['updateStongerBtn', MainButton.stronger],
  [BtnLocalType.vipBtn]: ['updateVipBtn', MainButton.vip],
};

const lists: Partial<Record<BtnLocalType, DrawLists>> = {
  // `rebuild` is dropped here because `updateBottomBtns` takes only the list.
  [BtnLocalType.bottomFixedFunc]: (screen, buttons) => screen.updateBottomBtns(fixed(buttons)),
  [BtnLocalType.bottomCultivateFunc]: (screen, buttons, rebuild) =>
    screen.updateCultivateBtnList(fixed(buttons), rebuild),
  [BtnLocalType.midFloatBtn]: (screen, buttons, rebuild) => screen.updateFloatBtnList(buttons, rebuild),
  [BtnLocalType.leftTopBtn]: side(SideList.leftTop),
  [BtnLocalType.leftBaseFunc]: side(SideList.left),
  [BtnLocalType.rightActivityFunc]: side(SideList.right),
};

/** Redraws the buttons of a place. Places not handled here draw their own buttons. */
export function redraw(screen: MainScreen, buttons: ButtonRegistry, place: BtnLocalType, rebuild: boolean): void {
  const single = singles[place];
  // For `mailBtn` this calls `updateMailBtn` with the mail button and `rebuild`. The button is
  // passed on even if it is inactive, so the screen can hide it.
  if (single) screen[single[0]](buttons.get(single[1]), rebuild);
  // Runs for single places as well, but they have no entry in `lists`, so the optional call does
  // nothing for them.
  const shown = buttons.listsOf(place);
  if (shown) lists[place]?.(screen, shown, rebuild);
}
