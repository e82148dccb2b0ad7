import type { DisplayNode } from '#engine';

/** Where the player stands behind the main screen. */
export enum MainViewState {
  NONE,
  MAIN_CITY,
  FIELD,
  /** Hides the screen; the state before stays. */
  UN_SHOW_ALL,
}

/** Column `show` of a button. */
export enum BtnViewState {
  IN_MAIN,
  IN_FIELD,
  ALL,
}

/** Column `local` of a button: where on the screen it stands. */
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

/** Buttons that the screen addresses by themselves. */
export enum MainBtnId {
  buff = 600,
  vip = 800,
  stronger = 902,
  city = 1000,
  field = 1001,
  expPool = 1100,
  friends = 1200,
  mail = 1300,
}

/** A button of the main screen. */
export interface MainBtnItem {
  readonly cfg: Tables['cfg_mainuibutton'];
  readonly id: number;
  isLock: boolean;
  /** It stands in the lists of its place. */
  isActive: boolean;
  /** By view id; the button has a red dot while one answers more than 0. */
  readonly redFunc: ReadonlyMap<number, () => number | undefined>;
  /** What drew it last. */
  node?: DisplayNode;
  /** It was clicked, so that nothing turns around it any more. */
  isFirst?: boolean;
}

export const hasRedDot = ({ redFunc }: MainBtnItem): boolean =>
  [...redFunc.values()].some((count) => (count() ?? 0) > 0);

/** The buttons of one place: in the city, the guild camp and the field; `fixed_…` while the list is folded. */
export type BtnLists = Partial<Record<BtnListName, MainBtnItem[]>>;
export type BtnListName = 'fixed_main' | 'fixed_camp' | 'camp' | 'main' | 'fixed_field' | 'field';

/** The button that leads from the city to the field and back. `curBtnState`: where it leads, a `MainViewState`. */
export interface CitySwitch {
  readonly btnMap: Readonly<Record<number, MainBtnItem | undefined>>;
  curBtnState: number;
}
