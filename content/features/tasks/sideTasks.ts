/** Tasks for military ranks and team levels. */
import { medal, medalsFor, ranks, tasksOf } from '#content/features/military';
import { Deed } from '#src/config/deeds';
import { view } from './ids';
import { line, type Mission, on, type Way } from './kit';
import { mainTasks as mainLine } from './mainTasks';

/**
 * Both ids go into the same `award_gold` column, so that column can pay diamonds as well as gold.
 */
const currency = { diamonds: 1, gold: 2 };

const mainTasks = on(view.city, Deed.mainTask);
const levels = on(view.expPool, Deed.levelUp);
const newHero = on(view.heroUnlock, Deed.createHero);

/** A team level task. */
const forTeam = (mis_id: number, mis_goal: string, count: number, what: Way, award: Partial<Mission>): Mission => ({
  mis_id,
  mis_line: line.team,
  mis_name: mis_goal,
  mis_goal,
  progress_detection: [count],
  ...what,
  ...award,
});

/**
 * This and `diamonds` fill the same column. Spreading both into one award would keep only the
 * later one.
 */
const gold = (amount: number): Partial<Mission> => ({ award_gold: [[currency.gold, amount]] });
const diamonds = (amount: number): Partial<Mission> => ({ award_gold: [[currency.diamonds, amount]] });

/** Three promotion tasks per rank: grow, fight and train. */
export const rankTasks = ranks.flatMap((_, order): Mission[] => {
  // `order` counts from 0, but goals and rewards need a factor from 1. The third rank has order 2
  // and step 3: 15 level-ups, 9 stages, 3 trainings and 900 gold per task.
  const step = order + 1;
  const deeds: readonly (readonly [name: string, goal: string, count: number, what: Way])[] = [
    ['体能考核', `累计提升英雄等级${5 * step}次`, 5 * step, levels],
    ['实战考核', `累计通关${3 * step}个主线关卡`, 3 * step, on(view.stage, Deed.stage)],
    ['战术考核', `累计完成${step}次速战训练`, step, on(view.training, Deed.train)],
  ];
  // The ids are matched with `deeds` by position. A fourth id from `tasksOf` would find no deed,
  // and the destructuring below would throw while the module loads.
  return tasksOf(order).map((mis_id, index) => {
    const [mis_name, mis_goal, count, what] = deeds[index]!;
    return {
      mis_id,
      mis_line: line.military,
      mis_name,
      mis_goal,
      progress_detection: [count],
      ...what,
      need_level: [1, step],
      award_item: [[medal, medalsFor(order)]],
      award_gold: [[currency.gold, 300 * step]],
    };
  });
});

/**
 * Goals are written out, not computed. The third task reads the id of the third main task (310003)
 * while this module loads, so `mainTasks` must already be built and have at least three rows.
 */
export const teamTasks = [
  forTeam(320001, '完成主线任务', 3, mainTasks, gold(300)),
  forTeam(320002, '提升英雄等级', 2, levels, diamonds(20)),
  forTeam(320003, '继续完成主线任务', 5, mainTasks, { award_exp: 300, need_mis: [mainLine[2]!.mis_id] }),
  forTeam(320101, '累计提升英雄等级', 7, levels, gold(500)),
  forTeam(320102, '招募新的英雄', 1, newHero, { ...diamonds(50), need_level: [1, 5] }),
  forTeam(320201, '累计提升英雄等级', 17, levels, diamonds(50)),
  forTeam(320202, '累计招募英雄', 2, newHero, { ...gold(2000), need_level: [2, 10] }),
  forTeam(320301, '累计提升英雄等级', 37, levels, diamonds(80)),
  forTeam(320302, '累计招募英雄', 3, newHero, { ...gold(5000), need_level: [3, 25] }),
  forTeam(320303, '继续提升英雄等级', 60, levels, { ...diamonds(100), need_combat: 40_000 }),
];
