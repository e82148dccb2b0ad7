import { isEqual, partition, remove, uniq, uniqBy } from 'es-toolkit';
import { type DisplayNode, Image, MOUSE_ID, type Point, stage } from '#engine';
import { LoginMsg, requestGuards } from '#src/proto';
import { frame } from '#src/ui/testUi';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import { textsOf } from './testClient';
import { drawn, leadsAway, listens, placeOf } from './testControls';
import { buttonAt, middleOf } from './testFinger';
import { differenceOf, isNews, looksOf, nameOf } from './testLooks';
import { Visitor } from './testVisitor';
import type { Window } from './testWindows';

/** The places of controls that are tapped one after the other. */
type Path = readonly string[];

/** What a press on a control does if the reply comes at once. */
interface Effect {
  /** Ids of its requests. */
  readonly sends: readonly number[];
  readonly opens: boolean;
  readonly chooses: boolean;
}

/** What the player does before the reply: he closes what lies above the first `kept` taps of his way, and taps on. */
interface Goal {
  readonly kept: number;
  readonly path: Path;
}

const DEEPEST = 2;
const MOST_CONTROLS = 60;
/** Cells of a list do the same. */
const MOST_ALIKE = 2;
/** The last claim may put a page's tabs in another order. */
const MOST_CLAIMS = 10;
const MOST_GOALS_BELOW = 2;
/** Slower than double taps. */
const TAP_MS = 1000;
/** Where nothing is. */
const ASIDE: Point = { x: 1, y: 1 };
const ARROW = /btn_(left|right)$/;

const captionOf = (node: DisplayNode): string => textsOf(node).join(' ').replaceAll(/\d/g, '');
/** The cells of a list share a family, and so do numbered buttons. */
const familyOf = (place: string): string => place.replaceAll(/\d+(?=\/|$)/g, '');
const kindOf = (node: DisplayNode): string => `${placeOf(node).replaceAll(/\/\d+(?=\/|$)/g, '/')} ${captionOf(node)}`;
const isCell = (place: string): boolean => /\/\d+$/.test(place);
const isInCell = (place: string): boolean => /\/\d+\/\d+(\/|$)/.test(place);
const isOrder = (ids: readonly number[]): boolean => ids.some((id) => requestGuards[id]);
const show = (path: Path): string => path.map((place) => place.split('/').slice(-3).join('/')).join(' > ');

/** Returns what a row is about: its words and its icon. */
function signOf(panels: readonly DisplayNode[], place: string): string {
  const row = isInCell(place) && panels.flatMap(drawn).find((node) => placeOf(node) === place);
  if (!row) return '';
  const icon = drawn(row).find((node): node is Image => node instanceof Image && node.skin.includes('headicon/'));
  return captionOf(row) + (icon?.skin ?? '');
}

/** A player who presses everything, and goes on to something else before the reply. */
export class Impatient extends Visitor {
  readonly faults = new Set<string>();
  /** How many buttons have sent something before the player went on. */
  presses = 0;
  private readonly effects = new Map<string, Effect>();
  private readonly tries = new Map<string, number>();
  /** The cells that are chosen when their lists open, by family. */
  private readonly homes = new Map<string, string>();
  private taps = 0;
  private window!: Window;
  /** The panels after each tap of the way. */
  private stages: (readonly DisplayNode[])[] = [];

  async visit(window: Window): Promise<void> {
    this.window = window;
    await this.closeWindow();
    // He has tapped for this window, and not where the last test has ended.
    stage.pointer.lastTap = undefined;
    this.delay();
    void window.open();
    await this.settle();
    await this.goToBag([]);
    await this.explore([]);
  }

  /** Presses a button that can be pressed only once, such as the one that leaves a guild. */
  async pressOnce(window: Window, name: string): Promise<void> {
    this.window = window;
    await this.reach([]);
    const button = this.find((_, node) => node.name === name);
    if (!button) throw new Error(`${window.name} has no ${name}`);
    this.delay();
    this.tap(button);
    await this.settle();
    await this.goToBag([name]);
  }

  // ── Taps ──

  override async settle(): Promise<void> {
    const { idle } = this.client;
    frame(40);
    await idle();
    frame(300);
    await idle();
    // Popups grow while they open, and catch the second tap of a double tap.
    frame(300);
  }

  /** Asks last what a finger would hit, since that takes longest. */
  private find(isWanted: (place: string, node: DisplayNode) => boolean): DisplayNode | undefined {
    return this.panels.flatMap(drawn).find((node) => {
      if (!listens(node) || !isWanted(placeOf(node), node)) return false;
      const button = buttonAt(middleOf(node));
      return button !== null && node.contains(button);
    });
  }

  private findLast(family: string, isWanted: (place: string) => boolean): string | undefined {
    const places = this.panels.flatMap(drawn).filter(listens).map(placeOf);
    return places.findLast((place) => familyOf(place) === family && isWanted(place));
  }

  private tap(node: DisplayNode): void {
    this.tapAt(middleOf(node));
  }

  private tapAt({ x, y }: Point): void {
    this.taps++;
    stage.pointer.press(x, y);
    stage.pointer.release(x, y, MOUSE_ID, TAP_MS * this.taps);
  }

  private async follow(path: Path): Promise<boolean> {
    for (const place of path) {
      const node = this.find((one) => one === place);
      if (!node) return false;
      this.tap(node);
      await this.settle();
      this.stages.push(this.panels);
    }
    return true;
  }

  private async reach(path: Path): Promise<boolean> {
    // Menus close at a press beside them.
    this.tapAt(ASIDE);
    await this.open(this.window);
    this.stages = [this.panels];
    return this.follow(path);
  }

  private async closeWindow(): Promise<void> {
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
    await this.closeAllBut([]);
  }

  // ── Requests ──

  private get requests(): number[] {
    return uniq(this.client.line.sent.map(([id]) => id)).filter((id) => id !== LoginMsg.HeartBeatProto);
  }

  private delay(): void {
    this.client.line.forget();
    this.client.line.delay();
  }

  private async deliver(): Promise<void> {
    await this.client.line.deliver(() => frame(40));
    await this.settle();
  }

  /** Runs something while the server refuses all orders, and returns its requests. */
  private async ask(act: () => Promise<unknown>): Promise<number[]> {
    const { line } = this.client;
    line.forget();
    line.isRefusing = true;
    await act();
    line.isRefusing = false;
    return this.requests;
  }

  // ── Pages ──

  /** Finds out what each new control of a page does, and then presses those that send something and goes on. */
  private async explore(spot: Path): Promise<void> {
    if (!(await this.reach(spot))) return;
    const below = new Set((this.stages.at(-2) ?? []).flatMap(drawn).map(placeOf));
    const tried = new Set(below);
    const deeds: Path[] = [];
    const queries: string[] = [];
    const idle: string[] = [];
    const isNew = (place: string, node: DisplayNode): boolean =>
      !tried.has(place) && !leadsAway(node) && (this.tries.get(kindOf(node)) ?? 0) < (isInCell(place) ? MOST_ALIKE : 1);
    for (let count = 0; count < MOST_CONTROLS; count++) {
      const node = this.find(isNew);
      if (!node) break;
      const place = placeOf(node);
      const pressed = placeOf(buttonAt(middleOf(node))!);
      const isKnown = pressed !== place && tried.has(pressed);
      tried.add(place).add(pressed);
      if (isKnown) continue;
      const { sends, opens, chooses } = await this.tryOut(node);
      if (sends.length > 0) deeds.push([place]);
      else if (!opens && !chooses) isCell(place) ? this.homes.set(familyOf(place), place) : idle.push(place);
      if (sends.length > 0 && !isOrder(sends) && (opens || chooses)) queries.push(place);
      if (opens && spot.length < DEEPEST && this.hasNews()) await this.explore([...spot, place]);
      if (opens && !(await this.reach(spot))) return;
    }
    if (!(await this.reach(spot))) return;
    const goals = this.goalsAt(spot, below);
    await this.prepare(spot, deeds, idle, goals);
    await this.goOnFrom(spot, deeds, queries, goals);
  }

  /** Whether the last tap has opened something with unknown controls. */
  private hasNews(): boolean {
    const fresh = this.panels.filter((panel) => !this.stages.at(-1)!.includes(panel)).flatMap(drawn);
    return fresh.some((node) => listens(node) && !this.tries.has(kindOf(node)) && !leadsAway(node));
  }

  private async tryOut(node: DisplayNode): Promise<Effect> {
    const kind = kindOf(node);
    const place = placeOf(node);
    const panels = this.panels.map(nameOf);
    const looks = looksOf(this.panels);
    const press = (): Promise<void> => {
      this.tap(node);
      return this.settle();
    };
    const sends = await this.ask(press);
    const opens = !isEqual(this.panels.map(nameOf), panels);
    let chooses = !opens && !isOrder(sends) && !isEqual(looks, looksOf(this.panels));
    if (chooses && !isCell(place)) {
      // A second press takes a tick away, or folds a list.
      await press();
      chooses = !isEqual(looks, looksOf(this.panels));
    }
    const effect = { sends, opens, chooses };
    this.tries.set(kind, (this.tries.get(kind) ?? 0) + 1);
    this.effects.set(kind, { ...effect, chooses: chooses || this.effects.get(kind)?.chooses === true });
    return effect;
  }

  /** Returns one control of each kind that chooses something on the page, or on the one below it. */
  private goalsAt(spot: Path, below: ReadonlySet<string>): Goal[] {
    const controls = this.panels.flatMap(drawn).filter(listens);
    const choosing = controls.filter((node) => this.effects.get(kindOf(node))?.chooses).map(placeOf);
    const [lower, own] = partition(choosing.reverse(), (place) => below.has(place));
    const here = uniqBy(own, familyOf).map((last) => {
      const home = this.homes.get(familyOf(last));
      const next = home && own.findLast((place) => place !== home && familyOf(place) === familyOf(last));
      return next || last;
    });
    const [cells, others] = partition(here, isCell);
    const goals = [...cells, ...others].map((place): Goal => ({ kept: spot.length, path: [place] }));
    const opener = spot.at(-1);
    const row = opener && isCell(opener) && this.findLast(familyOf(opener), (place) => place !== opener);
    const under = [...uniqBy(lower, familyOf).slice(0, MOST_GOALS_BELOW), ...(row ? [row] : [])];
    return [...goals, ...under.map((place): Goal => ({ kept: spot.length - 1, path: [place] }))];
  }

  /** Adds the presses that something else must come before, such as the button that chooses the materials. */
  private async prepare(spot: Path, deeds: Path[], idle: string[], goals: readonly Goal[]): Promise<void> {
    const helpers = goals.flatMap(({ kept, path }) => (kept === spot.length && !isInCell(path[0]!) ? path : []));
    if (helpers.length === 0) return;
    const isReady = async (way: Path): Promise<boolean> =>
      (await this.reach([...spot, ...way.slice(0, -1)])) &&
      (await this.ask(() => this.follow(way.slice(-1)))).length > 0;
    for (const [place] of [...deeds]) {
      if (isInCell(place!) || (await isReady([place!]))) continue;
      remove(deeds, ([one]) => one === place);
      idle.push(place!);
    }
    for (const helper of helpers)
      for (const place of idle) if (place !== helper && (await isReady([helper, place]))) deeds.push([helper, place]);
  }

  private async goOnFrom(spot: Path, deeds: readonly Path[], queries: Path, goals: readonly Goal[]): Promise<void> {
    for (const goal of goals) {
      // The page itself may still wait for its data.
      if (goal.kept === spot.length) await this.goOn(spot, [], goal);
      for (const deed of deeds)
        for (let times = 0; times < MOST_CLAIMS && (await this.goOn(spot, deed, goal)); times++);
    }
    for (const place of queries) {
      const isOther = (one: string): boolean => one !== place && goals.every(({ path }) => path[0] !== one);
      const other = isInCell(place) && this.findLast(familyOf(place), isOther);
      if (other) await this.goOn(spot, [place], { kept: spot.length, path: [other] });
    }
    for (const deed of deeds) {
      if (!(await this.reach([...spot, ...deed.slice(0, -1)]))) continue;
      this.delay();
      await this.follow(deed.slice(-1));
      await this.goToBag([...spot, ...deed]);
    }
  }

  // ── Going on ──

  private async goToBag(way: Path): Promise<void> {
    const sends = this.requests;
    if (sends.length === 0 || m.uiMgr.isShowing(WaitChangeUIView)) return this.deliver();
    this.presses++;
    await this.closeWindow();
    this.tapAt(ASIDE);
    void m.bag_m.showBag();
    await this.settle();
    const before = this.panels;
    await this.deliver();
    this.compare(way, ['bag'], before);
    if (m.common_tab.shownType !== 'BagView') this.report(way, ['bag'], `leaves ${m.common_tab.shownType}`);
  }

  /** Presses something and goes on in the same window. Returns whether the player could claim more there. */
  private async goOn(spot: Path, deed: Path, goal: Goal): Promise<boolean> {
    const { kept, path } = goal;
    const way = [...spot, ...deed];
    if (deed.at(-1) === path[0]) return false;
    if (way.length > 0 && !(await this.reach(way.slice(0, -1)))) return false;
    if (way.length === 0) await this.closeWindow();
    this.delay();
    const wasThere = await (way.length > 0 ? this.follow(way.slice(-1)) : this.reach([]));
    const sends = this.requests;
    const isRelative = !isOrder(sends) && ARROW.test(path[0]!);
    const isHeldUp = m.uiMgr.isShowing(WaitChangeUIView);
    if (!wasThere || sends.length === 0 || isRelative || isHeldUp) return this.deliver().then(() => false);

    this.presses++;
    if (kept < spot.length) await this.closeAllBut(this.stages[kept]!);
    this.client.line.forget();
    const sign = signOf(this.panels, path[0]!);
    const looks = looksOf(this.panels);
    const hasGoneOn = await this.follow(path);
    const { requests } = this;
    const before = this.panels;
    // Whoever taps what is chosen already lets the page go on by itself.
    const isSame = isOrder(sends) && isEqual(looks, looksOf(before));
    await this.deliver();
    if (!hasGoneOn || isSame || isOrder(requests)) return false;

    // A popup closes once it has done its work.
    const own = isOrder(sends) && kept === spot.length && kept > 0 ? this.ownPanels(before, kept) : [];
    if (requests.length === 0) this.compare(way, path, before, own);
    if (!own.every((panel) => this.panels.includes(panel))) return false;
    const isFine = await this.compareWithFresh(spot, deed, goal, sign, isOrder(sends));
    return isFine && isOrder(sends) && isInCell(deed.at(-1) ?? '');
  }

  private ownPanels(panels: readonly DisplayNode[], kept: number): DisplayNode[] {
    return panels.filter((panel) => !this.stages[kept - 1]!.includes(panel));
  }

  /** The page must look as if it had been opened only now, also when he returns to what he had chosen before. */
  private async compareWithFresh(spot: Path, deed: Path, { kept, path }: Goal, sign: string, isOrder: boolean) {
    const way = [...spot, ...deed];
    const late = looksOf(this.panels);
    const home = isOrder ? this.homes.get(familyOf(path[0]!)) : undefined;
    const lateHome = home && (await this.follow([home])) ? looksOf(this.panels) : undefined;
    let difference: string | undefined;
    // What he has pressed may have chosen something, too.
    for (const before of kept < spot.length || deed.length === 0 ? [[]] : [[], deed]) {
      if (!(await this.reach([...spot, ...before]))) continue;
      if (kept < spot.length) await this.closeAllBut(this.stages[kept]!);
      // The rows may be in another order now.
      if (signOf(this.panels, path[0]!) !== sign) return false;
      if (!(await this.follow(path))) continue;
      const found = differenceOf(late, looksOf(this.panels));
      if (found) {
        difference ??= found;
        continue;
      }
      const atHome = lateHome && (await this.follow([home!])) && differenceOf(lateHome, looksOf(this.panels));
      if (atHome) this.report(way, [...path, home!], atHome);
      return !atHome;
    }
    if (difference) this.report(way, path, difference);
    return !difference;
  }

  private compare(way: Path, goal: Path, before: readonly DisplayNode[], own: readonly DisplayNode[] = []): void {
    const after = this.panels;
    const only = (some: readonly DisplayNode[], others: readonly DisplayNode[]): string =>
      some
        .filter((panel) => !others.includes(panel) && !isNews(panel))
        .map(nameOf)
        .join();
    const [opened, closed] = [only(after, before), only(before, [...after, ...own])];
    if (opened) this.report(way, goal, `opens ${opened}`);
    if (closed) this.report(way, goal, `closes ${closed}`);
  }

  private report(way: Path, goal: Path, fault: string): void {
    this.faults.add(`${this.window.name} > ${show(way)}, then ${show(goal)}: the late reply ${fault}`);
  }
}
