/*
 * Follows a main task from its dialogue to the reward and on to its successor, with a role made
 * beforehand so that the page can enter the game directly.
 */
import { test } from 'vitest';
import { openGame } from './game';
import { createRole } from './players';
import { sees, signIn } from './steps';

test('a player talks to the commander, gets the reward and then the next task', async () => {
  await createRole('TaskPlayer', '新兵');
  const game = await openGame();
  const { page, stage } = game;
  await signIn(game, 'TaskPlayer');
  await stage.click('btn_enter');
  await stage.click('mainTask');

  await sees(game, 'text=你醒了？比医生说的早了三天。');
  await stage.reads('sayerName', '指挥官 林岚');
  await stage.click('UImask');
  await stage.reads('sayerName', '新兵');
  await stage.click('leaveBtn');
  // The talk must be counted before the next tap on the task can bring its reward.
  await page.waitForFunction('m.task_m.mainTask.cur_num === 1');
  await stage.click('mainTask');
  await sees(game, 'text=任务完成');
  await page.waitForFunction('m.task_m.mainTask.t_tabid === 310002');
});
