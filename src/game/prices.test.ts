/** Presses everything that a player can press, and compares what is on the screen with what the server takes and gives. */
import { readFileSync } from 'node:fs';
import { countBy, range, uniqBy } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { takeEntries } from '#server/features/bosses/neutral/entries';
import { dronesOf } from '#server/features/drones';
import { FIRST_HOLE } from '#server/features/energyStones/HeroStones';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import { genesOf } from '#server/features/genes/Genes';
import { giveGenes } from '#server/features/genes/gains';
import { guildOf, guildsOf, join, leave } from '#server/features/guild/Guild';
import { heroesOf } from '#server/features/heroes/Hero';
import { handlerOf } from '#server/game/handlers';
import { Deed, did, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { GuildTipDialog } from '#src/Bus/Guild/GuildTipDialog';
import { GuildConst } from '#src/Bus/Guild/guildConst';
import { isGradeBreak } from '#src/config/drones';
import { nextGameDay } from '#src/config/gameDay';
import { candidatesOf, PRIZE_SLOTS } from '#src/config/treasures';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import {
  defaultBody,
  EnergyStoneMsg,
  EquipMsg,
  FashionMsg,
  GeneMsg,
  type Messages,
  type Requests,
  SuitMsg,
  TalentMsg,
  TreasureMsg,
} from '#src/proto';
import { filesBelow } from '#tools/content/output';
import { openClient, override } from './testClient';
import { withCuts } from './testCuts';
import { type Purchase, Shopper } from './testShopper';
import { openableWindows, type Window } from './testWindows';

/** Soon after the opening of the test server, while its campaigns run. */
const SUNDAY_NOON = new Date(2023, 10, 19, 12).getTime();
/** Pages that poll have asked again by then. */
const CALM_FRAMES = 4;
const PLENTY = 200;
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

/** Gives the player and his heroes whatever opens the prices of their pages. */
function prepare(player: Player): void {
  const { tables } = player.game;
  /** Sends a request that may be refused. */
  const attempt = <Id extends keyof Requests>(id: Id, body: Requests[Id]): void => {
    try {
      handlerOf(id)!.run(player, defaultBody(`Cs_${id}` as keyof Messages, body));
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
    }
  };
  const genes = genesOf(player);
  const team = heroesOf(player);
  giveItems(
    player,
    uniqBy([...tables.cfg_energystone.rows.values()], ({ part }) => part).map(({ id }) => [id, team.length]),
  );
  for (const { id } of team) {
    bagOf(player).addApart(
      uniqBy([...tables.cfg_itemequip.rows.values()], ({ parts }) => parts).map((piece) => [piece.id, 1]),
    );
    attempt(EquipMsg.WearAllEquipsProto, { hid: id });
    for (const gene of [...genes.bag]) attempt(GeneMsg.GeneWearProto, { hero_id: id, gene_id: gene.id, pos_id: 1 });
    for (const stone of [...stoneBagOf(player).stones])
      attempt(EnergyStoneMsg.insert, { hero_id: id, id: stone.id, hole_id: FIRST_HOLE });
    for (const talent of tables.cfg_talent.rows.values())
      attempt(TalentMsg.learn, { hero_id: id, talent_id: talent.talent_id });
    // Elite suits rest on general ones.
    for (const part of tables.cfg_itemequipsuitstage.rows.values())
      if (part.suit_lv === 0) attempt(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id: id, parts: part.id });
    for (const fashion of [...tables.cfg_fashion.rows.values()].slice(1))
      attempt(FashionMsg.REQ_ACTIVE_FASHION, { hid: id, fid: fashion.id });
  }
  // Fusion uses up genes without a star.
  giveGenes(
    player,
    [...tables.cfg_gene.rows.values()].map(({ id }) => [id, 0, 1, 2]),
  );
  const location_list = range(PRIZE_SLOTS).map((place) => {
    const [type_id = 0, number = 0] = candidatesOf(tables, 1, place)[place] ?? [];
    return { type_id, place, number };
  });
  attempt(TreasureMsg.choosePrizes, { top_prize: { layer: 1, location_list } });
  const [drone] = tables.cfg_uav.rows.values();
  const steps = [...tables.cfg_uavstrength.rows.values()].filter(({ uav_id }) => uav_id === drone!.id);
  const step = steps.find((one, index) => steps[index + 1] && isGradeBreak(one, steps[index + 1]!));
  dronesOf(player).set(drone!.id, { row: drone!, step: step!, slot: 0 });
  takeEntries(player, Number.POSITIVE_INFINITY);
  // The last task of the first military rank. The next second counts it.
  did(player, Deed.train);
  second.happen(player.world);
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
  prepare(player);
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
  shopper.stop();
});
