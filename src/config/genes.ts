/** Gene rules that the client, the server and the content pack share. */
import type { ConfigTable } from './ConfigTable';

/** How many genes of its own class a hero may hold. */
export const MOST_CLASS_GENES = 3;

/** Row of `cfg_general`: what a star adds to the mutation rate. */
const STAR_RATE_ROW = 93;

/** Key of `cfg_geneunlock` (a class and its stage) and of `cfg_geneinjection` (a class and its form). */
export const geneUnlockKey = (classId: number, stageOrForm: number): number => 100_000 + 100 * classId + stageOrForm;

/** Key of `cfg_geneaffinity`. */
export const geneAffinityKey = (classId: number, level: number): number => 1_000_000 + 1000 * classId + level;

/** Returns the mutation rate, in percent, of a hero who has absorbed these genes. */
export function mutationRate(
  st: { generalCfg(id: number): number | undefined },
  genes: readonly { readonly star_rank: number }[],
): number {
  const perStar = st.generalCfg(STAR_RATE_ROW) ?? 0;
  return genes.reduce((sum, { star_rank }) => sum + star_rank * perStar + 1, 0);
}

/** Whether levels were spent on a gene. Such a gene is never decomposed without asking. */
export const isStrengthened = ({ strg_rank }: { readonly strg_rank: number }): boolean => strg_rank > 1;

type MutationLevel = Tables['cfg_genestarlvl'];

/** Returns the highest level that the rate reaches, or undefined below the first. */
export function mutationLevel(levels: ConfigTable<MutationLevel> | undefined, rate: number): MutationLevel | undefined {
  let level: MutationLevel | undefined;
  for (let id = 1; ; id++) {
    const next = levels?.row(id);
    if (!next || next.need > rate) return level;
    level = next;
  }
}
