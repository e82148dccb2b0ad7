/*
 * Checks which genes are offered for a slot. isGain is tested gene by gene and hasGain on lists,
 * against a hero of grade 5 who already has a given number of class genes in other slots.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClient } from '#src/game/testClient';
import type { Pt_GeneMsg } from '#src/proto';
import { hasGain, isGain } from './slotOffers';

const [CAT, OWL, FOR_CLASS] = [1, 2, 3];
/**
 * Only FOR_CLASS is bound to a class, through a `limit_id` other than 0.
 */
const gene = (base_id: number, star_rank = 0, strg_rank = 1): Pt_GeneMsg =>
  ({ id: 1, base_id, star_rank, strg_rank, limit_id: base_id === FOR_CLASS ? 7 : 0, num: 1 }) as Pt_GeneMsg;
const slot = (posGene?: Pt_GeneMsg, profession_num = 0) => ({ hid: 70, pos: 1, heroGrade: 5, posGene, profession_num });

// A gene's level equals the hero level it requires, so at grade 5 level 5 still fits and level 9
// does not.
beforeEach(async () => void (await openClient({ cfg_genelv: [1, 5, 9].map((lv) => ({ lv, hero_lv: lv })) })));

test.each([
  ['any gene for an empty slot', gene(CAT), slot(), true],
  ['a fourth gene of the class', gene(FOR_CLASS), slot(undefined, 3), false],
  ['a general gene beside three of the class', gene(CAT), slot(undefined, 3), true],
  ['too high a level for the hero', gene(CAT, 1, 9), slot(gene(CAT)), false],
  ['another kind with stars, in place of one without', gene(OWL, 1), slot(gene(CAT)), true],
  ['a gene of the class in place of a general one', gene(FOR_CLASS, 1), slot(gene(CAT)), false],
  ['another kind in place of one with stars', gene(OWL, 3), slot(gene(CAT, 1)), false],
  ['the same kind with a higher level', gene(CAT, 1, 5), slot(gene(CAT, 1)), true],
  ['the same gene', gene(CAT, 1), slot(gene(CAT, 1)), false],
])('a gene is offered only if it improves the slot: %s', (_, offered, wanted, expected) => {
  expect(isGain(offered, wanted)).toBe(expected);
});

// The second gene would fit the empty slot, but the refused first one decides. With a filled slot
// the whole list counts.
test('only the first gene is considered for an empty slot', () => {
  const genes = [gene(FOR_CLASS), gene(CAT)];
  expect([hasGain(genes, slot(undefined, 3)), hasGain([], slot())]).toEqual([false, false]);
  expect(hasGain([gene(CAT), gene(OWL, 1)], slot(gene(CAT)))).toBe(true);
});
