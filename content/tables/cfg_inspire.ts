/*
 * Lists for each mode what inspiration costs and which attributes it raises. The cost ladders come
 * from steps, and rows with the same effect share one attribute list.
 */
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { Pair } from '#src/config/rows/Row';

/**
 * Returns count pairs numbered from 1 whose second value grows evenly: steps(5, 20, 10) gives [1,
 * 20], [2, 30] and so on up to [5, 60].
 */
const steps = (count: number, first: number, growth: number): Pair[] =>
  Array.from({ length: count }, (_, i) => [i + 1, first + i * growth] as const);

/** Ten percent for each purchase. */
const attack: readonly Pair[] = [[RoleAttrMap.attack_add_rate, 1000]];
const attackAndHp: readonly Pair[] = [...attack, [RoleAttrMap.hp_add_rate, 1000]];

export default [
  { id: 1, explain: '机械塔', inspire1: steps(5, 20, 10), inspire2: steps(5, 1000, 500), property: attack },
  { id: 3, explain: '世界首领', inspire1: steps(10, 10, 5), property: attackAndHp },
  { id: 4, explain: '辐射丛林', inspire1: steps(10, 10, 5), property: attackAndHp },
  { id: 5, explain: '中立首领', inspire1: steps(10, 10, 5), property: attackAndHp },
  { id: 6, explain: '兵团首领', inspire1: steps(10, 10, 5), property: attack, limit: 20, award: [[4, 10]] },
  { id: 7, explain: '经验副本', inspire1: steps(5, 20, 10), inspire2: steps(5, 1000, 500), property: attack },
  { id: 8, explain: '远征', inspire1: steps(5, 20, 10), property: attack },
] satisfies Tables['cfg_inspire'][];
