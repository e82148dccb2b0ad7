/** Presses everything that a player can press, and compares what is on the screen with what the server takes and gives. */
import { readFileSync } from 'node:fs';
import { countBy } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { takeEntries } from '#server/features/bosses/neutral/entries';
import { guildOf, guildsOf, join, leave } from '#server/features/guild/Guild';
import { handlerOf } from '#server/game/handlers';
import { keptStates } from '#server/game/keptState';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { ownLayer } from '#src/Bus/DungeonsExp/expLayers';
import { GuildTipDialog } from '#src/Bus/Guild/GuildTipDialog';
import { GuildConst } from '#src/Bus/Guild/guildConst';
import { nextGameDay } from '#src/config/gameDay';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { ExpDungeonMsg, NeutralBossMsg, type Requests } from '#src/proto';
import { filesBelow } from '#tools/content/output';
import { giveBelongings } from './testBelongings';
import { openClient, openDevelopedClient, override } from './testClient';
import { withCuts } from './testCuts';
import { type Purchase, Shopper } from './testShopper';
import { openableWindows, type Window } from './testWindows';

/** Soon after the opening of the test server, while its campaigns run. */
const SUNDAY_NOON = new Date(2023, 10, 19, 12).getTime();
/** Pages that poll have asked again by then. */
const CALM_FRAMES = 4;
const PLENTY = 200;
const MANY = 1000;
/** Rows of cfg_item. */
const TICKET = 20064;
const RENTED_PET = 110191;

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
  // No row has a price in money.
  'genes/growing.ts': 1,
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

function isAccepted(request: () => unknown): boolean {
  try {
    request();
    return true;
  } catch (error) {
    if (error instanceof Refusal) return false;
    throw error;
  }
}

/** Sets how often the player has done today whatever is limited to a number of times a day. */
function setToday(player: Player, countOf: (name: string) => number): void {
  for (const [name, day] of keptStates.get(player)!) {
    const { state } = (day ?? {}) as { readonly state?: { count?: number } };
    if (state?.count !== undefined) state.count = countOf(name);
    if (name.endsWith('.extra')) Object.assign(day as object, { count: 0 });
  }
}

/** Popups that are hard to reach by presses: in a full bag, after a fight or without a guild. */
function otherWindows(player: Player): Window[] {
  const { st } = player.game;
  const view = undefined;
  return bagOf(player)
    .all.flatMap(({ id, kind }): Window[] => {
      const { name = '', buy_price, activation_time } = st.GetItemData(kind) ?? {};
      if (activation_time) return [{ name, view, open: () => m.equip_m.openRenewView(id, kind, 0, 0) }];
      return buy_price ? [{ name, view, open: () => m.bag_m.showDetail(id, kind, BagPopType.bagPop) }] : [];
    })
    .concat({ name: '中立首领', view, open: () => m.neutral_m.popupBuyDialog() });
}

async function openFounding(): Promise<void> {
  await m.guild_m.control.showGuildTip(GuildConst.TIP_CREATE);
  m.uiMgr.getUI(GuildTipDialog)!.ui.text_input.text = '拾荒者';
}

async function start() {
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openClient({}, {}, ['develop', 'add_vip_exp 3000']);
  const { server, world, player, gm } = client;
  server.clock.now = SUNDAY_NOON;
  giveBelongings(player);
  await client.reload();
  const items = [...m.st.table.cfg_item.rows.values()].filter(({ overlay_num = 1 }) => overlay_num > 1);
  giveItems(
    player,
    items.map(({ id }) => [id, PLENTY]),
  );
  // Who has a ticket isn't offered to pay.
  takeItems(player, [[TICKET, bagOf(player).count(TICKET)]]);
  bagOf(player).put({ id: world.game.nextId(), kind: RENTED_PET, count: 1, until: world.game.seconds - 1 });

  const showTipsDialog = m.common_tips.showTipsDialog.bind(m.common_tips);
  const line = await withCuts(client);
  // Who presses everything also presses what begins a fight, and would then be held there.
  override({ common_tips: { showTipsDialog }, main_m: { noField: false } });
  m.gEventMgr.event(LOGIN_END_EVENT);
  const shopper = new Shopper(client);
  await shopper.settle();
  // Who has no guild can found one.
  await shopper.explore({ name: '创建兵团', view: undefined, open: openFounding });
  const own = guildOf(player);
  if (own) leave(own, player);
  const guild = guildsOf(world)[1]!;
  guild.centreLevel = 6;
  join(guild, player);
  await m.guild_m.requestGuildState();
  return {
    player,
    shopper,
    gm,
    async reconnect(): Promise<void> {
      await line.cut();
      await line.reconnect();
      // What was earned before arrives, such as the reward of a rank's last task.
      second.happen(world);
      await shopper.settle();
    },
    async beginDay(): Promise<void> {
      server.clock.now = nextGameDay(server.clock.now) + 1000;
      vi.setSystemTime(server.clock.now);
      for (let i = 0; i < CALM_FRAMES; i++) await shopper.settle();
    },
  };
}

test('every price is on the screen before it is paid', async () => {
  const { player, shopper, gm, reconnect, beginDay } = await start();
  for (const window of [...otherWindows(player), ...openableWindows()]) await shopper.explore(window);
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
  // Each time, the page is opened anew.
  await buyAgain('after a reconnect', (purchase) => shopper.buyAgain(purchase, reconnect));
  await buyAgain('on the next day', (purchase) => shopper.buyAgain(purchase, beginDay));
  await buyAgain('with too little', (purchase) => shopper.buyWithTooLittle(purchase));
  for (const command of ['set_level 100', 'add_vip_exp 100000000']) await gm(command);
  await buyAgain('at the highest level', (purchase) => shopper.buyAgain(purchase));
  setToday(player, () => MANY);
  // What was earned before arrives.
  second.happen(player.world);
  await buyAgain('with nothing left today', (purchase) => shopper.buyInVain(purchase));
  shopper.stop();
});

test('what a grey button stands for is not sold', async () => {
  const client = await openDevelopedClient();
  const { player, server, world } = client;
  const ask = <Id extends keyof Requests>(id: Id, body: Requests[Id]) => handlerOf(id)!.run(player, body);
  // The strongest neutral boss is dead, the experience dungeon cools down, and no tries are left.
  const boss = [...world.game.tables.cfg_instanceBossDps.rows.values()].at(-1)!.id;
  const request = { fuben_id: boss, is_open_vip_challage: false };
  while (isAccepted(() => ask(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, request))) {
    server.clock.now += 10_000;
    for (let i = 0; i < 10; i++) second.happen(world);
  }
  ask(ExpDungeonMsg.enter, { id: ownLayer()!.id, in_num: 1 });
  takeEntries(player, Number.POSITIVE_INFINITY);
  setToday(player, (name) => (name.endsWith('.boughtToday') ? 0 : MANY));

  vi.useFakeTimers({ toFake: ['Date'], now: server.clock.now });
  override({ main_m: { noField: false } });
  const shopper = new Shopper(client);
  for (const window of openableWindows()) await shopper.pressGrey(window);
  expect([...shopper.faults]).toEqual([]);
});
