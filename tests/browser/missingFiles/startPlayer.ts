import { inject } from 'vitest';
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
