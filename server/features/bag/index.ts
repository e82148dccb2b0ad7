/** The bag and the storage: what the player has, sells, stores and uses. */
import type { Pair } from '../../../src/config/rows/Row';
import { handle } from '../../game/handlers';
import { login } from '../../game/moments';
import type { Player } from '../../game/Player';
import { Code, refuse } from '../../game/Refusal';
import { stateOf } from '../../game/stateOf';
import { giveAssets } from '../assets';
import { giveExperience, raiseLevel } from '../heroes/experience';
import { heroMessage, heroOf } from '../heroes/Hero';
import { addHero } from '../heroes/team';
import { Store, type StoreServices } from './Store';

/** Where a change happened, for the client. */
const place = { bag: 1, storage: 2 };
/** Rows of cfg_general. */
const capacity = { bag: 1, storage: 2 };
const CHOOSE_ONE = 3;

const welcomeItems: readonly Pair[] = [
  [200101, 1],
  [200102, 20],
  [200104, 3],
  [100101, 1],
];

const storesOf = stateOf((player: Player) => {
  const { game } = player;
  const makeStore = (kind: keyof typeof place, start?: readonly Pair[]) => {
    const changed: StoreServices['changed'] = (goods_msg) =>
      player.push(10030002, { location: place[kind], goods_msg });
    const services = { st: game.st, nextId: () => game.nextId(), changed };
    return new Store(game.st.generalCfg(capacity[kind]) ?? 0, services, start);
  };
  const known = welcomeItems.filter(([kind]) => game.st.GetItemData(kind));
  return { bag: makeStore('bag', known), storage: makeStore('storage') };
});

export const bagOf = (player: Player): Store => storesOf(player).bag;

/** Refuses when the bag has no room for all of them. */
export const giveItems = (player: Player, items: readonly Pair[]): void => storesOf(player).bag.add(items);

/** By kind. Refuses, and takes nothing, when any of them lacks. */
export const takeItems = (player: Player, items: readonly Pair[]): void => storesOf(player).bag.takeKinds(items);

const rowOf = (player: Player, kind: number) => player.game.st.GetItemData(kind) ?? refuse(Code.noSuchItem);

login.on((player) => {
  const { bag, storage } = storesOf(player);
  player.push(10030001, { now_time: player.game.seconds, bag_msg: bag.messages, entrepot_msg: storage.messages });
});

handle(10030003, (player, { id, num }) => {
  const { bag } = storesOf(player);
  const { price } = rowOf(player, bag.get(id).kind);
  if (!price) return refuse(Code.badRequest);
  bag.take(id, num);
  const [currency, each] = price;
  giveAssets(player, [[currency, each * num]]);
});

handle(10030004, (player, { id }) => {
  const { bag, storage } = storesOf(player);
  if (!rowOf(player, bag.get(id).kind).put_entrepot) refuse(Code.badRequest);
  bag.moveTo(storage, id);
});

handle(10030005, (player) => storesOf(player).bag.tidy());

handle(10030006, (player, { id }) => {
  const { bag, storage } = storesOf(player);
  storage.moveTo(bag, id);
});

/** Opens gifts. The genes in them follow with the genes' feature. */
handle(10030007, (player, { id, use_num, select_id }) => {
  const { st } = player.game;
  const { bag } = storesOf(player);
  const stack = bag.get(id);
  const { dropid } = rowOf(player, stack.kind);
  if (!dropid) return refuse(Code.badRequest);
  if (use_num < 1 || use_num > stack.count) refuse(Code.notEnoughMaterial);
  const { items = [] } = st.getGiftAllItemsAndGenes(dropid);
  const chosen = st.getGiftType(dropid) === CHOOSE_ONE ? items.filter(([kind]) => kind === select_id) : items;
  if (chosen.length === 0) refuse(Code.badRequest);
  const gains = chosen.map(([kind, count]): Pair => [kind, count * use_num]);
  bag.add(gains);
  bag.take(id, use_num);
  return { base_goods_list: gains.map(([base_id, num]) => ({ base_id, num })) };
});

handle(10030009, (player, { id, use_num }) => {
  const { bag } = storesOf(player);
  const stack = bag.get(id);
  const { add_exp, get_heroid } = rowOf(player, stack.kind);
  if (!add_exp && !get_heroid) refuse(Code.notOpen);
  if (use_num < 1 || use_num > stack.count) refuse(Code.notEnoughMaterial);
  if (get_heroid) {
    if (use_num > 1) refuse(Code.badRequest);
    player.push(10020009, { hero_msg: heroMessage(addHero(player, get_heroid)), military_lv: 1 });
  }
  bag.take(id, use_num);
  if (add_exp) giveExperience(player, add_exp * use_num);
});

handle(10030013, (player, { id, hero_id }) => {
  const { bag } = storesOf(player);
  const { add_lv } = rowOf(player, bag.get(id).kind);
  if (!add_lv) return refuse(Code.badRequest);
  raiseLevel(player, heroOf(player, hero_id), add_lv);
  bag.take(id, 1);
});
