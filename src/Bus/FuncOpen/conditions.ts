import { ServerTime } from '#src/framework/time/ServerTime';

type Row = Tables['cfg_functionopen'];

interface Condition {
  /** Returns whether the row has this condition. */
  isSet(row: Row): boolean;
  holds(row: Row): boolean;
  /** Returns the text that describes the condition. */
  phrase(row: Row): string;
}

const UNKNOWN = '功能未开启';

function named(name: string | undefined, make: (name: string) => string, missing: string): string {
  if (name !== undefined) return make(name);
  ELog.e(missing);
  return UNKNOWN;
}

/** The conditions that a `cfg_functionopen` row can have, in display order. */
export const conditions = {
  level: {
    isSet: ({ lvl_num }) => Boolean(lvl_num?.length),
    holds: ({ lvl_num: [count, level] = [0, 0] }) => m.role_m.lvLimit(level, count),
    phrase: ({ lvl_num: [count, level] = [0, 0] }) => `${count}角色${level}级`,
  },
  task: {
    isSet: ({ task_id }) => Boolean(task_id),
    holds: ({ task_id = 0 }) => m.task_m.taskIsComplete(task_id),
    phrase: ({ id, task_id }) =>
      named(
        m.st.getMissonItem(task_id)?.mis_name,
        (name) => `完成${name}任务`,
        `找不到任务id = ${task_id}，funcId=${id}`,
      ),
  },
  stage: {
    isSet: ({ instanceplot }) => Boolean(instanceplot),
    /** The current stage is the one after the last stage won. */
    holds: ({ instanceplot = 0 }) => m.battle_m.getCurBattleId() - 1 >= instanceplot,
    phrase: ({ id, instanceplot }) =>
      named(
        m.st.getBattleItem(instanceplot)?.name,
        (name) => `通关主线${name}`,
        `找不到主线副本id=${instanceplot}，funcId=${id}`,
      ),
  },
  day: {
    isSet: ({ time }) => Boolean(time),
    holds: ({ time = 0 }) => ServerTime.inst.serOpenDay >= time,
    phrase: ({ time }) => `开服${time}天`,
  },
} satisfies Record<string, Condition>;

/** Returns the text of a condition that the row has. With `check`, only returns it while the condition is unmet. */
export function phraseOf(condition: Condition, row: Row, check: boolean): string | undefined {
  if (!condition.isSet(row) || (check && condition.holds(row))) return undefined;
  return condition.phrase(row);
}
