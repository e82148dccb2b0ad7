import type { Hero } from '../hero';
import { dawnDoctor } from './dawnDoctor';
import { deepGrasp } from './deepGrasp';
import { hawkGunner } from './hawkGunner';
import { hiveCaller } from './hiveCaller';
import { ironFist } from './ironFist';
import { nightBlade } from './nightBlade';
import { pulseMage } from './pulseMage';
import { stoneWarrior } from './stoneWarrior';

/** Heroes by file name, in class order. */
export const heroes: Readonly<Record<string, Hero>> = {
  zhanshi: stoneWarrior,
  zhaohuanshi: hiveCaller,
  cike: nightBlade,
  quanshou: ironFist,
  kongzhi: deepGrasp,
  yiliao: dawnDoctor,
  nvqiang: hawkGunner,
  fashi: pulseMage,
};
