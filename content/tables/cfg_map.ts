import { NEST_MAP } from '#content/features/lairClimb';
import { trialLayers, trialMaps } from '#content/features/teamTrial';
import { fieldMapIds, stageMapId } from '#content/maps/chapterMaps';
import { chapters } from '#content/maps/mainLine';

/** From behind the own team towards a site's backdrop: in the field, and in a stage's fight. */
const towardsBackdrop = { position: [3, 15, -21], instance_position: [[1.5, 13, -20]] } as const;
const chapterScenes = ['outskirts', 'rainforest', 'graveyard', 'smogWorks', 'coast'];
const chapterRows = chapters.flatMap(({ name, stages }, chapter) =>
  [fieldMapIds[chapter]!, ...stages.map((_, stage) => stageMapId(chapter, stage))].map((id) => ({
    id,
    explain: name,
    mapUrl: `d3Res/d3Scenes/${chapterScenes[chapter]}.ls`,
    ...towardsBackdrop,
    ...((id === fieldMapIds[0] || id === stageMapId(0, 0)) && { story_id: [15] as const }),
  })),
);

/** Both teams of the arena, steep enough that a row's bars stay clear of the row behind it. */
const fromStands = [0, 19, -14] as const;
/** The exploration's fights are seen from further away, with the enemies below the clock and a boss's bar. */
const exploring = { position: [0, 20, -19], instance_position: [[0, 20, -19]] } as const;

export default [
  { id: 410001, explain: '旧日公路', mapUrl: 'd3Res/d3Scenes/highway.ls' },
  { id: 410101, explain: '探索·丛林', mapUrl: 'd3Res/d3Scenes/jungle.ls', ...exploring },
  { id: 410102, explain: '探索·荒原', mapUrl: 'd3Res/d3Scenes/wasteland.ls', ...exploring },
  { id: 410103, explain: '探索·工厂', mapUrl: 'd3Res/d3Scenes/factory.ls', ...exploring },
  { id: 400001, explain: '休眠大厅', mapUrl: 'd3Res/d3Scenes/createrole.ls' },
  { id: 401001, explain: '曙光城', mapUrl: 'd3Res/d3Scenes/maincity.ls' },
  ...chapterRows,
  {
    id: 404301,
    explain: '钢铁竞技场',
    mapUrl: 'd3Res/d3Scenes/arena.ls',
    position: fromStands,
    // Who was attacked stands on the other side.
    instance_position: [fromStands, [0, 19, 14]],
  },
  // From behind the own team, with the whole boss in view.
  { id: 406101, explain: '首领巢穴', mapUrl: 'd3Res/d3Scenes/lair.ls', position: [0, 13.5, -20] },
  { id: 406110, explain: '训练场', mapUrl: 'd3Res/d3Scenes/provingground.ls', position: [0, 13.5, -20] },
  { id: 406401, explain: '虫潮矿坑', mapUrl: 'd3Res/d3Scenes/lair.ls', position: [0, 19, -17] },
  {
    id: 406501,
    explain: '变种危楼',
    mapUrl: 'd3Res/d3Scenes/factory.ls',
    // Both teams below the panel of the climb.
    instance_position: [[-3, 17.5, -14.5]],
  },
  { id: 411001, explain: '兵团营地', mapUrl: 'd3Res/d3Scenes/guildcamp.ls' },
  { id: 411101, explain: '城墙缺口', mapUrl: 'd3Res/d3Scenes/breach.ls', position: [0, 13.5, -20] },
  { id: 406551, explain: '宝藏洞窟', mapUrl: 'd3Res/d3Scenes/lair.ls', instance_position: [[0, 14, -19]] },
  { id: NEST_MAP, explain: '丧尸巢穴', mapUrl: 'd3Res/d3Scenes/nest.ls', instance_position: [[-1.5, 16, -19]] },
  ...trialLayers.map(({ map }) => ({ id: map, explain: '收容大厅', mapUrl: 'd3Res/d3Scenes/trialHall.ls' })),
  {
    id: trialMaps.cell,
    explain: '试炼场',
    mapUrl: 'd3Res/d3Scenes/trialChamber.ls',
    instance_position: [[0, 15, -19]],
  },
  { id: trialMaps.bossCell, explain: '试炼场', mapUrl: 'd3Res/d3Scenes/trialChamber.ls', position: [0, 13.5, -20] },
  { id: 406201, explain: '讨伐营地', mapUrl: 'd3Res/d3Scenes/wasteland.ls' },
  { id: 406301, explain: '辐射丛林', mapUrl: 'd3Res/d3Scenes/jungle.ls' },
] satisfies Tables['cfg_map'][];
