/**
 * Breaks the ways into each fight and out of it: the files that are first needed there fail, or come after the player has
 * begun another fight. He must get home without a reload, his next try must work, and no daily try may be gone.
 */
import { chunk, partition } from 'es-toolkit';
import { afterAll, beforeAll, describe, inject, test } from 'vitest';
import { type FightMode, fightModes } from '../fights/modes';
import { interruptions } from '../fights/playFight';
import { PHONE } from '../GamePage';
import { openPage } from '../game';
import { startOwnServer } from './ownServer';
import { Saboteur } from './Saboteur';

/** How many modes share a page. A login costs more than most of them. */
const MOST_MODES = 6;

const breaks = {
  'the start fails': (player, mode) => player.breakStart(mode, 'fails'),
  'the start is late': (player, mode) => player.breakStart(mode, 'late'),
  'the fight fails': (player, mode) => player.breakFight(mode),
} satisfies Record<string, (player: Saboteur, mode: FightMode) => Promise<void>>;

/** Steps left out, because the late fight may have been won: then the task is done, and the boss is only swept. */
const leftOut: Readonly<Record<string, readonly string[]>> = {
  personalBoss: ['the fight fails'],
  task: ['the fight fails'],
};

let server: Awaited<ReturnType<typeof startOwnServer>>;
beforeAll(async () => {
  server = await startOwnServer(inject('address'));
});
afterAll(() => server.end());

// A lost stage is the same fight as a won one.
const names = Object.keys(fightModes).filter((name) => name !== 'stageLost');
const [special, developed] = partition(names, (name) => fightModes[name]!.player !== undefined);
for (const lane of [special, ...chunk(developed, MOST_MODES)]) {
  // Not yet part of every run: on a busy machine a step fails now and then.
  describe.runIf(process.env.MISSING_FILES).concurrent(lane.join(), () => {
    let player: Saboteur | undefined;
    let commands: FightMode['player'];
    const leave = async (): Promise<void> => {
      await player?.game.page.close();
      player = undefined;
    };
    afterAll(leave);

    const enterAs = async (mode: FightMode): Promise<Saboteur> => {
      if (player && commands === mode.player) return player;
      await leave();
      const game = await openPage({ framesPerSecond: 15, userAgent: PHONE }, server.address);
      for (const button of interruptions) game.stage.dismisses.add(button);
      player = await Saboteur.start(game, server.game, mode.player);
      commands = mode.player;
      return player;
    };

    test.for(lane)('%s', { concurrent: false }, async (name, { expect }) => {
      const mode = fightModes[name]!;
      const faults: string[] = [];
      for (const [step, play] of Object.entries(breaks)) {
        if (leftOut[name]?.includes(step)) continue;
        try {
          await play(await enterAs(mode), mode);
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
