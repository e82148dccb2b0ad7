import { bossBodies, speciesIds } from '#content/features/bosses';
import { mechaModelId } from '#content/features/equipment';
import { dyeModel, fashions, heroClasses } from '#content/features/wardrobe';
import { skillClasses } from '#content/sounds/skills';
import { skillSoundIds } from './cfg_sound';

const names: Record<number, string> = {
  1: 'zhanshi',
  2: 'zhaohuanshi',
  3: 'cike',
  4: 'quanshou',
  5: 'kongzhi',
  6: 'yiliao',
  7: 'nvqiang',
  8: 'fashi',
  1001: 'npc_zhihuiguan',
  1002: 'npc_boshi',
  1003: 'npc_jishi',
  1004: 'npc_buji',
  1005: 'npc_heishi',
  1101: 'mon_fushechong',
  1102: 'mon_tengyao',
  1103: 'mon_liegou',
  1104: 'mon_juyuan',
  1105: 'mon_jijia',
};

/** People who appear only as portraits. */
const portrayed: Record<number, string> = { 1006: 'npc_shangren', 1007: 'npc_shenmi' };

const DRONE = 1201;

/** Models that appear only in the world: summons, mounts, pets and drops. */
const others: Record<number, string> = {
  [DRONE]: 'UAV_prefab',
  2001: 'ride_zhanbao',
  2002: 'ride_tieji',
  2003: 'ride_yexing',
  2004: 'ride_liuguang',
  2005: 'ride_xingyao',
  3001: 'pet_linghu',
  6501: 'gold_dna_01',
  6502: 'gold_jinbidui_01',
  6503: 'gold_yinsebaoxiang_01',
  6504: 'gold_mubaoxiang_01',
};

/** At full size, a pack of ordinary monsters hides the heroes that it surrounds, and a drone those behind it. */
const scales: Record<number, number> = {
  [speciesIds.vine]: 0.8,
  [speciesIds.brute]: 0.85,
  [speciesIds.machine]: 0.68,
  [DRONE]: 0.7,
};

const scaled = <Row extends { readonly id: number }>(row: Row) => ({
  ...row,
  ...(row.id in scales && { scale: scales[row.id]! }),
});

/** The sounds of a class's animations, whatever it wears. */
function soundOf(name = ''): { readonly sound?: string } {
  if (!skillClasses.includes(name)) return {};
  const [attack, skill] = skillSoundIds(name);
  return { sound: `attack,${attack};skill,${skill};skill1,${skill}` };
}

const figures = Object.entries(names).map(([id, name]) => ({
  id: Number(id),
  url: `${name}.lh`,
  ...soundOf(name),
  headicon: `head_${name}.png`,
  bodyTextureUrl: `${name}.png`,
  ...(Number(id) < 1000 && { body_icon: `N_${name}.png` }),
}));

/** Boss versions of the monsters, with the same head icons. */
const bosses = figures
  .filter(({ id }) => id > 1100)
  .map(({ id, url, ...rest }) => ({ id: id + 10, url: url.replace('mon_', 'boss_'), ...rest }));

/** The class that models each fashion in the wardrobe. */
const mannequins: Record<number, number> = { 101: 3, 102: 6, 103: 7 };

/** The players' heroes in every fashion and dye. */
const dressedUp = fashions.flatMap(({ id: fashion, dyes, art: [picture] }) =>
  heroClasses.flatMap((classId) =>
    dyes.map((_, place) => ({
      id: dyeModel(fashion, place, classId),
      url: `${names[classId]}_${fashion}_${place + 1}.lh`,
      ...(place === 0 && classId === mannequins[fashion] && { bodyTextureUrl: `fashion_${picture}.png` }),
    })),
  ),
);

export default [
  ...figures.map(scaled),
  ...Object.entries(portrayed).map(([id, name]) => ({
    id: Number(id),
    url: `${name}.lh`,
    bodyTextureUrl: `${name}.png`,
  })),
  ...dressedUp,
  ...bosses,
  ...bossBodies.map(({ id, model, figure, fightsLike }) => ({
    id,
    url: `${model}.lh`,
    headicon: `head_${model}.png`,
    // Full-size bosses need a wide angle to fit on a page, and walkers stand with their legs far apart.
    ...(!fightsLike && { cameraField: figure === 'walker' ? 60 : 52 }),
  })),
  ...[1, 2, 3, 4].map((quality) => ({
    id: mechaModelId(quality),
    url: `mecha_${quality}.lh`,
    bindNodeType: 1,
    bindeNodeName: 'chest',
    xyz: [0, 0.08, -0.12] as const,
  })),
  ...Object.entries(others).map(([id, name]) => scaled({ id: Number(id), url: `${name}.lh` })),
] satisfies Tables['cfg_mode'][];
