/** Holds every button down, with enough of everything for a few presses. */
import { expect, test, vi } from 'vitest';
import { type DisplayNode, stage } from '#engine';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { guildsOf, join } from '#server/features/guild/Guild';
import { keptStates } from '#server/game/keptState';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { frame } from '#src/ui/testUi';
import { giveBelongings } from './testBelongings';
import { type Client, openDevelopedClient, override } from './testClient';
import { drawn, familyOf, leadsAway, listens, placeOf } from './testControls';
import { SUNDAY_NOON } from './testOpenPages';
import { Visitor } from './testVisitor';
import { openableWindows, type Window } from './testWindows';

/**
 * With 80 steps, a button is held for 4 seconds at most.
 */
const STEP_MS = 50;
const STEPS = 80;
/** A button that has done nothing by then does nothing while it is held. */
const FIRST_STEPS = 2;
const PLENTY = 200;
const MOST_ALIKE = 2;
const DEEPEST = 3;

/**
 * Walks through windows and holds their buttons. `holdAll` picks a button, `hold` presses it and
 * judges what it used up, and the popups that come of it are walked in the same way. Belongings
 * are read from the server's state, not from what the client displays.
 */
class Holder extends Visitor {
  readonly faults: string[] = [];
  /** How many buttons have repeated their action or were refused. */
  holds = 0;
  /** How many of them went on after a refusal. */
  insistent = 0;
  /**
   * Items without `overlay_num` count as 1 and are left out. The table is read on construction, so
   * the client has to be open first.
   */
  private readonly items = [...m.st.table.cfg_item.rows.values()].filter(({ overlay_num = 1 }) => overlay_num > 1);
  private readonly pressed = new Map<string, number>();

  // ── Belongings ──

  private get bag() {
    return bagOf(this.client.player);
  }

  /**
   * Moves the difference alone: from 230 to 200 it takes 30, and an equal count changes nothing.
   */
  private setCount(kind: number, count: number): void {
    const more = count - this.bag.count(kind);
    if (more > 0) giveItems(this.client.player, [[kind, more]]);
    else if (more < 0) takeItems(this.client.player, [[kind, -more]]);
  }

  private get belongings(): string {
    const purse = keptStates.get(this.client.player)!.get('assets.purse') as ReadonlyMap<number, number>;
    return [...purse, ...this.items.map(({ id }) => this.bag.count(id))].join();
  }

  /** Returns the texts that the player was told since the last call. */
  private told(): string[] {
    // `splice(0)` empties the mock's record, so a text is returned once.
    const { tips, toast } = this.client;
    return [...tips(), ...toast.mock.calls.splice(0).map(([text]) => text)].map(String);
  }

  // ── Holding ──

  private async hold(button: DisplayNode, name: string): Promise<void> {
    for (const { id } of this.items) this.setCount(id, PLENTY);
    await this.settle();
    // Throws away texts from before the press, which could pass for refusals.
    this.told();
    const stock = new Map(this.items.map(({ id }) => [id, this.bag.count(id)]));
    const spent = () => this.items.filter(({ id }) => this.bag.count(id) < stock.get(id)!);
    const before = this.belongings;
    const refusals: string[] = [];
    let chosen: ReturnType<typeof spent> = [];
    const event = (kind: 'down' | 'up' | 'click') => button.event(kind, { kind, stopPropagation() {} });
    event('down');
    for (let step = 0; step < STEPS; step++) {
      const owned = this.belongings;
      frame(STEP_MS);
      await this.client.idle();
      const texts = this.told();
      // A text counts as a refusal if belongings stayed the same in this step. Next to a payment
      // it may report a success.
      if (this.belongings === owned) refusals.push(...texts);
      if (chosen.length === 0) {
        chosen = spent();
        // Leave as much as the first press took.
        for (const { id } of chosen) this.setCount(id, stock.get(id)! - this.bag.count(id));
      }
      // Step 2 is the third, so the button has had 150 ms by now.
      if (step === FIRST_STEPS && this.belongings === before && refusals.length === 0) break;
      if (step === FIRST_STEPS) this.holds++;
    }
    event('up');
    stage.event('up', { kind: 'up' });
    button.getComponent(ButtonLongPress)?.buttonUp();
    // Chosen items may well be below their stock. What counts is any other item that has dropped.
    const others = spent().filter((item) => !chosen.includes(item));
    if (refusals.length > 1) this.insistent++;
    if (others.length > 0)
      this.faults.push(
        `${name} goes on with something else: ${[...chosen, ...others].map((item) => item.name).join()}`,
      );
    // The click follows the check, so what it uses up is not held against the button. It may still
    // open popups for `holdAll`.
    event('click');
    await this.settle();
  }

  async holdAll(window: Window, roots: readonly DisplayNode[], path: readonly string[] = []): Promise<void> {
    // Counted over all windows: two buttons of a family are held, a third is passed over.
    const isNew = (node: DisplayNode) => (this.pressed.get(familyOf(placeOf(node))) ?? 0) < MOST_ALIKE;
    for (;;) {
      const before = this.panels;
      const button = roots.flatMap(drawn).find((node) => listens(node) && isNew(node) && !leadsAway(node));
      if (!button || !roots.some((root) => before.includes(root))) return;
      const family = familyOf(placeOf(button));
      // Raised before the hold, so the loop ends even if the button does nothing.
      this.pressed.set(family, (this.pressed.get(family) ?? 0) + 1);
      const here = [...path, family];
      await this.hold(button, [window.name, ...here].join(' > '));
      const popups = this.panels.filter((panel) => !before.includes(panel));
      if (popups.length > 0 && here.length < DEEPEST) await this.holdAll(window, popups, here);
      // If the hold has closed a panel that was there before, the window is opened again.
      // Otherwise it is enough to close the popups.
      if (!before.every((panel) => this.panels.includes(panel))) await this.open(window);
      else if (popups.length > 0) await this.closeAllBut(before);
    }
  }
}

async function start(): Promise<Client> {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openDevelopedClient();
  const { player, server, world } = client;
  server.clock.now = SUNDAY_NOON;
  giveBelongings(player);
  join(guildsOf(world)[1]!, player);
  // The belongings and the guild were set on the server, and reloading brings them to the client.
  await client.reload();
  override({ main_m: { noField: false } });
  m.gEventMgr.event(LOGIN_END_EVENT);
  return client;
}

test('a held button goes on until it is released, and uses up nothing but what was chosen', async () => {
  const holder = new Holder(await start());
  await holder.settle();
  holder.ignoreOpen();
  for (const window of openableWindows()) {
    await holder.open(window);
    await holder.holdAll(window, holder.panels);
  }
  expect(holder.faults).toEqual([]);
  // An empty list of faults would also come from buttons that did nothing, so some must have
  // reacted.
  expect(holder.holds).toBeGreaterThan(10);
  expect(holder.insistent).toBeGreaterThan(0);
});
