import { shadow } from './effects/shadow';
import { stoneWarrior } from './figures/heroes/stoneWarrior';
import { firstCity } from './scenes/first';

/** Every 3D file of the pack, by its path below "d3Res/", with what makes its text. */
export const files: Readonly<Record<string, () => string>> = {
  'd3Models/shadow.lh': shadow,
  'd3Scenes/maincity.ls': firstCity,
  'd3Scenes/jungle.ls': firstCity,
  'd3Scenes/character_gene.ls': firstCity,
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
