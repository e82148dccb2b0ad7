/** The bonfire feast in the guild camp. It runs all day in rounds, each with a quiz and a roll. */

import { Currency, pay } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { giveExperience } from '#server/features/heroes/experience';
import { giveOrMail, mailUnclaimed } from '#server/features/mails';
import { dailyState } from '#server/game/dailyCount';
import type { Game } from '#server/game/Game';
import { handle } from '#server/game/handlers';
import { Deed, did, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { nextGameDay } from '#src/config/gameDay';
import { ANSWERS_TO_ROLL, campCheer } from '#src/config/guildCamp';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { GuildCampMsg } from '#src/proto';
import { campers, campRow, experienceRow, hostOf, isInCamp, matesInCamp } from './camp';
import { type Guild, guildOf, membership } from './Guild';

/** Seconds from the start of a round to the end of its quiz, the end of its feast, and the next round. */
export const Schedule = { quiz: 250, feast: 300, round: 320 } as const;
/** Seconds at the feast that bring experience each day. */
const DAILY_SECONDS = 600;
/** The roll goes from 1 to 100, and gives its award once more for each of these that it reaches. */
const HIGH_ROLLS = [50, 90];
/** A prime step through the library, so that neighbours on one topic are not asked in a row. */
const QUESTION_STEP = 7;

const today = dailyState('guild.feast', () => ({
  seconds: 0,
  exp: 0,
  hasEaten: false,
  hasCheered: false,
  hasRolled: false,
}));

/** Returns the part of the schedule that runs now. `question` counts from 1 and is 0 after the quiz. */
function phaseOf({ seconds, tables }: Game) {
  const count = tables.cfg_sectCamp.row(1)?.question_quantity ?? 1;
  const passed = seconds % Schedule.round;
  const perQuestion = Math.ceil(Schedule.quiz / count);
  return {
    round: Math.floor(seconds / Schedule.round),
    isOn: passed < Schedule.feast,
    question: passed < Schedule.quiz ? 1 + Math.floor(passed / perQuestion) : 0,
    secondsToAnswer: perQuestion - (passed % perQuestion),
    count,
  };
}

const newVisit = (round: number) => ({
  round,
  seconds: 0,
  exp: 0,
  right: 0,
  answers: new Map<number, number>(),
  /** Whether the player has earned the day's roll and not used it yet. */
  mayRoll: false,
});
const lastVisitOf = stateOf((_: Player) => ({ visit: newVisit(0) }));

/** What the player has done and gained in the current round. */
function visitOf(player: Player) {
  const last = lastVisitOf(player);
  const { round } = phaseOf(player.game);
  if (last.visit.round !== round) last.visit = newVisit(round);
  return last.visit;
}

/** Returns the guild of a player who is at a running feast, and refuses any other. */
function feastOf(player: Player): Guild {
  const guild = hostOf(player);
  if (!phaseOf(player.game).isOn) refuse(Code.noFeast);
  return guild;
}

/** For rewards that cannot be asked for again, so a full bag must not refuse them. */
function giveAward(player: Player, items: readonly Pair[]): void {
  giveOrMail(player, { items }, '篝火盛宴奖励', '篝火盛宴的奖励随信寄上。');
}

// ── Experience, the meal and cheers ──

function cheerBonus({ world, members }: Guild): number {
  const { bonus, cap } = campCheer(world.game.tables.cfg_general);
  return Math.min(cap, bonus * members.filter(({ player }) => !player.isBot && today(player).hasCheered).length);
}

const bonusOf = (guild: Guild): number => campRow(guild).exp_add + cheerBonus(guild);

/** Gives experience with the guild's bonus, and counts it as gained in the camp. */
export function gainInCamp(player: Player, base: number): void {
  const exp = Math.floor(base * (1 + bonusOf(membership(player).guild) / WHOLE));
  giveExperience(player, exp);
  today(player).exp += exp;
  visitOf(player).exp += exp;
}

function warm(player: Player): void {
  const day = today(player);
  visitOf(player).seconds++;
  if (day.seconds >= DAILY_SECONDS) return;
  day.seconds++;
  const { time_interval } = campRow(membership(player).guild);
  if (day.seconds % time_interval === 0) gainInCamp(player, experienceRow(player)?.feast_exp ?? 0);
}

function infoOf(player: Player) {
  const guild = hostOf(player);
  const { exp, hasEaten } = today(player);
  const role_num = matesInCamp(guild).length;
  return { info_list: [{ gain_exp: exp, exp_addition: bonusOf(guild), is_edible: Number(hasEaten), role_num }] };
}

handle(GuildCampMsg.enter, (player) => {
  const info = infoOf(player);
  const { isOn, question } = phaseOf(player.game);
  // A player who was away or cut off when the quiz ended is still offered the roll.
  if (isOn && question === 0) announceQuiz(player, true);
  return { ...info, is_start: Number(isOn) };
});
handle(GuildCampMsg.ownState, infoOf);

handle(GuildCampMsg.eat, (player) => {
  const { pick_award } = campRow(feastOf(player));
  const day = today(player);
  if (day.hasEaten) refuse(Code.alreadyClaimed);
  giveItems(player, pick_award);
  day.hasEaten = true;
  did(player, Deed.guildMeal);
});

handle(GuildCampMsg.hasCheered, (player) => ({
  exp_addition: cheerBonus(membership(player).guild),
  exp_times: Number(today(player).hasCheered),
}));

handle(GuildCampMsg.cheer, (player) => {
  const { help_award } = campRow(feastOf(player));
  const day = today(player);
  if (day.hasCheered) refuse(Code.noTriesLeft);
  pay(player, [[Currency.diamond, campCheer(player.game.tables.cfg_general).price]]);
  day.hasCheered = true;
  giveAward(player, help_award);
});

// ── The quiz and the roll ──

function questionOf(game: Game) {
  const { round, question, count } = phaseOf(game);
  const library = [...game.tables.cfg_questionsLibrary.rows.values()];
  const row = question > 0 && library[((round * count + question) * QUESTION_STEP) % library.length];
  return row || refuse(Code.quizOver);
}

function questionMessage(player: Player) {
  const { question, secondsToAnswer } = phaseOf(player.game);
  const { answers, right } = visitOf(player);
  return {
    question_id: questionOf(player.game).id,
    question_num: question,
    question_time: secondsToAnswer,
    question_index: answers.get(question) ?? 0,
    question_res: right,
  };
}

handle(GuildCampMsg.question, (player) => {
  feastOf(player);
  return questionMessage(player);
});

handle(GuildCampMsg.answerQuestion, (player, { choice_id }) => {
  feastOf(player);
  const { answer, true_answer } = questionOf(player.game);
  const { question } = phaseOf(player.game);
  const visit = visitOf(player);
  if (choice_id < 1 || choice_id > answer.length) refuse(Code.badRequest);
  if (visit.answers.has(question)) refuse(Code.alreadyAnswered);
  visit.answers.set(question, choice_id);
  const is_correct = Number(choice_id === true_answer);
  visit.right += is_correct;
  visit.mayRoll = visit.right >= ANSWERS_TO_ROLL && !today(player).hasRolled;
  return { is_correct };
});

/** Returns the number rolled, and what it brings. */
function roll(player: Player, guild: Guild) {
  const roll_num = 1 + Math.floor(player.game.random() * 100);
  const times = 1 + HIGH_ROLLS.filter((least) => roll_num >= least).length;
  const award = campRow(guild).question_award.map(([item, count]): Pair => [item, count * times]);
  return { roll_num, award };
}

handle(GuildCampMsg.roll, (player) => {
  const guild = hostOf(player);
  if (visitOf(player).right < ANSWERS_TO_ROLL) refuse(Code.tooFewAnswers);
  if (today(player).hasRolled) refuse(Code.noTriesLeft);
  today(player).hasRolled = true;
  visitOf(player).mayRoll = false;
  const { roll_num, award } = roll(player, guild);
  giveAward(player, award);
  return { roll_num };
});

/**
 * Rolls for those who had earned it in a round that is over, and had gone away or never pressed the button. If nobody has
 * been online since, that was on an earlier day, and today's roll is still to come.
 */
function rollForTheRest(world: World, round: number): void {
  const isToday = world.game.now() < nextGameDay(1000 * Schedule.round * round);
  for (const player of world.players.filter(({ isBot }) => !isBot)) {
    const guild = guildOf(player);
    const { visit } = lastVisitOf(player);
    if (!guild || visit.round !== round || !visit.mayRoll) continue;
    if (isToday) today(player).hasRolled = true;
    mailUnclaimed(player, '篝火盛宴', roll(player, guild).award);
  }
}

// ── The schedule ──

/** Only the first feast of a day calls players from elsewhere, since some clients then enter the camp automatically. */
const isCalled = (player: Player): boolean =>
  guildOf(player) !== undefined && (isInCamp(player) || today(player).seconds === 0);

const lastPhaseOf = stateOf(({ game }: World) => ({ phase: phaseOf(game) }));

function announceQuiz(player: Player, isOver: boolean): void {
  if (!isOver) player.push(GuildCampMsg.question, questionMessage(player));
  // The client offers the roll by this count, and there is only one roll a day.
  const question_res = isOver && today(player).hasRolled ? 0 : visitOf(player).right;
  player.push(GuildCampMsg.quizState, { isEnd: Number(isOver), question_res });
}

second.on((world) => {
  const last = lastPhaseOf(world);
  const [before, now] = [last.phase, phaseOf(world.game)];
  last.phase = now;
  const isNew = now.round !== before.round;
  if (isNew) rollForTheRest(world, before.round);
  if (isNew && now.isOn) pushTo(world.online.filter(isCalled), GuildCampMsg.feastOpened, {});
  for (const player of campers(world)) {
    if (isNew || now.question !== before.question) announceQuiz(player, now.question === 0);
    if (now.isOn) warm(player);
    else if (before.isOn) {
      const { seconds, exp } = visitOf(player);
      player.push(GuildCampMsg.gains, { time: seconds, exp });
    }
  }
});
