import { groupBy, partition } from 'es-toolkit';
import { keptState } from '#server/game/keptState';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';
import { BagMsg } from '#src/proto';
import type { Stack } from './Store';
import { Store, type StoreServices } from './Store';

/** The client's ids of the item stores. */
const place = { bag: 1, storage: 2, wishes: 4 };
/** Rows of cfg_general. */
const capacity = { bag: 1, storage: 2, wishes: 55 };

/** A few materials. Everything else comes with the first tasks. */
const welcomeItems: readonly Pair[] = [
  [200102, 5],
  [200103, 5],
  [200153, 2],
];

const stacksOf = keptState('bag.stacks', (_: Player): Partial<Record<keyof typeof place, Map<Id, Stack>>> => ({}));

export const storesOf = stateOf((player: Player) => {
  const { game } = player;
  const makeStore = (kind: keyof typeof place, start?: readonly Pair[]) => {
    const changed: StoreServices['changed'] = (goods_msg) =>
      player.push(BagMsg.ListenBagStorageProto, { location: place[kind], goods_msg });
    const full = kind === 'bag' ? Code.bagFull : Code.storageFull;
    const services = { st: game.st, full, nextId: () => game.nextId(), now: () => game.seconds, changed };
    const kept = stacksOf(player);
    const isNew = !kept[kind];
    kept[kind] ??= new Map();
    return new Store(game.st.generalCfg(capacity[kind]) ?? 0, services, kept[kind], isNew ? start : []);
  };
  const known = (game.startingBag ?? welcomeItems).filter(([kind]) => game.st.GetItemData(kind));
  return { bag: makeStore('bag', known), storage: makeStore('storage'), wishes: makeStore('wishes') };
});

export const bagOf = (player: Player): Store => storesOf(player).bag;

/** What happens to items that have a separate bag. */
interface Kept {
  /** The items that the player does not want, and what goes into the main bag in their place. */
  readonly unwanted: readonly Pair[];
  readonly instead: readonly Pair[];
  /** Stores the rest. */
  keep(): void;
}

/** Handles items that have a separate bag, and refuses if that bag is full. */
type Keeper = (player: Player, items: readonly Pair[]) => Kept;

const keepers = new Map<number, Keeper>();

/** Registers a separate bag for an item type (column `type` of cfg_item). */
export const keepApart = (type: number, keeper: Keeper): void => void keepers.set(type, keeper);

/** Refuses and gives nothing unless all items fit. Returns what the player got, which leaves out unwanted items. */
export function giveItems(player: Player, items: readonly Pair[]): readonly Pair[] {
  const typeOf = ([kind]: Pair): number => player.game.st.GetItemData(kind)?.type ?? 0;
  const [apart, usual] = partition(items, (item) => keepers.has(typeOf(item)));
  const kept = Object.entries(groupBy(apart, typeOf)).map(([type, some]) => keepers.get(Number(type))!(player, some));
  const [unwanted, instead] = [kept.flatMap((one) => one.unwanted), kept.flatMap((one) => one.instead)];
  bagOf(player).add([...usual, ...instead]);
  for (const one of kept) one.keep();
  if (unwanted.length === 0) return items;
  const less = unwanted.map(([kind, count]): Pair => [kind, -count]);
  return sumPairs([...items, ...less, ...instead]).filter(([, count]) => count > 0);
}

/** Removes items by kind. Refuses and removes nothing if any are missing. */
export const takeItems = (player: Player, items: readonly Pair[]): void => bagOf(player).takeKinds(items);

export const rowOf = (player: Player, kind: number) => player.game.st.GetItemData(kind) ?? refuse(Code.noSuchItem);

login.on((player) => {
  const { bag, storage, wishes } = storesOf(player);
  // What expired while the player was away is shown once more.
  for (const store of [bag, storage, wishes]) store.discardExpired(player.leftAt);
  player.push(BagMsg.FirstBagStorageProto, {
    now_time: player.game.seconds,
    bag_msg: bag.messages,
    entrepot_msg: storage.messages,
    wish_entrepot_msg: wishes.messages,
  });
});
