import { bagOf } from '#server/features/bag/index';
import type { Stack } from '#server/features/bag/Store';
import { addAttributes, everybodyChanged } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { EquipMsg } from '#src/proto';
import { scoreOf } from './pieces';
import { wornBy } from './worn';

const furnaceOf = keptState('equipment.furnace', (_: Player) => ({ level: 1, exp: 0 }));

const worthOf = ({ game }: Player, kind: number): number => game.st.getEquipItem(kind)?.melting ?? 0;

/**
 * Returns the pieces of the bag that no hero needs: each hero wears one at least as good, or the bag has a better one
 * for it that asks for no higher level. Refined pieces are never offered.
 */
function surplusOf(player: Player): Stack[] {
  const { st } = player.game;
  const heroes = heroesOf(player);
  const lowestLevel = Math.min(...heroes.map(({ level }) => level));
  const pieces = bagOf(player).all.flatMap((piece) => {
    const row = st.getEquipItem(piece.kind);
    return row
      ? { piece, part: row.parts, level: Math.max(lowestLevel, row.equip_lvl ?? 0), score: scoreOf(st, piece) }
      : [];
  });
  pieces.sort((a, b) => b.score - a.score);
  const surplus = pieces.filter(({ piece, part, level, score }, rank) => {
    if (worthOf(player, piece.kind) === 0 || piece.refined?.length) return false;
    const wanting = heroes.filter((hero) => {
      const worn = wornBy(player, hero).get(part);
      return !worn || scoreOf(st, worn) < score;
    });
    const better = pieces.slice(0, rank).filter((other) => other.part === part && other.level <= level);
    return better.length >= wanting.length;
  });
  return surplus.map(({ piece }) => piece);
}

const furnaceReply = (player: Player) => {
  const { level, exp } = furnaceOf(player);
  const pieces = surplusOf(player);
  return { melting_lvl: level, melting_exp: exp, item_list: pieces.map(({ id, kind }) => ({ id, item_id: kind })) };
};

addAttributes((_, player): readonly Pair[] | undefined => {
  const { st } = player.game;
  return st.getMeltItem(furnaceOf(player).level)?.attribute_melting;
});

/** Adds melting experience. */
export function heat(player: Player, gain: number): void {
  if (gain === 0) return;
  const furnace = furnaceOf(player);
  const { level } = furnace;
  furnace.exp += gain;
  for (;;) {
    const needed = player.game.st.getMeltItem(furnace.level)?.melting ?? 0;
    if (needed === 0 || furnace.exp < needed) break;
    furnace.exp -= needed;
    furnace.level++;
  }
  if (furnace.level > level) everybodyChanged(player);
}

handle(EquipMsg.EquipMeltUIsProto, furnaceReply);

handle(EquipMsg.EquipMeltProto, (player, { item_list = [] }) => {
  const bag = bagOf(player);
  const pieces = [...new Set(item_list.map(({ id }) => bag.get(id)))];
  if (pieces.length === 0 || pieces.some(({ kind }) => worthOf(player, kind) === 0)) refuse(Code.nothingToMelt);
  for (const { id } of pieces) bag.remove(id);
  heat(
    player,
    pieces.reduce((sum, { kind, count }) => sum + worthOf(player, kind) * count, 0),
  );
  return furnaceReply(player);
});
