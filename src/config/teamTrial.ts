/** Team trial rules shared by client, server and content. */

export enum TRIAL_ENTER_TYPE {
  NONE,
  SIGLE,
  TEAM,
}

export enum TRIAL_PASS_TYPE {
  NONE,
  BOSS,
  NORMAL,
  BRUSH,
}

export enum TRIAL_PASS_FIGHT_STATE {
  NONE,
  UNFIGHTING,
  FIGHTING,
  END,
  FULL,
}

/** Number of layers per day for which a player without challenges gets the helper's reward. */
export const REWARDED_HELPS = 10;

type Layer = Tables['cfg_instanceBossTrials'];

/** Returns the grade index that a time earns, 0 for the best, or undefined if it is above every limit. */
export function gradeOf({ layer_time }: Layer, seconds: number): number | undefined {
  const grade = layer_time.findIndex(([, limit]) => seconds <= limit);
  return grade < 0 ? undefined : grade;
}

export const allowsAutoManage = (layer: Layer, bestTime: number): boolean =>
  (gradeOf(layer, bestTime) ?? Number.POSITIVE_INFINITY) < layer.trusteeship_open;
