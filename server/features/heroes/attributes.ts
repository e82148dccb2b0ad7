import { uniqBy } from 'es-toolkit';
import { militaryRank } from '#server/features/military/rank';
import type { Game } from '#server/game/Game';
import { teamChanged } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { stateOf } from '#server/game/stateOf';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import {
  type Draft,
  HeroMsg,
  LoginMsg,
  type Pt_AttList,
  type Pt_HeroAttList,
  type Pt_SkillItem,
  type Pt_WarHeroAtt,
} from '#src/proto';
import { type Hero, heroesOf } from './Hero';
import { fightingHeroes, positionOf } from './lineUp';
import { powerPerPoint } from './power';

/** Returns the attributes that a feature adds to a hero. */
type Source = (hero: Hero, player: Player) => readonly Pair[] | undefined;

const initialValues = stateOf(({ st }: Game): Pair[] =>
  [...st.getAttribute().values()].flatMap(({ id, initial }) => (initial ? [[id, initial] as const] : [])),
);

const sources: Source[] = [
  (_, { game }) => initialValues(game),
  ({ level }, { game }) => game.tables.cfg_herolvl.rowUpTo(level)?.attribute,
];

/** Registers a source of attributes. The feature must call `heroChanged` when its values change. */
export const addAttributes = (source: Source): void => void sources.push(source);

/** Returns the passive skills that a feature gives a hero. */
type SkillSource = (hero: Hero, player: Player) => readonly Draft<Pt_SkillItem>[];

const skillSources: SkillSource[] = [];

/** Registers a source of passive skills. */
export const addSkills = (source: SkillSource): void => void skillSources.push(source);

/** Each derived attribute with its components: base, growth per level and rate. */
export const derived = [
  [att.hp, att.base_hp, att.grow_hp, att.hp_add_rate],
  [att.attack, att.base_attack, att.grow_attack, att.attack_add_rate],
  [att.defendse, att.base_defense, att.grow_defense, att.defense_add_rate],
  [att.power, att.base_power, att.grow_power, att.power_add_rate],
  [att.hit, att.base_hit, 0, att.hit_add_rate],
  [att.dodge, att.base_dodge, 0, att.dodge_add_rate],
] as const;

/** An assistant has the attributes of its own class and the growth of its position. */
export function attributesOf(player: Player, hero: Hero): Map<number, number> {
  const values = new Map<number, number>();
  const value = (id: number) => values.get(id) ?? 0;
  const grown = positionOf(player, hero);
  const add = (pairs: readonly Pair[] = []): void => {
    for (const [id, amount] of pairs) values.set(id, value(id) + amount);
  };
  add(player.game.st.GetHeroData(hero.classId)?.attribute);
  for (const source of sources) add(source(grown, player));
  for (const [id, base, growth, rate] of derived) {
    values.set(id, value(id) + ((value(base) + value(growth) * grown.level) * (WHOLE + value(rate))) / WHOLE);
  }
  values.set(att.now_hp, value(att.hp));
  values.set(att.now_power, 0);
  return values;
}

export function attributeList(player: Player, hero: Hero): Pt_AttList[] {
  // The protocol only carries integers.
  return Array.from(attributesOf(player, hero), ([att_id, value]) => ({ att_id, att_value: Math.floor(value) }));
}

export const heroAttributes = (player: Player, hero: Hero): Pt_HeroAttList => ({
  hid: hero.id,
  hero_id: hero.classId,
  index_id: positionOf(player, hero).index,
  att_list: attributeList(player, hero),
});

export const powerOf = (values: ReadonlyMap<number, number>): number =>
  Math.round(powerPerPoint.reduce((sum, [id, factor]) => sum + (values.get(id) ?? 0) * factor, 0));

export const heroPower = (player: Player, hero: Hero): number => powerOf(attributesOf(player, hero));

export const totalPower = (player: Player): number =>
  fightingHeroes(player).reduce((sum, hero) => sum + heroPower(player, hero), 0);

/** Pushes the heroes' new attributes, then the total power once. Nothing is computed for bots and offline players. */
export function heroChanged(player: Player, ...heroes: readonly Hero[]): void {
  if (!player.isOnline) return;
  for (const hero of heroes)
    player.push(HeroMsg.RolesAttrValuesProto, { hero_att_list: [heroAttributes(player, hero)] });
  player.push(LoginMsg.powerChanged, { fighting: totalPower(player) });
  teamChanged.happen(player);
}

/** Call it after a change that affects all of the player's heroes. */
export const everybodyChanged = (player: Player): void => heroChanged(player, ...heroesOf(player));

const skillItems = (ids: readonly number[] = []) => ids.map((cfg_skill_id) => ({ cfg_skill_id, lvl: 1 }));

/** Returns a hero as a unit of a fight. */
export function warHero(player: Player, hero: Hero): Draft<Pt_WarHeroAtt> {
  const { skill_initi, skill_passive } = player.game.st.GetHeroData(hero.classId) ?? {};
  const grown = positionOf(player, hero);
  return {
    heroatt: heroAttributes(player, hero),
    camp_type: 1,
    hero_lvl: grown.level,
    fightPower: heroPower(player, hero),
    rank_grade: militaryRank(player),
    skill_items: skillItems(skill_initi),
    p_skill_items: uniqBy(
      [...skillItems(skill_passive), ...skillSources.flatMap((source) => source(grown, player))],
      ({ cfg_skill_id }) => cfg_skill_id,
    ),
  };
}

/** Returns the fighting team, with its leader last. */
export const warHeroes = (player: Player): Draft<Pt_WarHeroAtt>[] =>
  fightingHeroes(player)
    .map((hero) => warHero(player, hero))
    .reverse();
