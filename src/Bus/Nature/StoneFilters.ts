/*
 * Fills two drop-downs and tests stones against what is selected in them. The selection stays in
 * the drop-downs and `passes` reads it on each call, so the `changed` callback carries no value
 * and its owner simply filters its list again. A stone must pass both filters.
 */
import type { DisplayNode } from '#engine';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import type { pt_talent_stone_info } from '#src/proto';

interface Choice {
  readonly label: string;
  readonly value: number;
}

/** The "all" values with which both filters start. */
const everyType = 0;
/**
 * Not 0 as for the types, because 0 is a choice of its own here: stones whose `career_limit` is 0.
 */
const everyClass = -1;

const types: readonly Choice[] = [
  { label: '全部', value: everyType },
  { label: '天赋石', value: 1 },
  { label: '共鸣石', value: 2 },
];

/**
 * A function, so that the heroes are read when a panel builds its filters and not when the module
 * loads.
 */
const classes = (): readonly Choice[] => [
  { label: '全部', value: everyClass },
  { label: '通用', value: 0 },
  ...m.shop.getHeroData().map((value) => ({ label: m.st.GetHeroData(value)?.name ?? '', value })),
];

/** The two drop-downs that filter lists of talent stones. */
export class StoneFilters {
  private readonly byType: EComboxComp<Choice> | undefined;
  private readonly byClass: EComboxComp<Choice> | undefined;

  constructor(type: DisplayNode, career: DisplayNode, changed: () => void) {
    this.byType = fill(type, types, changed);
    this.byClass = fill(career, classes(), changed);
  }

  passes({ base_id }: pt_talent_stone_info): boolean {
    const { stone_type, career_limit = 0 } = m.st.table.cfg_talentStone.row(base_id) ?? {};
    // A missing drop-down or selection counts as "all".
    const type = this.byType?.selectData?.value ?? everyType;
    const classId = this.byClass?.selectData?.value ?? everyClass;
    // With type 2 and class 0 selected, a stone of type 2 with `career_limit` 3 passes the first
    // test and fails the second. A stone without a table row has no type and limit 0, so it passes
    // only if all types are selected.
    return (type === everyType || stone_type === type) && (classId === everyClass || career_limit === classId);
  }
}

function fill(box: DisplayNode, choices: readonly Choice[], changed: () => void): EComboxComp<Choice> | undefined {
  const field = box.getComponent(EComboxComp<Choice>);
  if (!field) return undefined;
  field.datas = choices;
  field.selectData = choices[0];
  field.init(changed);
  return field;
}
