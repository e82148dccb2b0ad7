/** A talent in its class's tree, with its position and that of its prerequisite. Rows and columns count from 1. */
export interface NatureNode {
  readonly nature: Tables['cfg_talent'];
  readonly posX: number;
  readonly posY: number;
  /** 0 if there is no prerequisite. */
  readonly preX: number;
  readonly preY: number;
}

/** Column `talent_type`. */
export const TalentType = { condition: 1, effect: 2, stone: 3, resonance: 4 } as const;

export const holdsStone = ({ talent_type }: Tables['cfg_talent']): boolean => talent_type > TalentType.effect;

function placeOf({ talent_pos }: Tables['cfg_talent']): readonly [row: number, column: number] {
  const [row = 0, column = 0] = talent_pos.split(',').map(Number);
  return [row, column];
}

export function natureNode(nature: Tables['cfg_talent']): NatureNode {
  const before = nature.pre_pos ? m.st.table.cfg_talent.row(nature.pre_pos) : undefined;
  const [posY, posX] = placeOf(nature);
  const [preY, preX] = before ? placeOf(before) : [0, 0];
  return { nature, posX, posY, preX, preY };
}
