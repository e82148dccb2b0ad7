/*
 * Collects pictures from many modules into one table from output path to drawing function.
 * Functions that need no arguments are listed directly, while those with arguments and finished
 * drawings are wrapped, so each value can be called the same way. The table itself is assembled on
 * import, so the imported tables and `bossBodies` must be ready by then, but the listed functions
 * run only when called. Spread tables come last, and on an equal path the later entry silently
 * replaces the earlier one, so paths have to be unique across the modules.
 */
import { bossBodies } from '#content/features/bosses';
import { arenaHall } from './arenaHall';
import { armorPictures } from './armorPictures';
import { armoury } from './armoury';
import { barrierWall } from './barrierWall';
import { bloodHall } from './bloodHall';
import { Canvas, type Drawing } from './Canvas';
import { blueNight, city, dawn, violetNight } from './city';
import { energyCore } from './energyCore';
import { patrolMap, patrolPath } from './exploration';
import { forgeHall, forgePress } from './forgeHall';
import { garage, lowGarage } from './garage';
import { geneHall } from './geneHall';
import { giftBanner } from './giftBanner';
import { groupClash } from './groupClash';
import { hangar } from './hangar';
import { heroCardPictures } from './heroCards';
import { cave, showroom } from './hoard';
import { jungleHunt, wantedHunt, worldHunt } from './huntingGround';
import { emblem } from './icons';
import { kitPictures, loadingBar } from './kit';
import { logo } from './logo';
import { mapPictures } from './maps/pictures';
import { moneyTreePictures } from './moneyTree';
import { nestTunnel } from './nestTunnel';
import { pageMarks } from './pageMarks';
import { rankPictures } from './rankPictures';
import { reagentLab } from './reagentLab';
import { headPicture } from './rendered';
import { roleHall } from './roleHall';
import { ruinedTower } from './ruinedTower';
import { skillIcons } from './skillIcons';
import { spotlight } from './spotlight';
import { suitHall } from './suitHall';
import { swarm } from './swarm';
import { trails } from './trails';

/** The city with the game's name over it. */
function poster(light: typeof dawn): Drawing {
  // Any variant with the shape of `dawn` will do. One loading screen passes a copy of `blueNight`
  // with its own `seed`, which leaves the shared preset unchanged for the login background.
  const scene = city(light);
  // Takes its size from the scene, so the city fills the canvas from the corner at 0, 0 without a
  // second copy of its dimensions here.
  const canvas = new Canvas(scene.width, scene.height);
  // The scene has to be placed first, or it would cover the name. The position and size of the
  // name are fixed numbers and do not follow the scene, so a change to the city's dimensions means
  // choosing them again.
  return canvas.place(scene, 0, 0).place(logo(), 122, 96, 670).drawing;
}

/** Pictures built as separate files, by path: large ones, and those needed before any atlas is loaded. */
export const pictures: Record<string, () => Drawing> = {
  'uiRes/loginBg1.jpg': () => poster(blueNight),
  'uiRes/loginBg2.jpg': () => poster(violetNight),
  'uiRes/loginBg3.jpg': () => poster(dawn),
  'uiRes/login_name.png': logo,
  'uiRes/createRoleBg.jpg': roleHall,
  'uiRes/loadingPre/Img_loading_3.jpg': () => poster({ ...blueNight, seed: 83 }),
  'uiRes/loadingPre/Img_loading_bar.png': loadingBar,
  'uiRes/maincity/chat.png': () => emblem('auto-repair', 'green', 40),
  'uiRes/common2/ty_lab_tip_bg.png': () => kitPictures.plate,
  'uiRes/common/dialog/black.png': () => new Canvas(8, 8).rect(0, 0, 8, 8, { fill: '#000000' }).drawing,
  'uiRes/imgs/img_equip_bg.png': armoury,
  'uiRes/imgs/battle/img_arena_bg.png': arenaHall,
  'uiRes/imgs/battle/img_group_bg.png': groupClash,
  'uiRes/imgs/battle/img_boss_bg.png': swarm,
  'uiRes/imgs/battle/img_tower_bg.png': ruinedTower,
  'uiRes/imgs/battle/img_barrier_bg.png': barrierWall,
  'uiRes/imgs/img_expedition_map.jpg': patrolMap,
  'uiRes/imgs/img_hunt_world.jpg': worldHunt,
  'uiRes/imgs/img_hunt_wanted.jpg': wantedHunt,
  'uiRes/imgs/img_hunt_jungle.jpg': jungleHunt,
  'uiRes/imgs/img_expedition_path.png': patrolPath,
  'uiRes/imgs/img_cave_bg.png': () => cave(700, 500),
  'uiRes/imgs/img_hoard_bg.png': () => cave(380, 290),
  'uiRes/imgs/img_showroom_bg.png': showroom,
  'uiRes/imgs/img_merchant_bg.png': () => giftBanner([], '#2fa88a', 260),
  'uiRes/imgs/img_drone_bg.png': hangar,
  'uiRes/imgs/battle/img_nest_bg.png': nestTunnel,
  'uiRes/imgs/img_gene_bg.png': geneHall,
  'uiRes/equips/sx_db.png': suitHall,
  'uiRes/imgs/img_intensify_bg.png': forgeHall,
  'uiRes/imgs/img_intensify_press.png': forgePress,
  'uiRes/imgs/img_reagent_a.png': reagentLab,
  'uiRes/imgs/img_bloodline.png': bloodHall,
  'uiRes/imgs/img_energy_core.png': energyCore,
  'uiRes/ride/img_car_a.png': garage,
  'uiRes/mecha/img_mecha_bg.png': lowGarage,
  'uiRes/openPrediction/img_function_bg_02.png': spotlight,
  'uiRes/LevelAward/lab_levelaward_advertisement.png': () =>
    giftBanner(['levelMark', 'redPresent', 'coins', 'diamond'], '#d68a2a', 200),
  ...skillIcons,
  ...Object.fromEntries(
    bossBodies.map(({ model, tone }) => [`uiRes/headicon/head_${model}.png`, () => headPicture(model, tone)]),
  ),
  ...rankPictures,
  ...moneyTreePictures,
  ...mapPictures,
  ...armorPictures,
  ...heroCardPictures,
  ...trails,
  ...pageMarks,
};
