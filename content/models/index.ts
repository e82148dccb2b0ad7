import type { Drawing } from '../art/Canvas';
import { shadow } from './effects/shadow';
import { stoneWarrior } from './figures/heroes/stoneWarrior';
import type { SceneFiles } from './scenes/mainCity';
import { mainCity } from './scenes/mainCity';
import { trimPath, trimSheet } from './textures/trim';

/** Every 3D file of the pack, by its path below "d3Res/", with what makes it. */
export const files: Readonly<Record<string, () => string | SceneFiles>> = {
  'd3Models/shadow.lh': shadow,
  'd3Scenes/maincity.ls': mainCity,
  'd3Scenes/jungle.ls': mainCity,
  'd3Scenes/character_gene.ls': mainCity,
  ...Object.fromEntries(
    [
      'zhanshi',
      'zhaohuanshi',
      'cike',
      'quanshou',
      'kongzhi',
      'yiliao',
      'nvqiang',
      'fashi',
      'npc_zhihuiguan',
      'npc_boshi',
      'npc_jishi',
      'npc_shangren',
      'mon_fushechong',
      'mon_tengyao',
    ].map((name) => [`d3Models/${name}.lh`, () => stoneWarrior(name)]),
  ),
};

/** Textures, by their whole paths. */
export const drawings: Readonly<Record<string, () => Drawing>> = { [trimPath]: trimSheet };
