import { geneAffinityKey, geneUnlockKey } from '#src/config/genes';

/** Key of `cfg_geneunlock` (a class and its stage) and of `cfg_geneinjection` (a class and its form). */
export const getGeneUnlockID = (classId?: number, n?: number): string =>
  typeof classId === 'number' && typeof n === 'number' ? String(geneUnlockKey(classId, n)) : '';

/** Key of `cfg_geneaffinity`. */
export const getGeneAffineID = (classId?: number, level?: number): number =>
  typeof classId === 'number' && typeof level === 'number' ? geneAffinityKey(classId, level) : 0;

/** Returns the row with the requirements for a class's next stage. The last stage has no cost. */
export const getGeneUnlockItem = (classId?: number, stage?: number) =>
  m.st.table.cfg_geneunlock.row(getGeneUnlockID(classId, stage));
