const kind = { small: 1, big: 2, boss: 3 };

/** The stages of the first chapter: name, kind of point, place on the chapter's picture. */
const stages: readonly [name: string, point: number, pos: readonly [number, number]][] = [
  ['城门口', kind.small, [140, 420]],
  ['废弃车站', kind.small, [270, 520]],
  ['虫巢入口', kind.big, [400, 450]],
  ['下水道', kind.small, [530, 560]],
  ['断桥', kind.small, [660, 470]],
  ['旧医院', kind.big, [790, 550]],
  ['霓虹街', kind.small, [920, 440]],
  ['信号塔', kind.small, [1050, 530]],
  ['封锁线', kind.big, [1180, 450]],
  ['虫后巢穴', kind.boss, [1320, 520]],
];

const jungle = 402105;

export default stages.map(([name, point, pos], index) => ({
  id: 200001 + index,
  chapter: 1,
  section: index + 1,
  name,
  drop_exp: 10 + 2 * index,
  drop_gold: 20 + 4 * index,
  item_firstawd: [[200102, 5 + index]] as const,
  gold_firstawd: [[2, 200 + 50 * index]] as const,
  boss: [[point === kind.boss ? 50003 : 50002, 1]] as const,
  afk_monster: [[50001, 3]] as const,
  afk_elitemonster: [50002, 1] as const,
  point,
  point_num: 4,
  map: jungle,
  map_afk: jungle,
  dec: `清剿${name}的怪物`,
  pos,
})) satisfies Tables['cfg_instanceplot'][];
