import { range, sortBy } from 'es-toolkit';
import { powerPerPoint } from '#server/features/heroes/power';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import type { Lookups } from '#src/config/lookups/lookups';
import { refineDegree } from '#src/config/refining';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';

interface Piece {
  readonly id: number;
  /** Row of cfg_item. */
  readonly kind: number;
  /** Expiry time in seconds, for a rental. */
  readonly until?: number;
  /** Attribute bonuses from refining. */
  readonly refined?: readonly Pair[];
  /** Decides on the superior attributes: a number from 0 to 1. Pieces of older saves have none, and their id decides. */
  readonly luck?: number;
}

/**
 * The base values of the hero for whom all pieces are rated. A rate gives a stronger hero more, but a score must not
 * change while the piece lies in the bag. Fitted to simulated players: with these values the scores rank the pieces of a
 * bag as the fight power does, from the first day to the highest level.
 */
const rated = [
  [att.hp, att.base_hp, att.hp_add_rate, 35_500],
  [att.attack, att.base_attack, att.attack_add_rate, 2270],
  [att.defendse, att.base_defense, att.defense_add_rate, 950],
] as const;
/** What each superior attribute adds besides its own value, because several of them give their hero a bonus. */
const SUPERIOR = 54;

const powerOfPoint = new Map<number, number>(powerPerPoint);
/** Fight power per point of an attribute. The others give none. */
const worth = new Map(
  rated.flatMap(([id, base, rate, value]): Pair[] => {
    const power = powerOfPoint.get(id) ?? 0;
    return [
      [base, power],
      [rate, (power * value) / WHOLE],
    ];
  }),
);
/** Superior attributes have 80 to 100 percent of the table's value. */
const [LEAST, STEPS] = [0.8, 5];

const shareOf = (step: number): number => LEAST + step * ((1 - LEAST) / (STEPS - 1));

/** Whether pieces of this kind differ in their superior attributes. */
export function isVaried(st: Lookups, kind: number): boolean {
  const { high_num = 0, high_attribute = [] } = st.getEquipItem(kind) ?? {};
  return high_num > 0 && high_num < high_attribute.length;
}

/** Returns a piece's superior attributes. Those of a kind whose pieces have all of them are the table's. */
export function superiorOf(st: Lookups, { id, kind, luck }: Piece): readonly Pair[] {
  const { high_num = 0, high_attribute = [] } = st.getEquipItem(kind) ?? {};
  if (!isVaried(st, kind)) return high_num > 0 ? high_attribute : [];
  if (luck !== undefined) return drawSuperior(high_attribute, high_num, luck);
  return range(high_num).map((i): Pair => {
    const [attribute, most] = high_attribute[(id + i) % high_attribute.length]!;
    return [attribute, Math.round(most * shareOf((id * 7 + i * 3) % STEPS))];
  });
}

/** Draws different attributes, each with a share of its own. One random number is enough for all choices. */
function drawSuperior(attributes: readonly Pair[], count: number, luck: number): Pair[] {
  let rest = luck;
  const choose = (choices: number): number => {
    const choice = Math.floor(rest * choices);
    rest = rest * choices - choice;
    return choice;
  };
  const left = [...attributes];
  return range(count).map((): Pair => {
    const [[attribute, most]] = left.splice(choose(left.length), 1) as [Pair];
    return [attribute, Math.round(most * shareOf(choose(STEPS)))];
  });
}

export const attributesOfPiece = (st: Lookups, piece: Piece): Pair[] => [
  ...(st.getEquipItem(piece.kind)?.base_attribute ?? []),
  ...superiorOf(st, piece),
  ...(piece.refined ?? []),
];

/** Returns the skills that refining has unlocked. */
export function refineSkills(st: Lookups, { kind, refined = [] }: Piece): number[] {
  const { activation = [], refine_limit } = st.getItemEquipRefineData(kind) ?? {};
  const degree = refineDegree(refined, refine_limit);
  return activation.flatMap(([needed = 0, skill]) => (skill && degree >= needed ? [skill] : []));
}

/** Returns about how much fight power the attributes give. */
export const worthOf = (attributes: readonly Pair[]): number =>
  attributes.reduce((sum, [id, value]) => sum + value * (worth.get(id) ?? 0), 0);

interface Now {
  readonly st: Lookups;
  readonly seconds: number;
}

export const isOver = ({ seconds }: Pick<Now, 'seconds'>, { until = 0 }: Pick<Piece, 'until'>): boolean =>
  until > 0 && until <= seconds;

/** Returns 0 for items that are not equipment, and for an expired rental. */
export const scoreOf = (now: Now, piece: Piece): number =>
  isOver(now, piece)
    ? 0
    : Math.round(worthOf(attributesOfPiece(now.st, piece)) + SUPERIOR * superiorOf(now.st, piece).length);

/** Returns the highest score that a piece of a kind can have. */
export function highestScore({ st }: Now, kind: number): number {
  const { base_attribute = [], high_num = 0, high_attribute = [] } = st.getEquipItem(kind) ?? {};
  const best = sortBy(high_attribute, [(attribute) => -worthOf([attribute])]).slice(0, high_num);
  return Math.round(worthOf([...base_attribute, ...best]) + SUPERIOR * best.length);
}
