import { Deed } from '#src/config/deeds';
import { STEP_MS } from '#src/config/units';
import { CREEPING, takeOverFrames, takeOverTimers } from './clock';
import { probe } from './probe';
import type { ShownGame } from './StageProbe';
import { look } from './tour/look';

/** After so many looks with nothing to tap, the player leaves the screen or taps the task bar again. */
const LOOKS_BEFORE_RETRY = 25;

const FINGER = 'focusFrame_small_circle';
export const TASK_BAR = 'mainTask';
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
  [Deed.levelAward]: ['claim'],
  [Deed.personalBoss]: ['btn_start'],
  [Deed.buy]: ['text=购买', 'text=纳米材料x10'],
  [Deed.ride]: ['btn_ride'],
};
const WAYS_BACK = ['closeBtn', 'btn_close', 'close_btn', 'goback'];

interface Target {
  readonly name: string;
  readonly x: number;
  readonly y: number;
}

export interface Situation {
  readonly task: number;
  readonly goal: string;
  readonly deed: number;
  readonly isDone: boolean;
  /** The chapter's last stage is won, and its task handed in. */
  readonly isChapterOver: boolean;
  /** The safe map that the player walks on. */
  readonly map?: number;
  readonly isFirstFightWon: boolean;
  readonly isGuided: boolean;
  readonly isFighting: boolean;
  /** The pool's button of the first hero who can afford a level, while it can be tapped. */
  readonly levelUp?: Target;
  /** The talks and announcements on the screen, and the offer of a new item. */
  readonly notices: readonly string[];
}

const SITUATION = `(async () => {
  await (${look})(1);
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
    map: m.ecsCtrl.isInSafeMap ? m.ecsCtrl.curMapId : undefined,
    isFirstFightWon: m.task_m.taskIsComplete(m.maincity_m.getNewerEndTaskId()),
    isGuided: m.nGuide.Guiding,
    isFighting: !m.battle_m.cmdFightCtrl.isFightEnd,
    levelUp: isFree && { name: 'levelUp', x: canvas.x + at.x * canvas.scale, y: canvas.y + at.y * canvas.scale } || undefined,
    notices: notices.filter((view) => m.uiMgr.isShowing(view)),
  };
})()`;

interface GuidedPoint {
  readonly x: number;
  readonly y: number;
  /** The name of what would catch a tap in place of the guide's target. */
  readonly coveredBy: string;
}

/** Returns the middle of the guide's target, and a point just inside each of its edges. */
const GUIDED_POINTS = `(() => {
  const { target } = m.uiMgr.getUI('GuideUIView');
  const { stage, hitTest } = engine;
  return [[0.5, 0.5], [0.04, 0.5], [0.96, 0.5], [0.5, 0.04], [0.5, 0.96]].map(([right, down]) => {
    const at = target.localToGlobal({ x: right * target.width, y: down * target.height });
    const hit = hitTest(stage, at.x, at.y);
    const isFree = !hit || target.contains(hit) || hit.contains(target);
    const { x, y, scale } = stage.canvas;
    return { x: x + at.x * scale, y: y + at.y * scale, coveredBy: isFree ? '' : hit.name || hit.label || 'a node' };
  });
})()`;

/** Runs in the page. A replay plays at most one round in each frame, so a long frame is split. */
function splitFightFrames(roundMs: number): void {
  const frame = runFrame;
  globalThis.runFrame = async (milliseconds, isDrawn) => {
    let left = milliseconds;
    for (; left > roundMs && !m.battle_m.cmdFightCtrl.isFightEnd; left -= roundMs) await frame(roundMs);
    await frame(left, isDrawn);
  };
}

/** Runs in the page. The server times a personal boss's fight by its own clock, so the page must not run ahead there. */
const KEEP_PACE_WITH_SERVER = `(() => {
  const frame = runFrame;
  let due = 0;
  globalThis.runFrame = async (milliseconds, isDrawn) => {
    due = m.uiMgr.isShowing('PersonalBossBattleUIView') ? due + milliseconds : Date.now();
    while (Date.now() < due) await new Promise((done) => setTimeout(done, 5));
    await frame(milliseconds, isDrawn);
  };
})()`;

/** Taps what the screen offers. Knows the buttons of the screens, but nothing of the way to them. */
export class Newcomer {
  private idleLooks = 0;
  private lastBarTap = '';
  private guidedTaps = 0;

  constructor(private readonly game: ShownGame) {}

  /** From now on the game's time passes only while the player looks, so a busy machine changes nothing but the speed. */
  async takeOverTime(): Promise<void> {
    await this.game.page.evaluate(takeOverFrames, CREEPING);
    await this.game.page.evaluate(takeOverTimers);
    await this.game.page.evaluate(splitFightFrames, STEP_MS);
    await this.game.page.evaluate(KEEP_PACE_WITH_SERVER);
  }

  /** Lets the screen come to rest, and returns how things stand. */
  look(): Promise<Situation> {
    return this.game.page.evaluate(SITUATION);
  }

  /** Plays until things stand as wanted. */
  async playUntil(isThere: (now: Situation) => boolean): Promise<void> {
    for (let now = await this.look(); !isThere(now); now = await this.look()) await this.act(now);
  }

  async act(now: Situation): Promise<void> {
    const { task, deed, isDone, isGuided, isFighting, levelUp, notices } = now;
    if (!isFighting) this.idleLooks++;
    const isStuck = this.idleLooks > LOOKS_BEFORE_RETRY;
    const isNews = this.lastBarTap !== `${task} ${isDone}`;
    const target =
      levelUp && !isGuided
        ? levelUp
        : await this.firstFree([
            ...(isGuided ? [FINGER] : []),
            ...PROMPTS,
            ...(isDone || isGuided ? [] : (ACTIONS[deed] ?? [])),
            ...((isNews && !isGuided && !isFighting) || isStuck ? WAYS_BACK : []),
            ...(!isGuided && notices.length === 0 && (isNews || isStuck) ? [TASK_BAR] : []),
          ]);
    if (!target) return;
    const place = target.name === FINGER ? await this.guidedPlace() : target;
    if (!place) return;
    await this.game.page.mouse.click(place.x, place.y);
    this.idleLooks = 0;
    if (target.name === TASK_BAR) this.lastBarTap = `${task} ${isDone}`;
  }

  /** Taps each target of the guide somewhere else. Nothing may cover a part of it for long. */
  private async guidedPlace(): Promise<GuidedPoint | undefined> {
    const points = await this.game.page.evaluate<GuidedPoint[]>(GUIDED_POINTS);
    const covered = points.find(({ coveredBy }) => coveredBy);
    if (!covered) return points[this.guidedTaps++ % points.length];
    if (this.idleLooks > LOOKS_BEFORE_RETRY) throw new Error(`"${covered.coveredBy}" covers what the guide points at`);
    return undefined;
  }

  /** The guide's finger lies over what it points at, so it counts although it takes no taps itself. */
  private firstFree(names: readonly string[]): Promise<Target | undefined> {
    return this.game.page.evaluate(`(() => {
      for (const name of ${JSON.stringify(names)}) {
        const seen = (${probe})(name);
        if (seen?.coveredBy === '' || (seen?.coveredBy && name === '${FINGER}')) return { name, ...seen };
      }
    })()`);
  }
}
