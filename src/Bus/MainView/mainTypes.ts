import type { DisplayNode } from '#engine';

/** The scene behind the main screen. */
export enum MainViewState {
  NONE,
  MAIN_CITY,
  FIELD,
  /** Hides the screen and keeps the previous state. */
  UN_SHOW_ALL,
}

/** Column `show` of a button. */
export enum BtnViewState {
  IN_MAIN,
  IN_FIELD,
  ALL,
}

/** Column `local` of a button: its place on the screen. */
export enum BtnLocalType {
  none,
  bottomFixedFunc,
  rightActivityFunc,
  leftBaseFunc,
  bottomCultivateFunc,
  previewBtn,
  buff,
  fightBtn,
  vipBtn,
  midFloatBtn,
  leftMainBtn,
  rightMainBtn,
  firendBtn,
  mailBtn,
  stongerBtn,
  leftTopBtn,
}

export interface MainBtnItem {
  readonly cfg: Tables['cfg_mainuibutton'];
  readonly id: number;
  isLock: boolean;
  /** Whether the button is in the lists of its place. */
  isActive: boolean;
  /** Red dot counts by view id. The button has a red dot while any of them returns more than 0. */
  readonly redFunc: ReadonlyMap<number, () => number | undefined>;
  /** The node that last displayed the button. */
  node?: DisplayNode;
  /** True once the button has been tapped, which ends its rotating highlight. */
  isFirst?: boolean;
}

export const hasRedDot = ({ redFunc }: MainBtnItem): boolean =>
  [...redFunc.values()].some((count) => (count() ?? 0) > 0);

/** The buttons of one place for the city, the guild camp and the field. The `fixed_…` lists apply while folded. */
export type BtnLists = Partial<Record<BtnListName, MainBtnItem[]>>;
export type BtnListName = 'fixed_main' | 'fixed_camp' | 'camp' | 'main' | 'fixed_field' | 'field';

/** The button that switches between city and field. `curBtnState` is the `MainViewState` that it leads to. */
export interface CitySwitch {
  readonly btnMap: Readonly<Record<number, MainBtnItem | undefined>>;
  curBtnState: number;
}
