/*
 * Raises one machine from level 0 to its last level through the soulEquip control, with the
 * upgrade itself left unstubbed. After each step the test compares the client's level and
 * experience with the bag, the hero's health and the number of upgrade events. The steps build on
 * each other: later expectations count the materials and levels left by the earlier ones.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FixtureRows } from '#src/config/fixture';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient } from '#src/game/testClient';
import { HeroMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { SOUL_EQUIP_FETCH, SOUL_EQUIP_UPGRADE, SoulEquipViewId } from './SoulEquipControl';

/** Starter items. */
const [DATA, PROTOTYPE, OTHER] = [200851, 200852, 200561];
const [HP, SKILL, MACHINE, FIRST] = [11001, 17301, 1, 1000];

/**
 * Levels 0 to 2 are rows 1000 to 1002. Leaving levels 0 and 1 costs 20 experience each, and the
 * last level has 0. The attributes are totals and not increments: 40 at level 1, 80 at level 2.
 * The skill appears at level 2 alone.
 */
const rows: FixtureRows = {
  cfg_general: [
    { id: 1, value: 9 },
    { id: 2, value: 9 },
  ],
  cfg_item: [DATA, PROTOTYPE, OTHER].map((id) => ({ id, type: 4, overlay_num: 999 })),
  cfg_soulmachine: [
    {
      id: MACHINE,
      name: 'core',
      skill: [SKILL],
      materials: [
        [DATA, 10],
        [PROTOTYPE, 100],
      ],
    },
  ],
  cfg_soulmachinestrengthen: [0, 1, 2].map((level) => ({
    id: FIRST + level,
    soulmachine_id: MACHINE,
    level,
    exp: level < 2 ? 20 : 0,
    attributes: [[HP, 40 * level]],
    ...(level === 2 && { skill_lv: [[SKILL, 1]] }),
  })),
};

/**
 * Counts the level-up effect without playing it: an upgrade that adds experience but no level must
 * leave the count unchanged.
 */
const showImage = vi.spyOn(D2TweenEffectUtil, 'showImgDownToUp').mockReturnValue(undefined as never);

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  const fetched = vi.fn();
  // The listener has to be in place before the feature is opened, or an event emitted meanwhile
  // would be missed.
  m.gEventMgr.on(SOUL_EQUIP_FETCH, fetched, null);
  await client.gm('open_function 384101');
  await client.unlock(SoulEquipViewId);
  expect(m.bag_m.getNumByTabId(DATA)).toBe(40);
  expect(fetched).toHaveBeenCalled();
});

/**
 * Asks for the hero's attribute value instead of computing it on the client. The test compares it
 * with a value taken before the first upgrade, so the hero's own base health does not matter.
 */
const health = async () => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === HP)!.att_value;
};

test('materials raise a machine level by level, up to the last one', async () => {
  const { soulEquip, bag_m } = m;
  const onUpgrade = vi.fn();
  m.gEventMgr.on(SOUL_EQUIP_UPGRADE, onUpgrade, null);
  const state = () => [soulEquip.getSoulEquipLvById(MACHINE), soulEquip.getSoulEquipCurExpById(MACHINE)];
  expect([state(), soulEquip.showSoulEquipViewRed()]).toEqual([[0, 0], true]);
  // Level 1 grants no skill, so the search from level 0 passes over it and ends at level 2.
  expect(soulEquip.getNextSkillItem(FIRST)?.level).toBe(2);
  const bare = await health();

  // One DATA is worth 10: the first leaves 10 of 20, the second reaches 20, which gives level 1
  // with nothing left over.
  await soulEquip.soulEquipUpgrade(FIRST, [DATA]);
  expect([state(), showImage.mock.calls.length, bag_m.getNumByTabId(DATA)]).toEqual([[0, 10], 0, 39]);
  await soulEquip.soulEquipUpgrade(FIRST, [DATA]);
  expect([state(), showImage.mock.calls.length, (await health()) - bare]).toEqual([[1, 0], 1, 40]);

  // Neither request may change the state or emit an event: FIRST is no longer the machine's
  // current row, and OTHER is not among its materials.
  await soulEquip.soulEquipUpgrade(FIRST, [DATA]);
  await soulEquip.soulEquipUpgrade(FIRST + 1, [OTHER]);
  expect([state(), onUpgrade.mock.calls.length], 'of an old level, and of no material').toEqual([[1, 0], 2]);

  // PROTOTYPE is worth 100 where 20 are needed. The machine still ends at experience 0, so the
  // surplus of 80 is not kept.
  await soulEquip.soulEquipUpgrade(FIRST + 1, [PROTOTYPE]);
  expect([state(), (await health()) - bare]).toEqual([[2, 0], 80]);
  expect([soulEquip.getSoulEquipRedById(MACHINE), soulEquip.showSoulEquipViewRed()]).toEqual([false, false]);
  expect(soulEquip.getNextSkillItem(FIRST + 2)).toBeUndefined();
  // Two of the 40 DATA were used on level 0, and the refused requests took none, so 38 must
  // remain.
  await soulEquip.soulEquipUpgrade(FIRST + 2, [DATA]);
  expect(bag_m.getNumByTabId(DATA), 'nothing is taken at the last level').toBe(38);
});
