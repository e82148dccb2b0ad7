import { range, sortBy } from 'es-toolkit';
import { func } from '#content/features/tasks/ids';
import { bagOf } from '#server/features/bag/index';
import { freePoints } from '#server/features/talents/HeroTalents';
import { AssistMsg, BagMsg, HeroMsg, MilitaryMsg, ReagentMsg, TalentMsg, TeamLevelMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { seconds } from '../seconds';
import { firstOf, type Move, whenOpen } from './Move';

const CLASSES = 8;
/** Steps of three lead through all classes, so every starting class gets another team. */
const CLASS_STEP = 3;

const weakestFirst = (me: SimulatedPlayer) => sortBy(me.heroes, ['level']);

const buyLevel: Move = (me) => !!me.hold(HeroMsg.RoleUpateRankProto, { hid: weakestFirst(me)[0]!.id });

const drinkPotion: Move = (me) =>
  bagOf(me.player).all.some(
    ({ id, kind }) => me.game.st.GetItemData(kind)?.add_exp && me.hold(BagMsg.useItem, { id, use_num: 1 }),
  );

const useLevelItem: Move = (me) =>
  bagOf(me.player).all.some(
    ({ id, kind }) =>
      me.game.st.GetItemData(kind)?.add_lv && me.tap(BagMsg.useLevelItem, { id, hero_id: weakestFirst(me)[0]!.id }),
  );

/** Keeps the team's levels even. */
export const levelUp: Move = firstOf(buyLevel, drinkPotion, useLevelItem);

export const recruit: Move = (me) =>
  range(CLASSES).some((offset) => {
    const hero_id = 1 + ((me.heroes.at(-1)!.classId - 1 + CLASS_STEP + offset) % CLASSES);
    return me.tap(HeroMsg.createRoleProto, { hero_id }, seconds.novelty);
  });

export const promote = whenOpen(func.military, (me) => !!me.tap(MilitaryMsg.promote, {}));

export const raiseTeamLevel: Move = (me) => {
  const tasks = me.ask(TeamLevelMsg.info, {})?.team_cur ?? [];
  return (
    tasks.some(({ task_id }) => me.tap(TeamLevelMsg.claimReward, { task_id })) || !!me.tap(TeamLevelMsg.upgrade, {})
  );
};

export const takeReagent = whenOpen(func.reagents, (me) =>
  me.rows('cfg_reagent').some(({ id }) => me.hold(ReagentMsg.use, { reagent_id: id })),
);

export const learnTalent = whenOpen(func.talents, (me) =>
  me.heroes
    .filter((hero) => freePoints(me.player, hero) > 0)
    .some((hero) =>
      me.rows('cfg_talent').some(({ talent_id }) => me.hold(TalentMsg.learn, { hero_id: hero.id, talent_id })),
    ),
);

export const unlockAssistSlot = whenOpen(func.assistants, (me) =>
  me.rows('cfg_assist_fight_unlock').some(({ id }) => me.tap(AssistMsg.unlockSlot, { index: id })),
);
