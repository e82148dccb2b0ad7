/*
 * Plays against a test server and reads the inspire count after each new entry to a boss. A single
 * inspire is bought, so each later entry must find 1, taken from the kept state and not from the
 * old stay.
 */
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { restore, snapshot } from '#server/saves/snapshot';
import { startTestServer, type TestClient } from '#server/testServer';
import { WorldBossMsg } from '#src/proto';

const pack = { ...readContent('public'), allowsGm: true };
const [boss] = pack.tables.cfg_instanceBossWorld!.rows.values();

/**
 * Entry comes first because `BossField.inspirations` refuses a player who has no stay.
 */
async function inspiresAtEntry(client: TestClient): Promise<number> {
  expect(await client.try(WorldBossMsg.WdBEntryProto, { ser_num: 1, id: boss!.id })).toBe(1);
  return (await client.ask(WorldBossMsg.WBInspireInfoProto, { ser_num: 1, id: boss!.id })).inspire;
}

test('inspires outlast a lost connection, a restart and an exit', async () => {
  const first = await startTestServer({}, pack);
  const ann = await first.enter('ann');
  await ann.gm('develop');
  await inspiresAtEntry(ann);
  await ann.ask(WorldBossMsg.WBInspireProto, { ser_num: 1, id: boss!.id });
  expect(await inspiresAtEntry(await first.enter('ann'))).toBe(1);

  const second = await startTestServer({}, pack);
  // The second server has its own BossField without stays, so the count can come only from the
  // snapshot.
  restore(second.game, snapshot(first.game));
  const again = await second.enter('ann');
  expect(await inspiresAtEntry(again)).toBe(1);
  await again.ask(WorldBossMsg.WBExitProto, { ser_num: 1, id: boss!.id });
  expect(await inspiresAtEntry(again)).toBe(1);
});
