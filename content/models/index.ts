import type { Drawing } from '#content/art/Canvas';
import { doorLock, doorWing } from '#content/art/transit';
import { effects } from './effects';
import { motes } from './effects/motes';
import { lockPath, transit, wingPath } from './effects/transit';
import { models } from './figures';
import type { SceneFiles } from './kit/stage';
import { lightSheet, lightsPath } from './textures/lights';
import { trimPath, trimSheet } from './textures/trim';

type Maker = () => string | SceneFiles;

/** Scenes of the fight modes, in scenes/sites/. */
const sites = [
  'arena',
  'barrierCore',
  'canyon',
  'clearing',
  'crater',
  'energyWall',
  'huntersCamp',
  'jungleCamp',
  'lair',
  'loadingYard',
  'mine',
  'nest',
  'outpost',
  'overgrownShrine',
  'prismHall',
  'rooftop',
  'stadium',
  'towerFloor',
  'treasureCave',
];

/**
 * Maps each 3D scene's name in the pack to its file in scenes/. The file exports a builder function of the same name.
 */
const scenes: Readonly<Record<string, string>> = {
  ...Object.fromEntries(sites.map((name) => [name, `sites/${name}`])),
  breach: 'breach',
  character_gene: 'pedestal',
  createrole: 'sleepHall',
  highway: 'highway',
  guildcamp: 'guildCamp',
  maincity: 'mainCity',
  outskirts: 'chapters/outskirts',
  rainforest: 'chapters/rainforest',
  graveyard: 'chapters/graveyard',
  smogWorks: 'chapters/smogWorks',
  coast: 'chapters/coast',
  trialChamber: 'trialChamber',
  trialHall: 'trialHall',
  provingGround: 'provingGround',
};

const inFolder = (folder: string, makers: typeof models): Record<string, Maker> =>
  Object.fromEntries(Object.entries(makers).map(([name, make]) => [`${folder}/${name}.lh`, () => make(name)]));

async function makeScene(source: string): Promise<ReturnType<Maker>> {
  const makers: Record<string, Maker> = await import(`./scenes/${source}.ts`);
  return makers[source.split('/').at(-1)!]!();
}

/** The builder of every 3D file, by its path below "d3Res/". */
export const files: Readonly<Record<string, Maker | (() => Promise<ReturnType<Maker>>)>> = {
  ...inFolder('d3Models', models),
  ...inFolder('d3Effects', effects),
  ...Object.fromEntries(
    Object.entries(scenes).map(([name, source]) => [`d3Scenes/${name}.ls`, () => makeScene(source)]),
  ),
  'ue/transit.lh': transit,
  'ue/motes.lh': motes,
};

/** The module below this folder that makes a file. The file is rebuilt when that module or one of its imports changes. */
export function sourceOf(path: string): string {
  const [folder, name = ''] = path.split(/[/.]/);
  if (folder === 'd3Scenes') return `scenes/${scenes[name]}`;
  if (folder === 'ue') return `effects/${name}`;
  return folder === 'd3Models' ? 'figures/index' : 'effects/index';
}

/** Textures by full path. */
export const drawings: Readonly<Record<string, () => Drawing>> = {
  [trimPath]: trimSheet,
  [lightsPath]: lightSheet,
  [wingPath]: doorWing,
  [lockPath]: doorLock,
};
