import { keptState } from '#server/game/keptState';
import { itemsChanged, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { Pair } from '#src/config/rows/Row';
import { BagMsg, type Draft, type Id, type Pt_GoodsMsg } from '#src/proto';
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

/** The kinds of items that have changed while the current request is handled. */
const changedKinds = new Map<Player, Set<number>>();

/** Reports the changes after the request, since a growth takes its materials before it counts. */
function noteChanges(player: Player, goods: readonly Draft<Pt_GoodsMsg>[]): void {
  const kinds = changedKinds.get(player) ?? new Set();
  for (const { base_id = 0 } of goods) kinds.add(base_id);
  if (changedKinds.has(player)) return;
  changedKinds.set(player, kinds);
  queueMicrotask(() => {
    changedKinds.delete(player);
    itemsChanged.happen({ game: player.game, player, kinds });
  });
}

const madeStores = stateOf((player: Player) => {
  const { game } = player;
  const makeStore = (kind: keyof typeof place, start?: readonly Pair[]) => {
    const changed: StoreServices['changed'] = (goods_msg) => {
      player.push(BagMsg.ListenBagStorageProto, { location: place[kind], goods_msg });
      noteChanges(player, goods_msg);
    };
    const full = kind === 'bag' ? Code.bagFull : Code.storageFull;
    const services = {
      st: game.st,
      get capacity() {
        return game.st.generalCfg(capacity[kind]) ?? 0;
      },
      full,
      nextId: () => game.nextId(),
      random: game.random,
      now: () => game.seconds,
      changed,
    };
    const kept = stacksOf(player);
    const isNew = !kept[kind];
    kept[kind] ??= new Map();
    return new Store(services, kept[kind], isNew ? start : []);
  };
  const known = (game.startingBag ?? welcomeItems).filter(([kind]) => game.st.GetItemData(kind));
  return { bag: makeStore('bag', known), storage: makeStore('storage'), wishes: makeStore('wishes') };
});

export function storesOf(player: Player): ReturnType<typeof madeStores> {
  // Whoever asks for the stacks may change them, and then they are saved.
  stacksOf(player);
  return madeStores(player);
}

export const bagOf = (player: Player): Store => storesOf(player).bag;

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
