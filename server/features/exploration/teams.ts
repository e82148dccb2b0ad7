/** Builds both sides of the exploration's fights. */

import { meanBy, partition, sumBy } from 'es-toolkit';
import { closestTo, isContender, rivalsOf } from '#server/features/duels/rivals';
import { totalPower } from '#server/features/heroes/attributes';
import { friendsOf } from '#server/features/social/relations';
import { fightWithWounds } from '#server/fights/fight';
import { attributeList, monsterFighters, playerFighters, withBonuses } from '#server/fights/fighters';
import type { Player } from '#server/game/Player';
import { attList2AttObj, rebased } from '#src/battle/rules/attributes';
import type { FighterData } from '#src/battle/rules/FighterConfig';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { ExplorationSetting, WishKind, wishOf } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { type Pt_WarHeroAtt, type Pt_war_command, skarnvel_pt } from '#src/proto';
import { type Card, cardRow, placeOf, runOf } from './Run';

const TEAM_SIZE = 5;
/** Bots offer their help to a player with fewer strong friends than this. */
const HELPERS = 3;
/** A friend with less than this share of the player's power rarely turns a fight. */
const STRONG = 0.8;
/** Monsters have this share of the team's mean defence. */
const MONSTER_DEFENCE = 0.5;
/** Teams of players last long, so they strike harder against each other. */
const FIERCENESS: readonly Pair[] = [[att.attack_add_rate, 7000]];

export const valuesOf = ({ heroatt }: Pt_WarHeroAtt): FighterData => attList2AttObj(heroatt.att_list);
export const fullHp = (fighter: Pt_WarHeroAtt): number => valuesOf(fighter).hp ?? 0;

const withValues = (fighter: Pt_WarHeroAtt, values: FighterData): Pt_WarHeroAtt => ({
  ...fighter,
  heroatt: { ...fighter.heroatt, att_list: attributeList({ ...valuesOf(fighter), ...values }) },
});

const wounded = (fighter: Pt_WarHeroAtt, share = 1): Pt_WarHeroAtt =>
  withValues(fighter, { now_hp: Math.ceil(share * fullHp(fighter)) });

const isStanding = (fighter: Pt_WarHeroAtt): boolean => (valuesOf(fighter).now_hp ?? 0) > 0;

/** Returns the player's heroes with the run's wishes and wounds. The leader comes last. */
export function explorers(player: Player): Pt_WarHeroAtt[] {
  const { wishes, health } = runOf(player);
  const granted = wishes.flatMap(({ choice_id, select_buff }) => wishOf(cardRow(player, choice_id), select_buff) ?? []);
  const bonuses = granted.filter(({ kind }) => kind === WishKind.attribute).map(({ id, rate }): Pair => [id, rate]);
  const skills = new Set(granted.filter(({ kind }) => kind === WishKind.skill).map(({ id }) => id));
  return playerFighters(player).map((hero) => ({
    ...wounded(withBonuses(hero, bonuses), health.get(placeOf(player, hero.heroatt.hid))),
    p_skill_items: [
      ...hero.p_skill_items,
      ...Array.from(skills, (cfg_skill_id) => skarnvel_pt.Pt_SkillItem.create({ cfg_skill_id, lvl: 1 })),
    ],
  }));
}

/**
 * Returns monsters that suit the player's team. Together they have the given rates of its HP and attack, shared out
 * as their rows compare. Defence is subtracted from each hit, so the team's mean defence is added to each attack.
 */
export function monstersFor(
  player: Player,
  entries: readonly (readonly number[])[] = [],
  rates: readonly Pair[] = [],
): Pt_WarHeroAtt[] {
  const team = playerFighters(player);
  const ids = entries.map(([id = 0]) => id);
  const monsters = monsterFighters(player.game, ids);
  const total = (side: readonly Pt_WarHeroAtt[], name: 'hp' | 'attack') =>
    sumBy(side, (one) => valuesOf(one)[name] ?? 0);
  const share = (monster: Pt_WarHeroAtt, name: 'hp' | 'attack'): number => {
    const rate = (rates.find(([id]) => id === att[name])?.[1] ?? WHOLE) / WHOLE;
    return (rate * total(team, name) * total([monster], name)) / total(monsters, name);
  };
  const teamDefence = meanBy(team, (hero) => valuesOf(hero).defendse ?? 0);
  const level = Math.max(...team.map(({ hero_lvl }) => hero_lvl));
  return monsters.map((monster) => {
    const hp = share(monster, 'hp');
    const attack = teamDefence + share(monster, 'attack');
    const defence = teamDefence * MONSTER_DEFENCE;
    const scaled = withValues(monster, rebased({ hp, now_hp: hp, attack, defendse: defence }));
    return { ...scaled, hero_lvl: level };
  });
}

export const rivalOn = (player: Player, { rival }: Card): Player | undefined =>
  rival === undefined ? undefined : player.world.playerById(rival);

/** Returns a card's enemies with their wounds, the fallen included. */
export function enemiesOn(player: Player, card: Card): Pt_WarHeroAtt[] {
  const { monster_id, inherit_attribute } = cardRow(player, card.id);
  const rival = rivalOn(player, card);
  if (!rival && !monster_id) return [];
  const enemies = rival ? playerFighters(rival, 2) : monstersFor(player, monster_id, inherit_attribute);
  return enemies.map((enemy, index) => wounded(enemy, card.health[index]));
}

/**
 * Returns the friends who can help, and bots of the player's strength if too few of them are strong. The weak ones come
 * last. Rivals on the cards don't help.
 */
export function helpersOf(player: Player): Player[] {
  const isFree = ({ id }: Player): boolean => !runOf(player).cards.some(({ rival }) => rival === id);
  const friends = friendsOf(player).filter(isContender).filter(isFree);
  const [strong, weak] = partition(friends, (friend) => totalPower(friend) >= STRONG * totalPower(player));
  const strangers = rivalsOf(player.world).filter((bot) => isFree(bot) && !friends.includes(bot));
  const standIns = closestTo(player, strangers, Math.max(0, HELPERS - strong.length));
  return [...strong, ...standIns, ...weak];
}

export function fightOn({ game }: Player, mapId: number | undefined, heroes: readonly Pt_WarHeroAtt[]) {
  const maxSeconds = game.tables.cfg_general.row(ExplorationSetting.fightSeconds)?.value;
  return fightWithWounds({ game, mapId: mapId ?? 0, heroes, maxSeconds });
}

/** Fights a card and keeps the wounds of both sides. A helper's heroes take the free places, and at least one. */
export function fightCard(player: Player, card: Card, helper?: Player): Pt_war_command {
  const arm = (side: readonly Pt_WarHeroAtt[]) =>
    side.map((fighter) => (card.rival === undefined ? fighter : withBonuses(fighter, FIERCENESS)));
  const fit = explorers(player).filter(isStanding);
  const own = arm(helper ? fit.slice(1 - TEAM_SIZE) : fit);
  const guests = arm(helper ? playerFighters(helper).slice(own.length - TEAM_SIZE) : []);
  const enemies = arm(enemiesOn(player, card));
  const heroes = [...guests, ...own, ...enemies.filter(isStanding)];
  const { report, health } = fightOn(player, cardRow(player, card.id).map_id, heroes);
  for (const hero of own) runOf(player).health.set(placeOf(player, hero.heroatt.hid), health.get(hero) ?? 0);
  card.health = enemies.map((enemy) => health.get(enemy) ?? 0);
  return report;
}
