import type { Pair } from '../../../src/config/rows/Row';
import { login } from '../../game/moments';
import type { Player } from '../../game/Player';
import { Code, refuse } from '../../game/Refusal';
import { stateOf } from '../../game/stateOf';
import { Store, type StoreServices } from './Store';

/** Where a change happened, for the client. */
const place = { bag: 1, storage: 2 };
/** Rows of cfg_general. */
const capacity = { bag: 1, storage: 2 };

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
];

export const storesOf = stateOf((player: Player) => {
  const { game } = player;
  const makeStore = (kind: keyof typeof place, start?: readonly Pair[]) => {
    const changed: StoreServices['changed'] = (goods_msg) =>
      player.push(10030002, { location: place[kind], goods_msg });
    const services = { st: game.st, nextId: () => game.nextId(), now: () => game.seconds, changed };
    return new Store(game.st.generalCfg(capacity[kind]) ?? 0, services, start);
  };
  const known = welcomeItems.filter(([kind]) => game.st.GetItemData(kind));
  return { bag: makeStore('bag', known), storage: makeStore('storage') };
});

export const bagOf = (player: Player): Store => storesOf(player).bag;

/** Refuses when the bag has no room for all of them. */
export const giveItems = (player: Player, items: readonly Pair[]): void => bagOf(player).add(items);

/** By kind. Refuses, and takes nothing, when any of them lacks. */
export const takeItems = (player: Player, items: readonly Pair[]): void => bagOf(player).takeKinds(items);

export const rowOf = (player: Player, kind: number) => player.game.st.GetItemData(kind) ?? refuse(Code.noSuchItem);

login.on((player) => {
  const { bag, storage } = storesOf(player);
  player.push(10030001, { now_time: player.game.seconds, bag_msg: bag.messages, entrepot_msg: storage.messages });
});
