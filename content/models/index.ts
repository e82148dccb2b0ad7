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

/** The places of the fight modes, in scenes/sites/. */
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

/** The 3D scenes by their names in the pack. Each is made by the function that its file in scenes/ is named after. */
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

/** Every 3D file of the pack, by its path below "d3Res/", with what makes it. */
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

/** Textures, by their whole paths. */
export const drawings: Readonly<Record<string, () => Drawing>> = {
  [trimPath]: trimSheet,
  [lightsPath]: lightSheet,
  [wingPath]: doorWing,
  [lockPath]: doorLock,
};
