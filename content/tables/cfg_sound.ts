/*
 * Lists music, interface effects and skill sounds in one table. Music rows name the scene they
 * belong to, and effects and skills have none. Fixed rows are written out, while stage, hall and
 * skill rows are generated from the maps and classes, so a new chapter or class gets its sounds
 * without an edit here.
 */
import { trialLayers, trialMaps } from '#content/features/teamTrial';
import { duelMaps } from '#content/maps/arena';
import { stageMapId } from '#content/maps/chapterMaps';
import { chapters } from '#content/maps/mainLine';
import { modeMaps } from '#content/maps/modes';
import { attackSound, skillClasses, skillSound } from '#content/sounds/skills';

const music = 1;
const skill = 2;
const effect = 3;

/**
 * Each class takes two ids from here on, in the order of skillClasses. Inserting a class in the
 * middle moves the ids of those after it.
 */
const FIRST_SKILL = 301;
/** The ids of a class's normal attack and of its skills, by the name of its model. */
export const skillSoundIds = (model: string): readonly [attack: number, skill: number] => {
  // The third class has index 2 and gets 305 and 306. A model that isn't in skillClasses has index
  // -1 and would get 299 and 300, so the name must be a listed one.
  const first = FIRST_SKILL + 2 * skillClasses.indexOf(model);
  return [first, first + 1];
};

/** A stage's fight keeps the music of its chapter. */
const stageMusic = chapters.flatMap(({ stages }, chapter) =>
  stages.map((des, stage) => {
    // The map's id serves as both the row's id and its scene, which keeps stage rows apart from
    // the small fixed ids.
    const id = stageMapId(chapter, stage);
    // Chapters count from 0, so the first two play the jungle music and later ones the battle
    // music.
    return { id, type: music, music_name: chapter < 2 ? 'music_jungle' : 'music_battle', sence_id: id, des };
  }),
);

/** Where players stand and talk between fights, and the trials' cells. */
const hallMusic = [
  [400001, 'music_loading', '休眠大厅'],
  [411001, 'music_city', '兵团营地'],
  [406201, 'music_jungle', '讨伐营地'],
  [406301, 'music_jungle', '辐射丛林'],
  ...trialLayers.map(({ map }) => [map, 'music_jungle', '收容大厅'] as const),
  [trialMaps.cell, 'music_battle', '试炼场'],
  [trialMaps.bossCell, 'music_battle', '试炼场'],
] as const;

/**
 * The maps numbered from 161 must stay fewer than 41, or they would run into the effects at 201.
 * Their ids follow the order of modeMaps, and the effects likewise have to end before FIRST_SKILL.
 */
export default [
  { id: 1, type: music, music_name: 'music_city', sence_id: 401001, des: '曙光城' },
  { id: 2, type: music, music_name: 'music_jungle', sence_id: 402105, des: '辐射丛林' },
  { id: 3, type: music, music_name: 'music_battle', sence_id: 403102, des: '锈蚀荒原' },
  { id: 4, type: music, music_name: 'music_battle', sence_id: 403105, des: '雾霾工厂' },
  { id: 5, type: music, music_name: 'music_battle', sence_id: 404301, des: '钢铁竞技场' },
  { id: 6, type: music, music_name: 'music_jungle', sence_id: 402101, des: '曙光外环' },
  { id: 7, type: music, music_name: 'music_battle', sence_id: 405101, des: '深蓝遗迹' },
  { id: 8, type: music, music_name: 'music_city', sence_id: 0, des: '黎明前的曙光城' },
  { id: 16, type: music, music_name: 'music_jungle', sence_id: 410001, des: '旧日公路' },
  ...[duelMaps.stadium, duelMaps.rooftop, ...Object.values(modeMaps)].map((sence_id, index) => ({
    id: 161 + index,
    type: music,
    music_name: 'music_battle',
    sence_id,
    des: '副本战斗',
  })),
  { id: 201, type: effect, music_name: 'effect_ui_victory', des: '战斗胜利' },
  { id: 202, type: effect, music_name: 'effect_ui_defeat', des: '战斗失败' },
  { id: 203, type: effect, music_name: 'effect_ui_click', des: '点击' },
  { id: 204, type: effect, music_name: 'effect_ui_award', des: '获得奖励' },
  { id: 205, type: effect, music_name: 'effect_ui_bag', des: '打开背包' },
  { id: 206, type: effect, music_name: 'effect_ui_forge', des: '强化装备' },
  { id: 207, type: effect, music_name: 'effect_ui_gift', des: '打开礼包' },
  { id: 208, type: effect, music_name: 'effect_ui_open', des: '功能开启' },
  ...stageMusic,
  ...hallMusic.map(([id, music_name, des]) => ({ id, type: music, music_name, sence_id: id, des })),
  ...skillClasses.flatMap((model) => {
    // Using the exported function here keeps the table's ids equal to those that other modules get
    // from it.
    const [attack, cast] = skillSoundIds(model);
    return [
      { id: attack, type: skill, music_name: attackSound(model), des: '普通攻击' },
      { id: cast, type: skill, music_name: skillSound(model), des: '技能' },
    ];
  }),
] satisfies Tables['cfg_sound'][];
