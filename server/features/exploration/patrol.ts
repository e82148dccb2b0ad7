/** The patrol. Its goods and events are computed from the elapsed time, so it continues while the player is offline. */

import { range } from 'es-toolkit';
import { Currency, pay } from '#server/features/assets';
import { giveItems } from '#server/features/bag/index';
import { pick } from '#server/features/finds';
import { giveOrMail } from '#server/features/mails';
import { isWon } from '#server/fights/fight';
import { playerFighters } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import {
  ExplorationSetting,
  finishPrice,
  PatrolEventType,
  patrolOffer,
  patrolSlots,
  settingEntries,
} from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { ExploreMsg, type Pt_war_command } from '#src/proto';
import { energyOf, isFinished, runOf, spendEnergy } from './Run';
import { goodsMessage, visitOf } from './stages';
import { fightOn, monstersFor } from './teams';

const SECONDS_PER_FIND = 300;
/** The first find and every fourth after it also bring an event. */
const FINDS_PER_EVENT = 4;
/** The HP and attack of an event's monsters, as rates of the team's. */
const MONSTER_RATES: readonly Pair[] = [
  [att.hp, 9000],
  [att.attack, 5000],
];

interface PatrolEvent {
  /** Its place on the map, from 1. */
  readonly index: number;
  readonly event_id: number;
  /** A battle is fought once, and the same report is returned until it is settled. */
  report?: Pt_war_command;
}

const patrolOf = keptState('exploration.patrol', (_: Player) => ({
  /** In seconds since 1970. */
  from: 0,
  until: 0,
  /** How many finds of this patrol have been made. */
  finds: 0,
  goods: [] as Pair[],
  events: [] as PatrolEvent[],
  /** The id of the event whose battle was begun last. */
  fighting: 0,
  isAuto: false,
}));

const secondsLeft = (player: Player): number => Math.max(0, patrolOf(player).until - player.game.seconds);

const eventRow = ({ game }: Player, id: number) => game.tables.cfg_expeditionEvent.row(id) ?? refuse(Code.badRequest);

function homeOf(player: Player) {
  const { goods, events, isAuto } = patrolOf(player);
  const { stage, isEntered } = runOf(player);
  return {
    energy: energyOf(player),
    current_id: stage,
    event_list: events.map(({ index, event_id }) => ({ index, event_id })),
    remain_time: secondsLeft(player),
    goods_list: goodsMessage(goods),
    is_auto_hang_up: Number(isAuto),
    is_first_login: Number(isEntered),
  };
}

const pushHome = (player: Player): void => player.push(ExploreMsg.home, homeOf(player));

// ── Time ──

/** Requests name an event by its id, so the map never shows the same one twice. */
function addEvent(player: Player, type?: PatrolEventType): void {
  const { tables, random } = player.game;
  const { events } = patrolOf(player);
  const places = range(1, patrolSlots.length + 1).filter((place) => !events.some(({ index }) => index === place));
  const rows = [...tables.cfg_expeditionEvent.rows.values()].filter(
    (row) => (!type || row.type === type) && !events.some(({ event_id }) => event_id === row.id),
  );
  const weights = rows.map(({ percentage = 0 }) => percentage);
  const row = rows[pick(weights, random())];
  const index = places[Math.floor(random() * places.length)];
  if (row && index) events.push({ index, event_id: row.id });
}

/** Draws the finds that are due by a time, without keeping them. */
function findsDue(player: Player, time: number): Pair[] {
  const { from, until, finds } = patrolOf(player);
  const count = Math.floor((Math.min(time, until) - from) / SECONDS_PER_FIND) - finds;
  if (count <= 0) return [];
  const entries = settingEntries(player.game.tables, ExplorationSetting.patrolGoods);
  const weights = entries.map(([, , weight = 1]) => weight);
  return range(count).map(() => {
    const [item = 0, amount = 1] = entries[pick(weights, player.game.random())] ?? [];
    return [item, amount];
  });
}

function keepFinds(player: Player, found: readonly Pair[]): void {
  const patrol = patrolOf(player);
  for (const find of found) {
    if (patrol.finds % FINDS_PER_EVENT === 0) addEvent(player);
    patrol.finds++;
    patrol.goods = sumPairs([...patrol.goods, find]);
  }
}

/** Returns why no patrol can start now, if none can. */
function obstacle(player: Player): Code | undefined {
  if (secondsLeft(player) > 0) return Code.onPatrol;
  if (!isFinished(player)) return Code.stagesLeft;
  return patrolOffer(player.game.tables, energyOf(player)).minutes > 0 ? undefined : Code.notEnoughEnergy;
}

/** Every patrol starts with a battle, so that there is something to do right away. */
function start(player: Player): void {
  const { minutes, cost } = patrolOffer(player.game.tables, energyOf(player));
  spendEnergy(player, cost);
  const patrol = patrolOf(player);
  patrol.from = player.game.seconds;
  patrol.until = patrol.from + minutes * 60;
  patrol.finds = 0;
  addEvent(player, PatrolEventType.battle);
}

/** Brings the patrol up to date, and returns whether anything has changed. */
function catchUp(player: Player): boolean {
  const found = findsDue(player, player.game.seconds);
  keepFinds(player, found);
  const startsAgain = patrolOf(player).isAuto && !obstacle(player);
  if (startsAgain) start(player);
  return startsAgain || found.length > 0;
}

second.on(({ online }) => {
  for (const player of online) if (!player.isBot && catchUp(player)) pushHome(player);
});

// ── Requests ──

handle(ExploreMsg.home, (player) => {
  visitOf(player).until = 0;
  catchUp(player);
  return homeOf(player);
});

handle(ExploreMsg.startPatrol, (player) => {
  catchUp(player);
  const code = obstacle(player);
  if (code) refuse(code);
  start(player);
});

handle(ExploreMsg.setAutoPatrol, (player, { id }) => {
  patrolOf(player).isAuto = id === 1;
});

handle(ExploreMsg.takeGoods, (player) => {
  catchUp(player);
  const patrol = patrolOf(player);
  if (patrol.goods.length === 0) refuse(Code.nothingGathered);
  giveItems(player, patrol.goods);
  patrol.goods = [];
});

handle(ExploreMsg.finishPatrol, (player) => {
  const left = secondsLeft(player);
  if (left === 0) refuse(Code.expired);
  const patrol = patrolOf(player);
  pay(player, [[Currency.diamond, finishPrice(left)]]);
  keepFinds(player, findsDue(player, patrol.until));
  giveOrMail(player, { items: patrol.goods }, '废土巡逻', '巡逻中发现的物品随信寄上。');
  patrol.goods = [];
  patrol.until = player.game.seconds;
});

const eventOf = (player: Player, id: number): PatrolEvent =>
  patrolOf(player).events.find(({ event_id }) => event_id === id) ?? refuse(Code.expired);

function closeEvent(player: Player, event: PatrolEvent, award: readonly Pair[] = []): void {
  giveItems(player, award);
  const patrol = patrolOf(player);
  patrol.events = patrol.events.filter((other) => other !== event);
  pushHome(player);
}

handle(ExploreMsg.fightEvent, (player, { event_id }) => {
  const event = eventOf(player, event_id);
  const { type, award, map_id, monsters_id } = eventRow(player, event_id);
  if (type === PatrolEventType.reward) {
    closeEvent(player, event, award);
    return {};
  }
  const heroes = [...playerFighters(player), ...monstersFor(player, monsters_id, MONSTER_RATES)];
  event.report ??= fightOn(player, map_id, heroes).report;
  patrolOf(player).fighting = event_id;
  return { war_command: event.report };
});

handle(ExploreMsg.settleEvent, (player) => {
  const event = eventOf(player, patrolOf(player).fighting);
  const report = event.report ?? refuse(Code.badRequest);
  const { win_drop_award, fail_drop_award } = eventRow(player, event.event_id);
  closeEvent(player, event, isWon(report) ? win_drop_award : fail_drop_award);
});
