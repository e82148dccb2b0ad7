/*
 * Takes a player through the daily sign-in, a daily task and the achievements, waiting for the
 * result of one step before the next.
 */
import { test } from 'vitest';
import { openGame } from './game';
import { otherPlayer } from './players';
import { sees, seesTip, signIn } from './steps';

test('a player signs in for the day, claims a daily task and opens the achievements', async () => {
  const player = await otherPlayer('DailyPlayer', '常客');
  await player.gm('open_function 400801');
  // The account is prepared over a connection of its own, which is closed before the browser signs
  // in with the same name.
  player.socket.close();
  const game = await openGame();
  const { stage, page } = game;
  await signIn(game, 'DailyPlayer');
  await stage.click('btn_enter');
  await sees(game, 'text=福利');

  await stage.click('text=福利');
  await sees(game, 'text=可签到');
  await stage.click('text=可签到');
  await seesTip(game, '签到成功');
  await sees(game, 'text=已签到');
  await stage.click('closeBtn');

  await stage.click('text=日常');
  await sees(game, 'text=每日登录');
  await stage.click('list_task/0/btn_go');
  // Text that is no number gives NaN, which is not above zero, so the wait goes on.
  await stage.reads('text_res', (points) => Number(points) > 0);
  await stage.click('closeBtn');

  await page.evaluate('void m.achievement_m.showAchievementUIView()');
  await sees(game, 'text=累计登录1天');
});
