import { trialLayers, trialMaps } from '#content/features/teamTrial';
import { duelMaps } from '#content/maps/arena';
import { fieldMapIds, stageMapId } from '#content/maps/chapterMaps';
import { chapters } from '#content/maps/mainLine';
import { modeMaps } from '#content/maps/modes';
import { roamingStage } from '#content/maps/roamingStage';

/** Camera offsets from behind the player's team towards the backdrop, for the field and for stage fights. */
const towardsBackdrop = { position: [3, 17.5, -24], instance_position: [[1.5, 14.5, -22]] } as const;
const chapterScenes = ['outskirts', 'rainforest', 'graveyard', 'smogWorks', 'coast'];
const chapterRows = chapters.flatMap(({ name, stages }, chapter) =>
  [fieldMapIds[chapter]!, ...stages.map((_, stage) => stageMapId(chapter, stage))].map((id) => ({
    id,
    explain: name,
    mapUrl: `d3Res/d3Scenes/${chapterScenes[chapter]}.ls`,
    ...towardsBackdrop,
    ...(id === roamingStage.mapId && {
      instance_position: Array.from({ length: roamingStage.places }, () => towardsBackdrop.instance_position[0]),
    }),
    ...((id === fieldMapIds[0] || id === stageMapId(0, 0)) && { story_id: [15] as const }),
  })),
);

/** Both teams of the arena, steep enough that a row's bars stay clear of the row behind it, and far enough for a row of four. */
const fromStands = [0, 21.5, -16] as const;

/** Camera offset from behind the player's team that fits the boss and its attackers on a narrow phone. */
const behindTeam = [0, 17, -23.6] as const;
/** A little higher, so that the rows of two teams do not hide each other. */
const aboveTeams = [0, 15.5, -20] as const;
/** Closer and from the side, so that a lone hero does not hide the enemy. */
const loneHero = [6.8, 9.8, -13.2] as const;

/** Far enough that the tallest boss's name stays below the portraits on a short phone. */
const alongHall = [-16.2, 15.8, -14.6] as const;

/** A fight mode's map. Fights that the client runs use `position`, and replays use `instance_position`. */
const site = (
  name: keyof typeof modeMaps,
  explain: string,
  offset: readonly [number, number, number] = aboveTeams,
) => ({
  id: modeMaps[name],
  explain,
  mapUrl: `d3Res/d3Scenes/${name}.ls`,
  position: offset,
  instance_position: [offset],
});

const duelGround = (name: keyof typeof duelMaps, explain: string) => ({
  id: duelMaps[name],
  explain,
  mapUrl: `d3Res/d3Scenes/${name}.ls`,
  position: fromStands,
  // The defender's camera is on the opposite side.
  instance_position: [fromStands, [0, fromStands[1], -fromStands[2]] as const],
});

/** The camera of the city, whose scene has houses only on the far sides. */
const inCity = [-12.9, 14.25, -11.6] as const;

export default [
  // A new player is alone here until the first fight is won.
  { id: 0, explain: '曙光城', mapUrl: 'd3Res/d3Scenes/maincity.ls', position: inCity },
  { id: 410001, explain: '旧日公路', mapUrl: 'd3Res/d3Scenes/highway.ls' },
  { id: 400001, explain: '休眠大厅', mapUrl: 'd3Res/d3Scenes/createrole.ls' },
  { id: 401001, explain: '曙光城', mapUrl: 'd3Res/d3Scenes/maincity.ls' },
  ...chapterRows,
  duelGround('arena', '钢铁竞技场'),
  duelGround('stadium', '巅峰赛场'),
  duelGround('rooftop', '霓虹天台'),
  site('lair', '首领巢穴', behindTeam),
  site('crater', '陨星坑', behindTeam),
  site('clearing', '辐光林地', behindTeam),
  site('provingGround', '训练场', behindTeam),
  site('breach', '城墙缺口', behindTeam),
  site('mine', '虫潮矿坑', [0, 17.5, -22]),
  site('towerFloor', '变种危楼'),
  site('treasureCave', '宝藏洞窟'),
  site('nest', '丧尸巢穴'),
  site('energyWall', '能量外墙', loneHero),
  site('prismHall', '折射回廊', loneHero),
  site('barrierCore', '屏障核心', loneHero),
  site('outpost', '七号哨站'),
  site('overgrownShrine', '探索·丛林'),
  site('canyon', '探索·荒原'),
  site('loadingYard', '探索·工厂'),
  { id: 411001, explain: '兵团营地', mapUrl: 'd3Res/d3Scenes/guildcamp.ls' },
  ...trialLayers.map(({ map }) => ({
    id: map,
    explain: '收容大厅',
    mapUrl: 'd3Res/d3Scenes/trialHall.ls',
    position: alongHall,
  })),
  {
    id: trialMaps.cell,
    explain: '试炼场',
    mapUrl: 'd3Res/d3Scenes/trialChamber.ls',
    instance_position: [aboveTeams],
  },
  { id: trialMaps.bossCell, explain: '试炼场', mapUrl: 'd3Res/d3Scenes/trialChamber.ls', position: behindTeam },
  { id: 406201, explain: '讨伐营地', mapUrl: 'd3Res/d3Scenes/huntersCamp.ls' },
  { id: 406301, explain: '辐射丛林', mapUrl: 'd3Res/d3Scenes/jungleCamp.ls' },
] satisfies Tables['cfg_map'][];
