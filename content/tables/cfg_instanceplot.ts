/*
 * Builds the main-line stages by walking through the chapters and, within each, its stages. A
 * stage has an index inside its chapter and a rank across all chapters; the rank drives income,
 * monsters, first-victory rewards and suggestions, while drops depend on chapter and rank
 * together. The rows must stay in rank order, because cfg_instanceMission finds the last cleared
 * stage by its position in this array.
 */
import { idleIncome, levelAtStage } from '#content/features/balance';
import { partBox } from '#content/features/boosterArmor';
import { droneParts } from '#content/features/drones';
import { equipment } from '#content/features/equipment';
import { growthItems } from '#content/features/growthGoods';
import { mountItems } from '#content/features/mounts';
import { bossPass } from '#content/features/personalBosses';
import { suppression } from '#content/features/suppression';
import { tacticItems } from '#content/features/tactics';
import { talentItems } from '#content/features/talents';
import { func, view } from '#content/features/tasks/ids';
import { openings } from '#content/features/tasks/mainTasks';
import { fieldMapIds, patrolOf, stageMapId } from '#content/maps/chapterMaps';
import { CHAPTER_EDGE, CHEST_STAGES, chapters, chestId, stageId, stagePlaces } from '#content/maps/mainLine';
import { bossOf, eliteOf, escortOf, guardOf, landOf, normalsOf, shadeOf } from '#content/maps/monsters';
import { roamingStage } from '#content/maps/roamingStage';

const kind = { small: 1, big: 2, boss: 3, lastBoss: 4 };
/**
 * Chooses the kind of point for a stage. The end of a chapter is tested first, so a last stage is
 * a boss even where the rule of three would make it big. Otherwise indexes 2, 5, 8 and so on are
 * big.
 */
function pointOf(isLast: boolean, index: number, chapter: number): number {
  if (isLast) return chapter === chapters.length - 1 ? kind.lastBoss : kind.boss;
  return index % 3 === 2 ? kind.big : kind.small;
}
/** Returns the views to suggest after a defeat, given the number of stages cleared. */
const waysToGrow = (won: number): number[] => [
  view.expPool,
  view.equipment,
  ...(['strengthening', 'genes'] as const).flatMap((way) => (openings.get(func[way])!.stages <= won ? view[way] : [])),
];
/** Stages drop materials, and equipment of a quality that suits the chapter. The pieces differ by stage. */
const { essence, stoneBox, drill, training } = growthItems;
/**
 * The same materials drop in each chapter; finds adds the equipment to them.
 */
const materials = [
  200102,
  200103,
  200104,
  200153,
  200154,
  200116,
  essence,
  stoneBox,
  200105,
  200181,
  200182,
  200183,
  200184,
  drill,
  training,
  partBox.item,
  mountItems.manual,
  mountItems.spares,
  droneParts.screws,
  tacticItems.handbook,
  talentItems.box,
];
/**
 * Returns all materials plus four pieces of one quality. The start moves by three per stage and
 * wraps around, so neighbouring stages share a piece: with 10 pieces, rank 2 takes positions 6 to
 * 9 and rank 3 takes 9, 0, 1 and 2.
 */
const finds = (chapter: number, rank: number) => {
  // Indexed by chapter from 0. A sixth chapter needs an entry here, or no piece matches and
  // reading its id throws.
  const quality = [1, 2, 2, 3, 3][chapter]!;
  const pieces = equipment.filter((piece) => piece.quality === quality);
  return [...materials, ...[0, 1, 2, 3].map((i) => pieces[(rank * 3 + i) % pieces.length]!.id)];
};

/** A stage's first victory gives two pieces of the best quality that a team of its level can wear. */
function gearAt(rank: number) {
  // The rank counts from 0, while levelAtStage is given the stage's number counted from 1.
  const level = levelAtStage(rank + 1);
  const wearable = equipment.filter((piece) => piece.level <= level);
  // The first chapter stays at quality 1. Later the last wearable piece sets the quality, which
  // relies on equipment being listed with better pieces towards the end.
  const quality = rank < chapters[0]!.stages.length ? 1 : wearable.at(-1)!.quality;
  const pieces = wearable.filter((piece) => piece.quality === quality);
  // Moves on by two pieces per stage and wraps around: with 7 pieces, rank 3 takes positions 6 and
  // 0.
  return [0, 1].map((i) => [pieces[(2 * rank + i) % pieces.length]!.id, 1] as const);
}

export default chapters.flatMap(({ stages }, chapter) => {
  // Needs one place for each stage of the chapter, in the same order.
  const places = stagePlaces(chapter);
  return stages.map((name, index) => {
    const id = stageId(chapter, index);
    // Turns the id into a rank that starts at 0, so 200012 has rank 11.
    const rank = id - 200001;
    const isLast = index === stages.length - 1;
    const [x, y] = places[index]!;
    const { elite, boss } = landOf(rank);
    const income = idleIncome(rank + 1);
    // The description names the boss on the last stage of a chapter and the elite on the others.
    const guard = isLast ? boss : elite;
    return {
      id,
      chapter: chapter + 1,
      section: index + 1,
      name,
      drop_exp: income.exp,
      drop_gold: income.gold,
      drop_item: finds(chapter, rank),
      walking_time: 4,
      item_firstawd: [
        [200102, 5 + rank],
        [200153, 4 + rank],
        [200154, 2],
        [200116, 1],
        [bossPass, 1],
        ...gearAt(rank),
      ] as const,
      gold_firstawd: [[2, 200 + 50 * rank]] as const,
      boss: isLast
        ? ([[bossOf(rank), 1]] as const)
        : ([
            [guardOf(rank), 1],
            [escortOf(rank), 2],
          ] as const),
      // One entry per stop of the field patrol.
      afk_monster: patrolOf(chapter).map((_, place) => [normalsOf(rank)[place % 2]!, 3] as const),
      afk_elitemonster: [eliteOf(rank), 1] as const,
      afk_boss: [shadeOf(rank), 1] as const,
      afk_rate: [85, 12, 3],
      point: pointOf(isLast, index, chapter),
      map: stageMapId(chapter, index),
      map_afk: fieldMapIds[chapter],
      dec: `${guard.monstername}：${guard.desc}${suppression[rank + 1]?.text ?? ''}`,
      exit_able: 1,
      power_up: waysToGrow(rank),
      pos: [x - CHAPTER_EDGE, y] as const,
      ...(rank === 0 && { story_id: [15] as const }),
      // A new chapter's first stage leads straight on to its second one.
      ...(chapter > 0 && index === 0 && { next_checkpoint: 1 }),
      ...(chapter > 0 && isLast && { open_lv: [1, 5 * chapter] as const }),
      ...(stageMapId(chapter, index) === roamingStage.mapId && { map_edit: 1, point_num: roamingStage.places }),
      // A second of silence before the last boss.
      ...(isLast && chapter === chapters.length - 1 && { late_time: 1 }),
      ...(CHEST_STAGES.includes(index) && { stage_chest: chestId(chapter, index) }),
    };
  });
}) satisfies Tables['cfg_instanceplot'][];
