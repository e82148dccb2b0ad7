import { mapValues } from 'es-toolkit';
import { treasures } from '../effects/drops';
import { fights } from '../effects/fights';
import { shadow } from '../effects/shadow';
import { radiationBeetle } from './creatures/beetle';
import { bossModels } from './creatures/bosses';
import { drone } from './creatures/drone';
import { grown } from './creatures/grown';
import { jungleBrute } from './creatures/jungleBrute';
import { lightFox } from './creatures/lightFox';
import { mutantHound } from './creatures/mutantHound';
import { vineDemon } from './creatures/vineDemon';
import { warCat } from './creatures/warCat';
import { warMachine } from './creatures/warMachine';
import { dressedUp } from './dressedUp';
import { heroModel } from './hero';
import { heroes } from './heroes';
import { mechaModels } from './mechas';
import { commander } from './people/commander';
import { mechanic } from './people/mechanic';
import { merchant } from './people/merchant';
import { professor } from './people/professor';
import { smuggler } from './people/smuggler';
import { stranger } from './people/stranger';
import { wanderer } from './people/wanderer';
import { driven } from './vehicles/vehicle';
import { vehicles } from './vehicles/vehicles';

/** Model builders by file name. Each is passed that name for the file's root node. */
export const models: Readonly<Record<string, (name: string) => string>> = {
  ...mapValues(heroes, (hero) => heroModel(hero)),
  ...dressedUp,
  npc_zhihuiguan: commander,
  npc_boshi: professor,
  npc_jishi: mechanic,
  npc_buji: merchant,
  npc_heishi: smuggler,
  npc_shangren: wanderer,
  npc_shenmi: stranger,
  mon_fushechong: radiationBeetle,
  mon_tengyao: vineDemon,
  mon_juyuan: jungleBrute,
  mon_jijia: warMachine,
  UAV_prefab: drone,
  mon_liegou: mutantHound,
  boss_fushechong: grown(radiationBeetle, 2.1),
  boss_tengyao: grown(vineDemon, 1.6),
  boss_liegou: grown(mutantHound, 2.3),
  boss_juyuan: grown(jungleBrute, 1.8),
  boss_jijia: grown(warMachine, 1.7),
  ...bossModels,
  ...mechaModels,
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
