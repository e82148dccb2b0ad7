/** The research centre. Its technologies make heroes stronger as long as their player is in a guild. */

import { amountOf, Currency, pay } from '#server/features/assets';
import { addAttributes, heroChanged } from '#server/features/heroes/attributes';
import { type Hero, heroesOf, heroOf } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { GuildSkillMsg } from '#src/proto';
import { type Guild, guildOf, membership, onMembership } from './Guild';

/**
 * Levels belong to the hero and not to the guild, so they outlast leaving it. A technology without
 * an entry is at level 0.
 */
const levelsOf = keptState('guild.levels', (_: Hero) => new Map<number, number>());

/**
 * The key joins both numbers: technology 12 at level 3 is row 1203. Levels have to stay below 100,
 * or they would run into the next technology's rows.
 */
const levelRow = ({ game }: Player, technology: number, level: number) =>
  game.st.getGuildTechnologyAttr(technology * 100 + level);

/** Each level of the centre unlocks one technology. */
const technologiesOf = ({ world: { game }, centreLevel }: Guild) =>
  [...game.tables.cfg_sectTechnology.rows.values()]
    .filter(({ id }) => id <= centreLevel)
    .flatMap(({ id, techlogy_id }) => techlogy_id.slice(-1).map((skill_id) => ({ skill_id, build_lv: id })));

export const skillLists = (player: Player, guild: Guild) =>
  heroesOf(player).map((hero) => ({
    hero_id: hero.id,
    skill_list: technologiesOf(guild).map((technology) => ({
      ...technology,
      skill_lv: levelsOf(hero).get(technology.skill_id) ?? 0,
    })),
  }));

addAttributes((hero, player) => {
  // Outside a guild the levels stay stored but add nothing.
  if (!guildOf(player)) return undefined;
  // Every trained level counts, whether or not the present guild's centre has unlocked that
  // technology; the centre only limits what can be trained further.
  return Array.from(levelsOf(hero), ([technology, level]): readonly Pair[] => {
    const first = technology * 100;
    return player.game.tables.cfg_sectTechnologyAtt.rowUpTo(first + level, first)?.attribute ?? [];
  }).flat();
});

// Joining or leaving switches the bonus above on or off, so the heroes that have trained must be
// worked out again. The others are left alone, as nothing changes for them.
onMembership((player) => {
  const trained = heroesOf(player).filter((hero) => levelsOf(hero).size > 0);
  if (trained.length > 0) heroChanged(player, ...trained);
});

handle(GuildSkillMsg.list, (player) => {
  const { guild } = membership(player);
  return {
    hero_skill_list: skillLists(player, guild),
    build_lv: guild.centreLevel,
    hall_lv: guild.level,
    my_contribute: amountOf(player, Currency.contribution),
    funds: guild.funds,
  };
});

handle(GuildSkillMsg.upgrade, (player, { hero_id, skill_id }) => {
  const { guild } = membership(player);
  const hero = heroOf(player, hero_id);
  if (!technologiesOf(guild).some((technology) => technology.skill_id === skill_id)) refuse(Code.notOpen);
  const level = levelsOf(hero).get(skill_id) ?? 0;
  // The row of the present level holds the price of the next one: going from 3 to 4 is paid by row
  // 3, while row 4 merely has to exist.
  const { contribution_cost = [], gold_cost = [] } = levelRow(player, skill_id, level) ?? {};
  // This must come before pay, so that a hero at the highest level is not charged.
  if (!levelRow(player, skill_id, level + 1)) refuse(Code.highestLevel);
  pay(player, [...contribution_cost, ...gold_cost]);
  levelsOf(hero).set(skill_id, level + 1);
  did(player, Deed.guildResearch);
  // The new level has to be stored before this, because the attributes are computed from levelsOf.
  heroChanged(player, hero);
  return { skill_lv: level + 1, my_contribute: amountOf(player, Currency.contribution) };
});
