/*
 * Fires made-up requests at the handlers for a player who owns a known set of refined, worn and
 * strengthened goods. After each try the ids that the player still has are compared with that set,
 * and then the set is laid out afresh. Refusals are fine, and those that ask for consent are
 * collected, so that the test also proves that the tries got as far as the goods.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import type { Stack } from '#server/features/bag/Store';
import { storesOf } from '#server/features/bag/stores';
import { wornBy } from '#server/features/equipment/worn';
import { genesOf, makeGenes } from '#server/features/genes/Genes';
import { absorbed, slotOf } from '#server/features/genes/HeroGenes';
import { runCommand } from '#server/features/gm/commands';
import { type Hero, heroesOf } from '#server/features/heroes/Hero';
import { readContent } from '#server/game/content';
import { handlerOf } from '#server/game/handlers';
import type { Player } from '#server/game/Player';
import { Code, Refusal } from '#server/game/Refusal';
import { madeUpBody, playersRequests, seededPick } from '#server/madeUpRequests';
import { startTestServer } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { EquipPart, ItemType } from '#src/config/itemKinds';
import { BagMsg, EquipMsg, GeneMsg, requestClass } from '#src/proto';
import { messageType } from '#src/proto/package';

/** Requests that name something by its id are tried more often. */
const TRIES = { plain: 3, withIds: 100 };
const LEVEL = 60;
/** A plain mecha. */
const MECHA = equipmentId(EquipPart.Mecha, 1);

const isEquipment = ({ game }: Player, { kind }: Stack): boolean =>
  game.st.GetItemData(kind)?.type === ItemType.Equipment;

/** Returns the ids of all equipment and genes that a player has anywhere. */
function treasuresOf(player: Player): number[] {
  // Looks in the bag, the storage and on all heroes, so that moving a piece from one place to
  // another does not count as a loss.
  const { bag, storage } = storesOf(player);
  const worn = heroesOf(player).flatMap((hero) => [...wornBy(player, hero).values()]);
  const pieces = [...bag.all, ...storage.all, ...worn].filter((piece) => isEquipment(player, piece));
  const genes = [...genesOf(player).bag, ...genesOf(player).storage, ...heroesOf(player).flatMap(absorbed)];
  return [...pieces, ...genes].map(({ id }) => Number(id));
}

/**
 * Makes refined mechas, plain pieces for a hero to wear, and strengthened genes. The returned function leaves the player
 * with nothing else of the kind.
 */
function makeTreasures(player: Player, hero: Hero): () => void {
  const { game } = player;
  const { bag, storage } = storesOf(player);
  const worn: Stack = { id: game.nextId(), kind: MECHA, count: 1 };
  const refined = [1, 2, 3].map((): Stack => ({ id: game.nextId(), kind: MECHA, count: 1, refined: [[11001, 100]] }));
  const kinds = [...game.tables.cfg_gene!.rows.keys()].slice(0, 2).map(Number);
  const [gene] = makeGenes(player, [kinds[0]!, 1, LEVEL, 1]);
  const genes = kinds.flatMap((kind) => makeGenes(player, [kind, 0, LEVEL, 3]));
  // The goods are made once, outside this function, so their ids stay the same however often it
  // runs. That lets one list of ids serve for all tries.
  return () => {
    for (const store of [bag, storage]) {
      for (const piece of store.all) if (isEquipment(player, piece)) store.remove(piece.id);
    }
    for (const other of heroesOf(player)) wornBy(player, other).clear();
    wornBy(player, hero).set(EquipPart.Mecha, worn);
    for (const piece of refined) bag.put(piece);
    slotOf(hero, 1).gene = gene;
    // A copy, so that a request which changes the bag's array leaves `genes` whole for the next
    // layout.
    genesOf(player).bag = [...genes];
    genesOf(player).storage = [];
  };
}

test('no request uses up refined, worn or strengthened goods unless the player agrees', async () => {
  const { enter, game, log } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  (await enter('ann')).socket.close();
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  runCommand(player, gmOrderOf('develop'));
  const hero = heroesOf(player)[0]!;
  const layOut = makeTreasures(player, hero);
  // The goods must lie in place before their ids are read, or the list would hold what the player
  // had before.
  layOut();
  const treasures = treasuresOf(player);
  const genes = [slotOf(hero, 1).gene!, ...genesOf(player).bag].map(({ id }) => Number(id));
  const pieces = treasures.filter((id) => !genes.includes(id));
  // A recipe that uses up this very mecha gives composing requests a target that can really
  // consume one.
  const recipe = [...game.tables.cfg_compound!.rows.values()].find(({ equipments }) =>
    equipments?.flat().includes(MECHA),
  );

  const numbers = [1, EquipPart.Mecha, MECHA];
  // Names are tested before types where a random value would be useless, as for the recipe and the
  // hero. The order matters: an id field must get an id before the patterns for counts and
  // positions can turn it into 1.
  const numberFor = (pick: ReturnType<typeof seededPick>) => (name: string, type: string) => {
    if (name === 'tar_item_id') return recipe!.id;
    if (type === 'string') return '';
    if (type === 'bool') return false;
    if (/^(hid|hero)/.test(name)) return hero.id;
    // Picks a list first and then an id from it. Pieces are listed twice to be tried more often
    // than genes.
    if (type === 'uint64') return pick(name.includes('gene') ? genes : pick([genes, pieces, pieces]));
    if (/num|count|pos/.test(name)) return 1;
    return name.startsWith('item') ? MECHA : pick(numbers);
  };
  // Tells whether a message has an id anywhere, also inside nested messages. protobufjs knows a
  // field's nested type only once the field is resolved.
  const namesIds = (name: string): boolean =>
    messageType(name).fieldsArray.some((field) => {
      const { resolvedType, type } = field.resolve();
      return type === 'uint64' || (resolvedType && namesIds(resolvedType.name));
    });

  const asking = new Set<number>();
  for (const id of playersRequests()) {
    const name = `Cs_${id}`;
    // Each request has its own sequence, so that a new message does not change the others.
    const pick = seededPick(id);
    for (let tries = namesIds(name) ? TRIES.withIds : TRIES.plain; tries > 0; tries--) {
      const body = madeUpBody(name, pick, numberFor(pick));
      try {
        // Encoding and decoding gives the handler the body in the form that it has after coming
        // over the wire.
        handlerOf(id)!.run(player, requestClass(id).decode(requestClass(id).encode(body as never)));
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        // Made-up bools are false, so a request that asks for agreement by such a flag never gets
        // it here.
        if (error.code === Code.needsConsent) asking.add(id);
      }
      const left = treasuresOf(player);
      const lost = treasures.filter((one) => !left.includes(one));
      expect(lost, `${id} ${JSON.stringify(body)}`).toEqual([]);
      // Even a try that lost nothing may have moved goods, so each one starts from the same
      // layout.
      layOut();
    }
  }
  // Sorting without a comparator orders the ids as text, so the expected list must follow that
  // order. A request that stops asking for consent, or begins to, fails here.
  expect([...asking].sort()).toEqual([
    BagMsg.SaleGoodsProto,
    EquipMsg.EquipMeltProto,
    EquipMsg.SyntheticEquip,
    GeneMsg.GeneFuseProto,
    GeneMsg.GeneResolveProto,
  ]);
  // Catches faults that are logged and not thrown, such as goods that `knownGoods` finds no row
  // for.
  expect(log).not.toHaveBeenCalled();
});
