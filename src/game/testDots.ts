import { type DisplayNode, Image } from '#engine';
import { bagOf } from '#server/features/bag/index';
import { totalPower } from '#server/features/heroes/attributes';
import { keptStates } from '#server/game/keptState';
import { hasRedDot, type MainBtnItem } from '#src/Bus/MainView/mainTypes';
import { requestGuards } from '#src/proto';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { type Client, press, textsOf } from './testClient';
import { drawn, familyOf, isInList, isWayOut, listens, placeOf, RISKY } from './testControls';
import { middleOf } from './testFinger';
import { Visitor } from './testVisitor';
import type { Window } from './testWindows';

/** A red dot, or the light that turns on a chest that can be opened. */
const DOTS: readonly string[] = ['uiRes/common1/dot.png', 'uiRes/main-view/highlight.png'];
const MAIN = /btn.*(amber|yellow|bule|blue|green)/;
/** Minor actions, such as those that cost diamonds. */
const STEEL = /btn_steel/;
/** Fills what the player could also choose piece by piece. */
const CHOOSES = /自动选择$/;
const EXPLORES = /^开始探索/;
const CLAIM = /领 ?取|免费|签到$/;
const STRIP = /^role_list$/;
const HEAD = /role_list\/\d+\/\d+$/;
/** What an action costs. A press only tells where to get it. */
const COSTS = /list_cost/;
const REFUSED = /resCode=/;
/** Some dots are counted again a second after the page has opened. */
const LATE_ROUNDS = 3;
const BUTTON_PARTS = 30;
const MOST_ALIKE = 2;
const MOST_PRESSES = 40;
const DEEPEST = 6;

const captionOf = (node: DisplayNode): string => textsOf(node).join(' ');
/** A light without a name only decorates the page. */
const isDot = (node: DisplayNode): boolean => node instanceof Image && DOTS.includes(node.skin) && node.name !== '';
const isEnabled = (node: DisplayNode | null): boolean =>
  node === null || (node.mouseEnabled !== false && !node.gray && isEnabled(node.parent));
const canPress = (node: DisplayNode): boolean => listens(node) && isEnabled(node) && !isWayOut(node);
const isButton = (node: DisplayNode): boolean => drawn(node).length < BUTTON_PARTS;
/** Whether it leads to a fight or a place, which can't be loaded here. */
const leavesPage = (node: DisplayNode): boolean =>
  isButton(node) && (RISKY.test(captionOf(node)) || EXPLORES.test(captionOf(node)));
const isMain = (node: DisplayNode): boolean =>
  isButton(node) && drawn(node).some((part) => MAIN.test((part as Image).skin ?? ''));

const distance = (one: DisplayNode, other: DisplayNode): number => {
  const [a, b] = [middleOf(one), middleOf(other)];
  return Math.hypot(a.x - b.x, a.y - b.y);
};

/** Returns the control that a dot belongs to. Its node contains the dot, or is the nearest one beside it. */
function ownerOf(dot: DisplayNode): DisplayNode | undefined {
  for (let node = dot.parent; node; node = node.parent) {
    if (listens(node)) return node;
    const [nearest] = drawn(node)
      .filter(listens)
      .sort((a, b) => distance(a, dot) - distance(b, dot));
    if (nearest) return nearest;
  }
  return undefined;
}

const nameOf = (node: DisplayNode): string =>
  `${placeOf(node).split('/').slice(-2).join('/')} "${captionOf(node).slice(0, 16)}"`;
/** Controls that do the same have the same kind. */
const kindOf = (node: DisplayNode): string => familyOf(placeOf(node)) + captionOf(node).replaceAll(/[\d\s.+/]/g, '');

/** A player who follows the red dots. */
export class DotFollower extends Visitor {
  readonly faults = new Set<string>();
  private readonly buttons: readonly MainBtnItem[];
  /** The types of the tabbed windows that were open. */
  private readonly opened = new Set<string>();
  /** What the main screen shows, by button. */
  private readonly shown = new Map<number, boolean>();
  private presses = 0;
  private path: string[] = [];
  private page: readonly DisplayNode[] = [];

  constructor(client: Client) {
    super(client);
    m.ueMgr.init();
    this.buttons = [...m.st.getFuncBtns().values()]
      .flatMap(({ id }) => m.main_m.getButton(id) ?? [])
      .filter(({ isActive, isLock }) => isActive && !isLock);
    for (const button of this.buttons) this.shown.set(button.id, hasRedDot(button));
    m.main_m.onBtnUpdate.add((id) => {
      const button = m.main_m.getButton(id);
      if (button) this.shown.set(id, hasRedDot(button));
    });
  }

  /** Whether each button of the main screen shows what it should. */
  checkButtons(event: string): void {
    for (const button of this.buttons) {
      const now = hasRedDot(button);
      if (this.shown.get(button.id) !== now)
        this.faults.add(`${button.cfg.name} ${now ? 'lacks' : 'keeps'} its dot after ${event}`);
      this.shown.set(button.id, now);
    }
  }

  /** The page that is shown in a tabbed window. */
  private get tab(): TabBtn | undefined {
    return m.common_tab.shownType ? m.common_tab.etabView?.getBtnByUIKey() : undefined;
  }

  private get nodes(): DisplayNode[] {
    return this.panels.flatMap(drawn);
  }

  private get dotted(): DisplayNode[] {
    return [...new Set(this.nodes.filter(isDot).flatMap((dot) => ownerOf(dot) ?? []))].filter(canPress);
  }

  /** Whether the page has places for dots, but shows none. The heroes above it lead to it, as its tab does. */
  private get hasHiddenDots(): boolean {
    const dots: DisplayNode[] = [];
    const collect = (node: DisplayNode): void => {
      if (isDot(node)) dots.push(node);
      if (!STRIP.test(node.name)) node.children.forEach(collect);
    };
    this.panels.forEach(collect);
    const shown = new Set(this.nodes);
    return dots.length > 0 && !dots.some((dot) => shown.has(dot));
  }

  private get belongings(): ReadonlyMap<number, number> {
    const { player } = this.client;
    const owned = new Map(keptStates.get(player)!.get('assets.purse') as Map<number, number>);
    for (const { kind, count } of bagOf(player).all) owned.set(kind, (owned.get(kind) ?? 0) + count);
    return owned;
  }

  /** Presses what looks free, and returns the controls that have given something for nothing. */
  private async takeGifts(): Promise<string[]> {
    const gifts: string[] = [];
    const here = this.panels;
    const tried = new Set<string>();
    const find = () =>
      this.nodes.find(
        (node) => canPress(node) && isButton(node) && CLAIM.test(captionOf(node)) && !tried.has(kindOf(node)),
      );
    for (let control = find(); control; control = find()) {
      tried.add(kindOf(control));
      const before = this.belongings;
      const name = nameOf(control);
      press(control);
      await this.settle();
      const after = this.belongings;
      const isFree = [...before].every(([kind, count]) => (after.get(kind) ?? 0) >= count);
      if (isFree && [...after].some(([kind, count]) => count > (before.get(kind) ?? 0))) gifts.push(name);
      await this.closeAllBut(here);
    }
    return gifts;
  }

  override async open(window: Window): Promise<void> {
    await super.open(window);
    for (let round = 0; round < LATE_ROUNDS; round++) await this.settle();
  }

  /** Opens a window, and compares the dots on its way and on its page. */
  async look(window: Window): Promise<void> {
    const dotOfRow = (): boolean => Boolean(window.id && m.main_m.getViewRedDotById(window.id));
    const before = dotOfRow();
    await this.open(window);
    const { shownType } = m.common_tab;
    if (shownType) this.opened.add(shownType);
    if (dotOfRow() !== before)
      this.faults.add(`${window.name} ${before ? 'loses' : 'gets'} its dot by a look at the page`);
    const [inside] = this.dotted;
    if (!this.isLit(window) && !before && inside)
      this.faults.add(`${window.name} has no dot, but ${nameOf(inside)} on its page`);
    this.checkButtons(`a look at ${window.name}`);
    await this.compareHeroes(window);
  }

  /** Whether a hero without a dot above the page has none on it either. */
  private async compareHeroes(window: Window): Promise<void> {
    const isHero = (node: DisplayNode): boolean => HEAD.test(placeOf(node)) && /\d/.test(captionOf(node));
    for (const head of this.nodes.filter((node) => canPress(node) && isHero(node))) {
      if (this.dotted.includes(head)) continue;
      press(head);
      await this.settle();
      const inside = this.dotted.find((node) => !isHero(node));
      if (inside && !this.dotted.includes(head))
        this.faults.add(`${window.name} > ${nameOf(head)} has no dot, but ${nameOf(inside)} on his page`);
    }
  }

  /** Follows the dots of a window, or takes what is free there without one. */
  async visit(window: Window): Promise<void> {
    await this.open(window);
    if (this.isLit(window)) {
      await this.follow(window);
      return;
    }
    for (const gift of await this.takeGifts())
      this.faults.add(`${window.name} has no dot, but ${gift} gives something`);
  }

  /** Whether a button of the main screen leads there, or a tab of a window that was open. */
  isReachable({ id, view }: Window): boolean {
    const button = id && m.st.getUIViewItem(id)?.btnId;
    const tabs = [...this.opened].flatMap((type) => m.common_tab.getTabView(type)?.tabBtns ?? []);
    return this.buttons.some((one) => one.id === button) || tabs.some(({ uiKey }) => uiKey === view);
  }

  /** Whether the way to the open page has a dot: its tab, or else the button. */
  private isLit({ id }: Window): boolean {
    let isLit: boolean | undefined;
    this.tab?.isShowDot?.((shows) => {
      isLit = Boolean(shows);
    });
    return isLit ?? Boolean(id && m.main_m.getViewRedDotById(id));
  }

  /** Follows each dot of a window, or looks for something to do if only the way there has one. */
  private async follow(window: Window): Promise<void> {
    const families = new Map<string, number>();
    await this.open(window);
    const begin = (control?: DisplayNode): void => {
      this.presses = 0;
      this.page = this.panels;
      this.path = control ? [nameOf(control)] : [];
    };
    if (this.hasHiddenDots && !this.dotted.some((node) => /role_list/.test(placeOf(node))))
      this.faults.add(`${window.name} has a dot, but its page has none`);
    const isNew = (node: DisplayNode): boolean => (families.get(familyOf(placeOf(node))) ?? 0) < MOST_ALIKE;
    for (let control = this.dotted.find(isNew); control; control = this.dotted.find(isNew)) {
      const family = familyOf(placeOf(control));
      families.set(family, (families.get(family) ?? 0) + 1);
      begin(control);
      const name = nameOf(control);
      if (/role_list/.test(placeOf(control))) {
        press(control);
        await this.settle();
        if (this.hasHiddenDots) this.faults.add(`${window.name} > ${name} has a dot, but his page has none`);
      }
      // Whoever had to choose something has done so once the dot is gone.
      const leads =
        (await this.leads(control, [])) || (this.panels.includes(this.page[0]!) && !this.dotted.includes(control));
      if (!leads) this.faults.add(`${window.name} > ${name} has a dot, but leads to nothing: ${this.path.join(' > ')}`);
      this.checkButtons(`${window.name} > ${this.path.join(' > ')}`);
      await this.open(window);
    }
    if (families.size > 0) return;
    begin();
    const leads = await this.search([], this.panels);
    if (!leads) this.faults.add(`${window.name} has a dot, but offers nothing: ${this.path.join(' > ')}`);
    this.checkButtons(`${window.name} > ${this.path.join(' > ')}`);
  }

  private countControls(roots: readonly DisplayNode[]): number {
    return roots.flatMap(drawn).filter(listens).length;
  }

  /** Presses a control, and what it leads to. Returns whether something was accepted at last. */
  private async leads(
    control: DisplayNode,
    way: readonly string[],
    roots: readonly DisplayNode[] = this.panels,
  ): Promise<boolean> {
    const { client } = this;
    if (leavesPage(control)) return true;
    const before = this.panels;
    const power = totalPower(client.player);
    const isDotted = this.dotted.includes(control);
    const [name, kind] = [nameOf(control), kindOf(control)];
    const count = this.countControls(roots);
    this.presses++;
    client.line.forget();
    client.tips();
    press(control);
    await this.settle();
    const tips = client.tips().map(String);
    if (tips.length > 0) this.path.push(`(${tips.join()})`);
    if (totalPower(client.player) < power) this.faults.add(`${name} makes the heroes weaker`);
    if (tips.some((tip) => REFUSED.test(tip))) {
      if (isDotted) this.faults.add(`${name} has a dot, but is refused: ${tips.join()}`);
      return false;
    }
    if (client.line.sent.some(([id]) => requestGuards[id])) return true;
    const next = [...way, kind];
    const popups = this.panels.filter((panel) => !before.includes(panel));
    if (popups.length > 0) {
      if (await this.search(next, popups)) return true;
      await this.closeAllBut(before);
    } else if (this.countControls(roots) < count - 1 && before.every((panel) => this.panels.includes(panel))) {
      // It has folded the chosen row away.
      press(control);
      await this.settle();
    }
    const isOpen = roots.every((root) => this.panels.includes(root));
    return this.search(next, isOpen ? roots : this.panels, isInList(control));
  }

  /** Tries what these panels offer, the most inviting first. */
  private async search(way: readonly string[], roots: readonly DisplayNode[], hasChosen = false): Promise<boolean> {
    if (way.length >= DEEPEST) return false;
    const here = this.panels;
    const tried = new Set<string>();
    const families = new Map<string, number>();
    const isPopup = roots.some((root) => !this.page.includes(root));
    const find = (): DisplayNode | undefined => {
      const controls = roots
        .filter((root) => this.panels.includes(root))
        .flatMap(drawn)
        .filter((node) => canPress(node) && !way.includes(kindOf(node)) && !tried.has(placeOf(node)))
        .filter((node) => (families.get(familyOf(placeOf(node))) ?? 0) < MOST_ALIKE);
      const { dotted } = this;
      const isChosen = hasChosen || [...tried].some((place) => /\d$/.test(place));
      const isReady = CHOOSES.test(way.at(-1) ?? '');
      return (
        (isReady ? controls.find((node) => isMain(node) && !isInList(node)) : undefined) ??
        // The dot of an open tab only says that its list has one.
        (isPopup ? controls.find((node) => dotted.includes(node) && isInList(node)) : undefined) ??
        controls.find((node) => dotted.includes(node)) ??
        controls.find(leavesPage) ??
        controls.find((node) => isButton(node) && CLAIM.test(captionOf(node))) ??
        (isPopup && !isChosen ? controls.find((node) => isInList(node) && !COSTS.test(placeOf(node))) : undefined) ??
        controls.find((node) => isButton(node) && CHOOSES.test(captionOf(node))) ??
        controls.find((node) => isMain(node) && !isInList(node)) ??
        controls.find(isInList) ??
        controls.find((node) => isButton(node) && STEEL.test((node as Image).skin ?? ''))
      );
    };
    for (let control = find(); control && this.presses < MOST_PRESSES; control = find()) {
      const place = placeOf(control);
      tried.add(place);
      families.set(familyOf(place), (families.get(familyOf(place)) ?? 0) + 1);
      const { length } = this.path;
      this.path.push(nameOf(control));
      if (await this.leads(control, way, roots)) return true;
      if (length > 12) this.path.length = 12;
      // A choice makes the main action possible.
      if (isInList(control)) for (const key of tried) if (!/\d$/.test(key)) tried.delete(key);
      await this.closeAllBut(here);
    }
    return false;
  }
}
