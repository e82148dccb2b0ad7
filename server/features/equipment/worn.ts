import type { Stack } from '#server/features/bag/Store';
import { addAttributes, addSkills, attributeList, heroPower } from '#server/features/heroes/attributes';
import { type Hero, heroesOf } from '#server/features/heroes/Hero';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';
import type { Draft, Id, Pt_EquipList, Pt_HeroEquipScore } from '#src/proto';
import { attributesOfPiece, isOver, refineSkills, scoreOf, superiorOf } from './pieces';

/** Worn pieces by hero, then by slot. */
const clothesOf = keptState('equipment.clothes', (_: Player) => new Map<number, Map<number, Stack>>());

/** Returns a hero's worn pieces by slot. */
export function wornBy(player: Player, { id }: Hero): Map<number, Stack> {
  const clothes = clothesOf(player);
  const worn = clothes.get(id) ?? new Map<number, Stack>();
  clothes.set(id, worn);
  return worn;
}

/** Returns the hero who wears a piece. */
export const wearerOf = (player: Player, id: Id): Hero | undefined =>
  heroesOf(player).find((hero) => [...wornBy(player, hero).values()].some((piece) => piece.id === id));

export const wornPiece = (player: Player, id: Id): Stack | undefined =>
  heroesOf(player)
    .flatMap((hero) => [...wornBy(player, hero).values()])
    .find((piece) => piece.id === id);

const superiorCount = (player: Player, hero: Hero): number =>
  [...wornBy(player, hero).values()].reduce((sum, piece) => sum + superiorOf(player.game.st, piece).length, 0);

/** Returns the worn pieces whose rent has not run out. */
const piecesInUse = (player: Player, hero: Hero): Stack[] =>
  [...wornBy(player, hero).values()].filter((piece) => !isOver(player.game, piece));

addSkills((hero, player) =>
  piecesInUse(player, hero)
    .flatMap(({ kind }) => player.game.st.getEquipItem(kind)?.equip_skill ?? [])
    .map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1 })),
);

addAttributes((hero, player): Pair[] => {
  const { st } = player.game;
  const pieces = piecesInUse(player, hero).flatMap((piece) => attributesOfPiece(st, piece));
  const { attribute_high = [] } = st.getSuperMasterItem(superiorCount(player, hero)) ?? {};
  return [...pieces, ...attribute_high];
});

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
    score: scoreOf(player.game, piece),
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
  cur_equip_score: Array.from(wornBy(player, hero), ([pos, piece]) => ({ pos, score: scoreOf(player.game, piece) })),
});
