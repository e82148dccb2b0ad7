import { CHAPTER_EDGE, CHEST_STAGES, chapters, chestId, stageId, stagePlaces } from '../maps/mainLine';

const kind = { small: 1, big: 2, boss: 3 };
const jungle = 402105;

export default chapters.flatMap(({ stages }, chapter) => {
  const places = stagePlaces(chapter);
  return stages.map((name, index) => {
    const id = stageId(chapter, index);
    const rank = id - 200001;
    const isLast = index === stages.length - 1;
    const [x, y] = places[index]!;
    return {
      id,
      chapter: chapter + 1,
      section: index + 1,
      name,
      drop_exp: 10 + 2 * rank,
      drop_gold: 20 + 4 * rank,
      item_firstawd: [[200102, 5 + rank]] as const,
      gold_firstawd: [[2, 200 + 50 * rank]] as const,
      boss: [[isLast ? 50003 : 50002, 1]] as const,
      afk_monster: [[50001, 3]] as const,
      afk_elitemonster: [50002, 1] as const,
      point: isLast ? kind.boss : index % 3 === 2 ? kind.big : kind.small,
      point_num: 4,
      map: jungle,
      map_afk: jungle,
      dec: `清剿${name}的怪物`,
      pos: [x - CHAPTER_EDGE, y] as const,
      ...(CHEST_STAGES.includes(index) && { stage_chest: chestId(chapter, index) }),
    };
  });
}) satisfies Tables['cfg_instanceplot'][];
