import { isEqual } from 'es-toolkit';
import { stage } from '#engine';
import { type Choice, ChoiceFinder, type Looks, type Path } from './testChoices';
import { type Client, textsOf } from './testClient';
import { isInList, RISKY } from './testControls';
import { findStray, type Order } from './testOrders';

/** Pages that choose the next one after each success, by their scene. */
const advancing = ['ForgeViewUI', 'EnergyStoneUnlockViewUI'];
/** Pages that sort their rows only when they open. */
const sorting = ['BloodLineViewUI'];

/** Three presses before the first reply, and one after each of the next. */
const PRESSES = [3, 1, 1];

const show = (path: Path): string => path.map((place) => place.split('/').slice(-3).join('/')).join(' > ');
const print = (value: unknown): string =>
  JSON.stringify(value, (_, one) => (typeof one === 'bigint' ? String(one) : one)) ?? 'nothing';

/** A player who chooses something and is disturbed before or after he orders it. */
export class Chooser extends ChoiceFinder {
  readonly faults = new Set<string>();

  constructor(
    client: Client,
    /** What may happen between a choice and a press. */
    private readonly events: Readonly<Record<string, () => unknown>>,
    /** Replaces what the player uses up. */
    private readonly supply: () => void,
  ) {
    super(client);
  }

  /** Whatever happens, the page must order what it shows. */
  async disturb(choice: Choice): Promise<void> {
    this.window = choice.window;
    for (const [event, happen] of Object.entries(this.events)) await this.waitFor(choice, event, happen);
    await this.chooseMeanwhile(choice);
    await this.pressOften(choice);
  }

  /** The page must also keep what it proposes by itself. `lack` takes something away that `happen` brings back. */
  async useProposal({ window, spot, deed }: Choice, lack: () => unknown, happen: () => unknown): Promise<void> {
    this.window = window;
    await lack();
    await this.settle();
    const before = (await this.reach(spot)) ? await this.ask(deed) : undefined;
    if (before?.length && (await this.reach(spot))) {
      await happen();
      await this.settle();
      const orders = await this.ask(deed);
      if (!isEqual(orders, before))
        this.faults.add(
          `${window.name} > ${show([...spot, ...deed])}: orders ${print(orders)}, and proposed ${print(before)}`,
        );
    }
    await happen();
  }

  private async waitFor(choice: Choice, event: string, happen: () => unknown): Promise<void> {
    const before = await this.askFor(choice);
    if (!before || !(await this.choose(choice))) return;
    await happen();
    await this.settle();
    const orders = await this.ask(choice.deed);
    const { shown } = this;
    this.judge(choice, event, orders, [before, before], choice.otherOrders);
    if (orders?.length && isEqual(await this.askFor(choice), orders)) this.compare(choice, event, shown);
  }

  /** Makes the other choice while the line holds the first order back. */
  private async chooseMeanwhile(choice: Choice): Promise<void> {
    const { line } = this.client;
    this.supply();
    const before = await this.askForOther(choice);
    if (!before || !(await this.choose(choice))) return;
    line.isRefusing = this.isFight(choice);
    line.hold();
    await this.follow(choice.deed);
    const isChosen = await this.chooseOther(choice);
    const panels = this.panels;
    await line.release();
    for (let times = 0; times < 2; times++) await this.settle();
    if (!isChosen) return;
    // The player closes what the reply has opened.
    if (!this.find(choice.deed[0]!)) await this.closeAllBut(panels);
    const orders = await this.ask(choice.deed);
    const { shown } = this;
    const after = await this.askForOther(choice);
    const event = 'another choice before the reply';
    this.judge(choice, event, orders, [before, after ?? []], choice.orders);
    if (orders?.length && isEqual(after, orders)) this.compare(choice, event, shown);
  }

  private async pressOften(choice: Choice): Promise<void> {
    const { line } = this.client;
    this.supply();
    const before = await this.askFor(choice);
    if (!before || !(await this.choose(choice)) || this.isFight(choice)) return;
    const [first] = choice.deed;
    // Once a row is used up, the next one is in its place.
    if (isInList(this.find(first!) ?? null) || advancing.some((scene) => first!.startsWith(scene))) return;
    line.isRefusing = false;
    line.forget();
    for (const times of PRESSES) {
      for (const place of Array<Path>(times).fill(choice.deed).flat()) {
        const control = this.find(place);
        if (control) this.tap(control);
      }
      for (let waits = 0; waits < 2; waits++) await this.settle();
    }
    const { orders } = this;
    // Pieces that the presses have used up lie between the first one and the next.
    this.supply();
    this.judge(choice, 'repeated presses', orders, [before, (await this.askFor(choice)) ?? []], choice.otherOrders);
  }

  private async askFor(choice: Choice): Promise<readonly Order[] | undefined> {
    return (await this.choose(choice)) ? this.ask(choice.deed) : undefined;
  }

  private async askForOther(choice: Choice): Promise<readonly Order[] | undefined> {
    return (await this.choose(choice)) && (await this.chooseOther(choice)) ? this.ask(choice.deed) : undefined;
  }

  private isFight({ deed }: Choice): boolean {
    return RISKY.test(textsOf(this.find(deed.at(-1)!) ?? stage).join(' '));
  }

  private judge(
    choice: Choice,
    event: string,
    orders: readonly Order[] = [],
    [before, after]: readonly [readonly Order[], readonly Order[]],
    others: readonly Order[],
  ): void {
    const stray = findStray(orders, before, after, others);
    if (orders.length === 0 && before.length > 0 && isEqual(before, after))
      this.report(choice, event, `orders nothing instead of ${print(before)}`);
    if (stray) this.report(choice, event, `orders ${print(stray)} instead of ${print(before)}`);
  }

  /** A page that orders the same as one that was opened now must also look like it. */
  private compare(choice: Choice, event: string, looks: Looks): void {
    // Floating notices belong to no page.
    for (const [panel, fresh] of this.shown) {
      const old = looks.get(panel) ?? fresh;
      if (isEqual(old, fresh) || (sorting.includes(panel) && isEqual(old.toSorted(), fresh.toSorted()))) continue;
      const only = (some: readonly string[], others: readonly string[]): string =>
        some.filter((text) => !others.includes(text)).join();
      this.report(choice, event, `${panel} shows "${only(old, fresh)}" instead of "${only(fresh, old)}"`);
    }
  }

  private report({ window, spot, one, deed }: Choice, event: string, fault: string): void {
    this.faults.add(`${window.name} > ${show([...spot, one, ...deed])}: after ${event}, ${fault}`);
  }
}
