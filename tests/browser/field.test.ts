/*
 * Follows a player whose account was prepared by GM command through a won wave in the field and
 * one quick training. The preparing client closes its socket before the page logs in with the same
 * account.
 */
import { test } from 'vitest';
import { openGame } from './game';
import { otherPlayer } from './players';
import { sees, signIn } from './steps';

test('heroes beat a wave in the idle field and run on, and the first quick training is free', async () => {
  const player = await otherPlayer('FieldPlayer', '拓荒者');
  await player.gm('open_function 380904');
  player.socket.close();
  const game = await openGame();
  const { page, stage } = game;
  await signIn(game, 'FieldPlayer');
  await stage.click('btn_enter');
  await sees(game, 'text=攻占领地');
  stage.dismisses.add('shipBtn');
  await stage.until('no wave is beaten', () => page.evaluate('m.battle_m.fieldFightCtrl.isInFrontFieldRuning'));

  const left = (uses: string) => stage.reads('remianNum', uses);
  // The counter falls from 3 to 2 with one use.
  await stage.click('text=速战');
  await left('3');
  await stage.click('btn_use');
  await sees(game, 'text=30分钟');
  await left('2');
});
