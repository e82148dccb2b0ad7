import { expect, test } from 'vitest';
import { Deed } from '#src/config/deeds';
import { STEP_MS } from '#src/config/units';
import type { GamePage } from './GamePage';
import { openGame } from './game';
import { createRole } from './players';
import { probe } from './probe';
import { signIn } from './steps';

/** A folder for a picture of every step, to review what a new player sees. */
const { PICTURES } = process.env;
/** A task that takes longer is a dead end. */
const TASK_PATIENCE_MS = 300_000;
/** After this many checks with nothing to tap, the player leaves the screen or taps the task bar again. */
const LOOKS_BEFORE_RETRY = 20;

const FINGER = 'focusFrame_small_circle';
const TASK_BAR = 'mainTask';
const RADIO = 'storynonpcui';
/** What a player taps whenever it comes up: talks, announcements, offers of new items, results and the way onward. */
const PROMPTS = [
  'leaveBtn',
  'btn_get',
  'use_sure',
  'startTest',
  'confirm',
  'btn_sure',
  'btn_sure2',
  'btn_go',
  'text=确定',
  'text=太棒了',
  RADIO,
];
/** The buttons that do a task on the screen that the task bar has opened. */
const ACTIONS: Readonly<Record<number, readonly string[]>> = {
  [Deed.stage]: ['btn_fight'],
  [Deed.strengthen]: ['btn_strong'],
  [Deed.createHero]: ['create_sure'],
  [Deed.signIn]: ['text=可签到'],
  [Deed.personalBoss]: ['btn_start'],
  [Deed.buy]: ['text=购买', 'text=纳米材料x10'],
  [Deed.ride]: ['btn_ride'],
};
const WAYS_BACK = ['closeBtn', 'btn_close', 'close_btn', 'goback'];

interface Situation {
  readonly task: number;
  readonly goal: string;
  readonly deed: number;
  readonly isDone: boolean;
  /** The chapter's last stage is won, and its task handed in. */
  readonly isChapterOver: boolean;
  readonly isGuided: boolean;
  /** The pool's button of the first hero who can afford a level, while it can be tapped. */
  readonly levelUp?: { readonly x: number; readonly y: number };
  /** The talks and announcements on the screen, and the offer of a new item. */
  readonly notices: readonly string[];
}

const SITUATION = `(() => {
  const { t_tabid: task, cur_num, target_num } = m.task_m.mainTask;
  const { mis_goal: goal, target1_type: deed } = m.st.getMissonItem(task);
  const notices = ['TaskDialogUIView', '${RADIO}', 'OpenWithIconView', 'OpenWithModelView', 'EasyUseUIView'];
  const { canvas } = engine.stage;
  const rows = m.uiMgr.isShowing('ExpPoolUIView') ? m.uiMgr.getUI('ExpPoolUIView').ui.role_list : undefined;
  const button = rows?.cells[rows.array.findIndex(({ hero, cost }) => hero && cost <= m.YMain.expPool)]?.find('btn');
  const at = button?.localToGlobal({ x: button.width / 2, y: button.height / 2 });
  const isFree = at && button.contains(engine.hitTest(engine.stage, at.x, at.y));
  return {
    task,
    goal,
    deed,
    isDone: cur_num >= target_num,
    isChapterOver: m.battle_m.chapterEnd && deed !== ${Deed.stage},
    isGuided: m.nGuide.Guiding,
    levelUp: isFree ? { x: canvas.x + at.x * canvas.scale, y: canvas.y + at.y * canvas.scale } : undefined,
    notices: notices.filter((view) => m.uiMgr.isShowing(view)),
  };
})()`;

/** Runs in the page. A replay plays at most one round a frame, so it gets more frames. */
const HURRY_FIGHTS = `setInterval(() => {
  for (let round = 0; round < 4 && !m.battle_m.cmdFightCtrl.isFightEnd; round++) engine.stage.update(${STEP_MS});
}, 100)`;

/** Taps what the screen offers. Knows the buttons of the screens, but nothing of the way to them. */
class Newcomer {
  private idleLooks = 0;
  private lastBarTap = '';
  private pictures = 0;

  constructor(private readonly game: GamePage) {}

  look(): Promise<Situation> {
    return this.game.page.evaluate(SITUATION);
  }

  async act(now: Situation): Promise<void> {
    const { task, deed, isDone, isGuided, levelUp, notices } = now;
    const isStuck = ++this.idleLooks > LOOKS_BEFORE_RETRY;
    const isNews = this.lastBarTap !== `${task} ${isDone}`;
    const target =
      levelUp && !isGuided
        ? { name: 'levelUp', ...levelUp }
        : await this.firstFree([
            ...(isGuided ? [FINGER] : []),
            ...PROMPTS,
            ...(isDone || isGuided ? [] : (ACTIONS[deed] ?? [])),
            ...(((isDone || isNews) && !isGuided) || isStuck ? WAYS_BACK : []),
            ...(!isGuided && notices.length === 0 && (isNews || isStuck) ? [TASK_BAR] : []),
          ]);
    if (!target) return;
    if (PICTURES)
      await this.game.shot(`${PICTURES}/${`${++this.pictures}`.padStart(3, '0')} ${task} ${target.name}.png`);
    await this.game.page.mouse.click(target.x, target.y, { delay: 30 });
    this.idleLooks = 0;
    if (target.name === TASK_BAR) this.lastBarTap = `${task} ${isDone}`;
    await this.game.page.evaluate(() => new Promise(requestAnimationFrame));
  }

  /** The guide's finger lies over what it points at, so it counts although it takes no taps itself. */
  private async firstFree(names: readonly string[]) {
    for (const name of names) {
      const seen = await this.game.page.evaluate(probe, name);
      if (seen && (name === FINGER || !seen.coveredBy)) return { name, ...seen };
    }
    return undefined;
  }
}

test('a new player wins the first chapter, led only by the task bar and the guide', async () => {
  await createRole('Newcomer', '初来乍到');
  const game = await openGame(PICTURES ? { query: { resolution: '1' } } : {});
  const { stage } = game;
  await signIn(game, 'Newcomer');
  await stage.click('btn_enter');
  await stage.find(TASK_BAR);

  await game.page.evaluate(HURRY_FIGHTS);
  const player = new Newcomer(game);
  for (let held = await player.look(); !held.isChapterOver; ) {
    const { task, goal } = held;
    const playOn = async () => {
      const now = await player.look();
      expect(now.notices.length, `${now.notices} at once, in "${now.goal}"`).toBeLessThan(2);
      if (now.task !== task) return now;
      await player.act(now);
      return undefined;
    };
    held = await stage.until(`the task "${goal}" does not end`, playOn, TASK_PATIENCE_MS);
  }
}, 1_200_000);
