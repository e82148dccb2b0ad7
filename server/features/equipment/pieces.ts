import type { Lookups } from '#src/config/lookups/lookups';
import { refineDegree } from '#src/config/refining';
import type { Pair } from '#src/config/rows/Row';

interface Piece {
  readonly id: number;
  /** Row of cfg_item. */
  readonly kind: number;
  /** Expiry time in seconds, for a rental. */
  readonly until?: number;
  /** Attribute bonuses from refining. */
  readonly refined?: readonly Pair[];
}

/** Score per point of an attribute. All other attributes use `RATE`. */
const worth: Readonly<Record<number, number>> = { 11001: 0.2, 11009: 3, 11012: 2, 11022: 10 };
const RATE = 0.1;
/** Superior attributes have 80 to 100 percent of the table's value. */
const [LEAST, STEPS] = [0.8, 5];

/** Returns a piece's superior attributes. They are derived from its id, so they need not be stored. */
export function superiorOf(st: Lookups, { id, kind }: Piece): Pair[] {
  const { high_num = 0, high_attribute = [] } = st.getEquipItem(kind) ?? {};
  return Array.from({ length: Math.min(high_num, high_attribute.length) }, (_, i): Pair => {
    const [attribute, most] = high_attribute[(id + i) % high_attribute.length]!;
    const share = LEAST + ((id * 7 + i * 3) % STEPS) * ((1 - LEAST) / (STEPS - 1));
    return [attribute, Math.round(most * share)];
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

export const worthOf = (attributes: readonly Pair[]): number =>
  attributes.reduce((sum, [id, value]) => sum + value * (worth[id] ?? RATE), 0);

interface Now {
  readonly st: Lookups;
  readonly seconds: number;
}

export const isOver = ({ seconds }: Pick<Now, 'seconds'>, { until = 0 }: Pick<Piece, 'until'>): boolean =>
  until > 0 && until <= seconds;

/** Returns 0 for items that are not equipment, and for an expired rental. */
export const scoreOf = (now: Now, piece: Piece): number =>
  isOver(now, piece) ? 0 : Math.round(worthOf(attributesOfPiece(now.st, piece)));
