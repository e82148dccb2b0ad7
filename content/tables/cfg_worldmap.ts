const chapters: readonly [name: string, detail: string, pos: readonly [number, number]][] = [
  ['曙光外环', '城墙脚下的旧城区，辐射虫在废弃的地铁里筑巢。', [180, 620]],
  ['辐射丛林', '会走路的藤蔓、会发光的雨。地图每天都要重画。', [520, 430]],
  ['锈蚀荒原', '战争留下的机甲墓场，有些残骸还没有完全断电。', [880, 700]],
  ['雾霾工厂', '无人值守的流水线仍在生产，没人知道它造的是什么。', [1240, 480]],
  ['深蓝遗迹', '被海水淹没的研究所，第一支基因药剂诞生的地方。', [1600, 660]],
];

export default chapters.map(([name, detail, pos], index) => ({
  id: index + 1,
  name,
  chapter_src: `chapter_${index + 1}.png`,
  worldmap_src: `img_chapter_${index + 1}.png`,
  pos,
  detail,
})) satisfies Tables['cfg_worldmap'][];
