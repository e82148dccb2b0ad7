/*
 * Tests the title module and the functions that prepare its rows against a test server. Each test
 * starts with a new client, a second player and a fetched list in which title 1 is the only one
 * owned.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient } from '#src/game/testClient';
import { BagMsg, HeroMsg, SceneMsg } from '#src/proto';
import { ofKind, titleEntries, validity } from './titleEntries';

const [CARD, CITY, ATTACK] = [200541, 401001, 11009];
const DAY = 86_400;

/**
 * Title n adds 100 * n to the attack, so title 3 adds 300. Using the card grants title 3 for 2
 * days.
 */
const rows: FixtureRows = {
  cfg_general: [{ id: 1, value: 60 }],
  cfg_item: [{ id: CARD, type: 21, overlay_num: 9, activation_id: [3, 2] }],
  cfg_language: [
    { id: 14002, zh: 'none,ever,left' },
    { id: 10127, zh: 'd,h,m,s' },
  ],
  cfg_title: [1, 3, 4].map((id) => ({ id, title_type: 1, title_path: '', wear_attributes: [[ATTACK, 100 * id]] })),
};

let bob: TestClient;

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  bob = await client.server.enter('bob');
  expect(m.bag_m.getNumByTabId(CARD)).toBe(1);
  await fetchTitles();
});

const fetchTitles = () => m.epithet.send_EpithetInfo();
/**
 * Asks the server, so the result shows what it counts and not what the client assumes. A missing
 * attribute counts as 0.
 */
const attack = async (): Promise<number> => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === ATTACK)?.att_value ?? 0;
};

test('a title can be worn for its attributes and shown to other players', async () => {
  const { epithet } = m;
  expect([epithet.activatedEpithetId, epithet.couldWearRedDot, epithet.displayRedDot()]).toEqual([['1'], true, true]);
  const before = await attack();
  expect(await epithet.send_Wear_Attribute(1)).toBe(true);
  expect([epithet.wear.arrtributeid, (await attack()) - before]).toEqual([1, 100]);
  // Wearing the title isn't enough to clear the red dot, since it is still unseen.
  await epithet.send_viewDetails(1);
  expect(epithet.displayRedDot()).toBe(false);

  // Both players enter the same map, so that the second one is told about the new title.
  await bob.ask(SceneMsg.enter, { map_id: CITY });
  await ask(SceneMsg.enter, { map_id: CITY });
  const onChange = vi.fn();
  epithet.addEpithetEvent(onChange);
  // Not awaited, because the checks below wait for its effects: the push to the other player and
  // the call of the listener.
  void epithet.send_Wear_Display(1);
  await bob.pushed(SceneMsg.move, ({ sence_role }) => sence_role?.role_info?.title_id === 1);
  await vi.waitFor(() => expect(onChange).toHaveBeenCalledWith(1));
});

test('a time-limited title is taken off when it expires', async () => {
  const { epithet } = m;
  await ask(BagMsg.useItem, { id: m.bag_m.getBagItemByItemId(CARD)!.id, use_num: 1 });
  await vi.waitFor(() => expect(epithet.oneEquipt(3)?.surplus_time).toBe(2 * DAY));
  await epithet.send_Wear_Attribute(3);
  await epithet.send_Wear_Display(3);
  const before = await attack();
  // The clock runs in milliseconds and DAY is in seconds, so 2000 * DAY is 2 days, exactly as long
  // as the title lasts.
  client.server.clock.now += 2000 * DAY;
  await fetchTitles();
  expect([epithet.oneEquipt(3), epithet.wear, before - (await attack())]).toEqual([
    undefined,
    { displayid: 0, arrtributeid: 0 },
    300,
  ]);
});

test('the title list marks which titles are owned, shown and new', () => {
  const [first, , last] = titleEntries({ displayid: 4, arrtributeid: 0 });
  expect(first).toMatchObject({ isShown: false, isNew: true, owned: { epithet_id: 1 } });
  expect(last, 'nobody wears what he does not have').toMatchObject({ isShown: false, isNew: false, owned: undefined });
  expect(ofKind(titleEntries({ displayid: 0, arrtributeid: 1 }), 1).map(({ cfg }) => cfg.id)).toEqual([1, 3, 4]);
});

// In the third case 307 seconds are 5 minutes and 7 seconds, and the seconds are dropped. The last
// case, 60, is the highest value that gets the fixed text of one minute.
test.each([
  [undefined, ['none', '']],
  [-1, ['ever', '']],
  [2 * DAY + 3 * 3600 + 307, ['left', '2d3h5m']],
  [60, ['left', '1m']],
])('a title with %s seconds left shows %j', (surplus_time, shown) => {
  const owned = surplus_time === undefined ? undefined : { epithet_id: 1, view_flag: true, surplus_time };
  expect(validity(owned)).toEqual(shown);
});
