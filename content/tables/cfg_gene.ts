import { genes, HIGHEST_STAR, skillOf } from '#content/features/genes';

const shards = 200103;

export default genes.map((gene, place) => {
  const { id, name, art, classId, story, stage } = gene;
  const partners = genes.filter((other) => other.id !== id && (!other.classId || other.classId === classId));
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
    addskill_type: 1,
    add_type1: 3,
    ...(stage && { instanceplot: stage, awards: [[shards, 10]] as const }),
  };
}) satisfies Tables['cfg_gene'][];
