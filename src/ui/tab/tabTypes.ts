/** Keys of windows that several features share. */
export enum TabViewType {
  Social = 'Social',
  Shop = 'Shop',
  Mall = 'Mall',
  Equip = 'Equip',
  Ride = 'Ride',
  Dungeon = 'Dungeon',
  Vip = '贵宾',
  Map = 'map',
  Welfare = 'Welfare',
  ArmyRank = 'ArmyRank',
  Buff = 'BuffMenu',
  Tactics = 'Tactics',
}

/** A page of a window: its button and its callbacks. */
export interface TabBtn {
  /** Type of the window that the page belongs to. */
  readonly type?: string;
  /** The page's own key within the window. */
  readonly uiKey: string;
  readonly showName?: string;
  readonly icon?: string;
  /** Window title while this page is showing. Defaults to the window's own. */
  readonly viewTitle?: string;
  /** Text of the link that opens the help. */
  readonly viewDesText?: string;
  readonly viewDesTextConfig?: HelpPlace;
  /** Currencies shown for this page. Defaults to the window's. */
  readonly coinTypes?: readonly number[];
  /** Row of `cfg_uiview`. It sets the order and hides the button until its function is unlocked. */
  readonly viewId?: ViewId;
  /** Lower values come first. */
  sortPriority?: number;
  isShowDot?(callback: (shows: unknown) => void): void;
  /** Shows the page. Return the promise of whatever it waits for, so that the frame can hide a page that comes too late. */
  onSelect?(): unknown;
  /** Hides the page. Called when another page or window is selected. */
  onUnSelect?(): unknown;
  /** Called when the window closes. */
  onClickBackBtn?(): unknown;
}

/** Position of the help link in design points, and the arguments that a click passes to `showHelp`. */
export interface HelpPlace {
  /** The share of a tall screen's spare height, from 0 to 1, by which the link moves down. */
  readonly sink?: number;
  readonly x?: number;
  readonly y?: number;
  readonly params?: readonly (readonly string[])[];
}

/** A window with pages. The registry keeps this very object, so its feature can change it later. */
export interface ETabViewConfig {
  readonly type: string;
  isShowTabBar?: boolean;
  /** Hides the tab buttons. */
  onlyShowBackBtn?: boolean;
  tabBtns?: TabBtn[];
  /** The currently visible buttons. */
  showTabBtns?: TabBtn[];
  defaultTitle?: string;
  defaultCoinTypes?: readonly number[];
  onClickBackBtn?(): unknown;
  onClickTabBtn?(before: string | undefined, now: string): unknown;
}
