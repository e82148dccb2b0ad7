import { groupBy } from 'es-toolkit';
import { keptState } from '#server/game/keptState';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { Pair } from '#src/config/rows/Row';
import type { Id } from '#src/proto';
import { BagMsg } from '#src/proto';
import type { Stack } from './Store';
import { Store, type StoreServices } from './Store';

/** Where a change happened, for the client. */
const place = { bag: 1, storage: 2, wishes: 4 };
/** Rows of cfg_general. */
const capacity = { bag: 1, storage: 2, wishes: 55 };

/** Enough of everything to try it. */
const welcomeItems: readonly Pair[] = [
  [200101, 1],
  [200102, 20],
  [200104, 3],
  [100101, 1],
  [110101, 1],
  [110102, 1],
  [110106, 1],
  [110109, 1],
  [200111, 3],
  [200112, 5],
  [200113, 1],
  [200114, 1],
  [200115, 1],
  [200131, 2],
  [200133, 1],
  [200141, 1],
  [200142, 2],
  [200143, 2],
  [200144, 5],
  [200103, 30],
  [200116, 3],
  [200105, 5],
  [200181, 12],
  [200182, 5],
  [200184, 3],
  [200151, 5],
  [200152, 5],
  [200153, 30],
  [200154, 10],
  [200155, 1],
  [200106, 2],
  [200171, 2],
  [200172, 2],
  [200173, 2],
  [110191, 1],
  [200301, 2],
  [200310, 6],
  [200311, 6],
  [300103, 120],
  [200320, 120],
  [200321, 6],
  [200322, 6],
  [200324, 4],
  [200401, 1],
  [200411, 80],
  [200412, 80],
  [200501, 3],
  [200601, 3],
  [200701, 40],
  [200702, 2],
  [200711, 6],
  [20103, 1],
  [200521, 20],
  [200522, 20],
  [200523, 5],
  [200531, 1],
  [200534, 1],
  [200541, 1],
  [200561, 60],
  [200851, 40],
  [200852, 2],
];

const stacksOf = keptState('bag.stacks', (_: Player): Partial<Record<keyof typeof place, Map<Id, Stack>>> => ({}));

export const storesOf = stateOf((player: Player) => {
  const { game } = player;
  const makeStore = (kind: keyof typeof place, start?: readonly Pair[]) => {
    const changed: StoreServices['changed'] = (goods_msg) =>
      player.push(BagMsg.ListenBagStorageProto, { location: place[kind], goods_msg });
    const services = { st: game.st, nextId: () => game.nextId(), now: () => game.seconds, changed };
    const kept = stacksOf(player);
    const isNew = !kept[kind];
    kept[kind] ??= new Map();
    return new Store(game.st.generalCfg(capacity[kind]) ?? 0, services, kept[kind], isNew ? start : []);
  };
  const known = welcomeItems.filter(([kind]) => game.st.GetItemData(kind));
  return { bag: makeStore('bag', known), storage: makeStore('storage'), wishes: makeStore('wishes') };
});

export const bagOf = (player: Player): Store => storesOf(player).bag;

/**
 * Looks after items that lie in a bag of their own. Refuses where that has no room; else tells what goes into the common
 * bag in their place, and how to keep the others.
 */
type Keeper = (
  player: Player,
  items: readonly Pair[],
) => { readonly instead: readonly Pair[]; readonly keep: () => void };

const keepers = new Map<number, Keeper>();

/** For features with a bag of their own, by column `type` of cfg_item. */
export const keepApart = (type: number, keeper: Keeper): void => void keepers.set(type, keeper);

/** Refuses, and gives nothing, when there is no room for all of them. */
export function giveItems(player: Player, items: readonly Pair[]): void {
  const byType = groupBy(items, ([kind]) => player.game.st.GetItemData(kind)?.type ?? 0);
  const kept = Object.entries(byType).map(([type, some]) => {
    const keeper = keepers.get(Number(type));
    return keeper ? keeper(player, some) : { instead: some, keep: () => {} };
  });
  bagOf(player).add(kept.flatMap(({ instead }) => instead));
  for (const { keep } of kept) keep();
}

/** By kind. Refuses, and takes nothing, when any of them lacks. */
export const takeItems = (player: Player, items: readonly Pair[]): void => bagOf(player).takeKinds(items);

export const rowOf = (player: Player, kind: number) => player.game.st.GetItemData(kind) ?? refuse(Code.noSuchItem);

login.on((player) => {
  const { bag, storage, wishes } = storesOf(player);
  player.push(BagMsg.FirstBagStorageProto, {
    now_time: player.game.seconds,
    bag_msg: bag.messages,
    entrepot_msg: storage.messages,
    wish_entrepot_msg: wishes.messages,
  });
});
