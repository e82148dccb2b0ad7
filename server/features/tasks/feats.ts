import { keptState } from '#server/game/keptState';
import { deed } from '#server/game/moments';
import type { Player } from '#server/game/Player';

const countsOf = keptState('tasks.feats.counts', (_: Player) => new Map<number, number>());

deed.on(({ player, kind }) => countsOf(player).set(kind, timesDone(player, kind) + 1));

/** Returns how often the player has ever done a deed. */
export const timesDone = (player: Player, kind: number): number => countsOf(player).get(kind) ?? 0;
