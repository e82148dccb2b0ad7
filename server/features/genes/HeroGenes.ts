import type { Hero } from '#server/features/heroes/Hero';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { geneAffinityKey, geneUnlockKey, mutationLevel, mutationRate } from '#src/config/genes';
import type { Pair } from '#src/config/rows/Row';
import type { Draft, Id, Pt_HeroGeneMsg, Pt_SkillItem } from '#src/proto';
import type { Gene } from './Genes';

/** 100% in the unit of an affinity's bonus, which is millionths. */
const WHOLE_BONUS = 1_000_000;

/** A gene slot. Its affinity stays when the gene changes. */
interface Slot {
  gene?: Gene;
  affinity: { lv: number; exp: number };
}

interface HeroGenes {
  /** One slot per unlock stage. The client numbers them from 1. */
  readonly slots: Slot[];
}

const emptySlot = (): Slot => ({ affinity: { lv: 0, exp: 0 } });

const byHero = keptState('genes.slots', (_: Hero): HeroGenes => ({ slots: [emptySlot()] }));

const slotsOf = (hero: Hero): readonly Slot[] => byHero(hero).slots;
export const stageOf = (hero: Hero): number => slotsOf(hero).length;
/** Returns the affinity of each open slot. */
export const affinities = (hero: Hero) => slotsOf(hero).map(({ affinity }) => affinity);
export const absorbed = (hero: Hero): Gene[] => slotsOf(hero).flatMap(({ gene }) => gene ?? []);

export const emptySlots = (hero: Hero) => slotsOf(hero).filter(({ gene }) => !gene);

export const slotOf = (hero: Hero, pos: number): Slot => slotsOf(hero)[pos - 1] ?? refuse(Code.notOpen);

/** Returns the gene in a slot, and refuses if it is not the one that the client named. */
export function geneIn(hero: Hero, pos: number, id: Id): Gene {
  const { gene } = slotOf(hero, pos);
  return gene?.id === id ? gene : refuse(Code.noSuchItem);
}

/** Opens the next slot and returns its number. */
export const openSlot = (hero: Hero): number => byHero(hero).slots.push(emptySlot());

export const stageRow = ({ game }: Player, hero: Hero) =>
  game.tables.cfg_geneunlock.row(geneUnlockKey(hero.classId, stageOf(hero)));

export const affinityRow = ({ game }: Player, { classId }: Hero, level: number) =>
  game.tables.cfg_geneaffinity.row(geneAffinityKey(classId, level));

export const heroGenesMessage = (hero: Hero): Draft<Pt_HeroGeneMsg> => ({
  hid: hero.id,
  hero_id: hero.classId,
  talent_lv: stageOf(hero),
  hero_genes_info: slotsOf(hero).map(({ gene }, i) => ({ pos_id: i + 1, gene_item: gene })),
  hero_genes_aff: slotsOf(hero).map(({ affinity }, i) => ({ pos_id: i + 1, ...affinity })),
});

/** How far the hero has mutated, as a row of cfg_genestarlvl. */
export function mutationOf({ game }: Player, hero: Hero): Tables['cfg_genestarlvl'] | undefined {
  return mutationLevel(game.tables.cfg_genestarlvl, mutationRate(game.st, absorbed(hero)));
}

/** Like `affinityRow`, but a level that has left the table counts as the highest one left. */
const affinityUpTo = ({ game }: Player, { classId }: Hero, level: number) =>
  game.tables.cfg_geneaffinity.rowUpTo(geneAffinityKey(classId, level), geneAffinityKey(classId, 0));

/** Returns the attributes that a hero gains from affinity alone. */
export const affinityAttributes = (player: Player, hero: Hero): Pair[] =>
  slotsOf(hero).flatMap(({ affinity }) => affinityUpTo(player, hero, affinity.lv)?.attribute ?? []);

/** A slot's affinity increases the bonus from its gene's level. */
export function geneAttributes(player: Player, hero: Hero): Pair[] {
  const { cfg_genelv, cfg_genefuse, cfg_geneunlock } = player.game.tables;
  const stage = cfg_geneunlock.rowUpTo(geneUnlockKey(hero.classId, stageOf(hero)), geneUnlockKey(hero.classId, 1));
  const ofGenes = slotsOf(hero).flatMap(({ gene, affinity }): readonly Pair[] => {
    if (!gene) return [];
    const more = affinityUpTo(player, hero, affinity.lv)?.skill ?? 0;
    const byLevel = cfg_genelv.rowUpTo(gene.strg_rank)?.attribute ?? [];
    return [
      ...byLevel.map(([id, value]) => [id, (value * (WHOLE_BONUS + more)) / WHOLE_BONUS] as const),
      ...(cfg_genefuse.rowUpTo(gene.star_rank)?.attribute ?? []),
    ];
  });
  return [
    ...ofGenes,
    ...affinityAttributes(player, hero),
    ...(stage?.attribute ?? []),
    ...(mutationOf(player, hero)?.attribute ?? []),
  ];
}

/** Skills of the genes and of the stages that the hero has reached. */
export function geneSkills(player: Player, hero: Hero): Draft<Pt_SkillItem>[] {
  const { st, tables } = player.game;
  const ofGenes = absorbed(hero).flatMap(({ base_id, star_rank, strg_rank }) => {
    const [cfg_skill_id, lvl] = st.GetGeneSkill(base_id, star_rank) ?? [];
    const extra_hurt = extraHurtOf(st.GetGeneItemData(base_id), strg_rank);
    return cfg_skill_id && lvl ? { cfg_skill_id, lvl, extra_hurt } : [];
  });
  const ofStages = slotsOf(hero).flatMap(
    (_, i) => tables.cfg_geneunlock.row(geneUnlockKey(hero.classId, i + 1))?.skill ?? [],
  );
  return [...ofGenes, ...ofStages.map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1, extra_hurt: 0 }))];
}

/** Returns the fixed damage that a gene of this level adds to its skill. */
function extraHurtOf(row: Tables['cfg_gene'] | undefined, level: number): number {
  if (row?.addskill_type === 1) return Number(row.add_type1) * level;
  if (row?.addskill_type !== 2) return 0;
  const [start = 0, perLevel = 0] = (row.add_type2 ?? []).map(([, points]) => points);
  return start + perLevel * level;
}
