/*
 * Checks that the main screen is told whenever a red dot changes. The dots are computed on demand,
 * so a missing notice would leave an old picture on the screen. The tests therefore record the
 * state at each `onBtnUpdate` and compare that record with the state computed afresh.
 */
import { expect, test } from 'vitest';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { MainButton } from '#src/config/buttonIds';
import { ask } from '#src/framework/network/replies';
import { openClient, openDevelopedClient, pass } from '#src/game/testClient';
import { PaymentMsg } from '#src/proto';
import { hasRedDot } from './mainTypes';

test('the red dots of the main screen follow every material that the player gains or spends', async () => {
  const { player, idle } = await openDevelopedClient();
  // The second `idle` handles what the timers that ran in `pass` have started.
  const settle = async () => {
    await idle();
    pass(1000);
    await idle();
  };
  await settle();
  const buttons = [...m.st.getFuncBtns().values()]
    .flatMap(({ id }) => m.main_m.getButton(id) ?? [])
    .filter(({ isActive }) => isActive);
  // Holds each dot as the screen would have last drawn it. Only `onBtnUpdate` changes it later.
  const drawn = new Map(buttons.map((button) => [button.id, hasRedDot(button)]));
  const lit = buttons.filter(hasRedDot).map(({ cfg }) => cfg.name);
  expect(lit, 'known before any page was opened').toEqual(expect.arrayContaining(['能量石', '血脉', '战术', '科研匣']));

  m.main_m.onBtnUpdate.add((id) => drawn.set(id, hasRedDot(m.main_m.getButton(id)!)));
  const wrong = new Set<string>();
  const check = async (change: string) => {
    await settle();
    for (const button of buttons) {
      // A difference means that the dot changed without a notice for this button. The names are
      // collected in a set, so one run reports all failures instead of stopping at the first.
      if (drawn.get(button.id) !== hasRedDot(button)) wrong.add(`${button.cfg.name} after ${change}`);
    }
  };
  // Copied before the loop, since the loop changes the bag while it runs.
  const materials = new Map(bagOf(player).all.map(({ kind }) => [kind, bagOf(player).count(kind)]));
  for (const [kind, count] of materials) {
    if (count < 100) continue;
    // Takes the whole stock and then gives it back, for instance 250 to 0 and again to 250, so
    // each kind is tested against an otherwise full bag.
    takeItems(player, [[kind, count]]);
    await check(`spending ${kind}`);
    giveItems(player, [[kind, count]]);
    await check(`gaining ${kind}`);
  }
  expect([...wrong]).toEqual([]);
});

test('a hero who reaches a rewarded level lights the red dot of the reward', async () => {
  const { idle } = await openClient({}, {}, ['open_function 400501', 'set_level 9', 'add_exp 1000000']);
  void m.levelAward_m.getLevelAwardAward(1);
  await idle();
  let isDrawn = m.levelAward_m.displayRedDot();
  expect(isDrawn).toBe(false);
  // Reads the dot only when the welfare button is announced. If the level rose without that
  // notice, `isDrawn` would stay false and the test would fail.
  m.main_m.onBtnUpdate.add((id) => {
    if (id === MainButton.welfare) isDrawn = m.levelAward_m.displayRedDot();
  });
  await m.role_m.RoleUpateRank(m.role_m.getRoleByIndex(0)!.h_id);
  expect(isDrawn).toBe(true);
});

test('a card that is delivered after its payment lights the red dot of its daily reward', async () => {
  const { idle } = await openDevelopedClient();
  const [card] = m.st.table.cfg_armamentsupply!.rows.values();
  const { order_id } = await ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: card!.recharge_id! });
  // The order alone must not light the dot. It is checked again once the payment is confirmed.
  expect(m.yueka_m.showYueKaDot()).toBe(false);
  await ask(PaymentMsg.confirmOrder, { order_id });
  await idle();
  expect(m.yueka_m.showYueKaDot()).toBe(true);
});

test('mastery and refit of the mounts light their red dots as they open', async () => {
  const [card, manuals, spares] = [200401, 200411, 200412];
  const goods = [`get_item ${card} 1`, `get_item ${manuals} 50`, `get_item ${spares} 50`];
  const { idle, unlock } = await openClient({}, {}, ['finish_task 310096', ...goods]);
  const settle = async () => {
    await idle();
    pass(20);
    await idle();
  };
  m.ride_m.useActiveCard(m.bag_m.getBagItemByItemId(card)!.id, 1);
  await settle();
  // Stays empty until the mounts button is announced, so the test also fails if no notice comes
  // after the unlocking.
  let drawn: boolean[] = [];
  m.main_m.onBtnUpdate.add((id) => {
    if (id === MainButton.mounts) drawn = [m.ride_m.RideMasterRedDot, m.ride_m.RideRefitRedDot];
  });
  await unlock(391602, 391603);
  await settle();
  expect(drawn).toEqual([true, true]);
});
