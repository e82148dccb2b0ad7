/**
 * Breaks each step of play: the files that it is the first to need fail, or come after the player has begun something
 * else. He must get home without a reload, his next try must work, and no daily try may be gone.
 */
import { chunk, partition } from 'es-toolkit';
import { afterAll, describe, test } from 'vitest';
import type { Saboteur } from './Saboteur';
import { startPlayer } from './startPlayer';
import { type Way, type WayStep, ways } from './ways';

/** How many ways share a page. A login costs more than most of them. */
const MOST_WAYS = 6;
const MOST_LOGINS = 3;

const steps = {
  'the files fail': (player, way) => player.breakStart(way, 'fails'),
  'the files are late': (player, way) => player.breakStart(way, 'late'),
  'the next try': (player, way) => player.tryAgain(way),
} satisfies Record<WayStep, (player: Saboteur, way: Way) => Promise<void>>;

const [special, developed] = partition(Object.keys(ways), (name) => ways[name]!.player !== undefined);
for (const [index, lane] of [...chunk(special, MOST_LOGINS), ...chunk(developed, MOST_WAYS)].entries()) {
  describe.concurrent(`page ${index + 1}`, () => {
    let player: Saboteur | undefined;
    let commands: Way['player'];
    const leave = async (): Promise<void> => {
      await player?.leave();
      player = undefined;
    };
    afterAll(leave);

    test.for(lane)('%s', { concurrent: false }, async (name, { expect }) => {
      const way = ways[name]!;
      const faults: string[] = [];
      for (const [step, play] of Object.entries(steps) as [WayStep, (typeof steps)[WayStep]][]) {
        if (way.without?.includes(step)) continue;
        try {
          if (commands !== way.player) await leave();
          player ??= await startPlayer(way.player);
          commands = way.player;
          await play(player, way);
        } catch (error) {
          const missed = await player?.missed.catch(() => '');
          faults.push(`${step}: ${(error as Error).message}, without ${missed}`);
          await player?.game.shot(`shots/failed ${name}, ${step}.png`).catch(() => {});
          await leave();
        }
      }
      expect(faults).toEqual([]);
    });
  });
}

test.concurrent('a player who returns to the field gets to the city, whatever arrives late or not at all', async ({
  onTestFinished,
}) => {
  const player = await startPlayer();
  onTestFinished(() => player.leave());
  for (const state of ['fails', 'late'] as const) {
    await player.comeBack();
    await player.breakWayToCity(state);
  }
});
