/** Talents: a tree for every hero, and stones, conditions and effects for some of them. */

import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { addAttributes, addSkills, heroChanged } from '#server/features/heroes/attributes';
import { type Hero, heroesOf, heroOf } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { type Id, TalentMsg } from '#src/proto';
import {
  freePoints,
  gradeRow,
  learned,
  spentPoints,
  talentAttributes,
  talentMessage,
  talentRow,
  talentSkills,
  talentsOf,
  wornStones,
} from './HeroTalents';
import { countOf, dropSome, putBack, stoneBagMessage, stoneInBag, stoneRow, takeOut } from './StoneBag';

/** Column `talent_type` of cfg_talent. */
const type = { condition: 1, effect: 2 };
/** The kind of stone that fits each type of talent. */
const stoneTypes: Readonly<Record<number, number>> = { 3: 1, 4: 2 };
/** Items that pay for a reset. The one that expires is used first. */
const tickets = [20_103, 20_093] as const;

// Both read the hero's talents at the time of the call, so the handlers below change that state
// first and call heroChanged afterwards.
addAttributes((hero, player) => talentAttributes(player, hero));
addSkills((hero, player) => talentSkills(player, hero));

handle(TalentMsg.list, (player) => ({ talent_info: heroesOf(player).map((hero) => talentMessage(player, hero)) }));
handle(TalentMsg.stoneBag, stoneBagMessage);

handle(TalentMsg.learn, (player, { hero_id, talent_id }) => {
  const hero = heroOf(player, hero_id);
  // Called only for its refusal of a talent that is not in the tree of the hero's class.
  talentRow(player, hero, talent_id);
  const talents = talentsOf(hero);
  const { level } = talents.get(talent_id) ?? { level: 0 };
  // The row of the next level holds the price and the conditions. For talent 12 at level 2 that is
  // row 1203, and if there is no such row, the talent is at its highest level.
  const {
    cost = 0,
    front_talent,
    total_points = 0,
  } = gradeRow(player, talent_id, level + 1) ?? refuse(Code.highestLevel);
  // The pair names another talent and the level it must have reached. Without a pair, before is 0
  // and the check is skipped.
  const [before = 0, needed = 0] = front_talent ?? [];
  if (before && (talents.get(before)?.level ?? 0) < needed) refuse(Code.notOpen);
  // Points spent across the hero's whole tree open a talent. This matters only for its first
  // level, not for raising it later.
  if (level === 0 && spentPoints(player, hero) < total_points) refuse(Code.notOpen);
  // A hero of level 30 that has spent 28 points has 2 left, so a level that costs 3 is refused.
  if (freePoints(player, hero) < cost) refuse(Code.notEnoughPoints);
  // The entry is replaced by a copy with a higher level. Spreading the old one keeps its stone,
  // condition and effect.
  talents.set(talent_id, { ...talents.get(talent_id), level: level + 1 });
  heroChanged(player, hero);
  did(player, Deed.talent);
});

handle(TalentMsg.reset, (player, { hero_id }) => {
  const hero = heroOf(player, hero_id);
  if (talentsOf(hero).size === 0) refuse(Code.noTalents);
  // If the player holds neither ticket, the second is chosen, and takeItems below has to deal with
  // the lack of it.
  const ticket = tickets.find((kind) => bagOf(player).count(kind) > 0) ?? tickets[1];
  takeItems(player, [[ticket, 1]]);
  // Stones must go back before the talents are cleared, since they are found through those talents
  // and would otherwise be lost.
  putBack(player, ...wornStones(hero));
  talentsOf(hero).clear();
  heroChanged(player, hero);
  // Nothing is spent any more, so this equals the hero's level.
  return { talent_point: freePoints(player, hero) };
});

/** Returns a hero's talent, and refuses if its level is too low for a stone or a choice. */
function openTalent(player: Player, heroId: Id, talentId: number) {
  const hero = heroOf(player, heroId);
  const row = talentRow(player, hero, talentId);
  const talent = learned(hero, talentId);
  // A row without this level allows neither stone nor choice, because no level reaches infinity.
  if (talent.level < (row.inlaid ?? Number.POSITIVE_INFINITY)) refuse(Code.notOpen);
  return { hero, row, talent };
}

handle(TalentMsg.insertStone, (player, { hero_id, talent_id, gemstone_id }) => {
  const { hero, row, talent } = openTalent(player, hero_id, talent_id);
  const stone = stoneInBag(player, gemstone_id);
  const { stone_type, career_limit } = stoneRow(player, stone.kind);
  // A talent of type 3 takes stones of type 1, and one of type 4 takes stones of type 2.
  if (stone_type !== stoneTypes[row.talent_type]) refuse(Code.badRequest);
  if (career_limit && career_limit !== hero.classId) refuse(Code.badRequest);
  // The talent's own stone counts as well, so it can't be exchanged for another of the same kind.
  if (wornStones(hero).some(({ kind }) => kind === stone.kind)) refuse(Code.stoneWorn);
  // All checks are over by now. The new stone leaves the bag, the old one returns to it, and only
  // then is the reference overwritten, so each stone is in one place.
  takeOut(player, stone);
  if (talent.stone) putBack(player, talent.stone);
  talent.stone = stone;
  heroChanged(player, hero);
});

handle(TalentMsg.takeOutStone, (player, { hero_id, talent_id }) => {
  const hero = heroOf(player, hero_id);
  // Being learned is enough here. The level needed for inserting a stone is not asked for again.
  const talent = learned(hero, talent_id);
  if (!talent.stone) return refuse(Code.noSuchItem);
  putBack(player, talent.stone);
  talent.stone = undefined;
  heroChanged(player, hero);
});

handle(TalentMsg.setTriggerCondition, (player, { hero_id, talent_id, trigger_type }) => {
  const { hero, row, talent } = openTalent(player, hero_id, talent_id);
  const { trigger_types = [] } = gradeRow(player, talent_id, talent.level) ?? {};
  // Choices count from 1, so choice 2 reads the entry at index 1. That entry is the offset that
  // talentSkills adds to an effect's id: effect 5000 with offset 3 gives skill 5003.
  if (row.talent_type !== type.condition || !trigger_types[trigger_type - 1]) refuse(Code.badRequest);
  talent.condition = trigger_type;
  heroChanged(player, hero);
});

const hasEffect = (hero: Hero, skill: number): boolean =>
  [...talentsOf(hero).values()].some(({ effect }) => effect === skill);

handle(TalentMsg.setTriggerSkill, (player, { hero_id, talent_id, trigger_effect }) => {
  const { hero, row, talent } = openTalent(player, hero_id, talent_id);
  const { skill_id = [] } = gradeRow(player, talent_id, talent.level) ?? {};
  if (row.talent_type !== type.effect || !skill_id.includes(trigger_effect)) refuse(Code.badRequest);
  // A hero can have an effect in one talent only. Choosing the current effect of this same talent
  // again is refused too.
  if (hasEffect(hero, trigger_effect)) refuse(Code.badRequest);
  talent.effect = trigger_effect;
  heroChanged(player, hero);
});

/** One stone of each kind stays. */
handle(TalentMsg.decompose, (player, { decompose_list }) => {
  if (decompose_list.length === 0) refuse(Code.noStoneChosen);
  // Amounts are summed by kind before the check. Of 5 stones, two entries of 3 would each pass
  // alone, but together they ask for 6.
  const chosen = sumPairs(decompose_list.map(({ base_id, num }) => [base_id, num] as const));
  for (const [kind, count] of chosen) if (count >= countOf(player, kind)) refuse(Code.badRequest);
  const gains = chosen.flatMap(([kind, count]) => {
    // A kind without a yield gives nothing, yet its stones are removed all the same.
    const [currency, amount] = stoneRow(player, kind).decompose ?? [0, 0];
    return currency ? [[currency, amount * count] as const] : [];
  });
  // The gains are handed over first, so a refusal there leaves the stones in the bag.
  giveItems(player, sumPairs(gains));
  for (const [kind, count] of chosen) dropSome(player, kind, count);
  return stoneBagMessage(player);
});
