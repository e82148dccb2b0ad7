import { once } from 'es-toolkit';
import { type DisplayNode, HtmlText, type Image, Label, stage } from '#engine';
import { pay } from '#server/features/assets';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { keptStates } from '#server/game/keptState';
import { runningLines } from '#server/simulation/Witness';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { sumById } from '#src/config/sumById';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { type Client, press, textsOf } from './testClient';
import { drawn, familyOf, isInList, leadsAway, listens, placeOf } from './testControls';
import { watchHeroes } from './testHeroGains';
import { Visitor } from './testVisitor';
import type { Window } from './testWindows';

/** A way to a button that costs something. */
export interface Purchase {
  readonly window: Window;
  /** The controls to press in the window, up to the button. */
  readonly path: readonly string[];
  readonly price: readonly Pair[];
}

/** How often and when a control was pressed. */
interface Mark {
  tries: number;
  /** The number of presses before the last one. */
  at: number;
  hasPaid: boolean;
}

/** A promotion also pays for those of the next rank's tasks that were done before. */
const PROMOTION = /MilitaryViewUI.*btn_lvUp$/;
/** The button that lists an item's sources looks like a main action, but never pays for anything. */
const SOURCES = '获取途径';
const ASKS_FOR_MONEY = /不足|不够|充值/;
const OFFER = /是否(消耗|购买)|购买.*次/;
const MOST_CONTROLS = 80;
const DEEPEST = 3;
/** A main action may need another choice first. */
const MOST_TRIES = { ofPage: 8, inList: 2 };
/** After so many cells without a price, the rest of a list has none either. */
const MOST_IDLE = 6;
/** A label and its picture lie within a small box. */
const BOX = { levels: 3, nodes: 60 };

const isPressable = (node: DisplayNode): boolean => listens(node) && node.mouseEnabled !== false;
const numbersIn = (text: string): string[] => text.match(/\d[\d.]*[万亿]?/g) ?? [];
const markupOf = (node: DisplayNode): string =>
  node instanceof HtmlText ? node.innerHTML : node instanceof Label ? node.text : ((node as Image).skin ?? '');

/** Whether the node is the main action of its page or popup, such as a confirmation. */
function isMain(node: DisplayNode): boolean {
  const parts = drawn(node);
  const isBright = parts.some((part) => /btn_(amber|yellow)/.test((part as Image).skin ?? ''));
  return parts.length < 12 && isBright && !textsOf(node).includes(SOURCES);
}

const nameOf = (window: Window, path: readonly string[]): string =>
  [window.name, ...path.map((place) => place.split('/').at(-1))].join(' > ');

/** What a node shows. The nodes of a box follow each other in the list. */
interface Part {
  readonly parent: Part | undefined;
  readonly start: number;
  end: number;
  readonly markup: string;
  readonly isText: boolean;
}

function copyScreen(node: DisplayNode, parts: Part[] = [], parent?: Part): Part[] {
  if (!node.visible) return parts;
  const isText = node instanceof Label || node instanceof HtmlText;
  const part: Part = { parent, start: parts.length, end: 0, markup: markupOf(node), isText };
  parts.push(part);
  for (const child of node.children) copyScreen(child, parts, part);
  part.end = parts.length;
  return parts;
}

/** Returns the texts and pictures around a label or a picture. */
function surroundingsOf(label: Part, parts: readonly Part[]): string {
  let box = label;
  for (let level = 0; level < BOX.levels && box.parent; level++) {
    const { start, end } = box.parent;
    if (end - start >= BOX.nodes) break;
    box = box.parent;
  }
  return markups(parts.slice(box.start, box.end));
}

const markups = (parts: readonly Part[]): string => parts.map(({ markup }) => markup).join(' ');

/** Returns a check whether an amount is on the screen now, beside its name or picture. */
function readScreen(): (price: Pair) => boolean {
  const parts = copyScreen(stage);
  // Most presses cost nothing, and then nobody asks.
  const all = once(() => markups(parts));
  const labels = once(() =>
    parts
      .filter(({ isText, markup }) => isText && /\d/.test(markup))
      .map((label) => ({
        numbers: numbersIn(label.markup.replaceAll(/<[^>]*>/g, '')),
        around: surroundingsOf(label, parts),
      })),
  );
  const shows = ([kind, amount]: Pair): boolean => {
    const { src, name, dropid } = m.st.GetItemData(kind) ?? {};
    const inText = /'([^']+)'/.exec(RichTextUtil.convertIMG(`[${name}]`))?.[1];
    const signs = [TopCoinSkin[kind], src, name, inText].filter((sign) => sign !== undefined);
    const forms = [String(amount), m.st.convertUnit(amount), FormatUtil.numTranfer(amount)];
    // A single item needs no number, and a token bears the name of what it unlocks.
    if (amount === 1 && [...signs, name?.split('·')[1]].some((sign) => sign && all().includes(sign))) return true;
    const isDrawnSingly = parts.some(
      (part) => src && part.markup === src && surroundingsOf(part, parts).split(src).length > amount,
    );
    if (isDrawnSingly) return true;
    const isLabelled = labels().some(
      ({ numbers, around }) =>
        numbers.some((number) => forms.includes(number)) && signs.some((sign) => around.includes(sign)),
    );
    // A pack may be shown by what it holds.
    const contents = (dropid && m.st.getGiftAllItemsAndGenes(dropid).items) || [];
    return isLabelled || (contents.length > 0 && contents.every(shows));
  };
  return shows;
}

/**
 * A player who presses everything, and compares what the server takes with what the screen has shown before, and what it
 * gives with what the screen has shown before or shows now.
 */
export class Shopper extends Visitor {
  readonly faults = new Set<string>();
  /** The lines of code that have taken something. */
  readonly takers = new Set<string>();
  /** One purchase for each of those lines and each kind of price. */
  readonly purchases = new Map<string, Purchase>();
  presses = 0;
  private taken: Pair[] = [];
  /** The line that has handled the last request with a price. */
  private handler = '';
  private readonly marks = new Map<string, Mark>();
  /** How many cells of each family were pressed in a row without costing anything. */
  private readonly idle = new Map<string, number>();
  private paidPresses = 0;
  /** The number of presses when a popup's choice was confirmed last. */
  private confirmedAt = 0;

  constructor(client: Client) {
    super(client);
    const { purse, bag } = this;
    purse.set = (kind, amount) => {
      const before = purse.get(kind) ?? 0;
      if (amount < before) {
        this.noteLines();
        this.taken.push([kind, before - amount]);
      }
      return Map.prototype.set.call(purse, kind, amount) as typeof purse;
    };
    const { takeKinds } = bag;
    bag.takeKinds = (items) => {
      takeKinds.call(bag, items);
      this.noteLines();
      this.taken.push(...items);
    };
  }

  stop(): void {
    Reflect.deleteProperty(this.purse, 'set');
    Reflect.deleteProperty(this.bag, 'takeKinds');
  }

  private get purse() {
    return keptStates.get(this.client.player)!.get('assets.purse') as Map<number, number>;
  }

  private get bag() {
    return bagOf(this.client.player);
  }

  private noteLines(): void {
    const lines = runningLines();
    for (const line of lines) this.takers.add(line);
    this.handler = lines.at(-1)!;
  }

  // ── Presses ──

  /** Presses everything in a window and in its popups. */
  async explore(window: Window): Promise<void> {
    for (let before = -1; before < this.presses; ) {
      before = this.presses;
      await this.open(window);
      await this.pressAll(window, this.panels, []);
    }
  }

  private async pressAll(window: Window, roots: readonly DisplayNode[], path: readonly string[]): Promise<void> {
    const windowType = m.common_tab.shownType;
    for (let count = 0; count < MOST_CONTROLS; count++) {
      const before = this.panels;
      if (!roots.some((root) => before.includes(root))) return;
      const controls = roots.flatMap(drawn).filter(listens);
      const isOpen = (node: DisplayNode): boolean => this.isOpen(node, path);
      // The main action may have waited for the last choice.
      const main = count > 0 && controls.find((node) => isMain(node) && !isInList(node) && isOpen(node));
      const control = main || controls.find(isOpen);
      if (!control) return;
      const here = [...path, placeOf(control)];
      const mark = this.markOf(control, path);
      const { paidPresses } = this;
      const listeners = this.countControls(roots);
      const price = await this.press(control, window, here);
      const isFolded = price.length === 0 && this.countControls(roots) < listeners - 1;
      // A press that folds a list away is taken back.
      if (isFolded && this.panels.every((panel) => before.includes(panel))) await this.press(control, window, here);
      Object.assign(mark, { tries: mark.tries + 1, at: this.presses, hasPaid: price.length > 0 });
      const popups = this.panels.filter((panel) => !before.includes(panel));
      const isElsewhere = m.common_tab.shownType !== windowType;
      if (popups.length > 0 && !isElsewhere && here.length < DEEPEST) await this.pressAll(window, popups, here);
      const family = familyOf(here.at(-1)!);
      this.idle.set(family, this.paidPresses > paidPresses ? 0 : (this.idle.get(family) ?? 0) + 1);
      if (isElsewhere) return;
      if (popups.length > 0) await this.closeAllBut(before);
    }
  }

  private countControls(roots: readonly DisplayNode[]): number {
    return roots.flatMap(drawn).filter(listens).length;
  }

  private markOf(node: DisplayNode, path: readonly string[]): Mark {
    const caption = textsOf(node).join(' ').replace(/\d+/g, '');
    const key = `${isMain(node) ? path.at(-1) : ''} ${placeOf(node)} ${caption}`;
    const mark = this.marks.get(key) ?? { tries: 0, at: 0, hasPaid: false };
    this.marks.set(key, mark);
    return mark;
  }

  private isOpen(node: DisplayNode, path: readonly string[]): boolean {
    const place = placeOf(node);
    if (leadsAway(node) || (/\d$/.test(place) && !isMain(node) && (this.idle.get(familyOf(place)) ?? 0) >= MOST_IDLE))
      return false;
    const { tries, at, hasPaid } = this.markOf(node, path);
    if (tries === 0) return true;
    if (!isMain(node) || hasPaid || at >= this.presses) return false;
    return tries < MOST_TRIES[isInList(node) ? 'inList' : 'ofPage'] || (path.length === 0 && at < this.confirmedAt);
  }

  /** Presses a control and returns what that has cost. */
  private async press(control: DisplayNode, window: Window, path: readonly string[]): Promise<readonly Pair[]> {
    this.presses++;
    const isShown = readScreen();
    const before = this.belongings;
    const unannounced = watchHeroes(this.client.player);
    this.taken = [];
    press(control);
    control.getComponent(ButtonLongPress)?.buttonUp();
    await this.settle();
    const price = this.taken;
    if (price.length > 0) this.paidPresses++;
    else if (path.length > 1 && isMain(control)) this.confirmedAt = this.presses;
    for (const [kind, amount] of price) {
      const { name } = m.st.GetItemData(kind) ?? {};
      if (!isShown([kind, amount]))
        this.faults.add(`${nameOf(window, path)} takes ${amount} ${name}, but doesn't show it`);
    }
    if (price.length > 0) {
      for (const gain of unannounced()) this.faults.add(`${nameOf(window, path)} brings ${gain}`);
      const isShownNow = readScreen();
      const gains = PROMOTION.test(path.at(-1)!) ? [] : this.gainsSince(before, price);
      for (const gain of gains) {
        const { name } = m.st.GetItemData(gain[0]) ?? {};
        if (!isShown(gain) && !isShownNow(gain))
          this.faults.add(`${nameOf(window, path)} gives ${gain[1]} ${name}, but doesn't show it`);
      }
    }
    const key = `${this.handler} ${price.map(([kind]) => TopCoinType[kind]).join()}`;
    if (price.length > 0 && !this.purchases.has(key)) this.purchases.set(key, { window, path, price });
    return price;
  }

  private get belongings(): ReadonlyMap<number, number> {
    const owned = new Map(this.purse);
    for (const { kind, count } of this.bag.all) owned.set(kind, (owned.get(kind) ?? 0) + count);
    return owned;
  }

  private gainsSince(before: ReadonlyMap<number, number>, price: readonly Pair[]): Pair[] {
    const spent = sumById(price);
    return Array.from(this.belongings, ([kind, count]): Pair => {
      return [kind, count - (before.get(kind) ?? 0) + (spent.get(kind) ?? 0)];
    }).filter(([, gain]) => gain > 0);
  }

  /** Goes to a button again, and presses it after something has happened. Returns whether it was still there. */
  async buyAgain({ window, path }: Purchase, happen: () => unknown = () => {}): Promise<boolean> {
    await this.open(window);
    for (const [index, place] of path.entries()) {
      if (index === path.length - 1) await happen();
      const control = this.panels.flatMap(drawn).find((node) => isPressable(node) && placeOf(node) === place);
      if (!control) return false;
      await this.press(control, window, path.slice(0, index + 1));
    }
    return true;
  }

  /** As `buyAgain`, for a player who lacks one of everything. He must be told, or find another offer there. */
  async buyWithTooLittle(purchase: Purchase): Promise<boolean> {
    const { tips, toast } = this.client;
    let texts = '';
    const wasThere = await this.buyAgain(purchase, async () => {
      await this.spendAllBut(purchase.price);
      tips();
      toast.mockClear();
      texts = textsOf(stage).join();
    });
    const hasNews = tips().length + toast.mock.calls.length > 0 || textsOf(stage).join() !== texts;
    if (wasThere && this.taken.length === 0 && !hasNews)
      this.faults.add(`${nameOf(purchase.window, purchase.path)} says nothing to who has too little`);
    this.enrich(purchase);
    return wasThere;
  }

  /**
   * As `buyAgain`, when something else than money may be in the way, such as a daily limit. Whoever lacks the money too
   * must hear of that first, or he recharges for nothing.
   */
  async buyInVain(purchase: Purchase): Promise<boolean> {
    const { tips, toast } = this.client;
    const tryToBuy = async (): Promise<{ wasThere: boolean; heard: string[] }> => {
      tips();
      toast.mockClear();
      const wasThere = await this.buyAgain(purchase);
      const toasts = toast.mock.calls.map(([text]) => String(text));
      return { wasThere, heard: [...tips().map(String), ...toasts, ...textsOf(stage)] };
    };
    const { wasThere, heard } = await tryToBuy();
    if (this.taken.length > 0) return wasThere;
    await this.spendAllBut(purchase.price);
    const demand = (await tryToBuy()).heard.find((text) => ASKS_FOR_MONEY.test(text) && !heard.includes(text));
    if (demand)
      this.faults.add(`${nameOf(purchase.window, purchase.path)} says "${demand}", but something else is in the way`);
    this.enrich(purchase);
    return wasThere;
  }

  /** Presses the grey buttons of a window. What they stand for can't be done now, so they may sell nothing. */
  async pressGrey(window: Window): Promise<void> {
    await this.open(window);
    const roots = this.panels;
    for (const control of roots.flatMap(drawn)) {
      if (!control.gray || !isPressable(control)) continue;
      const before = textsOf(stage);
      press(control);
      await this.settle();
      const offer = textsOf(stage).find((text) => OFFER.test(text) && !before.includes(text));
      if (offer) this.faults.add(`${nameOf(window, [placeOf(control)])} is grey, but asks "${offer}"`);
      await this.closeAllBut(roots);
    }
  }

  private enrich({ price }: Purchase): void {
    giveItems(
      this.client.player,
      price.map(([kind, amount]) => [kind, 100 * amount]),
    );
  }

  private async spendAllBut(price: readonly Pair[]): Promise<void> {
    const { player } = this.client;
    for (const [kind, amount] of price) {
      const isMoney = TopCoinType[kind] !== undefined;
      const rest = (isMoney ? (this.purse.get(kind) ?? 0) : this.bag.count(kind)) - amount + 1;
      if (rest > 0) (isMoney ? pay : takeItems)(player, [[kind, rest]]);
    }
    await this.settle();
  }
}
