/** Builders for the kinds of task that the chapters use. */
import { chapters } from '#content/maps/mainLine';
import { Deed } from '#src/config/deeds';
import type { Pair } from '#src/config/rows/Row';
import { view } from './ids';

export type Mission = Tables['cfg_mission'];

/** Column `mis_line`. */
export const line = { main: 1, team: 2, military: 3 };
/** Column `guide_type`. */
export const guide = { openView: 1, goToNpc: 2, getWays: 3, newPlayer: 4, story: 5, place: 6 };

/** The action that a task counts, and where its "go" button leads. */
export type Way = Pick<Mission, 'target1_type' | 'guide_type' | 'guide_parameter'>;

export interface Task extends Omit<Mission, 'mis_id' | 'mis_line' | 'award_gold' | 'award_exp'> {
  /** Functions unlocked on completion. The first one is announced, and its text names the others. */
  readonly opens?: readonly number[];
  /** A radio dialogue that plays on completion. */
  readonly radio?: { readonly npc: number; readonly lines: readonly string[] };
  readonly diamonds?: number;
}

/** A task that is done on a screen. */
export const on = (viewId: number, deed: number): Way => ({
  target1_type: deed,
  guide_type: [guide.openView],
  guide_parameter: [[viewId]],
});

/** A task led by the tutorial. The guide can differ between the city and the field. */
export const guided = (deed: number, inCity: number, inField?: number): Way => ({
  target1_type: deed,
  guide_type: [guide.newPlayer],
  guide_parameter: [[inCity], ...(inField ? [[inField]] : [])],
});

/** A task whose "go" button lists the screens where it can be done. */
export const anyOf = (deed: number, ...viewIds: number[]): Way => ({
  target1_type: deed,
  guide_type: [guide.getWays],
  guide_parameter: [viewIds],
});

/** `count` includes all that the player did before the task began. */
export const task = (mis_name: string, mis_goal: string, way: Way, count = 1): Task => ({
  mis_name,
  mis_goal,
  ...way,
  progress_detection: [count],
});

const ownAction = (kind: number, ...parameters: number[]): Way => ({
  target1_type: Deed.talk,
  guide_type: [kind],
  guide_parameter: [parameters],
});

/** A dialogue in the city. The player's lines start with "[P]". */
export const talk = (name: string, goal: string, npcId: number, ...lines: string[]): Task => ({
  ...task(name, goal, ownAction(guide.goToNpc, view.city, npcId)),
  mis_dialog: lines.join(';'),
});

/** A dialogue in the city that ends in a fight against the monsters of the last cleared stage. */
export const battle = (...talkArguments: Parameters<typeof talk>): Task => ({
  ...talk(...talkArguments),
  target1_type: Deed.battle,
});

const callers: Readonly<Record<number, string>> = { 44101: '林岚', 44102: '老莫', 44103: '阿铁', 44104: '七喜' };

/** A radio call. One tap plays it wherever the player is, and its unlocks are announced after the last line. */
export const call = (name: string, opens: readonly number[], npc: number, ...lines: string[]): Task => ({
  ...task(name, `接听${callers[npc]}的呼叫`, ownAction(guide.goToNpc, 0, 0)),
  auto_complete: 1,
  prompt: 1,
  opens,
  radio: { npc, lines },
});

/** A task completed just by opening a screen. Use it only where a free player has nothing to do but look. */
export const visit = (name: string, goal: string, viewId: number): Task =>
  task(name, goal, ownAction(guide.goToNpc, viewId, 0));

export const walk = (name: string, goal: string, x: number, z: number): Task =>
  task(name, goal, ownAction(guide.place, x, z));

export const story = (name: string, goal: string, storyId: number): Task =>
  task(name, goal, ownAction(guide.story, storyId));

const stageNames = chapters.flatMap(({ stages }) => stages);

/** A task to clear a stage, counted from 1. */
export function stage(number: number, way = on(view.stage, Deed.stage)): Task {
  const name = stageNames[number - 1];
  return task(`攻占${name}`, `通关${name}`, way, number);
}

export const level = (name: string, aim: number, way = on(view.expPool, Deed.heroLevel)): Task =>
  task(name, `英雄升到${aim}级`, way, aim);

/** A task to own this many heroes. */
export const recruit = (name: string, heroes: number): Task =>
  task(name, `招募第${heroes}名英雄`, on(view.heroUnlock, Deed.createHero), heroes - 1);

export const giving = (base: Task, ...award_item: Pair[]): Task => ({ ...base, award_item });
export const paying = (base: Task, diamonds: number): Task => ({ ...base, diamonds });
export const opening = (base: Task, ...opens: number[]): Task => ({ ...base, opens });
/** An arrow points at the task bar until the player taps it. */
export const prompted = (base: Task): Task => ({ ...base, prompt: 1 });
