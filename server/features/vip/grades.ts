import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';

interface Vip {
  grade: number;
  /** Experience towards the next grade. */
  exp: number;
  /** Grades whose gift was bought. */
  gifts: readonly number[];
}

export const vipStateOf = keptState('vip.vipState', (_: Player): Vip => ({ grade: 0, exp: 0, gifts: [] }));

export const vipOf = (player: Player): number => vipStateOf(player).grade;

/** Returns what the player's grade brings. */
export const privilegesOf = (player: Player): Tables['cfg_viplv'] | undefined =>
  player.game.tables.cfg_viplv.rowUpTo(vipOf(player));

/** Returns the experience that is missing to the highest grade. */
export function expToTop(player: Player): number {
  const { st } = player.game;
  const { grade, exp } = vipStateOf(player);
  let missing = -exp;
  for (let next = grade; st.getVipLVData(next + 1); next++) missing += st.getVipLVData(next)!.exp_need;
  return Math.max(0, missing);
}

/** Returns the grade and experience after a gain, and the rewards of the grades passed. */
export function climb(player: Player, gained: number): Pick<Vip, 'grade' | 'exp'> & { readonly gains: Pair[] } {
  const { st } = player.game;
  let { grade, exp } = vipStateOf(player);
  const gains: Pair[] = [];
  exp += gained;
  for (let next = st.getVipLVData(grade + 1); next; next = st.getVipLVData(grade + 1)) {
    const needed = st.getVipLVData(grade)!.exp_need;
    if (exp < needed) return { grade, exp, gains };
    exp -= needed;
    grade++;
    gains.push(...(next.item ?? []));
  }
  return { grade, exp: 0, gains };
}
