import type { GuideStep } from '#src/config/guideStep';
import { CommonUtil } from '#src/framework/util/CommonUtil';

export interface GuideTask {
  readonly name?: string;
  readonly steps: readonly GuideStep[];
  /** Milliseconds until the player may skip it. */
  readonly shipDelay: number;
}

const columns = ['step_1', 'step_2', 'step_3', 'step_4', 'step_5', 'step_6', 'step_7'] as const;

/** Returns undefined if there is no row. The steps end at the first empty or unreadable column. */
export function taskOf(id: number | undefined): GuideTask | undefined {
  const row = id ? m.st.table.cfg_guide.row(id) : undefined;
  if (!row) return undefined;
  const steps: GuideStep[] = [];
  for (const [index, column] of columns.entries()) {
    const text = row[column];
    if (!text) break;
    const step = CommonUtil.isJSON(text);
    if (!step || Array.isArray(step)) {
      ELog.e(`引导步骤数据有错:id:${id},step:${index + 1}`);
      break;
    }
    steps.push(step);
  }
  return { name: row.name, steps, shipDelay: (row.ship_delay ?? 0) * 1000 };
}

/** Describes a step's target for the log. */
export const placeOf = ({ args }: GuideStep): string => `${args?.[1] ?? ''},${args?.[2] ?? ''}`;
