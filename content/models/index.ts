import { mapValues } from 'es-toolkit';
import type { Drawing } from '#content/art/Canvas';
import { doorLock, doorWing } from '#content/art/transit';
import { blackGround, dropLight, expOrb, geneLight, geneStrand, treasures } from './effects/drops';
import { fights } from './effects/fights';
import { motes } from './effects/motes';
import { shadow } from './effects/shadow';
import { lockPath, transit, wingPath } from './effects/transit';
import { radiationBeetle } from './figures/creatures/beetle';
import { drone } from './figures/creatures/drone';
import { grown } from './figures/creatures/grown';
import { jungleBrute } from './figures/creatures/jungleBrute';
import { lightFox } from './figures/creatures/lightFox';
import { mutantHound } from './figures/creatures/mutantHound';
import { vineDemon } from './figures/creatures/vineDemon';
import { warCat } from './figures/creatures/warCat';
import { warMachine } from './figures/creatures/warMachine';
import { dressedUp } from './figures/dressedUp';
import { heroModel } from './figures/hero';
import { heroes } from './figures/heroes';
import { commander } from './figures/people/commander';
import { mechanic } from './figures/people/mechanic';
import { merchant } from './figures/people/merchant';
import { professor } from './figures/people/professor';
import { driven } from './figures/vehicles/vehicle';
import { vehicles } from './figures/vehicles/vehicles';
import type { SceneFiles } from './kit/stage';
import { arena } from './scenes/arena';
import { factory } from './scenes/factory';
import { jungle } from './scenes/jungle';
import { lair } from './scenes/lair';
import { mainCity } from './scenes/mainCity';
import { pedestal } from './scenes/pedestal';
import { sleepHall } from './scenes/sleepHall';
import { wasteland } from './scenes/wasteland';
import { lightSheet, lightsPath } from './textures/lights';
import { trimPath, trimSheet } from './textures/trim';

/** Makers of models by the files' names, which they also give to the file's root. */
const models: Readonly<Record<string, (name: string) => string>> = {
  ...mapValues(heroes, (hero) => heroModel(hero)),
  ...dressedUp,
  npc_zhihuiguan: commander,
  npc_boshi: professor,
  npc_jishi: mechanic,
  npc_shangren: merchant,
  mon_fushechong: radiationBeetle,
  mon_tengyao: vineDemon,
  mon_juyuan: jungleBrute,
  mon_jijia: warMachine,
  UAV_prefab: drone,
  mon_liegou: mutantHound,
  boss_fushechong: grown(radiationBeetle, 2.1),
  boss_tengyao: grown(vineDemon, 1.6),
  boss_liegou: grown(mutantHound, 2),
  boss_juyuan: grown(jungleBrute, 1.8),
  boss_jijia: grown(warMachine, 1.7),
  ride_zhanbao: warCat,
  ...Object.fromEntries(
    Object.entries(vehicles).map(([file, build]) => [file, (name: string) => driven(name, build())]),
  ),
  pet_linghu: lightFox,
  ...treasures,
  die_small: fights.fx_dead!,
  die_big: fights.fx_dead_boss!,
  shadow,
};

const effects: typeof models = {
  ...fights,
  baoxiang_pinzhi_white: dropLight,
  baoxiang_pinzhiqiu_green: expOrb,
  black_ground: blackGround,
  jiyinzu_dna: geneStrand,
  jiyinzu_dna_bg: geneLight,
};

const scenes: Readonly<Record<string, () => string | SceneFiles>> = {
  arena,
  maincity: mainCity,
  jungle,
  wasteland,
  factory,
  lair,
  character_gene: pedestal,
  createrole: sleepHall,
};

const inFolder = (folder: string, makers: typeof models): Record<string, () => string> =>
  Object.fromEntries(Object.entries(makers).map(([name, make]) => [`${folder}/${name}.lh`, () => make(name)]));

/** Every 3D file of the pack, by its path below "d3Res/", with what makes it. */
export const files: Readonly<Record<string, () => string | SceneFiles>> = {
  ...inFolder('d3Models', models),
  ...inFolder('d3Effects', effects),
  ...Object.fromEntries(Object.entries(scenes).map(([name, make]) => [`d3Scenes/${name}.ls`, make])),
  'ue/transit.lh': transit,
  'ue/motes.lh': motes,
};

/** Textures, by their whole paths. */
export const drawings: Readonly<Record<string, () => Drawing>> = {
  [trimPath]: trimSheet,
  [lightsPath]: lightSheet,
  [wingPath]: doorWing,
  [lockPath]: doorLock,
};
