/** What the client is told of a hero's equipment. */
import { attributeList, heroPower } from '#server/features/heroes/attributes';
import type { Hero } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import type { Draft, Pt_EquipList, Pt_HeroEquipScore } from '#src/proto';
import { wornScore } from './better';
import { refineSkills, scoreOf, superiorOf } from './pieces';
import { superiorCount, wornBy } from './worn';

/** Returns the strengthening level of a slot, which is sent with the worn piece. */
type PlaceLevel = (player: Player, hero: Hero, place: number) => number;
let placeLevel: PlaceLevel = () => 0;
/** Set by the strengthening feature. `levels` returns a slot's row id in cfg_itemequipstrengthen. */
export const setPlaceLevels = (levels: PlaceLevel): void => {
  placeLevel = levels;
};

function wornList(player: Player, hero: Hero): Draft<Pt_EquipList>[] {
  const { st } = player.game;
  return Array.from(wornBy(player, hero), ([pos, piece]) => ({
    id: piece.id,
    item_id: piece.kind,
    strg_num: placeLevel(player, hero, pos),
    pos,
    att_list: superiorOf(st, piece).map(([att_id, att_value]) => ({ att_id, att_value })),
    score: wornScore(player, hero, pos, piece),
    own_score: scoreOf(player.game, piece),
    valid_time: piece.until,
    refine_attr: (piece.refined ?? []).map(([attr_id, attr_val]) => ({ attr_id, attr_val })),
    skill_list: refineSkills(st, piece),
  }));
}

/** Returns everything that the equipment page shows of a hero. */
export const panelOf = (player: Player, hero: Hero) => ({
  heropanel: { power: heroPower(player, hero) },
  att_list: attributeList(player, hero),
  equip_list: wornList(player, hero),
  highatt_num: superiorCount(player, hero),
});

export const scoresOf = (player: Player, hero: Hero): Draft<Pt_HeroEquipScore> => ({
  hid: hero.id,
  index: hero.index,
  cur_equip_score: Array.from(wornBy(player, hero), ([pos, piece]) => ({
    pos,
    score: wornScore(player, hero, pos, piece),
  })),
});
