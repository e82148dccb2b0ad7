/** Checks that promised and paid rewards really arrive, using the real pack and the local server. */
import { expect, test, vi } from 'vitest';
import { bagOf, giveItems } from '#server/features/bag/index';
import { heat } from '#server/features/equipment/melting';
import { heroesOf } from '#server/features/heroes/Hero';
import { currentStage } from '#server/features/stageProgress';
import { playerFighters, withBonuses } from '#server/fights/fighters';
import { UseGoodsUIView } from '#src/Bus/Bag/UseGoodsUIView';
import { BattleAcountDialog } from '#src/Bus/BattleQuick/BattleAcountDialog';
import { InspireUIView } from '#src/Bus/BossCommon/InspireUIView';
import { CashewUIView } from '#src/Bus/Cashew/CashewUIView';
import { DungeonsMain } from '#src/Bus/Dungeons/DungeonsMain';
import { potionBonus } from '#src/Bus/Dungeons/potionBonus';
import { DungeonsExpMain } from '#src/Bus/DungeonsExp/DungeonsExpMain';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { VipFuntionTip } from '#src/Bus/Vip/VipFuntionTip';
import { changeAttValue } from '#src/battle/rules/attributes';
import type { FighterData } from '#src/battle/rules/FighterConfig';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { PassiveTriggerType } from '#src/battle/rules/skillEnums';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import { BagMsg, EquipMsg, ExpDungeonMsg, MoneyTreeMsg, QuickBattleMsg, StageMsg, TowerMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { openClient, openDevelopedClient, press, textsOf } from './testClient';

const DAY_MS = 86_400_000;
const [ARMOUR, HELMET, LEGS, BETTER_LEGS] = [100101, 110101, 110204, 110304];
const PAID_CHEST = 200113;
const HERO_CARD = 400103;
/**
 * One body for the requests in these tests that are sent with a zero id. Several tests share the
 * object, so it must stay unchanged.
 */
const id = { id: 0 };

/**
 * The rows are read at the time of the call, so a test calls this after it has opened its client.
 */
const items = () => [...m.st.table.cfg_item!.rows.values()];

test('winning a stage also pays its chest', async () => {
  const { idle } = await openClient({}, {}, ['open_function 380101', 'set_level 30', 'pass_stage 2']);
  // The server names the stage here, and the same customs_id has to end the battle below.
  const { customs_id } = await ask(StageMsg.StartBattleProto, { map_pos_index: 0 });
  const { stage_chest, item_firstawd = [] } = m.st.getBattleItem(customs_id)!;
  const { awards = [] } = m.st.table.cfg_stageChest!.row(stage_chest!)!;
  // The counts are worked out before the battle ends, because the bag changes with the reward. A
  // kind can be in the chest and in the first-win award: with 5 in the bag, 3 in the chest and 2
  // for the first win, 10 are expected.
  const expected = awards.map(
    ([kind, count]) => m.bag_m.getNumByTabId(kind) + count + (new Map(item_firstawd).get(kind) ?? 0),
  );
  await ask(StageMsg.StopBattleProto, { customs_id, war_res: 1 });
  await idle();
  // Without any award both lists in the next check would be empty and equal, and the test would
  // prove nothing.
  expect(awards).not.toEqual([]);
  expect(awards.map(([kind]) => m.bag_m.getNumByTabId(kind))).toEqual(expected);
});

test('the time bonus of quick training is kept on the next day', async () => {
  const { server } = await openDevelopedClient();
  const { time = 0, time_add = 0 } = m.st.getQuickBattleData()!;
  expect(await ask(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, id)).toMatchObject({ err_type: 0, innum: 1 });
  // A whole day has to pass on the server's clock for innum to fall from 1 back to 0. The added
  // time has to survive that reset: a time of 120 and a time_add of 10 would give a war_time of
  // 130.
  server.clock.now += DAY_MS;
  expect(await ask(QuickBattleMsg.CS_BATTLE_QUICK_INFO, id)).toMatchObject({ innum: 0, war_time: time + time_add });
});

test('equipment that the team has outgrown melts by itself, in the idle box and in training', async () => {
  const { server, player, idle, gm } = await openClient({}, {}, ['open_function 380107', 'pass_stage 20']);
  // The last finds of a stage are equipment.
  Object.assign(server.game, { random: () => 0.999 });
  await ask(StageMsg.setAutoMelt, { is_auto: 1 });
  // Each call lets an hour pass on the server before it asks, so that the box has had time to
  // fill.
  const box = async () => {
    server.clock.now += 3_600_000;
    return ask(StageMsg.hangUpAward, {});
  };
  // Pairs of id and count let the checks compare the whole list, so an unexpected extra piece
  // fails too.
  const piecesIn = ({ arward_list }: Awaited<ReturnType<typeof box>>) =>
    arward_list!.award_goods.map(({ base_id, num }) => [base_id, num]);
  // Seven is one for the hero, four for those still to come and two for the recipe.
  expect(piecesIn(await box()), 'one for the hero and each who is still to come, and two for a recipe').toEqual([
    [LEGS, 7],
  ]);

  await gm('set_level 20');
  // The better piece must be in the bag before the request that puts equipment on.
  giveItems(player, [[BETTER_LEGS, 1]]);
  await ask(EquipMsg.WearAllEquipsProto, { hid: heroesOf(player)[0]!.id });
  const outgrown = await box();
  // The hero wears something better now, so his share falls away: 4 for the others and 2 for the
  // recipe leave 6. The rest has to appear as melting experience.
  expect(piecesIn(outgrown)).toEqual([[LEGS, 6]]);
  expect(outgrown.melt_exp).toBeGreaterThan(0);

  // Level and experience are read together, so that a gain counts as a change whether or not it
  // raises the level.
  const furnace = async () => {
    const { melting_lvl, melting_exp } = await ask(EquipMsg.EquipMeltUIsProto, {});
    return [melting_lvl, melting_exp];
  };
  // Read before the dialog opens, since the training behind it is what has to heat the furnace.
  const before = await furnace();
  // Two of the four heroes who are still to come have theirs, and the recipe has none yet.
  giveItems(player, [[LEGS, 2]]);
  m.battle_q.openBattleAcountDialog();
  await idle();
  const { ui } = m.uiMgr.getUI(BattleAcountDialog)!;
  expect(ui.smelt_box.visible).toBe(true);
  // Two heroes without a piece and two for the recipe make 4 that are kept. The other 2 are listed
  // as melted.
  expect(ui.list_outline.array).toEqual([expect.objectContaining({ num: 'x4' })]);
  expect(ui.list_smelt.array).toEqual([expect.objectContaining({ num: 'x2' })]);
  expect(await furnace()).not.toEqual(before);

  // Enough heat to bring the furnace to its highest level, where melting can give no more
  // experience.
  heat(player, 1e9);
  // Emptying the box first leaves a single hour of income for the comparison below.
  await ask(StageMsg.collectHangUp, id);
  const sold = await box();
  expect([sold.melt_exp, piecesIn(sold)], 'the furnace is at its highest level').toEqual([0, []]);
  // The 60 minutes that box() lets pass, times drop_gold. The amount has to be strictly larger, so
  // the plain income alone does not pass.
  const income = 60 * currentStage(player)!.drop_gold!;
  expect(sold.arward_list!.award_asset[0]!.asset_num).toBeGreaterThan(income);
});

test('melting offers only equipment that no hero can use', async () => {
  // Without recipe rows no piece is held back for composing, and only the needs of heroes count.
  const { player } = await openClient({ cfg_compound: [] });
  const offered = async () => (await ask(EquipMsg.EquipMeltUIsProto, {})).item_list.map((one) => one.item_id);
  expect(await offered(), 'the weaker of two helmets').toEqual([HELMET]);

  giveItems(player, [[ARMOUR, 2]]);
  expect((await offered()).sort(), 'one of three is kept').toEqual([ARMOUR, ARMOUR, HELMET]);
  // Wearing one armour leaves two of the three in the bag, and both are offered. Before, one of
  // the three in the bag was kept for the hero, so the list stays the same.
  await ask(EquipMsg.WearAllEquipsProto, { hid: m.role_m.getRoleByIndex(0)!.h_id });
  expect((await offered()).sort()).toEqual([ARMOUR, ARMOUR, HELMET]);
});

test('an inspire costs and gives what its popup says, also in a run of several challenges', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm('add_vip_exp 1000000');
  await gm('add_card 2');
  const tier = [...m.st.table.cfg_instanceTower!.rows.values()][0]!.instance_tier;
  // Set before the entry, because the entry decides how many challenges the run uses. The prices
  // and bonuses below scale with that number.
  m.dungons.timesChanges = { type: 4, percent: 2, isAutoAction: true };
  m.dungons.send_EnterBattle(tier);
  await idle();
  const { times } = m.dungons;
  expect(times).toBeGreaterThan(1);

  await m.bossCommon_m.showInspire(0, ECopy.Dungeons, 0);
  const { ui } = m.uiMgr.getUI(InspireUIView)!;
  const attackRate = async () => {
    // Read again on each call, so that the second measurement asks for the floor that is current
    // by then.
    const { instance_id } = m.dungons.battle;
    const { war_command } = await ask(TowerMsg.fightFloor, { instance_id });
    return (
      war_command!.war_heros[0]!.heroatt.att_list.find(({ att_id }) => att_id === att.attack_add_rate)?.att_value ?? 0
    );
  };
  // Both values are taken before the button is pressed, as the checks below compare differences.
  const [gold, rate] = [m.YMain.getCoinById(2)!, await attackRate()];
  expect(ui.coinPriceL.text).toContain(String(1000 * times));
  press(ui.btn_sure);
  await idle();
  // With 2 challenges the first inspire costs 2000 and the next one is offered at 3000.
  expect(gold - m.YMain.getCoinById(2)!).toBe(1000 * times);
  expect(ui.coinPriceL.text).toContain(String(1500 * times));
  // The percentage may stand in a plain label or in the markup of stateH, so both are searched.
  expect(textsOf(ui).join() + ui.stateH.innerHTML).toContain(`${10 * times}%`);
  await m.dungons.send_Recive_Normal(m.dungons.battle.instance_id);
  // Rates count in ten-thousandths: 10% is 1000, so a run of 2 challenges adds 2000, the 20% of
  // the popup.
  expect((await attackRate()) - rate).toBe(1000 * times);
});

test('opening several paid chests costs what the dialog says', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm(`get_item ${PAID_CHEST} 4`);
  m.bag_m.useBagItem(0, m.bag_m.getBagItemByItemId(PAID_CHEST));
  await idle();
  const { ui } = m.uiMgr.getUI(UseGoodsUIView)!;
  // One step down from four chests, so three are opened and one stays in the bag.
  press(ui.num_cut);
  // The price is read after the number has changed, since it has to match the chests that are
  // really opened.
  const [diamonds, price] = [m.YMain.Diamond, Number(ui.txt_price.text)];
  // A price of zero would let the last check pass without any payment.
  expect([ui.box_price.visible, price > 0]).toEqual([true, true]);
  press(ui.btn_sure);
  await idle();
  expect([m.bag_m.getNumByTabId(PAID_CHEST), diamonds - m.YMain.Diamond]).toEqual([1, price]);
});

test('an entry uses as many challenges as its button says, also once the card has ended', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm('add_vip_exp 1000000');
  await gm('add_card 2');
  m.gEventMgr.event(NEW_DAY_EVENT);
  await idle();
  await m.dungeons_exp_m.showDungeonsExpUIView();
  await idle();
  const page = m.uiMgr.getUI(DungeonsExpMain)!;
  // Reads the caption afresh each time, because the same open page is checked before and after the
  // card ends.
  const label = () => childrenOf(page.ui.btn_challenge)._txt.text;
  press(page.ui.btn_vip);
  await idle();
  press(m.uiMgr.getUI(VipFuntionTip)!.ui.switch_times);
  await idle();
  expect(label()).toContain('倍');

  await gm('pass_time 60');
  // The event tells the client about the new day. The page stays open and has to correct its own
  // button.
  m.gEventMgr.event(NEW_DAY_EVENT);
  await idle();
  expect(label()).not.toContain('倍');
  // Asks the server, so that the check does not rest on the client's own count.
  const left = async () => (await ask(ExpDungeonMsg.challenges, id)).challenge_num;
  const before = await left();
  // The entry would open another window. With showUI replaced, only its request matters.
  vi.spyOn(m.uiMgr, 'showUI').mockResolvedValue(undefined);
  press(page.ui.btn_challenge);
  await idle();
  expect(await left()).toBe(before - 1);
});

test('the tower counts every challenge that an entry has used', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm('add_vip_exp 1000000');
  await gm('add_card 2');
  m.dungons.timesChanges = { type: 4, percent: 2, isAutoAction: true };
  await m.dungons.showPanel();
  await idle();
  const { ui } = m.uiMgr.getUI(DungeonsMain)!;
  vi.spyOn(m.uiMgr, 'showUI').mockResolvedValue(undefined);
  // Fewer are left than the VIP level allows at once, which the player has to confirm.
  const dialog = vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue(undefined);
  press(ui.btn_challenge);
  // Confirms in the player's place by calling what the dialog's button would call. The press has
  // to have asked for the dialog already, as nothing is awaited in between.
  dialog.mock.lastCall![0].sureBtn!.cb!();
  await idle();
  expect(m.dungons.times).toBeGreaterThan(1);
  // The client's count has to equal the server's after an entry that used more than one challenge.
  expect(m.dungons.challenge.challenge_num).toBe((await ask(TowerMsg.challenges, id)).challenge_num);
});

test('the open money tree shows what a higher VIP level brings', async () => {
  const { gm, idle } = await openDevelopedClient();
  await m.cashew_m.showCashewUIView();
  await idle();
  const { txt_rest, txt_bonus } = m.uiMgr.getUI(CashewUIView)!.ui;
  const shown = () => [txt_rest.text, txt_bonus.text];
  const before = shown();
  await gm('add_vip_exp 100000');
  const after = shown();
  // Each text is compared by itself, since comparing the two lists would pass when only one of
  // them had changed.
  for (const [index, text] of after.entries()) expect(text).not.toBe(before[index]);
});

test('a bonus for a fight outlasts a state that changes the same rate', async () => {
  const { player } = await openClient();
  const plain = playerFighters(player)[0]!;
  // Turns the list of attribute ids and values into an object keyed by attribute name, the form
  // that changeAttValue works on. A rate of 10,000 is 100%, so the second fighter should have
  // twice the attack.
  const [before, after] = [plain, withBonuses(plain, [[att.attack_add_rate, 10_000]])].map(
    ({ heroatt, hero_lvl }): FighterData => ({
      ...Object.fromEntries(heroatt.att_list.map(({ att_id, att_value }) => [att[att_id], att_value])),
      lvl: hero_lvl,
    }),
  );
  const { attack } = after!;
  // A precision of -1 allows a difference below 5, which leaves room for rounding.
  expect(attack).toBeCloseTo(2 * before!.attack!, -1);
  // The rate goes from 10,000 to 12,000 and back. The attack returns to its doubled value only if
  // the bonus is part of the rate, not just of the finished attack.
  changeAttValue(after!, 'attack_add_rate', 2000);
  changeAttValue(after!, 'attack_add_rate', -2000);
  expect(after!.attack).toBeCloseTo(attack!, -1);
});

test('an experience card shows in the tower and raises what a level pays', async () => {
  const { player, idle } = await openDevelopedClient();
  const [level] = m.st.table.cfg_instanceTower!.rows.values();
  const card = items().find(({ state_id }) => state_id?.[1] === 105)!;
  giveItems(player, [[card.id, 1]]);
  // The request wants the id of the entry in the bag, which is looked up by the kind of the item.
  await ask(BagMsg.CS_USE_BUFF_ITEM, { id: bagOf(player).all.find(({ kind }) => kind === card.id)!.id });
  m.equip_m.model.getBuffsList();
  await idle();
  expect(potionBonus()).toBe(1);

  await ask(TowerMsg.start, { instance_tier: level!.instance_tier, is_open_vip_challage: false });
  await ask(TowerMsg.fightFloor, { instance_id: level!.id });
  // Experience of the level without a card: 3 monsters worth 10 and 2 worth 25 give 80. The bonus
  // of 1 comes on top of the normal share, so 160 would be paid.
  const plain = level!.afk_monster.reduce(
    (sum, [kind, count]) => sum + m.st.getMonster(kind!)!.monsterexp! * count!,
    0,
  );
  expect((await ask(TowerMsg.settleFloor, { instance_id: level!.id })).total_exp).toBe(2 * plain);
});

test("a card used in the middle of a climb shows in the tower's overlay at once", async () => {
  const { player, idle } = await openDevelopedClient();
  const [level] = m.st.table.cfg_instanceTower!.rows.values();
  const card = items().find(({ state_id }) => state_id?.[1] === 105)!;
  giveItems(player, [[card.id, 1]]);
  m.dungons.send_EnterBattle(level!.instance_tier);
  await idle();
  await m.uiMgr.showUI('DungeonsBattle');
  await idle();
  // The element is kept from before the card is used, so the open overlay itself has to change.
  const { _bonus } = m.uiMgr.getUI('DungeonsBattle')!.ui;
  expect(_bonus.innerHTML).toContain('0倍');

  await ask(BagMsg.CS_USE_BUFF_ITEM, { id: bagOf(player).all.find(({ kind }) => kind === card.id)!.id });
  await idle();
  expect(_bonus.innerHTML).toContain('1倍');
});

test('a hero card stays in the bag until stages have given the first five heroes', async () => {
  const { idle, tips } = await openClient({}, {}, [`get_item ${HERO_CARD} 1`]);
  m.bag_m.useBagItem(0, m.bag_m.getBagItemByItemId(HERO_CARD));
  await idle();
  expect(tips()).toEqual(['角色数量不够']);
  // The refused card is not used up, and the team still has its single hero.
  expect([m.bag_m.getNumByTabId(HERO_CARD), m.role_m.getRolesNum()]).toEqual([1, 1]);
});

test('every passive skill whose trigger passes no target has a target rule', async () => {
  await openClient();
  const { HpLow, HpHight, XSecond, EnterFightXSecond, PowerMax } = PassiveTriggerType;
  const triggers: readonly unknown[] = [HpLow, HpHight, XSecond, EnterFightXSecond, PowerMax];
  // Each entry of trigger_type holds its trigger in second place. One match is enough, and skills
  // without triggers are left out.
  const skills = [...m.st.table.cfg_skillV2!.rows.values()].filter(({ trigger_type }) =>
    trigger_type?.some(([, trigger]) => triggers.includes(trigger)),
  );
  expect(skills.length).toBeGreaterThan(0);
  // Comparing ids makes a failure name the skills that lack a rule.
  expect(skills.filter(({ target_type }) => !target_type).map((skill) => skill.id)).toEqual([]);
});

test('a double tap on the free shake costs nothing', async () => {
  const { idle } = await openDevelopedClient();
  const diamonds = m.YMain.Diamond;
  // Neither request is awaited, so the second is sent before the first is answered. Waiting in
  // between would make it two separate taps.
  for (let tap = 0; tap < 2; tap++) void ask(MoneyTreeMsg.shake, id);
  await idle();
  expect(m.YMain.Diamond).toBe(diamonds);
});

test('composing functions that unlock together request their recipes once', async () => {
  const { unlock, idle, line } = await openClient();
  await unlock(391201, 391202, 391203);
  await idle();
  expect(line.bodies(EquipMsg.REQ_SMALLCALD)).toHaveLength(1);
});

test('items that open by themselves all do, however quickly they arrive', async () => {
  const { player, idle, line, tips } = await openClient();
  const kinds = items()
    .filter(({ auto_use }) => auto_use)
    .map(({ id }) => id);
  expect(kinds).not.toEqual([]);
  // The use of the first ones is still on its way when the others come.
  line.hold();
  // The second round brings the same kinds again while the requests of the first are still held
  // back.
  for (let round = 0; round < 2; round++) {
    for (const kind of kinds) giveItems(player, [[kind, 1]]);
    await idle();
  }
  await line.release();
  await idle();
  // Counted per kind after the release, so a single item left over in either round fails.
  expect(kinds.map((kind) => bagOf(player).count(kind))).toEqual(kinds.map(() => 0));
  // Sets ignore how often a tip appears, but a tip with any other text still fails.
  expect(new Set(tips())).toEqual(new Set(['操作成功']));
});
