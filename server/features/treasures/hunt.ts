import { addCampaign } from '#server/features/campaigns';
import { isFunctionOpen } from '#server/features/functions';
import { keptState } from '#server/game/keptState';
import { Deed } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pt_location } from '#src/proto';

/** Row of cfg_functionopen. */
const FUNCTION = 382014;

export interface Layer {
  /** The chosen prizes by slot. */
  readonly prizes: Pt_location[];
  /** Their `place` is the cell of the board. */
  readonly draws: Pt_location[];
}

export const campaign = addCampaign({ id: 10, opensWith: FUNCTION, deed: Deed.treasureCave });

export const huntOf = keptState('treasures.hunt', (_: Player) => ({
  /** The layers whose prizes are chosen. */
  layers: new Map<number, Layer>(),
  /** Purchases by row of cfg_treasureshop. */
  bought: new Map<number, number>(),
  clearedCaves: 0,
}));

export function demandOpen(player: Player): void {
  if (campaign.isOver(player)) refuse(Code.campaignOver);
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
}
