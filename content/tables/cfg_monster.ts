/*
 * Builds the rows for everything that can stand on a battle map: anonymous points, townspeople,
 * stage monsters, bosses of the various modes and story characters. Feature modules supply names,
 * levels and power, and the code here turns them into table columns. Power is a pair of
 * percentages, HP then attack, where 100 means unchanged; strength converts it into rates in
 * hundredths of a percent, so [35, 90] becomes -6500 and -1000. Stage monsters and story
 * characters are prepared first, then everything is joined into one flat list. Where objects are
 * spread together, the later one wins, so the order of spreads decides which columns a source may
 * override.
 */
import { caves } from '#content/features/activities';
import { against, fieldLevelAt, guardAt, heroesAtStage, levelAtStage, type Strength } from '#content/features/balance';
import { barrier } from '#content/features/barrier';
import { swarms } from '#content/features/experienceDungeon';
import { explorationMonsters } from '#content/features/exploration';
import { jungleBosses, worldBosses } from '#content/features/fieldBosses';
import { guildBosses } from '#content/features/guildBosses';
import { lairStages } from '#content/features/lairClimb';
import { neutralBosses } from '#content/features/neutralBosses';
import { monsterOf, personalBosses } from '#content/features/personalBosses';
import { suppression } from '#content/features/suppression';
import { trialLayers } from '#content/features/teamTrial';
import { tower } from '#content/features/tower';
import { stageCount } from '#content/maps/mainLine';
import { bossOf, eliteOf, escortOf, guardOf, landOf, normalsOf, shadeOf } from '#content/maps/monsters';
import { roamingStage } from '#content/maps/roamingStage';
import { beetles, drone, heroes, hounds } from '#content/stories/cast';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';

/** Types of map points. */
const point = {
  blocked: 0,
  monster: 1,
  elite: 2,
  boss: 3,
  npc: 4,
  jump: 5,
  born: 6,
  monsterBorn: 7,
  stand: 9,
  camera: 11,
  enemyBorn: 13,
  enemyStand: 14,
  sprint: 15,
};

/** Anonymous points of battle maps. Their id is the first id plus the stage's number. */
const places = (first: number, count: number, monstername: string, monstertype: number) =>
  Array.from({ length: count }, (_, stage) => ({ id: first + stage, monstername, monstertype }));

/** Percent of a small monster's HP and attack. */
const strength = (hp: number, attack: number) =>
  [
    [RoleAttrMap.hp_add_rate, 100 * (hp - 100)],
    [RoleAttrMap.attack_add_rate, 100 * (attack - 100)],
  ] as const;

/** Each stage's monsters, slightly stronger from stage to stage. */
const fieldMonsters = Array.from({ length: stageCount }, (_, rank) => {
  // landOf and the id helpers count stages from 0 by rank, while the balance functions and
  // suppression count from 1 by stage. Mixing the two would shift a monster's strength by one
  // stage without any type error.
  const { normals, elite, boss } = landOf(rank);
  const stage = rank + 1;
  // Shadows the imported heroes inside this callback. Here it is the heroes' state expected at the
  // stage, against which monsters are measured; the story characters further down use the import.
  const heroes = heroesAtStage(stage);
  // Columns shared by all six kinds of stage monster. The own pair must be in the order HP,
  // attack, because it is spread straight into strength.
  const monster = (id: number, monstertype: number, lv: number, own: Strength) => ({
    id,
    monstertype,
    lv,
    range_hate: 10,
    mon_attribute: strength(...own),
  });
  // Monsters met in the field take their level from fieldLevelAt. Only the HP is measured against
  // the heroes: the 0 is a filler for the attack, whose result is dropped, and attack stays at 90
  // percent at every stage.
  const inField = (id: number, type: number, hp: number) =>
    monster(id, type, fieldLevelAt(stage), [against(heroes, [hp, 0])[0], 90]);
  // Monsters of the boss fight use levelAtStage instead, and the caller passes both HP and attack
  // already worked out.
  const onGuard = (id: number, type: number, own: Strength) => monster(id, type, levelAtStage(stage), own);
  // Escorts alternate between the first two normal monsters: rank 0 takes normals[0], rank 1 takes
  // normals[1], rank 2 takes normals[0] again. Each land therefore needs at least two normals.
  const escort = normals[rank % 2]!;
  // The look is spread after the numbers, so a column set by the land's monster replaces the
  // computed one. The shade borrows the boss's look and must set its name after that spread to
  // keep the suffix. The boss's show_blood of 3 is a default that its own columns may replace, and
  // suppression comes last to have the final say; a stage without an entry there adds nothing.
  return [
    ...normals.map((kind, i) => ({ ...inField(normalsOf(rank)[i]!, point.monster, 35), ...kind })),
    { ...inField(eliteOf(rank), point.elite, 200), ...elite },
    { ...inField(shadeOf(rank), point.elite, 220), ...boss, monstername: `${boss.monstername}·残影` },
    { ...onGuard(escortOf(rank), point.monster, against(heroes, [35, 110])), ...escort },
    { ...onGuard(guardOf(rank), point.elite, guardAt(stage, [260, 130])), ...elite },
    {
      ...onGuard(bossOf(rank), point.boss, guardAt(stage, [330, 160])),
      show_blood: 3,
      ...boss,
      ...suppression[stage]?.columns,
    },
  ];
}).flat();

/** Story characters, starting with the heroes that a new player chooses from. */
const storyFigures = (
  [
    [heroes.nvqiangshou, '猎鹰枪手', 7],
    [heroes.cike, '夜魅刺客', 3],
    [heroes.kongzhizhe, '触手控制', 5],
    [heroes.bianyiquanshi, '霾隙铁拳', 4],
    ...beetles.map((id) => [id, '辐射虫', 1101] as const),
    ...hounds.map((id) => [id, '变异猎狗', 1103] as const),
    [drone, '无人机', 1201],
  ] as const
).map(([id, monstername, profession]) => ({ id, monstername, monstertype: point.npc, profession }));

/**
 * Ids must stay unique across all these lists, and satisfies checks only the columns. The point
 * ranges are close together: 49001 and 49011 leave room for ten roaming places before the two
 * overlap. In the mode lists, fields such as kind, power and count are taken out by destructuring
 * so that they don't end up as columns.
 */
export default [
  { id: 40000, monstername: '障碍', monstertype: point.blocked },
  ...places(40001, roamingStage.places, '镜头注视点', point.camera),
  ...places(45101, 18, '跳跃点', point.jump),
  ...places(45150, 18, '出生点', point.born),
  ...places(47001, 18, '怪物出生点', point.monsterBorn),
  ...places(49001, roamingStage.places, '我方站位点', point.stand),
  ...places(49011, roamingStage.places, '敌方出生点', point.enemyBorn),
  ...places(49031, roamingStage.places, '敌方站位点', point.enemyStand),
  ...places(50001, 18, '冲锋点', point.sprint),
  {
    id: 44101,
    monstername: '指挥官 林岚',
    monstertype: point.npc,
    profession: 1001,
    lv: 50,
    dialog: '欢迎来到曙光城。;城墙外的辐射又升高了，出门记得检查防护服。;有任务就来找我。',
    dialog_cd: 12,
  },
  {
    id: 44102,
    monstername: '基因博士 老莫',
    monstertype: point.npc,
    profession: 1002,
    lv: 50,
    dialog: '别碰那支试管，它昨晚咬过人。;每个人的基因里都睡着一头野兽。',
    dialog_cd: 15,
  },
  {
    id: 44103,
    monstername: '机甲技师 阿铁',
    monstertype: point.npc,
    profession: 1003,
    lv: 50,
    dialog: '这台机甲比你爷爷年纪都大，照样能跑。;扳手，递我一下。',
    dialog_cd: 15,
  },
  {
    id: 44104,
    monstername: '补给商人 七喜',
    monstertype: point.npc,
    profession: 1004,
    lv: 50,
    dialog: '纯水、罐头、能量石，童叟无欺！;今天的价格明天可就没有了。',
    dialog_cd: 15,
  },
  {
    id: 44105,
    monstername: '黑市商人 老鸦',
    monstertype: point.npc,
    profession: 1005,
    lv: 50,
    // The black market.
    uiview: 390908,
  },
  ...fieldMonsters,
  ...personalBosses.map(({ id, name, body, desc, level, layers }) => ({
    id: monsterOf(id),
    monstername: name,
    monstertype: point.boss,
    profession: body,
    lv: level,
    show_blood: layers,
    mon_attribute: strength(3000, 140),
    desc,
  })),
  ...[...worldBosses, ...jungleBosses].map(({ monster, name, body, desc, level, tier }) => ({
    id: monster,
    monstername: name,
    monstertype: point.boss,
    profession: body,
    lv: level,
    desc,
    show_blood: 3 + tier,
    mon_attribute: strength(3000, 140),
  })),
  ...guildBosses.map(({ monster, name, body, level }) => ({
    id: monster,
    monstername: name,
    monstertype: point.boss,
    profession: body,
    lv: level,
    show_isable: 1,
    show_blood: 10,
    // Nobody revives in this fight, so the boss hits too softly to kill.
    mon_attribute: strength(3000, 10),
  })),
  ...caves.map(({ monster, power }) => ({
    ...monster,
    monstertype: point.boss,
    range_hate: 10,
    mon_attribute: strength(...power),
  })),
  ...neutralBosses.map(({ monster, name, body, desc, course, layers }) => ({
    id: monster,
    monstername: name,
    monstertype: point.boss,
    profession: body,
    lv: course.level,
    desc,
    show_blood: layers,
    // Nobody dies in this mode, so their blows are only for show.
    mon_attribute: strength(3000, 5),
  })),
  ...swarms.flatMap(({ kinds }) =>
    kinds.map(({ kind, power, ...row }) => ({
      monstertype: point.monster,
      mon_attribute: strength(...power),
      ...kind,
      ...row,
    })),
  ),
  ...lairStages
    .flatMap(({ boss, brood }) => [boss, brood])
    .map(({ isBoss, power, traits, ...row }) => ({
      monstertype: isBoss ? point.boss : point.monster,
      mon_attribute: [...strength(...power), ...traits],
      ...row,
    })),
  ...trialLayers
    .flatMap(({ passes }) => passes.flatMap(({ monsters }) => monsters))
    .map(({ count, power, ...row }) => ({ mon_attribute: strength(...power), range_hate: 10, ...row })),
  ...tower.flatMap(({ monsters }) =>
    monsters.map(({ kind, count, power, ...row }) => ({
      monstertype: point.monster,
      mon_attribute: strength(...power),
      ...kind,
      ...row,
    })),
  ),
  ...explorationMonsters.map(({ kind, power: [hp, attack], ...row }) => ({
    mon_attribute: strength(hp, attack),
    ...kind,
    ...row,
  })),
  ...barrier.flatMap(({ monsters }) =>
    monsters.map(({ kind, power, ...row }) => ({
      monstertype: point.monster,
      mon_attribute: strength(...power),
      ...kind,
      ...row,
    })),
  ),
  ...storyFigures,
] satisfies Tables['cfg_monster'][];
