/** Chooses something on every page, and disturbs the page before it presses the buttons there. */
import { uniq, uniqBy } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { giveGenes } from '#server/features/genes/gains';
import { raiseTeamTo } from '#server/features/gm/progress';
import { guildOf, guildsOf, join, leave } from '#server/features/guild/Guild';
import { heroesOf } from '#server/features/heroes/Hero';
import { makeRoom, start } from '#server/simulation/completion';
import type { Pair } from '#src/config/rows/Row';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { HeroMsg } from '#src/proto';
import { giveBelongings } from './testBelongings';
import { Chooser } from './testChooser';
import { openClient, override } from './testClient';
import { withCuts } from './testCuts';
import { SUNDAY_NOON } from './testOpenPages';
import { openableWindows } from './testWindows';

const GENE_STARS = [0, 1, 2];
const NEW_PIECES = 5;
/**
 * The item event stops adding a piece once the bag holds this many of it.
 */
const MOST_PIECES = 4;
/**
 * The most taken from a stack to make room, with at least one left: of 30, 29 go, and of 500, 100.
 * It is also the amount `supply` gives back.
 */
const GAP = 100;

async function openChooser() {
  // Only Date is faked, so timeouts still run in real time. The server's clock is set to the same
  // moment below.
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openClient({}, {}, ['develop', 'add_vip_exp 3000']);
  const { server, world, player } = client;
  const { tables } = player.game;
  server.clock.now = SUNDAY_NOON;
  makeRoom(player.game);
  start(player);
  giveBelongings(player);
  const genes = [...tables.cfg_gene.rows.values()];
  for (const star of GENE_STARS)
    giveGenes(
      player,
      genes.map(({ id }) => [id, star, 1, 2]),
    );
  // The player leaves any guild of their own first, then joins the second one in the world's list.
  const own = guildOf(player);
  if (own) leave(own, player);
  join(guildsOf(world)[1]!, player);
  // Everything above changed the server's data, so the page is loaded again to start from it.
  await client.reload();
  const line = await withCuts(client);
  // Confirmation dialogs press their own sure button at once, so no action gets stuck behind a
  // question.
  override({
    common_tips: { showTipsDialog: async ({ sureBtn }) => sureBtn?.cb?.() },
    main_m: { noField: false, updateBtnById() {} },
  });
  m.gEventMgr.event(LOGIN_END_EVENT);

  const bag = bagOf(player);
  // An item without a row counts as not stackable.
  const stacks = bag.all.filter(({ kind }) => (tables.cfg_item.row(kind)?.overlay_num ?? 1) > 1);
  // So that more of each can arrive without a new stack.
  takeItems(
    player,
    stacks.map(({ kind, count }) => [kind, Math.min(GAP, count - 1)]),
  );
  // One piece for each distinct `parts`, up to the limit.
  const pieces = uniqBy([...tables.cfg_itemequip.rows.values()], ({ parts }) => parts).slice(0, NEW_PIECES);
  /** A large bag would take most of the time. */
  const addPieces = (most: number): void =>
    bag.addApart(pieces.filter(({ id }) => bag.count(id) < most).map(({ id }): Pair => [id, 1]));
  const events = {
    'an item': () => {
      giveItems(
        player,
        stacks.map(({ kind }) => [kind, 1]),
      );
      addPieces(MOST_PIECES);
    },
    'a level-up': () => {
      // The level is read before the loop lowers it. Each hero drops by one, the client is told,
      // and the team is raised to the old level again, so the event can be repeated without levels
      // climbing.
      const { level } = heroesOf(player)[0]!;
      for (const hero of heroesOf(player)) {
        hero.level--;
        player.push(HeroMsg.OnlyOneHeroExpProto, { hero_info: { hid: hero.id, grade: hero.level } });
      }
      raiseTeamTo(player, level);
    },
    'a reconnect': async () => {
      await line.cut();
      await line.reconnect();
    },
  };
  const chooser = new Chooser(client, events, () => addPieces(1));
  for (let times = 0; times < 2; times++) await chooser.settle();
  chooser.ignoreOpen();

  const kinds = uniq(stacks.map(({ kind }) => kind));
  /** Takes away every second kind. */
  const lack = (rest: number): void => {
    // With `rest` 0 the first, third and fifth kinds go, with 1 the others. Kinds already used up
    // are skipped.
    const gone = kinds.filter((kind, index) => index % 2 === rest && bag.count(kind) > 0);
    takeItems(
      player,
      gone.map((kind) => [kind, bag.count(kind)]),
    );
  };
  const supply = (): void => {
    // Refills only what has run out, so the other stacks do not grow.
    const missing = kinds.filter((kind) => bag.count(kind) === 0);
    giveItems(
      player,
      missing.map((kind) => [kind, GAP]),
    );
  };
  return { chooser, lack, supply };
}

test('a press does what it does to what the page shows', async () => {
  const { chooser, lack, supply } = await openChooser();
  for (const window of openableWindows()) await chooser.findIn(window);
  for (const choice of chooser.choices) await chooser.disturb(choice);
  // Choices in the same window with the same order ids count as one page, and the first stands for
  // them.
  const pages = uniqBy(chooser.choices, ({ window, orders }) => [window.name, ...orders.map(({ id }) => id)].join());
  // Two passes per page, so that each kind is lacking in one and can be present in the other.
  for (const choice of pages) for (const rest of [0, 1]) await chooser.useProposal(choice, () => lack(rest), supply);
  expect([...chooser.faults]).toEqual([]);
  // Without any choices there would be no faults either, so a minimum is required.
  expect(chooser.choices.length).toBeGreaterThan(50);
});
