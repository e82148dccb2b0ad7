/*
 * Plays the assist feature through a client together with the server code, and compares what the
 * screens show with what the server holds. Each test starts with a full line-up at level 20, the
 * function open and 50000 gold. useCard adds a further hero and openPage opens the page, while tap
 * and answer press something and then settle, so that the checks after them see the finished
 * replies.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { List } from '#engine';
import { amountOf } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { nameFighters, runOf } from '#server/features/barrier/Run';
import { teamOf } from '#server/features/bosses/teams';
import { lookOf } from '#server/features/duels/duel';
import { heroPower, totalPower, warHeroes } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { sparesOf } from '#server/features/heroes/lineUp';
import { Code } from '#server/game/Refusal';
import { HelpPopUpView } from '#src/Bus/CommonTips/HelpPopUpView';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, override, pass, press, tapCell, textsOf } from '#src/game/testClient';
import { AssistMsg, BagMsg, HeroMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { AssiterView } from './AssiterView';

const [GOLD, GUNNER, GUNNER_CARD, PAGE] = [2, 7, 400107, 401200];
/**
 * A new player already owns one hero, so four more fill the line-up.
 */
const FIVE_HEROES = [2, 3, 4, 5].map((classId) => `add_hero ${classId}`);

let client: Client;
const updateLeader = vi.fn();

beforeEach(async () => {
  client = await openClient({}, {}, ['open_function 401200', ...FIVE_HEROES, 'set_level 20', 'get_item 2 50000']);
  override({ ecsCtrl: { updateLeader } });
  // The spy is created once for all tests, so calls from an earlier one have to be cleared.
  updateLeader.mockClear();
});

async function settle(): Promise<void> {
  await client.idle();
  pass(40);
}

async function tap(list: List, index: number): Promise<void> {
  tapCell(list, index);
  await settle();
}

async function answer(button: 'btn_confirm' | 'btn_cancel'): Promise<void> {
  press(m.uiMgr.getUI(TipsDialogUIViewV2)!.ui[button]);
  await settle();
}

/**
 * A new hero joins at the end of the spares, so the last one belongs to the card just used, even
 * when a test calls this twice.
 */
async function useCard(): Promise<number> {
  await client.gm(`get_item ${GUNNER_CARD} 1`);
  const { id } = bagOf(client.player).messages.find(({ base_id }) => base_id === GUNNER_CARD)!;
  await ask(BagMsg.useItem, { id: id!, use_num: 1 });
  await settle();
  return sparesOf(client.player).at(-1)!.id;
}

async function openPage() {
  await m.main_m.openViewById(PAGE);
  await settle();
  const { ui } = m.uiMgr.getUI(AssiterView)!;
  // Cell 0 is the row of slots 0 to 4, so an index in this list equals the slot number.
  return { ui, slots: childrenOf(ui.list_assister.getCell(0)!).list_head };
}

test('a sixth hero fills an assist slot, replaces the leader at the same strength, and is swapped back', async () => {
  const { player, tips } = client;
  const leader = heroesOf(player)[0]!;
  const power = totalPower(player);
  const gunner = await useCard();
  // Owning a sixth hero changes no strength yet: the total stays the same until that hero fights.
  expect([tips(), m.role_m.getRolesNum(), totalPower(player), m.gene_m.getRoleGene(gunner)]).toEqual([
    [],
    6,
    power,
    undefined,
  ]);

  const { ui, slots } = await openPage();
  const gold = amountOf(player, GOLD);
  // Slot 1 lies behind the locked slot 0 and is refused. Slot 0 is next in order, so its tap
  // brings up the dialog, and confirming costs 2000 gold.
  await tap(slots, 1);
  expect(tips()).toEqual(['当前不可解锁']);
  await tap(slots, 0);
  await answer('btn_confirm');
  expect(amountOf(player, GOLD)).toBe(gold - 2000);

  await tap(slots, 0);
  await tap(ui.list_pop_sel_roles, 0);
  // Two presses without waiting in between: the first clears the choice, so a single request may
  // go out.
  press(ui.btn_pop_confirm);
  press(ui.btn_pop_confirm);
  await settle();
  expect([ui.txt_assister_num.text, client.line.bodies(AssistMsg.fillSlot).length]).toEqual(['助战人数 1/30', 1]);

  await tap(slots, 0);
  await answer('btn_confirm');
  expect(textsOf(slots.getCell(0)!)).toEqual(['出战中']);
  // Slot 0 belongs to position 0, the one position whose change updates the leader.
  expect(updateLeader).toHaveBeenCalledOnce();
  expect(m.role_m.getFighters()[0]).toMatchObject({ h_id: gunner, role_id: GUNNER, grade: 20 });
  expect(warHeroes(player).at(-1)).toMatchObject({
    hero_lvl: 20,
    heroatt: { hid: gunner, hero_id: GUNNER, index_id: 1 },
  });
  expect([lookOf(player)[0]?.class_id, teamOf(player).heroes[0]?.classId]).toEqual([GUNNER, GUNNER]);
  // With 0 digits, toBeCloseTo accepts a ratio that differs from 1 by less than 0.5.
  expect(heroPower(player, sparesOf(player)[0]!) / heroPower(player, leader)).toBeCloseTo(1, 0);
  expect(m.YMain.fightPower).toBe(totalPower(player));

  // The substitute is fighting, so its slot offers no dialog. The way back is a tap on the
  // replaced leader in the line-up, and after that the slot can be emptied with the cancel button.
  await tap(slots, 0);
  expect(tips()).toEqual(['已上阵角色不可操作！']);
  await tap(ui.list_default, 0);
  await answer('btn_confirm');
  await tap(slots, 0);
  await answer('btn_cancel');
  expect([m.assister_m.fighterList?.[0], m.assister_m.getSlotInfo(0), totalPower(player)]).toEqual([
    leader.id,
    0,
    power,
  ]);
});

test('the help is about assistants, although it shares its title with the gene pages', async () => {
  const { ui } = await openPage();
  press(ui.txt_notice);
  await settle();
  const help = textsOf(m.uiMgr.getUI(HelpPopUpView)!.ui).join();
  // The shared title cannot tell the two texts apart, so the body must contain the word for
  // assisting and not the one for genes.
  expect(help).toContain('助战');
  expect(help).not.toContain('基因');
});

test('confirming the unlock dialog sends nothing if the player cannot pay', async () => {
  // Opens the whole first row, which leaves slot 5 next in order but too expensive. The missing
  // red dot confirms this before the dialog is tried.
  for (let slot = 0; slot < 5; slot++) await m.assister_m.sendUnlock(slot);
  const { ui } = await openPage();
  // Clears the record of the five unlock requests above, so that the empty list at the end speaks
  // for the dialog alone.
  client.line.forget();
  expect(m.assister_m.oneSlotRedDot(5)).toBe(false);
  // Cell 1 is the second row, so index 0 in it is slot 5.
  await tap(childrenOf(ui.list_assister.getCell(1)!).list_head, 0);
  await answer('btn_confirm');
  expect([client.tips(), client.line.bodies(AssistMsg.unlockSlot)]).toEqual([[expect.stringContaining('不足')], []]);
});

test("a hero leaves its slot during the week's barrier only if the player agrees", async () => {
  const { player } = client;
  const gunner = await useCard();
  await m.assister_m.sendUnlock(0);
  await m.assister_m.sendLoad(0, gunner);
  const own = heroesOf(player).map(({ id }) => id);
  // Puts the gunner in the first hero's place in the current run, which makes the server ask
  // before the slot is emptied.
  nameFighters(player, runOf(player), [gunner, ...own.slice(1)]);
  const { slots } = await openPage();

  // The cancel button of the first dialog means taking the hero out. The text returned belongs to
  // the question that follows.
  const unload = async (): Promise<string> => {
    await tap(slots, 0);
    await answer('btn_cancel');
    return textsOf(m.uiMgr.getUI(TipsDialogUIViewV2)!.ui).join();
  };
  expect(await unload()).toContain('突破屏障中的等级');
  // Cancelling this second dialog declines, so the hero stays in the slot.
  await answer('btn_cancel');
  expect(m.assister_m.getSlotInfo(0)).toBe(gunner);
  await unload();
  await answer('btn_confirm');
  expect(m.assister_m.getSlotInfo(0)).toBe(0);
});

test('the server refuses invalid assist requests', async () => {
  const [first = 0, second = 0] = heroesOf(client.player).map(({ id }) => id);
  const [gunner, other] = [await useCard(), await useCard()];
  for (const slot of [0, 1]) await m.assister_m.sendUnlock(slot);
  await m.assister_m.sendLoad(0, gunner);
  await m.assister_m.sendPlay(0, gunner);
  // Indexes count from 1 here: 1 holds the gunner, 2 is open and empty, and 3 is the next to
  // unlock, so unlocking 2 or 4 is refused. The gunner sits in the column of the first hero and
  // cannot replace the second, while `other` sits in no slot and can replace nobody.
  for (const [request, code] of [
    [() => ask(AssistMsg.unlockSlot, { index: 2 }), Code.badRequest],
    [() => ask(AssistMsg.unlockSlot, { index: 4 }), Code.badRequest],
    [() => ask(AssistMsg.fillSlot, { index: 3, hid: other }), Code.assistSlotLocked],
    [() => ask(AssistMsg.fillSlot, { index: 1, hid: other }), Code.assistSlotTaken],
    [() => ask(AssistMsg.fillSlot, { index: 2, hid: gunner }), Code.heroAssists],
    [() => ask(AssistMsg.fillSlot, { index: 2, hid: second }), Code.noSuchRole],
    [() => ask(AssistMsg.emptySlot, { index: 1 }), Code.heroFights],
    [() => ask(AssistMsg.substitute, { hid: second, active_hid: gunner }), Code.badRequest],
    [() => ask(AssistMsg.substitute, { hid: first, active_hid: other }), Code.badRequest],
    [() => ask(HeroMsg.createRoleProto, { hero_id: 8 }), Code.noMoreHeroes],
    [() => ask(HeroMsg.RoleUpateRankProto, { hid: gunner }), Code.noSuchRole],
  ] as const) {
    // The source text of the request serves as the message, so a failure shows which row it came
    // from.
    expect((await request()).res.result, String(request)).toBe(code);
  }
});
