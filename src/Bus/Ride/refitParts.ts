import { PARTS, refitLevel } from '#src/config/refitIds';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_ride_refit_msg } from '#src/proto';

/** A part of a hero's vehicle. */
export interface RefitPart {
  /** The hero's class. */
  readonly heroId: number;
  readonly id: number;
  readonly curLv: number;
  /** The row of the current level, which also holds the requirements for the next one. */
  readonly row: Tables['cfg_rideRefit'] | undefined;
  /** Undefined at the maximum level. */
  readonly next: Tables['cfg_rideRefit'] | undefined;
  /** Whether the bag holds the cost of the next level. */
  readonly bEnoughMaterial: boolean;
  /** The level that the previous part must reach first, or 0. */
  readonly levelBefore: number;
  /** Number of mounts still required. */
  readonly missingRides: number;
}

export function refitPartsOf(heroId: number, refits: readonly Pt_ride_refit_msg[]): RefitPart[] {
  const levelOf = (id: number): number => refitLevel(refits.find(({ part }) => part === id)?.refit_id ?? 0);
  return PARTS.map((id) => {
    const curLv = levelOf(id);
    const row = m.st.getRideRenewItem(heroId, id, curLv);
    const limit = row?.previous_lv_limit ?? 0;
    return {
      heroId,
      id,
      curLv,
      row,
      next: m.st.getRideRenewItem(heroId, id, curLv + 1),
      bEnoughMaterial: GameUtil.isCostMaterialEnough(row?.item_cost),
      levelBefore: levelOf(id - 1) < limit ? limit : 0,
      missingRides: Math.max(0, (row?.num_limit ?? 0) - (m.ride_m.ActiveRideNum ?? 0)),
    };
  });
}

export const isAllowed = ({ levelBefore, missingRides }: RefitPart): boolean => levelBefore === 0 && missingRides === 0;
export const canRefit = (part: RefitPart): boolean =>
  part.next !== undefined && part.bEnoughMaterial && isAllowed(part);
