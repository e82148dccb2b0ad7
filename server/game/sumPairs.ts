/*
 * Turns what `sumById` makes of the pairs into an array.
 */
import type { Pair } from '#src/config/rows/Row';
import { sumById } from '#src/config/sumById';

export const sumPairs = (pairs: readonly Pair[]): Pair[] => [...sumById(pairs)];
