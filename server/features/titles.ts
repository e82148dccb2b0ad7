/** Titles of honour. One may be worn for its attributes, and one shows above the player's leader. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { EpithetMsg, type Pt_epithet_msg } from '#src/proto';
import { onItemUse } from './bag';
import { addAttributes, everybodyChanged } from './heroes/attributes';
import { hasLevels, heroesOf } from './heroes/Hero';
import { addLooks, looksChanged } from './scene';
import { clearedStages } from './stageProgress';
import { collectionOf } from './wardrobe';

/** Column `type` of cfg_item. */
const TITLE_CARD = 21;
const DAY = 86_400;

/** Titles that are awarded automatically, with their conditions. */
const feats: readonly (readonly [title: number, isDone: (player: Player) => boolean])[] = [
  [1, () => true],
  [5, (player) => clearedStages(player) >= 10],
  [6, (player) => hasLevels(player, [1, 10])],
  [7, (player) => heroesOf(player).length >= 3],
  [8, (player) => heroesOf(player).some((hero) => collectionOf(player, hero) >= 5)],
];

interface Title {
  /** Expiry time in seconds. Undefined for a permanent title. */
  until?: number;
  isSeen: boolean;
}

const honoursOf = keptState('titles.honours', (_: Player) => ({
  titles: new Map<number, Title>(),
  /** The title worn for its attributes, and the displayed one; 0 for none. A title that returns after it expired is worn again. */
  worn: 0,
  shown: 0,
}));

/** The worn titles that the player still has. */
function wornBy(player: Player) {
  const { titles, worn, shown } = honoursOf(player);
  return { worn: titles.has(worn) ? worn : 0, shown: titles.has(shown) ? shown : 0 };
}

addAttributes((_, player) => {
  const { titles } = honoursOf(player);
  const rows = player.game.tables.cfg_title;
  return [
    ...[...titles.keys()].flatMap((id) => rows.row(id)?.activation_attributes ?? []),
    ...(rows.row(wornBy(player).worn)?.wear_attributes ?? []),
  ];
});

addLooks((player) => ({ title_id: wornBy(player).shown }));

const messageOf = ({ game }: Player, id: number, { until, isSeen }: Title): Pt_epithet_msg => ({
  epithet_id: id,
  surplus_time: until === undefined ? -1 : Math.max(0, until - game.seconds),
  view_flag: isSeen,
});

/**
 * Gives a title for some days, or permanently without `days`. Giving it again adds the days. A player who is away may
 * still have it after it has expired.
 */
export function giveTitle(player: Player, id: number, days?: number): void {
  const { titles, worn, shown } = honoursOf(player);
  const { seconds, tables } = player.game;
  const old = titles.get(id);
  if (!tables.cfg_title.row(id) || (old && old.until === undefined)) return;
  const title: Title = { isSeen: false, ...(days && { until: Math.max(old?.until ?? 0, seconds) + days * DAY }) };
  titles.set(id, title);
  player.push(EpithetMsg.gained, {
    epithet_list: [messageOf(player, id, title)],
    ...(id === worn && { epithet_id: id }),
  });
  everybodyChanged(player);
  if (id === shown) looksChanged(player);
}

/** Removes expired titles. */
function expire(player: Player): void {
  const { titles } = honoursOf(player);
  const gone = [...titles].filter(([, { until = Number.POSITIVE_INFINITY }]) => until <= player.game.seconds);
  if (gone.length === 0) return;
  for (const [id] of gone) titles.delete(id);
  everybodyChanged(player);
  looksChanged(player);
}

function reward(player: Player): void {
  const { titles } = honoursOf(player);
  for (const [id, isDone] of feats) if (!titles.has(id) && isDone(player)) giveTitle(player, id);
}

login.on((player) => {
  expire(player);
  reward(player);
});

second.on((world) => {
  for (const player of world.online) {
    expire(player);
    reward(player);
  }
});

onItemUse(TITLE_CARD, (player, { activation_id: [id = 0, days] = [] }, count) => {
  if (!player.game.tables.cfg_title.row(id)) refuse(Code.noSuchItem);
  giveTitle(player, id, days && days * count);
});

// ── Requests ──

const owned = (player: Player, id: number): Title => honoursOf(player).titles.get(id) ?? refuse(Code.noSuchItem);

handle(EpithetMsg.list, (player) => {
  expire(player);
  const { titles } = honoursOf(player);
  const { worn, shown } = wornBy(player);
  return {
    epithet_list: Array.from(titles, ([id, title]) => messageOf(player, id, title)),
    wear_show_id: shown,
    wear_title_id: worn,
  };
});

handle(EpithetMsg.wearForAttributes, (player, { epithet_id }) => {
  owned(player, epithet_id);
  honoursOf(player).worn = epithet_id;
  everybodyChanged(player);
  return { epithet_id };
});

handle(EpithetMsg.display, (player, { epithet_id }) => {
  owned(player, epithet_id);
  honoursOf(player).shown = epithet_id;
  looksChanged(player);
  return { epithet_id };
});

handle(EpithetMsg.takeOffDisplayed, (player) => {
  honoursOf(player).shown = 0;
  looksChanged(player);
});

handle(EpithetMsg.takeOffAttributes, (player) => {
  honoursOf(player).worn = 0;
  everybodyChanged(player);
});

handle(EpithetMsg.markSeen, (player, { epithet_id }) => {
  owned(player, epithet_id).isSeen = true;
});
