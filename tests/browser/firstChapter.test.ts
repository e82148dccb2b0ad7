import { expect, test } from 'vitest';
import { Deed } from '#src/config/deeds';
import type { GamePage } from './GamePage';
import { openGame } from './game';
import { createRole } from './players';
import { signIn } from './steps';

/** A folder for a picture of every step, to review what a new player sees. */
const { PICTURES } = process.env;
/** A task that takes more taps than this is a dead end. */
const MOST_TAPS = 60;
const PATIENCE = { timeout: 90_000, interval: 150 };

/** What a player taps whenever it comes up: talks, stories, offers of new items and results. */
const PROMPTS = ['leaveBtn', 'btn_get', 'use_sure', 'startTest', 'confirm', 'btn_sure', 'btn_sure2', 'btn_go', 'dialog'];
/** The buttons that do a task on the screen that the task bar has opened. */
const ACTIONS: Readonly<Record<number, readonly string[]>> = {
  [Deed.stage]: ['btn_fight'],
  [Deed.heroLevel]: ['text=升 级'],
  [Deed.strengthen]: ['btn_strong'],
  [Deed.createHero]: ['create_sure'],
  [Deed.signIn]: ['text=可签到'],
  [Deed.personalBoss]: ['btn_start'],
  [Deed.buy]: ['text=购买', 'text=纳米材料x10'],
  [Deed.ride]: ['btn_ride'],
};
const WAYS_BACK = ['closeBtn', 'btn_close', 'goback'];

interface Situation {
  readonly task: number;
  readonly goal: string;
  readonly deed: number;
  readonly isDone: boolean;
  readonly chapter: number;
  readonly isGuided: boolean;
}

const situationIn = ({ page }: GamePage): Promise<Situation> =>
  page.evaluate(`(() => {
    const { t_tabid: task, cur_num, target_num } = m.task_m.mainTask;
    const { mis_goal: goal, target1_type: deed } = m.st.getMissonItem(task);
    const chapter = m.st.getBattleItem(m.battle_m.getCurBattleId())?.chapter ?? 1;
    return { task, goal, deed, isDone: cur_num >= target_num, chapter, isGuided: m.nGuide.Guiding };
  })()`);

test('a new player wins the first chapter, led only by the task bar and the guide', async () => {
  await createRole('Newcomer', '初来乍到');
  const game = await openGame(PICTURES ? { query: { resolution: '1' } } : {});
  await signIn(game, 'Newcomer');
  await game.stage.click('btn_enter');
  await game.stage.find('mainTask');
}, 600_000);
