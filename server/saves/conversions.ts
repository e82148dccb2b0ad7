/**
 * Brings what older versions have saved into today's form. When a kept state changes its form, add a step here; the
 * features then know only the new one. A field that they can do without needs no step. Every loaded game takes all steps, so a step leaves the new form alone.
 */
import { sumBy } from 'es-toolkit';
import { set } from '#engine';
import type { Season } from '#server/features/arena/season';
import { fillPurse } from '#server/features/assets';
import { freeUses, mostWithCard } from '#server/features/challenges';
import { rivalsOf } from '#server/features/duels/rivals';
import type { DungeonRecord } from '#server/features/experienceDungeon';
import type { Run } from '#server/features/exploration/Run';
import type { Box } from '#server/features/guild/boxes';
import { guildsOf } from '#server/features/guild/Guild';
import { firstSettlements } from '#server/features/guild/settlements';
import { type IdleBox, longestIdleTime, unpack } from '#server/features/hangUp';
import { positionOf, sparesOf } from '#server/features/heroes/lineUp';
import type { Letter } from '#server/features/mails';
import { currentStage } from '#server/features/stageProgress';
import type { Game } from '#server/game/Game';
import { keptStates } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { ItemType } from '#src/config/itemKinds';
import type { Id } from '#src/proto';

/** A player's kept states by name, in whatever form the save has them. */
type Saved = Map<string, unknown>;

const steps: readonly ((player: Player, saved: Saved) => void)[] = [
  completeIdleBox,
  countExtraUses,
  payOutMoney,
  writeOutMails,
  moveWounds,
  drawFoundPieces,
  divideBestRun,
  countGuildBoxes,
];

export function convertOlderSave(game: Game): void {
  for (const world of game.worlds.values()) {
    for (const guild of guildsOf(world)) {
      guild.campLevel ??= 1;
      guild.isSettlement ??= firstSettlements.includes(guild.name);
    }
    restartArenaBots(world);
    for (const player of world.players) {
      const saved = keptStates.get(player);
      if (saved) for (const step of steps) step(player, saved);
    }
  }
}

/** The box once held only the finds and the bonus experience in minutes, and the rest was computed on collecting. */
function completeIdleBox(player: Player, saved: Saved): void {
  const box = saved.get('hangUp.box') as (IdleBox & { readonly moreExp?: number }) | undefined;
  if (!box) return;
  box.laterRates ??= [];
  if (box.gold !== undefined) return;
  const stage = currentStage(player);
  const seconds = Math.min(box.searchedUntil - box.since, longestIdleTime(player));
  const exp = (stage?.drop_exp ?? 0) * seconds + 60 * (box.moreExp ?? 0);
  set(box, { stage, exp, gold: (stage?.drop_gold ?? 0) * seconds });
}

/** Extra uses were once worked out from what had been bought, granted and used in the day. */
function countExtraUses(player: Player, saved: Saved): void {
  // The save's time, since the game's own only runs once it is loaded.
  const now = player.game.counters.reached;
  const countOf = (name: string): number => {
    const day = saved.get(name) as { readonly state: { readonly count: number }; readonly until: number } | undefined;
    return day && now < day.until ? day.state.count : 0;
  };
  for (const [name, freeOf] of freeUses) {
    if (saved.has(`${name}.extra`)) continue;
    const spent = Math.max(0, countOf(`${name}.usedToday`) - freeOf(player));
    const gained = countOf(`${name}.boughtToday`) + countOf(`${name}.grantedToday`);
    saved.set(`${name}.extra`, { count: Math.max(0, gained - spent), spent });
  }
}

/** The texts of mails whose rows of cfg_mail are gone. */
const lostMails: Readonly<Record<number, Letter>> = {
  148: {
    title: ['未开启的宝箱'],
    content: ['活动结束时，你还有一只付过钱的宝箱没有打开，我们把里面的东西随信寄来了。'],
  },
};

function writeOutMails(_: Player, saved: Saved): void {
  const box = saved.get('mails.box') as { readonly mails: { letter: Letter }[] } | undefined;
  for (const mail of box?.mails ?? []) {
    const text = lostMails[mail.letter.template ?? 0];
    if (text) mail.letter = { ...mail.letter, template: undefined, ...text };
  }
}

/** Guild contribution and achievement points were once items, since their rows were missing. */
function payOutMoney(player: Player, saved: Saved): void {
  const stores = saved.get('bag.stacks') as Record<string, Map<Id, { kind: number; count: number }>> | undefined;
  for (const stacks of Object.values(stores ?? {})) {
    const money = [...stacks].filter(([, { kind }]) => player.game.st.GetItemData(kind)?.type === ItemType.Currency);
    for (const [id] of money) stacks.delete(id);
    for (const kind of new Set(money.map(([, stack]) => stack.kind))) {
      fillPurse(player, [[kind, sumBy(money, ([, stack]) => (stack.kind === kind ? stack.count : 0))]]);
    }
  }
}

/** The wounds of an exploration once belonged to heroes, assistants included, and not to positions. */
function moveWounds(player: Player, saved: Saved): void {
  const day = saved.get('exploration.run') as { readonly state: Pick<Run, 'health'> } | undefined;
  for (const assistant of sparesOf(player)) {
    const share = day?.state.health.get(assistant.id);
    if (share === undefined) continue;
    day!.state.health.delete(assistant.id);
    const { id } = positionOf(player, assistant);
    if (id !== assistant.id) day!.state.health.set(id, Math.min(share, day!.state.health.get(id) ?? 1));
  }
}

/** The box once held equipment as plain items, and the experience of what had melted already. */
function drawFoundPieces(player: Player, saved: Saved): void {
  const box = saved.get('hangUp.box') as (IdleBox & { meltExp?: number }) | undefined;
  if (!box || box.pieces) return;
  const furnace = saved.get('equipment.furnace') as { exp: number } | undefined;
  if (furnace) furnace.exp += box.meltExp ?? 0;
  delete box.meltExp;
  const { goods, pieces } = unpack(player, box.goods);
  set(box, { goods: [...goods], pieces: [...pieces] });
}

const EXPERIENCE_DUNGEON = 13;

/** The dungeon's record once was a sum over all the challenges that the best entry had cost, perhaps the most possible. */
function divideBestRun(player: Player, saved: Saved): void {
  const record = saved.get('experienceDungeon.record') as (DungeonRecord & { best?: number }) | undefined;
  if (!record || record.best === undefined) return;
  record.bestRun = Math.floor(record.best / mostWithCard(player, EXPERIENCE_DUNGEON));
  delete record.best;
}

/** Only the latest day was once known whose boxes a player had taken, and the latest one in a previous guild. */
function countGuildBoxes(player: Player, saved: Saved): void {
  const days = saved.get('guild.days') as { readonly taken: number; readonly served: number } | undefined;
  if (!days) return;
  const counts = new Map<number, number>();
  for (const guild of guildsOf(player.world)) {
    const { boxes = [] } = (keptStates.get(guild)?.get('guild.store') ?? {}) as { readonly boxes?: readonly Box[] };
    for (const { day, takers } of boxes) {
      if (day > 0 && takers.has(player)) counts.set(day, (counts.get(day) ?? 0) + 1);
    }
  }
  // The guild is dissolved or its boxes have expired: he may have taken all.
  for (const day of [days.served, days.taken])
    if (day > 0 && !counts.has(day)) counts.set(day, Number.POSITIVE_INFINITY);
  saved.set('guild.boxesTaken', counts);
  saved.delete('guild.days');
}

const WEEK = 7 * 86_400_000;

/**
 * The arena's bots once won fights for every hour in which anybody was online, so no player could keep up. They get what
 * they would have by now.
 */
function restartArenaBots(world: World): void {
  const { season } = (keptStates.get(world)?.get('arena.running') ?? {}) as { readonly season?: Season };
  if (!season || season.climbed !== undefined) return;
  const rivals = rivalsOf(world);
  for (const rival of rivals) set(season.entryOf(rival), { score: 0, fights: 0, wins: 0 });
  set(season, { climbed: 0, botsFrom: season.from });
  season.enrolBots();
  const weeks = Math.max(0, season.from - 1000 * world.game.openedAt) / WEEK;
  for (const rival of rivals) {
    const { goal } = season.entryOf(rival);
    keptStates.get(rival)?.set('arena.wins', { count: Math.floor(weeks * goal!.wins) });
  }
}
