/** Portrait frames and chat bubbles. Those without a price are available to everybody. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { ChatMsg } from '#src/proto';
import { addSteps, takeItems } from './bag';
import { addAttributes, everybodyChanged } from './heroes/attributes';

const bubble = 1;
const frame = 2;

/**
 * Takes the first two numbers of activation as item and count. A missing or zero number gives
 * undefined, and that marks the row as free: [7, 20] costs 20 of item 7, while [] or [7, 0] costs
 * nothing.
 */
const priceOf = ({ activation }: Tables['cfg_chatFashion']): readonly [item: number, count: number] | undefined => {
  const [item, count] = Array.isArray(activation) ? activation.map(Number) : [];
  return item && count ? [item, count] : undefined;
};

const rowsOf = ({ game }: Player): Tables['cfg_chatFashion'][] => [...game.tables.cfg_chatFashion.rows.values()];
const rowOf = (player: Player, id: number) => rowsOf(player).find((row) => row.id === id) ?? refuse(Code.noSuchItem);

/**
 * Starting state: all free rows are owned, and for each kind the first free row in table order is
 * in use. An id of 0 means that the kind has no free row.
 */
const portraitOf = keptState('portraits.portrait', (player: Player) => {
  const free = rowsOf(player).filter((row) => !priceOf(row));
  const first = (kind: number) => free.find(({ type }) => type === kind)?.id ?? 0;
  return {
    owned: new Set(free.map(({ id }) => id)),
    used: new Map([bubble, frame].map((kind) => [kind, first(kind)])),
  };
});

export const frameOf = (player: Player): number => portraitOf(player).used.get(frame) ?? 0;
export const bubbleOf = (player: Player): number => portraitOf(player).used.get(bubble) ?? 0;

// Attributes count for each owned row, whether or not it is in use.
addAttributes((_, player) =>
  rowsOf(player).flatMap(({ id, attributes }) => (portraitOf(player).owned.has(id) && attributes) || []),
);

handle(ChatMsg.frames, (player) => {
  const owned = rowsOf(player).filter(({ id }) => portraitOf(player).owned.has(id));
  const idsOf = (kind: number) => owned.filter(({ type }) => type === kind).map(({ id }) => id);
  return {
    head_frame: idsOf(frame),
    bubble: idsOf(bubble),
    use_head_frame: frameOf(player),
    use_bubble: bubbleOf(player),
  };
});

addSteps((player) =>
  rowsOf(player).map((row) => {
    const price = priceOf(row);
    return { cost: price && [price], isDone: portraitOf(player).owned.has(row.id) };
  }),
);

// An unknown id is refused first. An owned row returns before the payment, so asking twice costs
// nothing more. The id is added only after takeItems, so a throw there leaves the row locked.
handle(ChatMsg.activateFrame, (player, { cf_id }) => {
  const { owned } = portraitOf(player);
  const price = priceOf(rowOf(player, cf_id));
  if (owned.has(cf_id)) return;
  if (price) takeItems(player, [price]);
  owned.add(cf_id);
  // Must follow the change to owned, which the attribute callback above reads.
  everybodyChanged(player);
});

handle(ChatMsg.useFrame, (player, { cf_id }) => {
  const { owned, used } = portraitOf(player);
  if (!owned.has(cf_id)) refuse(Code.noSuchItem);
  // The kind comes from the row itself, so choosing a bubble leaves the frame as it was.
  used.set(rowOf(player, cf_id).type, cf_id);
});
