import { partition } from 'es-toolkit';
import { AchievementGoal } from '#src/config/achievementGoals';
import type { Pt_achievement } from '#src/proto';

type Row = Tables['cfg_achievement'];

export interface AchievementStep {
  /** Index within its group. */
  readonly index: number;
  info: Pt_achievement;
  readonly cfg: Row;
}

/** All steps of a sub-type. */
export interface AchievementGroup {
  readonly index: number;
  hasRed: boolean;
  readonly data: readonly AchievementStep[];
}

const SUB_TYPES = [1, 2, 3, 4];

/** A stage goal is either won or not, so its target is 1. */
export const targetOf = ({ condition, condition_para = 0 }: Row): number =>
  condition === AchievementGoal.stage ? 1 : condition_para;

export const isClaimable = ({ num, flag }: Pt_achievement, row: Row): boolean => !flag && num >= targetOf(row);

/** The server only sends the current step of each chain. All other steps count as claimed. */
export function groupsOf(records: readonly Pt_achievement[]): AchievementGroup[] {
  const known = new Map(records.map((record) => [record.achieve_id, record]));
  const rows = [...m.st.table.cfg_achievement.rows.values()];
  return SUB_TYPES.map((index) => {
    const data = rows
      .filter(({ type }) => type === index)
      .map((cfg, place) => {
        const { achieve_id, num, flag } = known.get(cfg.id) ?? { achieve_id: cfg.id, num: 0, flag: true };
        return { index: place, info: { achieve_id, num, flag }, cfg };
      });
    return { index, data, hasRed: hasClaimable(data) };
  });
}

const hasClaimable = (steps: readonly AchievementStep[]): boolean =>
  steps.some(({ info, cfg }) => isClaimable(info, cfg));

/** Returns the current step of each unfinished chain, claimable ones first. */
export function listedSteps(steps: readonly AchievementStep[]): AchievementStep[] {
  const current = steps.filter(
    ({ index, info, cfg }) => !info.flag && (!cfg.pre_achieve || steps[index - 1]?.info.flag === true),
  );
  return partition(current, ({ info, cfg }) => isClaimable(info, cfg)).flat();
}
