import { groupBy, isEqual, uniq, uniqBy } from 'es-toolkit';
import { buttonOf, type DisplayNode, HtmlText, hitTest, Image, Label, MOUSE_ID, stage } from '#engine';
import { requestGuards } from '#src/proto';
import { textsOf } from './testClient';
import { drawn, familyOf, isWayOut, listens, placeOf } from './testControls';
import { middleOf } from './testFinger';
import type { Order } from './testOrders';
import { Visitor } from './testVisitor';
import type { Window } from './testWindows';

/** The places of controls that are tapped one after the other. */
export type Path = readonly string[];

/** A page on which `one` or `other` can be chosen, and a deed that orders something else for each. */
export interface Choice {
  readonly window: Window;
  /** The taps that lead to the page. */
  readonly spot: Path;
  readonly one: string;
  readonly other: string;
  /** The taps that lead to an order. */
  readonly deed: Path;
  readonly orders: readonly Order[];
  readonly otherOrders: readonly Order[];
}

/** What a control does. */
interface Control {
  readonly place: string;
  readonly orders: boolean;
  /** It has brought new controls to the screen. */
  readonly opens: boolean;
  /** It has returned to the page below. */
  readonly closes: boolean;
  readonly chooses: boolean;
}

interface Spot {
  readonly deeds: readonly Path[];
  /** The taps that choose something here and return to the page below. */
  readonly filling?: Path;
}

/** What each panel shows. */
export type Looks = ReadonlyMap<string, readonly string[]>;

const MOST_CONTROLS = 60;
/** Cells of a list do the same. */
const MOST_ALIKE = 3;
const DEEPEST = 3;
/** Slower than double taps. */
const TAP_MS = 1000;

const keyOf = (path: Path): string => path.join(' > ');
const captionOf = (node: DisplayNode): string => textsOf(node).join(' ').replaceAll(/\d/g, '');
export const isCell = (place: string): boolean => /\/\d+$/.test(place);

function lookOf(node: DisplayNode): string {
  if (node instanceof HtmlText) return node.innerHTML;
  return node instanceof Label ? node.text : node instanceof Image ? node.skin : '';
}

const isAlone = (place: string, controls: readonly Control[]): boolean =>
  !isCell(place) && controls.filter((one) => familyOf(one.place) === familyOf(place)).length === 1;

/** Returns what a tap on the middle of a control presses. */
function buttonOn(node: DisplayNode): DisplayNode | undefined {
  const { x, y } = middleOf(node);
  const button = buttonOf(hitTest(stage, x, y));
  return button && node.contains(button) ? button : undefined;
}

/** Finds every page on which something is chosen and something is ordered. Nothing that it orders reaches the server. */
export class ChoiceFinder extends Visitor {
  readonly choices: Choice[] = [];
  declare protected window: Window;
  /** The panels of the page on which something is chosen. */
  private page: readonly DisplayNode[] = [];
  /** What was on the screen before the last button was pressed. */
  protected shown: Looks = new Map();
  private taps = 0;
  /** What controls of earlier windows do, by place and caption. */
  private readonly known = new Map<string, Control>();
  /** The ids of what a button orders. */
  private readonly orderedBy = new Map<string, string>();
  /** The new controls that a path has brought to the screen. */
  private readonly openedBy = new Map<string, string>();
  private readonly spots = new Map<string, Spot>();
  /** Families of cells with the ids of orders that depend on them. */
  private readonly paired = new Set<string>();

  async findIn(window: Window): Promise<void> {
    this.window = window;
    await this.explore([], []);
  }

  // ── Taps ──

  private get controls(): DisplayNode[] {
    return this.panels.flatMap(drawn).filter(listens);
  }

  protected find(place: string): DisplayNode | undefined {
    return this.controls.find((node) => placeOf(node) === place && buttonOn(node));
  }

  protected tap(node: DisplayNode): void {
    const { x, y } = middleOf(node);
    this.taps++;
    stage.pointer.press(x, y);
    stage.pointer.release(x, y, MOUSE_ID, TAP_MS * this.taps);
  }

  protected async follow(path: Path): Promise<boolean> {
    for (const place of path) {
      const control = this.find(place);
      if (!control) return false;
      this.tap(control);
      await this.settle();
    }
    return true;
  }

  protected async reach(path: Path): Promise<boolean> {
    this.client.line.isRefusing = true;
    await this.open(this.window);
    return this.follow(path);
  }

  /** Opens the page and makes the first choice. */
  protected async choose({ spot, one }: Pick<Choice, 'spot' | 'one'>): Promise<boolean> {
    if (!(await this.reach(spot))) return false;
    this.page = this.panels;
    return this.follow([one]);
  }

  /** Makes the other choice. The first one may have opened a popup, or closed the list. */
  protected async chooseOther({ spot, other }: Pick<Choice, 'spot' | 'other'>): Promise<boolean> {
    if (!this.find(other)) await this.closeAllBut(this.page);
    if (!this.find(other)) await this.follow(spot.slice(-1));
    return this.follow([other]);
  }

  protected get orders(): Order[] {
    return this.client.line.sent.filter(([id]) => requestGuards[id]).map(([id, body]) => ({ id, body }));
  }

  /** Returns what a deed orders, without letting it happen. */
  protected async ask(deed: Path): Promise<readonly Order[] | undefined> {
    const { line } = this.client;
    line.isRefusing = true;
    line.forget();
    if (!(await this.follow(deed.slice(0, -1)))) return undefined;
    this.shown = this.looks;
    return (await this.follow(deed.slice(-1))) ? this.orders : undefined;
  }

  private get looks(): Looks {
    return new Map(this.panels.map((panel) => [placeOf(panel), drawn(panel).flatMap((node) => lookOf(node) || [])]));
  }

  // ── Pages ──

  /** Finds the choices and deeds of a page. `outer` are the buttons of the page below. */
  private async explore(spot: Path, outer: readonly Path[]): Promise<Spot> {
    if (!(await this.reach(spot.slice(0, -1)))) return { deeds: [] };
    const below = spot.length > 0 ? this.controls.map(placeOf) : [];
    const base = spot.length > 0 ? this.panels.map(placeOf) : [];
    if (!(await this.follow(spot.slice(-1)))) return { deeds: [] };
    const controls = await this.tryAll(spot, new Set(below), base);

    const own = controls.filter(({ opens, closes, chooses }) => !opens && !closes && !chooses);
    const deeds = new Map<Control, readonly Path[]>();
    const fillings: Path[] = [];
    for (const control of controls) {
      const { place, opens, orders } = control;
      const ways = own.map((button) => [button.place]);
      const behind: Spot =
        opens && spot.length < DEEPEST ? await this.exploreOnce([...spot, place], ways) : { deeds: [] };
      deeds.set(control, orders ? [[place]] : behind.deeds.map((deed) => [place, ...deed]));
      if (behind.filling) fillings.push([place, ...behind.filling]);
    }
    const buttons = own.filter(({ place }) => !isCell(place));
    const idle = buttons.filter(({ orders }) => !orders).map(({ place }) => place);
    const filled = await this.fill(spot, fillings, idle);
    // Such as the button that chooses the materials.
    const helpers = controls.filter(({ chooses, opens, place }) => chooses && !opens && isAlone(place, controls));
    for (const { place } of helpers)
      filled.push(
        ...(await this.fill(
          spot,
          [[place]],
          buttons.map((one) => one.place),
        )),
      );
    const found = [...[...deeds.values()].flat(), ...filled];
    await this.pairAll(spot, controls, deeds, uniqBy([...found, ...own.map(({ place }) => [place]), ...outer], keyOf));

    const end = controls.find(({ closes }) => closes)?.place;
    if (end === undefined || found.length > 0) return { deeds: found };
    const choice = controls.find(({ chooses }) => chooses)?.place;
    return { deeds: found, filling: choice === undefined ? [end] : [choice, end] };
  }

  /** Popups with the same controls are explored once. */
  private async exploreOnce(spot: Path, buttons: readonly Path[]): Promise<Spot> {
    const key = this.openedBy.get(keyOf(spot)) ?? '';
    const before = this.spots.get(key);
    if (before) return before;
    this.spots.set(key, { deeds: [] });
    const found = await this.explore(spot, buttons);
    this.spots.set(key, found);
    return found;
  }

  private async tryAll(spot: Path, below: ReadonlySet<string>, base: readonly string[]): Promise<Control[]> {
    const controls: Control[] = [];
    const tapped = new Set<string>();
    const isNew = (node: DisplayNode): boolean => {
      const place = placeOf(node);
      if (isWayOut(node) || below.has(place) || controls.some((control) => control.place === place)) return false;
      if (controls.filter((control) => familyOf(control.place) === familyOf(place)).length >= MOST_ALIKE) return false;
      const button = buttonOn(node);
      return button !== undefined && !tapped.has(placeOf(button));
    };
    for (let count = 0; count < MOST_CONTROLS; count++) {
      const node = this.controls.find(isNew);
      if (!node) break;
      tapped.add(placeOf(buttonOn(node)!));
      controls.push(await this.tryOut(node, spot, base));
    }
    return controls;
  }

  private async tryOut(node: DisplayNode, spot: Path, base: readonly string[]): Promise<Control> {
    const place = placeOf(node);
    const key = `${place} ${captionOf(node)}`;
    const known = this.known.get(key);
    if (known) return known;
    const places = this.controls.map(placeOf);
    const before = new Set(places);
    const [panels, looks] = [this.panels, this.looks];
    const orders = (await this.ask([place])) ?? [];
    if (orders.length > 0) this.orderedBy.set(place, orders.map(({ id }) => id).join());
    const now = this.controls;
    const fresh = now.filter((one) => !before.has(placeOf(one)));
    const isGone = !panels.every((panel) => this.panels.includes(panel));
    const control: Control = {
      place,
      orders: orders.length > 0,
      opens: fresh.length > 0,
      closes: isGone && isEqual(base, this.panels.map(placeOf)),
      chooses: orders.length === 0 && isEqual(panels, this.panels) && !isEqual(looks, this.looks),
    };
    const signs = fresh.map((one) => familyOf(placeOf(one)) + (isCell(placeOf(one)) ? '' : captionOf(one)));
    this.openedBy.set(keyOf([...spot, place]), uniq(signs).join());
    // What opens something has to be explored in this window.
    if (!control.opens) this.known.set(key, control);
    // A press that folds a list away is taken back.
    if (control.chooses && now.length < places.length) await this.follow([place]);
    if (isGone || control.opens) await this.reach(spot);
    return control;
  }

  /** Fills all slots of the page, and returns the deeds that this makes possible. */
  private async fill(spot: Path, fillings: readonly Path[], buttons: Path): Promise<Path[]> {
    const deeds: Path[] = [];
    if (fillings.length === 0) return deeds;
    for (const button of buttons) {
      if (!(await this.reach(spot))) break;
      for (const filling of fillings) await this.follow(filling);
      if ((await this.ask([button]))?.length) deeds.push([...fillings.flat(), button]);
    }
    return deeds;
  }

  // ── Choices ──

  /** Finds the deeds whose orders depend on what is chosen here. */
  private async pairAll(
    spot: Path,
    controls: readonly Control[],
    deeds: ReadonlyMap<Control, readonly Path[]>,
    all: readonly Path[],
  ): Promise<void> {
    for (const [name, family] of Object.entries(groupBy(controls, ({ place }) => familyOf(place)))) {
      const places = family.map(({ place }) => place);
      const choosing = family.filter(({ chooses }) => chooses).map(({ place }) => place);
      const others = all.filter(([first]) => familyOf(first!) !== name);
      if (choosing.length > 0) await this.pair(spot, choosing, places, others);
      // Each row may open a popup with the same buttons.
      const rows = family.filter(({ opens, chooses }) => opens && !chooses);
      const behind = rows.flatMap((row) => deeds.get(row)!.map((deed) => deed.slice(1)));
      if (places.length > 1 && behind.length > 0) await this.pair(spot, places, places, uniqBy(behind, keyOf));
    }
  }

  private async pair(spot: Path, ones: Path, others: Path, deeds: readonly Path[]): Promise<void> {
    const keyOfPair = (deed: Path): string => `${familyOf(ones[0]!)} ${this.orderOf(deed)}`;
    const isOpen = (deed: Path): boolean => !this.paired.has(keyOfPair(deed));
    // The last cells are the least likely to be chosen by themselves.
    for (const one of ones.toReversed()) {
      const open = deeds.filter(isOpen);
      if (open.length === 0) return;
      const orders = await this.ordersAfter({ spot, one }, open);
      for (const other of others) {
        const left = open.filter((deed) => orders.has(deed) && isOpen(deed));
        if (other === one || left.length === 0) continue;
        for (const [deed, otherOrders] of await this.ordersAfter({ spot, one, other }, left)) {
          if (isEqual(otherOrders, orders.get(deed))) continue;
          this.paired.add(keyOfPair(deed));
          this.choices.push({ window: this.window, spot, one, other, deed, orders: orders.get(deed)!, otherOrders });
        }
      }
    }
  }

  /** Deeds that end with the same order need not be tried twice. */
  private orderOf(deed: Path): string {
    return this.orderedBy.get(deed.at(-1)!) ?? keyOf(deed);
  }

  private async ordersAfter(
    { spot, one, other }: Pick<Choice, 'spot' | 'one'> & { readonly other?: string },
    deeds: readonly Path[],
  ): Promise<Map<Path, readonly Order[]>> {
    const found = new Map<Path, readonly Order[]>();
    const prepare = async (): Promise<boolean> =>
      (await this.choose({ spot, one })) && (other === undefined || this.chooseOther({ spot, other }));
    if (!(await prepare())) return found;
    for (const deed of deeds) {
      if ([...found.keys()].some((one) => this.orderOf(one) === this.orderOf(deed))) continue;
      const before = this.panels;
      const orders = (await this.ask(deed)) ?? [];
      if (orders.length > 0) found.set(deed, orders);
      if (!isEqual(before, this.panels) && !(await prepare())) break;
    }
    return found;
  }
}
