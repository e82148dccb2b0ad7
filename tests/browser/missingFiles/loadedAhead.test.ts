/**
 * Takes away what the login loads ahead, one file at a time. The player must get his menu, and home from a stage that he
 * wins, the end of which shows the chapter's map.
 */
import { chunk } from 'es-toolkit';
import { afterAll, describe, test } from 'vitest';
import type { Saboteur } from './Saboteur';
import { startPlayer } from './startPlayer';
import { ways } from './ways';

const MOST_LOGINS = 3;
/** Without directory and ending, since a build names its files differently. */
const files = ['main-view', 'ChapterMap', 'battle', 'unpack-imgs', 'zhanshi'];
const { stage } = ways;

for (const [index, lane] of chunk(files, MOST_LOGINS).entries()) {
  describe.concurrent(`page ${index + 1}`, () => {
    let player: Saboteur | undefined;
    afterAll(() => player?.leave());

    test.for(lane)('%s', { concurrent: false }, async (file) => {
      player ??= await startPlayer(stage!.player);
      try {
        await player.comeBackWithout(new RegExp(`/${file}\\b[^/]*$`));
        await player.tryAgain(stage!);
      } catch (error) {
        await player.game.shot(`shots/failed without ${file}.png`).catch(() => {});
        await player.leave();
        player = undefined;
        throw error;
      }
    });
  });
}
