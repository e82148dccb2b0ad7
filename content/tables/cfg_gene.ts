/*
 * Builds the gene rows from the gene list: texts and icon, the skill level for each star, fusion
 * partners, and the damage gained per level.
 */
import { genes, HIGHEST_STAR, skillOf } from '#content/features/genes';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';

/**
 * The same item id is declared again in cfg_genefuse.ts and cfg_geneunlock.ts, so change them
 * together.
 */
const shards = 200103;

const PER_LEVEL = 3;

/**
 * A flat strike of 40 gives the pairs 40 and 3 for real_hurt; without one, add_type1 is 3.
 */
const damageOf = (flat: number | undefined) =>
  flat
    ? { addskill_type: 2, add_type2: [flat, PER_LEVEL].map((points) => [RoleAttrMap.real_hurt, points] as const) }
    : { addskill_type: 1, add_type1: PER_LEVEL };

export default genes.map((gene, place) => {
  const { id, name, art, classId, story, stage } = gene;
  // A gene without a class is only matched with other classless genes.
  const partners = genes.filter((other) => other.id !== id && (!other.classId || other.classId === classId));
  // The remainder wraps around the partners: with 5 of them, place 4 picks indexes 4 and 2. An
  // empty partner list would throw here.
  return {
    id,
    name,
    dec: story,
    icon: `uiRes/headicon/gene_${art[0]}.png`,
    sort: place + 1,
    show_gene: 1,
    ...(classId && { role_limit: classId }),
    // The skill's level grows with the stars.
    skill_id: Array.from({ length: HIGHEST_STAR + 1 }, (_, star) => [skillOf(gene), star + 1] as const),
    match: [partners[place % partners.length]!.id, partners[(place + 3) % partners.length]!.id],
    evolve__needs: 1,
    fuse_needs: 1,
    resolve_needs: 2,
    resolve_item: [shards, classId ? 8 : 5] as const,
    // Every level adds damage to the skill.
    ...damageOf(gene.strike.flat),
    ...(stage && { instanceplot: stage, awards: [[shards, 10]] as const }),
  };
}) satisfies Tables['cfg_gene'][];
