import { giveAssets } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import type { Stack } from '#server/features/bag/Store';
import { addAttributes, everybodyChanged } from '#server/features/heroes/attributes';
import { demandConsent, saleLosses } from '#server/features/losses';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import { EquipMsg } from '#src/proto';
import { neededPieces, type Purpose } from './needed';

const furnaceOf = keptState('equipment.furnace', (_: Player) => ({ level: 1, exp: 0 }));

/** The melting experience that a piece brings, or 0 if it can't be melted. */
export const worthOf = ({ game }: Player, kind: number): number => game.st.getEquipItem(kind)?.melting ?? 0;

const priceOf = ({ game }: Player, kind: number): readonly Pair[] => {
  const price = game.st.GetItemData(kind)?.price;
  return price ? [price] : [];
};

const isMeltable = (player: Player, { kind }: Stack): boolean => worthOf(player, kind) > 0;

/** Heroes who have yet to join soon find other pieces. */
const missedFor: ReadonlySet<Purpose | undefined> = new Set<Purpose>(['wear', 'compose']);

/** Offers the pieces for which neither a hero nor a recipe has a use, and that were never refined. */
const furnaceReply = (player: Player) => {
  const { level, exp } = furnaceOf(player);
  const { all } = bagOf(player);
  const needed = neededPieces(player, all);
  const offered = all.filter(
    (piece) => isMeltable(player, piece) && !piece.refined?.length && !missedFor.has(needed.get(piece.id)),
  );
  return {
    melting_lvl: level,
    melting_exp: exp,
    item_list: offered.map(({ id, kind }) => ({ id, item_id: kind })),
  };
};

addAttributes((_, player): readonly Pair[] | undefined => {
  const { tables } = player.game;
  return tables.cfg_melting.rowUpTo(furnaceOf(player).level)?.attribute_melting;
});

const neededOf = (player: Player): number => player.game.st.getMeltItem(furnaceOf(player).level)?.melting ?? 0;
/** Whether the furnace is at its highest level. */
export const isHottest = (player: Player): boolean => neededOf(player) === 0;

/** Adds melting experience. */
export function heat(player: Player, gain: number): void {
  if (gain === 0) return;
  const furnace = furnaceOf(player);
  const { level } = furnace;
  furnace.exp += gain;
  for (;;) {
    const needed = neededOf(player);
    if (needed === 0 || furnace.exp < needed) break;
    furnace.exp -= needed;
    furnace.level++;
  }
  if (furnace.level > level) everybodyChanged(player);
}

handle(EquipMsg.EquipMeltUIsProto, furnaceReply);

/** Once the furnace is at its highest level it has no use for more, so the other pieces are sold. */
handle(EquipMsg.EquipMeltProto, (player, { item_list = [], agreed }) => {
  const bag = bagOf(player);
  const pieces = [...new Set(item_list.map(({ id }) => bag.get(id)))];
  if (pieces.length === 0 || !pieces.every((piece) => isMeltable(player, piece))) refuse(Code.nothingToMelt);
  demandConsent(agreed, saleLosses(player, pieces));
  const sold = pieces.flatMap(({ id, kind, count }) => {
    bag.remove(id);
    if (isHottest(player)) return priceOf(player, kind);
    heat(player, worthOf(player, kind) * count);
    return [];
  });
  giveAssets(player, sumPairs(sold));
  return furnaceReply(player);
});
