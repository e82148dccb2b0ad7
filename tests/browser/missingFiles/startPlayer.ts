import { chunk } from 'es-toolkit';
import { afterAll, describe, inject, test } from 'vitest';
import { closeInterruptions } from '../fights/playFight';
import { PHONE } from '../GamePage';
import { openPage } from '../game';
import { OwnServer } from './ownServer';
import { Saboteur } from './Saboteur';

/** Close what comes up between two taps, such as the notice of a boss whom others have defeated, or a new outfit. */
const notices = ['TipsDialogUIViewV2/btn_confirm', 'CommonActiveView/btn_ok'];

export async function startPlayer(commands?: readonly string[]): Promise<Saboteur> {
  const server = await OwnServer.start(inject('address'));
  const game = await openPage({ framesPerSecond: 15, userAgent: PHONE }, server.address);
  closeInterruptions(game);
  for (const button of notices) game.stage.dismisses.add(button);
  return Saboteur.start(game, server, commands);
}

interface LoginTests {
  readonly names: readonly string[];
  /** How many of them share a page. */
  readonly perPage: number;
  /** GM commands that make the player; "develop" by default. */
  readonly commands?: readonly string[] | undefined;
  readonly play: (player: Saboteur, name: string) => Promise<void>;
}

/** Tests what begins with another login of the same player. A page that has failed is not used again. */
export function testLogins({ names, perPage, commands, play }: LoginTests): void {
  for (const [index, lane] of chunk(names, perPage).entries()) {
    describe.concurrent(`page ${index + 1}`, () => {
      let player: Saboteur | undefined;
      afterAll(() => player?.leave());

      test.for(lane)('%s', { concurrent: false }, async (name) => {
        player ??= await startPlayer(commands);
        try {
          await play(player, name);
        } catch (error) {
          await player.game.shot(`shots/failed login, ${name}.png`).catch(() => {});
          await player.leave();
          player = undefined;
          throw error;
        }
      });
    });
  }
}
