/*
 * Builds three mutated forms for each hero class. Ids come from geneUnlockKey, as in
 * cfg_geneunlock.ts, so a form shares its id with the stage of the same number.
 */
import { geneClasses } from '#content/features/genes';
import { geneUnlockKey } from '#src/config/genes';
import type { BoundEffect } from '#src/config/rows/genes';

const forms = ['初醒', '觉醒', '破晓'];
/** Name of each class's mutated form. */
const looks = ['磐岩', '蜂巢', '夜魅', '霾隙', '深渊', '曙光', '猎鹰', '脉冲'];

/** The body glow of each mutated form. */
const glows: readonly BoundEffect[] = [
  [0, 'origin', 'fx_gene_1'],
  [0, 'origin', 'fx_gene_2'],
  [0, 'origin', 'fx_gene_3'],
];

/**
 * The names in looks are matched to the classes by place. Glows add up: the first form has one,
 * the third all three.
 */
export default geneClasses.flatMap((classId, place) =>
  forms.map((form, index) => ({
    id: geneUnlockKey(classId, index + 1),
    hero_id: classId,
    name: `${looks[place]}-${form}形态`,
    wear_unlock: 1,
    unlock_ac: 'skill,idle',
    background_ef: 'jiyinzu_dna_bg',
    special_ef: glows.slice(0, index + 1),
    unlock_ef: [0, 'origin', 'fx_levelup'] as const,
  })),
) satisfies Tables['cfg_geneinjection'][];
