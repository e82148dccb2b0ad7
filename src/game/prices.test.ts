/** Presses everything that a player can press, and compares what is on the screen with what the server takes and gives. */
import { readFileSync } from 'node:fs';
import { countBy, uniqBy } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { bagOf, giveItems } from '#server/features/bag/index';
import { genesOf } from '#server/features/genes/Genes';
import { guildsOf, join } from '#server/features/guild/Guild';
import { heroesOf } from '#server/features/heroes/Hero';
import { handlerOf } from '#server/game/handlers';
import { Refusal } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { defaultBody, EquipMsg, GeneMsg, type Messages, type Requests } from '#src/proto';
import { filesBelow } from '#tools/content/output';
import { type Client, openClient, override } from './testClient';
import { withCuts } from './testCuts';
import { type Purchase, Shopper } from './testShopper';
import { openableWindows } from './testWindows';

/** Soon after the opening of the test server, while its campaigns run. */
const SUNDAY_NOON = new Date(2023, 10, 19, 12).getTime();
/** Pages that poll have asked again by then. */
const CALM_FRAMES = 4;
const PLENTY = 200;

const TAKES = /\b(pay|takeItems|sell)\(/;
const DECLARATION = /^(export|function|import)/;

/** How many lines of a file take something that this player meets on no page. */
const elsewhere: Readonly<Record<string, number>> = {
  // In a fight, at its start or after it.
  'barrier/index.ts': 1,
  'bosses/field/BossField.ts': 2,
  'bosses/jungle.ts': 1,
  'bosses/personal.ts': 1,
  'challenges.ts': 1,
  'experienceDungeon.ts': 1,
  'exploration/patrol.ts': 1,
  'exploration/stages.ts': 1,
  'guild/feast.ts': 1,
  'lair.ts': 1,
  // Only who has used up, lost or chosen something is offered these.
  'bag/using.ts': 1,
  'bosses/neutral/entries.ts': 1,
  'drones.ts': 2,
  'energyStones/index.ts': 1,
  'equipment/pets.ts': 1,
  'genes/growing.ts': 2,
  'guild/membership.ts': 1,
  'guild/technology.ts': 1,
  'military/index.ts': 1,
  'portraits.ts': 1,
  'rankings/rush.ts': 1,
  'suits.ts': 1,
  'talents/index.ts': 1,
  'treasures/board.ts': 1,
  'wardrobe.ts': 2,
  // These pay the players.
  'groupPvp/season.ts': 2,
};

const takingLines = filesBelow('server/features')
  .filter((file) => !/\.test\.ts$|^gm\/|^assets/.test(file))
  .flatMap((file) =>
    readFileSync(`server/features/${file}`, 'utf8')
      .split('\n')
      .flatMap((line, index) => (TAKES.test(line) && !DECLARATION.test(line) ? `features/${file}:${index + 1}` : [])),
  );

/** Gives every hero gear and a gene, since their pages have prices only with them. */
function equip(player: Client['player']): void {
  const { cfg_itemequip } = player.game.tables;
  /** Sends a request that may be refused. */
  const attempt = <Id extends keyof Requests>(id: Id, body: Requests[Id]): void => {
    try {
      handlerOf(id)!.run(player, defaultBody(`Cs_${id}` as keyof Messages, body));
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
    }
  };
  for (const { id } of heroesOf(player)) {
    bagOf(player).addApart(
      uniqBy([...cfg_itemequip.rows.values()], ({ parts }) => parts).map((piece) => [piece.id, 1]),
    );
    attempt(EquipMsg.WearAllEquipsProto, { hid: id });
    for (const gene of [...genesOf(player).bag])
      attempt(GeneMsg.GeneWearProto, { hero_id: id, gene_id: gene.id, pos_id: 1 });
  }
}

async function start() {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openClient({}, {}, ['develop', 'add_vip_exp 3000']);
  const { server, world, player, gm } = client;
  server.clock.now = SUNDAY_NOON;
  join(guildsOf(world)[1]!, player);
  equip(player);
  await client.reload();
  await m.guild_m.requestGuildState();
  const items = [...m.st.table.cfg_item.rows.values()].filter(({ overlay_num = 1 }) => overlay_num > 1);
  giveItems(
    player,
    items.map(({ id }) => [id, PLENTY]),
  );

  const showTipsDialog = m.common_tips.showTipsDialog.bind(m.common_tips);
  const line = await withCuts(client);
  // Who presses everything also presses what begins a fight, and would then be held there.
  override({ common_tips: { showTipsDialog }, main_m: { noField: false } });
  m.gEventMgr.event(LOGIN_END_EVENT);
  const shopper = new Shopper(client);
  await shopper.settle();
  return {
    shopper,
    gm,
    async reconnect(): Promise<void> {
      await line.cut();
      await line.reconnect();
      await shopper.settle();
    },
    async beginDay(): Promise<void> {
      server.clock.now = nextGameDay(server.clock.now) + 1000;
      vi.setSystemTime(server.clock.now);
      for (let i = 0; i < CALM_FRAMES; i++) await shopper.settle();
    },
  };
}

test('every price is on the screen before it is paid', { timeout: 240_000 }, async () => {
  const { shopper, gm, reconnect, beginDay } = await start();
  for (const window of openableWindows()) await shopper.explore(window);
  expect.soft([...shopper.faults]).toEqual([]);
  const missed = takingLines.filter((line) => !shopper.takers.has(line));
  const byFile = countBy(missed, (line) => line.replace(/^features\/|:\d+$/g, ''));
  expect
    .soft(
      missed.filter((line) => {
        const file = line.replace(/^features\/|:\d+$/g, '');
        return byFile[file]! > (elsewhere[file] ?? 0);
      }),
      'files with a price that was never met: prepare the player for its page',
    )
    .toEqual([]);

  const purchases = [...shopper.purchases.values()];
  const buyAgain = async (when: string, buy: (purchase: Purchase) => Promise<boolean>): Promise<void> => {
    shopper.faults.clear();
    let count = 0;
    for (const purchase of purchases) count += Number(await buy(purchase));
    expect.soft([...shopper.faults], when).toEqual([]);
    // What is sold once is gone by now.
    expect.soft(count, `offers found ${when}`).toBeGreaterThan(purchases.length / 2);
  };
  await buyAgain('on a page that was opened again', (purchase) => shopper.buyAgain(purchase));
  await buyAgain('after a reconnect', (purchase) => shopper.buyAgain(purchase, reconnect));
  await buyAgain('on the next day', (purchase) => shopper.buyAgain(purchase, beginDay));
  await buyAgain('with too little', (purchase) => shopper.buyWithTooLittle(purchase));
  for (const command of ['set_level 100', 'add_vip_exp 100000000']) await gm(command);
  await buyAgain('at the highest level', (purchase) => shopper.buyAgain(purchase));
  shopper.stop();
});
