/*
 * Follows one player through the first chapter's end against a started server, with the outcome of
 * each fight set by the test. A reward needs a won fight for the same stage and is given once. The
 * steps build on each other: the lost fight, the won one, the claim and the move to the next
 * chapter must stay in this order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { fight } from '#server/fights/fight';
import { startTestServer } from '#server/testServer';
import { LoginMsg, type Pt_war_command, StageMsg } from '#src/proto';

// Spying keeps the real module code, so only `fight` is replaced and `isWon` still judges the
// results.
vi.mock('#server/fights/fight', { spy: true });

const end = (war_res: number) => ({ war_res, war_heros: [], bs: [] }) as Pt_war_command;
const first = { customs_id: 200001, war_res: 1 };

// Every fight is a victory unless a test sets another result for one call.
beforeEach(() => {
  vi.mocked(fight).mockReset().mockReturnValue(end(1));
});

test('a stage is won and paid once, and the next chapter starts when the player asks for it', async () => {
  const { enter, game } = await startTestServer();
  const client = await enter('ann');
  expect(await client.ask(StageMsg.GetCurBattleIdProto, { id: 1 })).toMatchObject({ customs_id: 200001, state: 0 });
  expect(await client.try(StageMsg.StopBattleProto, first), 'not fought').toBe(6);
  vi.mocked(fight).mockReturnValueOnce(end(2));
  expect((await client.ask(StageMsg.StartBattleProto, { map_pos_index: 0 })).war_command?.war_res).toBe(2);
  expect(await client.try(StageMsg.StopBattleProto, first), 'lost').toBe(6);
  expect(await client.try(StageMsg.nextChapter, { id: 0 }), 'the chapter goes on').toBe(40);

  // Position 9 is sent on purpose; the server lowers it to the last point of the map.
  await client.ask(StageMsg.StartBattleProto, { map_pos_index: 9 });
  expect(await client.try(StageMsg.StopBattleProto, { ...first, customs_id: 200002 }), 'another one').toBe(6);
  expect(await client.try(StageMsg.StopBattleProto, first)).toBe(1);
  expect((await client.pushed(LoginMsg.unpdateCurrentProto)).asset).toEqual([
    expect.objectContaining({ asset_type: 2, asset_num: 1200 }),
  ]);
  expect(await client.try(StageMsg.StopBattleProto, first), 'sent again').toBe(6);
  expect(bagOf(game.worlds.get(1)!.playerByName('ann')!).count(200102), 'three more').toBe(23);

  expect(await client.ask(StageMsg.GetCurBattleIdProto, { id: 1 })).toMatchObject({ customs_id: 200001, state: 1 });
  // The finished chapter's last stage is still the current one, but it can't be fought again.
  expect(await client.try(StageMsg.StartBattleProto, { map_pos_index: 0 })).toBe(40);
  expect(await client.ask(StageMsg.nextChapter, { id: 0 })).toMatchObject({ res: { result: 1 }, customs_id: 200002 });
  expect(await client.ask(StageMsg.GetCurBattleIdProto, { id: 1 })).toMatchObject({ customs_id: 200002, state: 0 });
  expect(await client.try(StageMsg.StartBattleProto, { map_pos_index: 0 }), 'no hero is strong enough').toBe(23);
});
