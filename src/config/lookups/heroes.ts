/*
 * Turns ids of classes, monsters and ranks into rows and resource paths by following references
 * between tables. A monster names a class, the class names a model, and the model row holds the
 * url and the picture names. The shared helpers log a missing class or model and hand on
 * undefined, so each later step checks for it before building a path. Rank lookups ask the host
 * for the player's rank at the time of the call.
 */
import { once } from 'es-toolkit';
import type { Key } from '../ConfigTable';
import type { LookupServices, TableReader } from './reader';

/**
 * Ends with a slash because model urls are appended directly.
 */
export const modelResRoot = 'd3Res/d3Models/';

/**
 * Exclusive upper bound for playable classes: 999 is one, 1000 is not.
 */
const firstMonsterClass = 1000;

/** Lookups for classes, monsters, models and military ranks. */
export function heroLookups({ rows, row, field, all }: TableReader, { error, currentRank }: LookupServices) {
  const hero = row('cfg_hero');
  const model = row('cfg_mode');
  const monster = row('cfg_monster');
  const rankRow = row('cfg_heroMilitaryrank');

  // Logs a missing class but still returns undefined, so callers must handle both outcomes; `hero`
  // is the silent variant.
  function GetHeroData(id: Key) {
    const found = hero(id);
    if (!found) error(`获取职业表id:${id}数据为空`);
    return found;
  }

  function getModelData(id: Key) {
    const found = model(id);
    if (!found) error(`没有该模型数据${id}`);
    return found;
  }

  function getModelRes(id: Key) {
    const found = getModelData(id);
    // The check keeps the word "undefined" out of the path when the model is missing.
    return found && modelResRoot + found.url;
  }

  function getModelBodyPic(id: Key) {
    const picture = getModelData(id)?.bodyTextureUrl;
    return picture ? `hero_pics/${picture}` : undefined;
  }

  // An unknown monster gives undefined silently, while a known one without a valid `profession` is
  // logged by GetHeroData. Monster 9 with profession 1001, whose `model_id` is 5, gives model row
  // 5.
  function getModelItemByMonsterId(id: Key) {
    const found = monster(id);
    const profession = found && GetHeroData(found.profession);
    return profession && getModelData(profession.model_id);
  }

  return {
    GetHeroData,
    GetAllHeroMosterData: all('cfg_hero'),
    /** Returns the playable classes. */
    GetAllHeroData: once(() => new Map([...rows('cfg_hero')].filter(([, { id }]) => id < firstMonsterClass))),
    // Returns string keys, and unlike GetAllHeroData includes the ids from 1000 up.
    GetAllHeroId: () => [...rows('cfg_hero').keys()],
    getProfessionName: (id: Key) => hero(id)?.name ?? '',
    GetHeroHeadRes(id: Key) {
      const found = GetHeroData(id);
      const icon = found && getModelData(found.model_id)?.headicon;
      return icon ? `uiRes/headicon/${icon}` : undefined;
    },
    // Tries the icon of the class, then `name`, then the default picture; empty strings are passed
    // over too.
    getHeroClassIcon: (name?: string | null, id?: Key) =>
      `uiRes/common1/${hero(id)?.occupation_icon || name || 'cj_icon_tanke.png'}`,
    GetHeroModelRes(id: Key) {
      // Reads the model silently, unlike getModelRes; only a missing class is logged.
      const found = model(GetHeroData(id)?.model_id);
      return found && modelResRoot + found.url;
    },
    getHeroBodyPic(id: Key) {
      const found = GetHeroData(id);
      return found && getModelBodyPic(found.model_id);
    },
    getModelData,
    getModelRes,
    getModelBodyPic,
    getModelItemByMonsterId,
    getMonsterModelRes(id: Key) {
      const found = getModelItemByMonsterId(id);
      return found && modelResRoot + found.url;
    },
    getMonsterHeadIcon(id: Key) {
      const icon = getModelItemByMonsterId(id)?.headicon;
      // A missing icon gives an empty string here, whereas GetHeroHeadRes gives undefined.
      return icon ? `uiRes/headicon/${icon}` : '';
    },
    getMonsterBodyPic(id: Key) {
      const picture = getModelItemByMonsterId(id)?.bodyTextureUrl;
      return picture ? `hero_pics/${picture}` : undefined;
    },
    getMonster: monster,
    getMonsterName: field('cfg_monster', 'monstername'),

    /** Defaults to the player's rank. */
    GetRoleRankData: (rank?: Key) => rankRow(rank || currentRank()),
    /** Defaults to the player's rank. */
    getRankRes(rank?: Key) {
      // Rank 0 also means the player's own rank. The value is resolved first so that the log names
      // the rank actually looked up.
      const wanted = rank || currentRank();
      const found = rankRow(wanted);
      if (!found) error(`找不到军阶图标,rank=${wanted}`);
      return found && `uiRes/advanced/${found.icon}`;
    },
    getArmyRankItem: rankRow,
    getAllArmyRank: all('cfg_heroMilitaryrank'),

    GetRoleLvData: row('cfg_herolvl'),
    GetRoleRankLimit: field('cfg_herolvl', 'limit_exp'),
    GetRoleRankExp: field('cfg_herolvl', 'exp'),
    getRoleUnlockItem: row('cfg_roleunlock'),
    getHeroCreateItem: row('cfg_heroCreate'),
    getStrengThenItem: row('cfg_strengthen'),

    getAttrDataById: row('cfg_attribute'),
    getAttribute: all('cfg_attribute'),
    getAttrValType: field('cfg_attribute', 'display_rule'),
    getRoleAttr: row('cfg_attributedisplay'),
    /** Returns the attributes in one group of the role screen. */
    getRoleAttrByClass(group: number) {
      const shown = [...rows('cfg_attributedisplay').values()].filter((display) => display.group === group);
      // An attribute shares its id with its display row; ids without an attribute row are dropped,
      // and the display table's order is kept.
      return shown.flatMap(({ id }) => row('cfg_attribute')(id) ?? []);
    },

    getSkillItem: row('cfg_skillV2'),
    getSkillSkin: field('cfg_skillV2', 'icon'),
    getStateFight: row('cfg_stateNofight'),
  };
}
