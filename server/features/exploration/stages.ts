/** The requests of the run. A card is paid for once; what it leaves to pick is kept until the player has picked. */

import { sumBy } from 'es-toolkit';
import { pay } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { lookOf } from '#server/features/duels/duel';
import { tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { powerOf, totalPower } from '#server/features/heroes/attributes';
import { fightingHeroes } from '#server/features/heroes/lineUp';
import { playerOf } from '#server/features/social/relations';
import { isWon } from '#server/fights/fight';
import { playerFighters } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { EXPLORATION_FUNCTION, isFightCard, SkarnvelChoiceType, wishOf } from '#src/config/exploration';
import { nextGameDay } from '#src/config/gameDay';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { ExploreMsg, type Pt_Goods, type Pt_WarHeroAtt } from '#src/proto';
import {
  type Card,
  cardOf,
  cardRow,
  deal,
  demandEnergy,
  drawCard,
  finishStage,
  hasEarnedAward,
  heal,
  isFinished,
  type Pending,
  pushEnergy,
  runOf,
  spendEnergy,
} from './Run';
import { enemiesOn, explorers, fightCard, fullHp, helpersOf, rivalOn, valuesOf } from './teams';

const { PVE, PVP, WISH, CURE, AWARD_BOX, BRIBE, GO_BACK, HELP, QUIT } = SkarnvelChoiceType;

interface Visit {
  /** When the run that the player is looking at ends; 0 while the player is not in one. */
  until: number;
  /** The page that shows the run. */
  page?: string | undefined;
}

/**
 * The stage request sets the time, and the home request of the patrol clears it. A time other than
 * 0 therefore means that the player opened the run after last asking for the patrol's page.
 */
export const visitOf = keptState('exploration.visit', (_: Player): Visit => ({ until: 0 }));

/** The players whose help the last list of a stage has offered. */
const offeredOf = keptState('exploration.helpers', (_: Player) => ({ helpers: [] as Player[] }));

export const goodsMessage = (goods: readonly Pair[]): Pt_Goods[] => goods.map(([base_id, num]) => ({ base_id, num }));

// ── The stage ──

const hpLeft = (fighter: Pt_WarHeroAtt): number => valuesOf(fighter).now_hp ?? 0;

/**
 * The team arrives with its leader last, as fights need it, and is turned round so that the client
 * gets the leader first. The HP comes from the wounded values, so a fallen hero is listed with 0.
 */
const heroesMessage = (team: readonly Pt_WarHeroAtt[]) =>
  team.toReversed().map((hero) => ({
    id: hero.heroatt.hid,
    hero_id: hero.heroatt.hero_id,
    hero_now_hp: hpLeft(hero),
    hero_hp: fullHp(hero),
  }));

function rivalMessage(rival: Player | undefined) {
  if (!rival) return { pvp_combat_power: 0, pvp_role_list: [] };
  // Reversing the fighters puts them in the order of fightingHeroes, so that one index finds the
  // same hero in both lists. If the two ever differed in length or order, heroes would show the
  // wrong skills or the lookup would fail.
  const fighters = playerFighters(rival).toReversed();
  const pvp_role_list = fightingHeroes(rival).map(({ classId, name }, index) => {
    const { skill_items, p_skill_items } = fighters[index]!;
    const skill_list = [...skill_items, ...p_skill_items].map(({ cfg_skill_id, lvl }) => ({
      id: cfg_skill_id,
      lv: lvl,
    }));
    return { pvp_hero_id: classId, pvp_hero_name: name, skill_list };
  });
  return { pvp_combat_power: totalPower(rival), pvp_role_list };
}

function cardMessage(player: Player, card: Card) {
  // The fallen are included here, so the total stays the same while the HP left shrinks from fight
  // to fight. A card without enemies gives 0 for both.
  const enemies = enemiesOn(player, card);
  return {
    choice_id: card.id,
    now_hp: sumBy(enemies, hpLeft),
    total_hp: sumBy(enemies, fullHp),
    use_cure_times: card.cures,
    ...rivalMessage(rivalOn(player, card)),
  };
}

function helpsLeft(player: Player): number {
  const rows = [...player.game.tables.cfg_instanceRougelikeChoice.rows.values()];
  // The limit is taken from the first row that has one and counts for the whole run, not for a
  // single card. Without such a row it is 0, and no help can be had.
  return (rows.find(({ help_times }) => help_times)?.help_times ?? 0) - runOf(player).helpsUsed;
}

/** Slightly less than the player's power, since fighters have whole attributes. */
const teamPower = (team: readonly Pt_WarHeroAtt[]): number =>
  sumBy(team, ({ heroatt }) => powerOf(new Map(heroatt.att_list.map(({ att_id, att_value }) => [att_id, att_value]))));

/** Returns how much power the run's wishes add to the team. */
const powerOfWishes = (player: Player, team: readonly Pt_WarHeroAtt[]): number =>
  teamPower(team) - teamPower(playerFighters(player));

handle(ExploreMsg.stage, (player) => {
  if (!isFunctionOpen(player, EXPLORATION_FUNCTION)) refuse(Code.notOpen);
  const now = player.game.now();
  const visit = visitOf(player);
  // A run that ended while the player was looking at it is reported once. The next line then sets
  // the time to 0, so the following request reports no reset and starts a new visit, which lasts
  // until the next game day.
  const is_reset = visit.until > 0 && now >= visit.until;
  visit.until = is_reset ? 0 : nextGameDay(now);
  visit.page = player.client?.page;
  const run = runOf(player);
  if (!run.isEntered) pushEnergy(player);
  run.isEntered = true;
  deal(player);
  const team = explorers(player);
  const helpers = helpersOf(player);
  // Kept because fightWithFriend accepts only helpers from this list, whoever else the request may
  // name.
  offeredOf(player).helpers = helpers;
  // A card that was taken but not finished is the only one shown, so the player can't leave it for
  // another.
  const cards = run.pending ? [cardOf(player, run.pending.card)] : run.cards;
  return {
    choice_info: cards.map((card) => cardMessage(player, card)),
    hero_info_list: heroesMessage(team),
    cur_id: isFinished(player) ? 0 : run.stage,
    fighting: totalPower(player) + powerOfWishes(player, team),
    goods_list: goodsMessage(run.goods),
    help_list: helpers.map((helper) => ({
      friend_name: helper.nickname,
      friend_role_id: helper.id,
      hero_list: fightingHeroes(helper).map(({ classId }) => classId),
      combat_power: totalPower(helper),
    })),
    leave_help_times: helpsLeft(player),
    is_reset,
  };
});

/** A new page starts in the city, from where the player has to find the card again. */
login.on((player) => {
  const visit = visitOf(player);
  const page = player.client?.page;
  // The same page means that only the connection was renewed, and the client still shows the run.
  // Without a visit or a pending card there is nothing to go back to.
  if (!visit.until || visit.page === page || !runOf(player).pending) return;
  // Remembering the new page keeps a further login from it from repeating the message.
  visit.page = page;
  tellEnding(player, '你在废土探索中选的卡牌还没有结束，返回探索即可免费继续。');
});

handle(ExploreMsg.buffs, (player) => ({ buff_list: runOf(player).wishes }));

// ── Cards ──

handle(ExploreMsg.replaceCard, (player, { choice_id }) => {
  const run = runOf(player);
  const old = cardOf(player, choice_id);
  if (isFightCard(cardRow(player, choice_id).group)) refuse(Code.badRequest);
  // A pending card and an empty draw are refused alike, before anything in the run has changed.
  const card = (!run.pending && drawCard(player)) || refuse(Code.noOtherCard);
  // The client keeps the count of used cures on a refreshed card.
  card.cures = old.cures;
  // The new card takes the old one's place, so the order of the others stays as the client shows
  // it.
  run.cards[run.cards.indexOf(old)] = card;
  const { pvp_combat_power, pvp_role_list } = rivalMessage(rivalOn(player, card));
  return { option_id: card.id, combat_power: pvp_combat_power, pvp_role_list };
});

function gather(player: Player, goods: readonly Pair[]): void {
  giveItems(player, goods);
  const run = runOf(player);
  // The goods are already in the bag; this sum is what the stage request lists as the run's yield.
  run.goods = sumPairs([...run.goods, ...goods]);
}

/** Returns what the client needs to replay a fight. */
function replayOf(player: Player, { card, report }: Pending) {
  const rival = rivalOn(player, cardOf(player, card));
  const role_hero_data = (rival ? lookOf(rival) : []).map(({ title_id: _, ...hero }) => hero);
  return { war_command: report ?? null, role_hero_data };
}

function resultOf(player: Player, pending: Pending) {
  // Only a wish is left pending without a report, because takeCard fights every other card that it
  // keeps.
  if (!pending.report) return { event_result: WISH };
  const replay = replayOf(player, pending);
  return { event_result: replay.role_hero_data.length > 0 ? PVP : PVE, ...replay };
}

function cure(player: Player, card: Card): void {
  const { power_cost, cure_scale = 0, cure_times = 1 } = cardRow(player, card.id);
  const run = runOf(player);
  // A hero without an entry counts as unhurt, so an empty map is refused too. This comes before
  // the energy is spent, so a useless cure costs nothing.
  if ([...run.health.values()].every((share) => share === 1)) refuse(Code.allHealthy);
  spendEnergy(player, power_cost);
  heal(player, (share) => share + cure_scale / WHOLE);
  card.cures++;
  // A cure does not finish the stage. The card stays until its uses are spent: with cure_times 2,
  // the first use leaves it at 1 and the second removes it.
  if (card.cures >= cure_times) run.cards = run.cards.filter((other) => other !== card);
}

/** Taking the pending card again costs nothing and gives the same reply, so that a reload loses nothing. */
handle(ExploreMsg.takeCard, (player, { choice_id }) => {
  const run = runOf(player);
  const card = cardOf(player, choice_id);
  if (run.pending) return run.pending.card === choice_id ? resultOf(player, run.pending) : refuse(Code.cardGone);
  const { group, power_cost, box_award = [] } = cardRow(player, choice_id);
  // Every group has to pass this check, but the energy is spent in the branches below. A help card
  // spends nothing here, since fightWithFriend charges for it.
  demandEnergy(player, power_cost);
  if (group === WISH || isFightCard(group)) {
    spendEnergy(player, power_cost);
    // The fight is decided here and its report kept, so the client only replays it and asking
    // again can't change the outcome.
    run.pending = { card: choice_id, ...(group !== WISH && { report: fightCard(player, card) }) };
    return resultOf(player, run.pending);
  }
  if (group === CURE) {
    cure(player, card);
  } else if (group === AWARD_BOX) {
    gather(player, box_award);
    spendEnergy(player, power_cost);
    finishStage(player);
  } else if (group === HELP && helpsLeft(player) <= 0) {
    refuse(Code.noTriesLeft);
  }
  return { event_result: group, hero_info_list: heroesMessage(explorers(player)) };
});

handle(ExploreMsg.wish, (player, { choice_id, select_buff }) => {
  const run = runOf(player);
  if (run.pending?.card !== choice_id) refuse(Code.cardGone);
  if (!wishOf(cardRow(player, choice_id), select_buff)) refuse(Code.badRequest);
  // The wish is stored by its card and choice, and explorers looks up its effect whenever it
  // builds the team, so it counts from the next fight on.
  run.wishes.push({ choice_id, select_buff });
  finishStage(player);
});

// ── After a fight ──

handle(ExploreMsg.claimReward, (player, { cur_id, type_id }) => {
  const { pending, stage } = runOf(player);
  // Comparing the stage stops a late or repeated claim from taking the award of a later card.
  if (!pending || Number(cur_id) !== stage) refuse(Code.cardGone);
  if (!hasEarnedAward(pending)) refuse(Code.badRequest);
  // The player gets one entry of the award, chosen by its item, with the amount from the table. An
  // unknown item is refused before anything is given.
  const award = cardRow(player, pending.card).victory_award?.find(([item]) => item === type_id);
  gather(player, [award ?? refuse(Code.badRequest)]);
  finishStage(player);
});

function defeatOf(player: Player): Pending {
  const { pending } = runOf(player);
  return pending?.report && !isWon(pending.report) ? pending : refuse(Code.cardGone);
}

/** After a bribe only the bribe is offered, and it is not charged again. */
function waysOn(player: Player, { card, isBribed }: Pending): number[] {
  // The ways on are rows of the same table as the cards, so each id has its own group and costs.
  return (cardRow(player, card).fail_choice_fixed ?? []).filter((id) => {
    const { group } = cardRow(player, id);
    return isBribed ? group === BRIBE : group !== HELP || helpsLeft(player) > 0;
  });
}

handle(ExploreMsg.waysOn, (player, { choice_id }) => {
  const defeat = defeatOf(player);
  if (defeat.card !== choice_id) refuse(Code.cardGone);
  return { choice_ids: waysOn(player, defeat) };
});

handle(ExploreMsg.chooseWayOn, (player, { choice_id }) => {
  const defeat = defeatOf(player);
  if (!waysOn(player, defeat).includes(choice_id)) refuse(Code.badRequest);
  const { group, gold_cost = [], cure_scale = 0 } = cardRow(player, choice_id);
  if (group === BRIBE) {
    // The payment comes first, so a refused one leaves the defeat without a bribe.
    if (!defeat.isBribed) pay(player, gold_cost);
    defeat.isBribed = true;
    return;
  }
  if (group !== GO_BACK && group !== QUIT) refuse(Code.badRequest);
  // This raises weak heroes to a minimum and lowers nobody. If cure_scale is half of WHOLE, a
  // share of 0.2 becomes 0.5 and one of 0.8 stays.
  heal(player, (share) => Math.max(share, cure_scale / WHOLE));
  // Quitting finishes the stage, while going back only releases the card. It can then be taken
  // again for its energy, and its enemies keep their wounds.
  if (group === QUIT) finishStage(player);
  else runOf(player).pending = undefined;
});

/** Follows a defeat, or a help card, whose energy is taken only now. */
handle(ExploreMsg.fightWithFriend, (player, { cur_id, choice_id, friend_role_id }) => {
  const run = runOf(player);
  const card = cardOf(player, choice_id);
  const { group, power_cost } = cardRow(player, choice_id);
  // After a defeat the request names the lost card itself, not the help entry among the ways on.
  // Without a pending card it must name a help card.
  const isOffered = run.pending ? defeatOf(player).card === choice_id && !run.pending.isBribed : group === HELP;
  if (cur_id !== run.stage || !isOffered) refuse(Code.cardGone);
  if (helpsLeft(player) <= 0) refuse(Code.noTriesLeft);
  const helper = playerOf(player, friend_role_id);
  if (helper.id === card.rival) refuse(Code.badRequest);
  if (!offeredOf(player).helpers.includes(helper)) refuse(Code.noSuchPlayer);
  // A lost card was paid for when it was taken, so only a help card costs energy here.
  if (!run.pending) spendEnergy(player, power_cost);
  run.helpsUsed++;
  // The new report replaces the lost one, so the award or the ways on now depend on this fight.
  // The enemies start with the wounds of the last one.
  run.pending = { card: choice_id, report: fightCard(player, card, helper) };
  return replayOf(player, run.pending);
});
