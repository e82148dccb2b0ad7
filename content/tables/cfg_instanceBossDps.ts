/*
 * Joins each neutral boss with its course, which supplies the limits and the name, and with its
 * drops, which supply the awards and the preview.
 */
import { neutralBosses, neutralDrops } from '#content/features/neutralBosses';
import { modeMaps } from '#content/maps/modes';
import { WHOLE } from '#src/config/units';

export default neutralBosses.map(({ id, course, tier, order, monster, look, layers, drops }) => {
  // Position matters here: the first two drops become the awards for ranking one and two, and the
  // third becomes the general award.
  const [first, second, others] = drops;
  // The preview comes from the drop for first place. Its id must exist in neutralDrops, or loading
  // this module throws. Drops without genes get an empty list.
  const { show_item, show_gene = [] } = neutralDrops.find((drop) => drop.id === first)!;
  return {
    id,
    instance_type: 10,
    instance_lv: tier + 1,
    instance_name: course.name,
    sort_lv: order + 1,
    ...(course.stage && { instanceplot: course.stage }),
    map_boss_id: modeMaps.provingGround,
    lvl_limit: [course.heroes, course.level] as const,
    boss_id: [monster],
    blood_num: layers,
    reborn_cd: 120,
    hp_limit: course.hp,
    award: [others],
    award_ranking1: [first],
    award_ranking2: [second],
    src: `uiRes/headicon/head_boss_${look}.png`,
    item_show: show_item.map(([item]) => [item, WHOLE]),
    gene_show: show_gene.map(([gene, stars, level]) => [gene, stars, level]),
  };
}) satisfies Tables['cfg_instanceBossDps'][];
