/*
 * Tests suit upgrades, splits, dots and bonuses with the client's SuitControl and the server's
 * features running together. Requests go through the control, and the tests wait until the new
 * tier has come back before they check the bag, the score or the tips. Without an open page
 * nothing fills the data beans, so show copies the server's parts into them as the page would.
 * Some tests change the server's player directly and then let the client catch up.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveItems, takeItems } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { heroChanged } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import type { FixtureRows } from '#src/config/fixture';
import { ViewIdConst } from '#src/config/viewIds';
import { type Client, openClient, pass } from '#src/game/testClient';
import { childrenOf } from '#src/ui/children';
import type { SuitPartSubViewUI } from '#src/ui/scenes/equipbuild/SuitPartSubViewUI';
import { SuitActiveTip } from './SuitActiveTip';
import { SuitControl } from './SuitControl';
import { EliteSuitData, GeneralSuitData } from './SuitData';
import { SuitLabelTip } from './SuitLabelTip';
import { suitBonuses } from './suitBonus';
import { SuitType } from './suitSteps';

/** New players start with 20 of these. */
const ORE = 200102;
const GUN = 8;
const SUIT = 5;
const tiers = [0, 1, 2, 3];
/** Two weapons and a helmet; each tier costs five. */
const parts = [6, 12, 2];

/**
 * Builds a general step id: part 6 at tier 1 is 601, part 12 at tier 1 is 1201. Elite ids add
 * 10000 to the same number.
 */
const step = (part: number, tier: number) => part * 100 + tier;
/**
 * Tier 3 is the last one and has no cost, so no upgrade leads out of it.
 */
const cost = (tier: number) => (tier < 3 ? [[ORE, 5] as const] : undefined);

/**
 * Each tier costs 5 ore, and return_item holds 5 * tier, so a split gives back all that was spent
 * on the part. An elite step names the general steps of tiers 2 and 3 of the same part as its
 * condition. The weapon suit needs both 601 and 1201.
 */
const rows: FixtureRows = {
  cfg_general: [{ id: 1, value: 9 }],
  cfg_item: [
    { id: ORE, overlay_num: 99, sort: [1, 1] },
    { id: GUN, type: 2 },
  ],
  cfg_itemequip: [{ id: GUN, parts: 6, base_attribute: [[11009, 100]] }],
  cfg_attribute: [{ id: 11009, display_name: '攻击', display_rule: 1 }],
  cfg_itemequipsuitstage: parts.flatMap((part) =>
    tiers.map((tier) => ({
      id: step(part, tier),
      suit_parts: part,
      suit_lv: tier,
      suit_attribute: SUIT,
      suit_item: cost(tier),
      return_item: [[ORE, 5 * tier]] as const,
    })),
  ),
  cfg_itemequipsuitintensify: parts.flatMap((part) =>
    tiers.map((tier) => ({
      id: 10_000 + step(part, tier),
      intensify_parts: part,
      intensify_lv: tier,
      suit_attribute: SUIT + 1,
      intensify_item: cost(tier),
      intensify_lcondition: [step(part, 2), step(part, 3)],
    })),
  ),
  cfg_itemequipsuitattribute: [
    { id: SUIT, parts: [601, 1201], activate: [2], attribute1: [[11009, 25]], weapon_att_add: [[2, 1250]] },
  ],
};

/**
 * One control serves all the tests here, so each test has to select its hero and load its data
 * anew.
 */
const control = SuitControl.getControl();
const activated = vi.spyOn(SuitLabelTip, 'Show');

let client: Client;

beforeEach(async () => {
  // Both tips are replaced, so activating a suit opens no window; the label tip's calls are still
  // recorded for the checks.
  vi.spyOn(SuitActiveTip, 'Show').mockReturnValue();
  activated.mockClear().mockReturnValue();
  client = await openClient(rows);
});

/** Shows the ladders of the player's hero, as the page does. */
function show(): void {
  const suits = control.findSuitPartsByHeroId(control.SelectJobUid)!;
  EliteSuitData.getBean().HttpData = suits.elite_parts;
  GeneralSuitData.getBean().HttpData = suits.parts;
}

async function enter() {
  // The hero must be selected before show, which looks up the parts by this id.
  control.SelectJobUid = m.role_m.getRoleByIndex(0)!.h_id;
  control.requestMainViewForRed();
  await client.idle();
  expect(control.MainViewData).toHaveLength(1);
  show();
}

/** Waits until the server has upgraded the part to this tier. */
async function reach(kind: SuitType, part: number, tier: number): Promise<void> {
  // A request returns before its answer is here, so the tier is polled. Each attempt calls show
  // again, because the beans do not follow the control's data by themselves.
  await vi.waitFor(() => {
    show();
    expect(control.findGradlelvByPartId(part, kind)).toBe(tier);
  });
}

test('parts are upgraded with materials, complete a suit, and refund everything when split', async () => {
  await enter();
  const hid = control.SelectJobUid;
  // The 20 starting ore cover a step of 5, so the dots are lit before anything is upgraded.
  expect([m.equipbuild_m.ShowMainCitySuitDot(), m.equipbuild_m.getRoleDotByUid(hid)]).toEqual([true, true]);

  control.requestSuitUpgrade(hid, step(6, 0));
  await reach(SuitType.GeneralSuit, 6, 1);
  // One upgrade leaves 15 ore, and a single weapon part does not complete the pair, so no
  // activation is announced.
  expect([m.bag_m.getNumByTabId(ORE), activated.mock.calls]).toEqual([15, []]);
  control.requestSuitUpgrade(hid, step(12, 0));
  await reach(SuitType.GeneralSuit, 12, 1);
  expect(activated.mock.lastCall).toEqual(['[1阶武器套装]2件属性激活']);
  expect(m.equipbuild_m.getScorebyHid(hid)).toBe(75);

  const [hero] = heroesOf(client.player);
  // Writes into the server's worn equipment directly, so heroChanged has to follow for the
  // attributes to be computed again.
  wornBy(client.player, hero!).set(6, { id: 1, kind: GUN, count: 1 });
  heroChanged(client.player, hero!);
  await client.idle();
  // The weapon brings 100 base attack, of which the suit's 1250 adds 12.50%. The score rises from
  // 75 to 113 through the suit alone.
  expect(m.equipbuild_m.getScorebyHid(hid), 'with a weapon').toBe(113);
  wornBy(client.player, hero!).clear();

  // After two upgrades 10 ore are left, and the split returns 5. Part 6 keeps its tier, but the
  // broken pair brings the score back to 0.
  control.requestSuitSplit(hid, step(12, 1));
  await reach(SuitType.GeneralSuit, 12, 0);
  expect([m.bag_m.getNumByTabId(ORE), m.equipbuild_m.getScorebyHid(hid)]).toEqual([15, 0]);
});

test('the dots on the open page follow the materials in the bag', async () => {
  await client.unlock(ViewIdConst.EQUIP_SUIT);
  // Takes the starting ore away, so that the page opens without dots.
  takeItems(client.player, [[ORE, 20]]);
  const { ui } = (await m.equipbuild_m.showEquipBuildMainView())!;
  await client.idle();
  // The page adds the general sub view's ui as the first child of its container; the cast gives
  // access to its parts.
  const { equip_main } = ui.general_view.getChildAt(0) as SuitPartSubViewUI;
  const dots = () => [ui.dot1.visible, childrenOf(equip_main).dot.visible];
  expect(dots()).toEqual([false, false]);
  // Five is exactly the price of one step, the smallest amount that may light the dots.
  giveItems(client.player, [[ORE, 5]]);
  // Lets both the server's messages and the client's timers run before the dots are read.
  await client.idle();
  pass(20);
  await client.idle();
  expect(dots()).toEqual([true, true]);
});

test('an elite part needs the general one below it', async () => {
  await enter();
  const hid = control.SelectJobUid;
  const elite = 10_000 + step(2, 0);
  // The helmet is still at general tier 0, while the elite step asks for tier 2 or 3, so the
  // server answers with code 70.
  control.requestEliteSuitUpgrade(hid, elite);
  await vi.waitFor(() => expect(client.showTip.mock.lastCall?.[0]).toContain('resCode=70'));
  // Two general upgrades meet the condition and use 10 of the 20 ore, which leaves enough for the
  // elite step.
  for (const tier of [0, 1]) {
    control.requestSuitUpgrade(hid, step(2, tier));
    await reach(SuitType.GeneralSuit, 2, tier + 1);
  }
  control.requestEliteSuitUpgrade(hid, elite);
  await reach(SuitType.EliteSuit, 2, 1);
  // The general part cannot be split while the elite one rests on it. Once the elite part is back
  // at tier 0, the same request succeeds.
  control.requestSuitSplit(hid, step(2, 2));
  await vi.waitFor(() => expect(client.showTip.mock.lastCall?.[0]).toContain('resCode=82'));
  control.requestEliteSuitSplit(hid, elite + 1);
  await reach(SuitType.EliteSuit, 2, 0);
  control.requestSuitSplit(hid, step(2, 2));
  await reach(SuitType.GeneralSuit, 2, 0);
});

test('only parts of exactly the same tier count for a suit', () => {
  const data = GeneralSuitData.getBean();
  // Part 6 is at tier 2 and part 12 at tier 3, so each tier counts one part: the higher one does
  // not stand in for the lower. The helmet at tier 0 is not counted as owned armour, and 99 has no
  // row and is dropped, which leaves three rows.
  data.HttpData = [step(6, 2), step(12, 3), step(2, 0), 99];
  expect([2, 3].map((tier) => control.getCurLvActivieNum(tier, 6, SuitType.GeneralSuit))).toEqual([1, 1]);
  expect([data.HasGetWeaponData.length, data.HasGetArmorData.length, data.TableData.length]).toEqual([2, 0, 3]);
});

test('suit bonuses list their attributes and whether they are active', () => {
  // The bonus needs two parts. With one part the label is the same and just hasGet differs, so the
  // player can read what is still to be gained. The stored 1250 is shown as 12.50%.
  expect([1, 2].map((count) => suitBonuses(SUIT, count))).toEqual(
    [false, true].map((hasGet) => [{ label: ['【2】件激活：', '攻击 +25', '武器攻击 +12.50%'], hasGet }]),
  );
});
