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

/** A page of a window: its button, and what happens when it comes and goes. */
export interface TabBtn {
  /** The window that it belongs to. */
  readonly type?: string;
  /** The page's own key within the window. */
  readonly uiKey: string;
  readonly showName?: string;
  readonly icon?: string;
  /** Title of the window while the page shows; else that of the window. */
  readonly viewTitle?: string;
  /** Line that opens a help text. */
  readonly viewDesText?: string;
  readonly viewDesTextConfig?: HelpPlace;
  /** Currencies that the window shows; else those of the window. */
  readonly coinTypes?: readonly number[];
  /** Row of `cfg_uiview`: gives the order, and shows the button only once its function is open. */
  readonly viewId?: number;
  /** Lower ones come first. */
  sortPriority?: number;
  isShowDot?(callback: (shows: unknown) => void): void;
  /** Shows the page. Return the promise of whatever it waits for, so that the frame can hide a page that comes too late. */
  onSelect?(): unknown;
  /** Hides the page: another page or another window was chosen. */
  onUnSelect?(): unknown;
  /** The window closes. */
  onClickBackBtn?(): unknown;
}

/** Place of the help line in points of the design, and what a click on it hands to `showHelp`. */
export interface HelpPlace {
  /** The page is centred on a tall screen, and the link moves down with it. */
  readonly isCentered?: boolean;
  readonly x?: number;
  readonly y?: number;
  readonly params?: readonly (readonly string[])[];
}

/** A window with pages. The registry keeps the very record, so its feature may change it later. */
export interface ETabViewConfig {
  readonly type: string;
  isShowTabBar?: boolean;
  /** Shows no buttons of pages. */
  onlyShowBackBtn?: boolean;
  tabBtns?: TabBtn[];
  /** Those that can be seen now. */
  showTabBtns?: TabBtn[];
  defaultTitle?: string;
  defaultCoinTypes?: readonly number[];
  onClickBackBtn?(): unknown;
  onClickTabBtn?(before: string | undefined, now: string): unknown;
}
