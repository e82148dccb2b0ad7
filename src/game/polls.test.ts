/*
 * Opens each window, then holds the line to the server while eleven seconds pass, and reports the
 * windows that sent the same request more than once meanwhile. Heartbeats don't count. The line is
 * released before the next window opens.
 */
import { expect, test } from 'vitest';
import { found } from '#server/features/guild/Guild';
import { LoginMsg } from '#src/proto';
import { openDevelopedClient, pass } from './testClient';
import { openableWindows } from './testWindows';

/** The slowest poll comes every five seconds. */
const SILENCE_SECONDS = 11;

test('no page piles up requests while the server is silent', async () => {
  const { player, idle, line } = await openDevelopedClient();
  found(player, '测试团');
  await m.guild_m.requestGuildState();
  const piled: string[] = [];
  for (const { name, open } of openableWindows()) {
    void open();
    for (let second = 0; second < 2; second++) {
      await idle();
      pass(1000);
    }
    await idle();
    line.forget();
    line.hold();
    for (let second = 0; second < SILENCE_SECONDS; second++) pass(1000);
    const ids = line.sent.map(([id]) => id).filter((id) => id !== LoginMsg.HeartBeatProto);
    // Keeps the ids that occurred earlier in the list: of 5, 7, 5 only 5 remains. A poll every
    // five seconds that doesn't wait for its answer comes twice in eleven seconds.
    const repeated = new Set(ids.filter((id, index) => ids.indexOf(id) < index));
    if (repeated.size > 0) piled.push(`${name}: ${[...repeated].join()}`);
    await line.release();
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
  }
  expect(piled).toEqual([]);
});
