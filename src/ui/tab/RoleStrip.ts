/*
 * Places one shared strip of hero heads on whichever page asks for it. `showIn` creates the strip
 * if there is none, waits for its files, then initialises it with the page's parent and callbacks
 * and positions it. Overlapping calls share the pending load and continue in the order they came,
 * so the last one decides parent and place.
 */
import type { DisplayNode, Point } from '#engine';
import type { Id } from '#src/proto';
import { showLoadFailure } from '../tips/refusals';

export interface StripLayout {
  readonly top?: number;
  readonly bottom?: number;
  readonly centerX?: number;
  readonly centerY?: number;
  readonly left?: number;
  readonly right?: number;
}

/** The row of the player's heroes that a page uses for selecting one. */
export interface RoleHeads {
  loadRes(done: (isLoaded: boolean) => void): void;
  init(
    parent: DisplayNode,
    onClickHead: (heroId: Id, index: number) => void,
    isShowDot: (heroId: Id) => boolean,
    onGotoCreateRole?: (() => void) | null,
    isOther?: boolean,
  ): void;
  setPos(place: Point): void;
  setLayout(layout: StripLayout): void;
  refreshList(): void;
  hide(): void;
  selectRoleByHid(heroId?: Id): void;
  selectRoleByDot(heroId?: Id): void;
  showAssisterView(): void;
  hideAssisterView(): void;
}

/**
 * Spread beneath a page's layout so that sides it leaves out are passed as undefined: `{ left: 5
 * }` after `{ top: 10 }` also passes `top: undefined`.
 */
const anywhere: StripLayout = {
  top: undefined,
  bottom: undefined,
  centerX: undefined,
  centerY: undefined,
  left: undefined,
  right: undefined,
};

/** Creates the single hero strip on first use and moves it from page to page. */
export class RoleStrip {
  heads: RoleHeads | undefined;
  private loading: Promise<boolean> | undefined;

  constructor(private readonly make: () => RoleHeads | undefined) {}

  async showIn(
    place: { readonly layout?: StripLayout | null; readonly pos?: Point | null },
    ...init: Parameters<RoleHeads['init']>
  ): Promise<void> {
    this.heads ??= this.make();
    const { heads } = this;
    if (!heads) return;
    this.loading ??= this.load(heads);
    if (!(await this.loading)) {
      showLoadFailure();
      return;
    }
    heads.init(...init);
    if (place.pos) heads.setPos(place.pos);
    heads.setLayout({ ...anywhere, ...place.layout });
  }

  /** After a failure, the next page tries again. */
  private async load(heads: RoleHeads): Promise<boolean> {
    const isLoaded = await new Promise<boolean>((done) => heads.loadRes(done));
    // Runs after `showIn` has stored the promise, even if `done` is called at once, because the
    // `await` above yields first.
    if (!isLoaded) this.loading = undefined;
    return isLoaded;
  }
}
