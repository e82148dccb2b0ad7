import { test } from 'vitest';
import { TaskMsg } from '#src/proto';
import { openGame } from './game';
import { otherPlayer } from './players';
import { sees, seesTip, signIn } from './steps';

/** Tasks of the first chapter: they open signing in, daily tasks and achievements. */
const CHAPTER = [310001, 310002, 310003, 310004];

test('a player signs in for the day, is paid for a daily task and looks at what is still to be achieved', async () => {
  const player = await otherPlayer('DailyPlayer', '常客');
  for (const task_id of CHAPTER) {
    player.send(TaskMsg.reportStep, { task_id });
    await player.ask(TaskMsg.handIn, { task_id });
  }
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
  await stage.click('text=领取');
  await sees(game, 'text=已完成');
  await stage.click('closeBtn');

  await page.evaluate('void m.achievement_m.showAchievementUIView()');
  await sees(game, 'text=累计登录1天');
});
