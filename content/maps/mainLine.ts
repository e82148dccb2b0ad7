/** A chapter of the main line: region, description and stage names. */
interface Chapter {
  readonly name: string;
  readonly land: 'outskirts' | 'jungle' | 'wasteland' | 'factory' | 'sea';
  readonly detail: string;
  /** Top left corner of its name plate on the world map. */
  readonly pos: readonly [x: number, y: number];
  readonly stages: readonly string[];
}

export const chapters: readonly Chapter[] = [
  {
    name: '曙光外环',
    land: 'outskirts',
    detail: '城墙脚下的旧城区，辐射虫在废弃的地铁里筑巢。守住这里，曙光城才有退路。',
    pos: [150, 1138],
    stages: ['城门口', '废弃车站', '虫巢入口', '下水道', '断桥', '旧医院', '霓虹街', '信号塔', '封锁线', '虫后巢穴'],
  },
  {
    name: '辐射丛林',
    land: 'jungle',
    detail: '会走路的藤蔓、会发光的雨。这里的地图每天都要重画。',
    pos: [430, 638],
    stages: ['林缘哨站', '荧光溪谷', '倒木迷径', '孢子沼泽', '猎人营地', '藤蔓吊桥', '沉睡巨树', '藤魔王座'],
  },
  {
    name: '锈蚀荒原',
    land: 'wasteland',
    detail: '战争留下的机甲墓场，有些残骸还没有完全断电。',
    pos: [800, 1088],
    stages: ['红土公路', '风蚀峡口', '废铁集市', '机甲墓场', '干涸湖床', '沙暴观测站', '拾荒者堡垒', '钢铁巨像'],
  },
  {
    name: '雾霾工厂',
    land: 'factory',
    detail: '无人值守的流水线仍在生产，没人知道它造的是什么。',
    pos: [1150, 618],
    stages: ['废水渠', '储罐区', '三号烟囱', '装配车间', '冷却塔', '质检走廊', '中央控制室', '雾霾之心'],
  },
  {
    name: '深蓝遗迹',
    land: 'sea',
    detail: '被海水淹没的研究所，第一支基因药剂诞生的地方。',
    pos: [1530, 978],
    stages: ['礁石码头', '潮汐长廊', '沉没温室', '水下列车', '样本仓库', '零号实验室', '深渊闸门', '起源之池'],
  },
];

/** Sizes of the world map and of a chapter map. They fill phones up to 21:9. */
export const worldSize = { width: 1860, height: 1780 };
export const chapterSize = { width: 1500, height: 1780 };
/** Stage positions are measured from this offset to the picture's left edge. */
export const CHAPTER_EDGE = 100;

/** Returns the stage positions on a chapter map: a winding route from left to right. */
export function stagePlaces(chapter: number): (readonly [x: number, y: number])[] {
  const { stages } = chapters[chapter]!;
  const step = 1080 / (stages.length - 1);
  return stages.map((_, i) => [
    Math.round(220 + i * step + Math.sin(i * 2.3 + chapter) * 24),
    Math.round(878 + Math.sin(i * 1.15 + 0.7 + chapter * 1.9) * 235 + Math.cos(i * 2.1 + chapter) * 40),
  ]);
}

export const stageId = (chapter: number, stage: number): number =>
  200001 + chapters.slice(0, chapter).reduce((sum, { stages }) => sum + stages.length, 0) + stage;

/** Indexes of the stages in a chapter that have a chest. */
export const CHEST_STAGES = [2, 5];
export const chestId = (chapter: number, stage: number): number => 100 * (chapter + 1) + stage + 1;

/** Total number of stages. Stages also have a global index, starting at 0. */
export const stageCount = chapters.reduce((sum, { stages }) => sum + stages.length, 0);
