import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import type { Pair } from '#src/config/rows/Row';

/** Fight power per point of an attribute. */
export const powerPerPoint = [
  [att.hp, 0.2],
  [att.attack, 3],
  [att.defendse, 2],
] as const satisfies readonly Pair[];
