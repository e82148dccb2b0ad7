/** The trial and the exploration. */
import { func } from '#content/features/tasks/ids';
import { cardRow } from '#server/features/exploration/Run';
import { SkarnvelChoiceType } from '#src/config/exploration';
import { TRIAL_ENTER_TYPE, TRIAL_PASS_FIGHT_STATE } from '#src/config/teamTrial';
import { ExploreMsg, type Pt_TrialPassMsg, TrialMsg } from '#src/proto';
import type { SimulatedPlayer } from '../SimulatedPlayer';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

function fightPass(me: SimulatedPlayer, { id: pass_id, total }: Pt_TrialPassMsg): void {
  const report = me.tap(TrialMsg.REQ_START_FIGHT, { pass_id })?.bs;
  if (!report?.bs.length) return;
  me.watch(report, seconds.walk);
  me.send(TrialMsg.NOTIFY_KILL_MONSTER, { pass_id, mid: Array<number>(total).fill(0) });
}

/** Returns how many layers were cleared in time. */
export function trialRun(me: SimulatedPlayer): number {
  if (!me.tap(TrialMsg.REQ_ENTER_TRIAL, { enter_type: TRIAL_ENTER_TYPE.SIGLE }, seconds.aroundFight)) return 0;
  for (let cleared = 0; ; cleared++) {
    const passes = me.ask(TrialMsg.REQ_START_COPY, {})?.msgs ?? [];
    for (const pass of passes) if (pass.state !== TRIAL_PASS_FIGHT_STATE.END) fightPass(me, pass);
    me.waitForPush([TrialMsg.ON_DROP_PUSH], me.rows('cfg_instanceBossTrials')[0]!.layer_condition[1]!);
    const result = me.takePush(TrialMsg.ON_DROP_PUSH);
    if (result?.next_layer_id) continue;
    me.tap(TrialMsg.REQ_EXIT_TRIAL, {});
    return cleared + Number(result?.drop_item.length !== undefined && result.drop_item.length > 0);
  }
}

export const takeTrial = whenOpen(func.teamTrial, (me) => trialRun(me) > 0);

/** Takes one card. After a defeat it bypasses the stage. */
export const explore = whenOpen(func.exploration, (me) => {
  const { choice_info = [], cur_id } = me.ask(ExploreMsg.stage, {}) ?? {};
  return choice_info.some(({ choice_id }) => {
    const { group, victory_award } = cardRow(me.player, choice_id);
    if (group === SkarnvelChoiceType.HELP) return false;
    const taken = me.tap(ExploreMsg.takeCard, { choice_id }, seconds.screen);
    if (!taken) return false;
    if (group === SkarnvelChoiceType.WISH) return me.tap(ExploreMsg.wish, { choice_id, select_buff: 1 });
    if (!taken.war_command?.bs.length) return true;
    if (me.watch(taken.war_command))
      return me.tap(ExploreMsg.claimReward, { cur_id, type_id: victory_award?.[0]?.[0] });
    const ways = me.ask(ExploreMsg.waysOn, { choice_id })?.choice_ids ?? [];
    const way = ways.find((id) => cardRow(me.player, id).group === SkarnvelChoiceType.QUIT) ?? ways.at(-1);
    return me.tap(ExploreMsg.chooseWayOn, { choice_id: way });
  });
});
