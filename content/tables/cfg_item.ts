/*
 * Builds the item table in two passes. The first gathers currencies, equipment, pets, goods,
 * stones, armor parts and hero cards in one list, giving each its type, icon and, apart from
 * currencies, its place in the bag. The second adds what depends on other features: the sources of
 * an item, the screen that consumes it and a selling price for leftovers. The complete list must
 * exist before the second pass, because canBeLeftOver follows recipes from a material to its
 * products.
 */
import { heroCards } from '#content/features/assistants';
import { armorParts } from '#content/features/boosterArmor';
import { stones } from '#content/features/energyStones';
import { equipment, pets } from '#content/features/equipment';
import { goods } from '#content/features/goods';
import { growthItems } from '#content/features/growthGoods';
import { priceIn } from '#content/features/itemPrices';
import { waysOf } from '#content/features/itemSources';
import { usesOf } from '#content/features/itemUses';
import { madeOf, recipes, workbenches } from '#content/features/recipes';
import { stones as talentStones } from '#content/features/talents';

/** Item types. The type decides what the tooltip shows and what using the item does. */
const type = {
  equip: 2,
  jewel: 3,
  material: 4,
  chip: 5,
  energyStone: 9,
  currency: 13,
  talentStone: 15,
  armourPart: 16,
  heroCard: 20,
};

const gold = 2;
const icon = (name: string) => `uiRes/headicon/item_${name}.png`;

/**
 * Returns the column compose_ui, or the falsy result of madeOf when there is none. Spreading
 * undefined adds nothing, so callers need no check of their own.
 */
const composed = (id: number) => {
  const compose_ui = madeOf(id);
  return compose_ui && { compose_ui };
};

/**
 * Builds the columns that equipment and pets have in common. Subtracting the part puts lower part
 * numbers at higher sort keys, so part 1 gets 109 and part 7 gets 103; the quality is the second
 * key.
 */
const equipmentItem = (piece: Omit<(typeof equipment)[number], 'adds'>) => ({
  id: piece.id,
  name: piece.name,
  type: type.equip,
  rare: piece.quality,
  price: [gold, piece.price] as const,
  sort: [110 - piece.part, piece.quality] as const,
  des1: piece.use + piece.story,
  choose: 1,
  show: 1,
  put_entrepot: 1,
  src: icon(piece.picture),
  ...composed(piece.id),
});

/**
 * The first sort key keeps the kinds apart: hero cards have 501, armor parts 405, talent stones
 * count down from 404, goods from 300 and energy stones from 200, with equipment below 110. A
 * growing list can run into the next range: the hundredth of the goods gets 201, and one more
 * would share 200 with the first energy stone.
 */
const items = [
  {
    id: 1,
    name: '钻石',
    type: type.currency,
    rare: 4,
    src: 'uiRes/common2/icon_diamond.png',
    des1: '稀有的晶体，商店里最受欢迎的货币。',
  },
  {
    id: 2,
    name: '金币',
    type: type.currency,
    rare: 2,
    src: 'uiRes/common2/coin.png',
    des1: '曙光城通用货币，强化与修理都离不开它。',
  },
  { id: 3, name: '经验', type: type.currency, rare: 3, src: icon('jingyan'), des1: '存入经验池，用来提升英雄等级。' },
  {
    id: 4,
    name: '兵团贡献',
    type: type.currency,
    rare: 3,
    src: 'uiRes/main-view/icon_sys_zongmengongxian.png',
    des1: '为兵团出力的凭证，用来研究兵团科技和兑换兵团商店的物品。',
  },
  {
    id: 5,
    name: '天赋碎片',
    type: type.currency,
    rare: 3,
    src: 'uiRes/main-view/icon_expedition_currency.png',
    des1: '凝结着战斗本能的碎片，天赋商店只收它。',
  },
  {
    id: 6,
    name: '成就点',
    type: type.currency,
    rare: 3,
    src: 'uiRes/headicon/icon_achievement_point.png',
    des1: '达成成就的证明，攒够后可以领取成就奖励。',
  },
  {
    id: 7,
    name: '纯水',
    type: type.currency,
    rare: 3,
    src: 'uiRes/common1/icon_water.png',
    des1: '没有受过污染的水，纯水商店的硬通货。',
  },

  ...equipment.map(equipmentItem),
  ...pets.map((piece) => ({ ...equipmentItem(piece), ...(piece.time && { time: piece.time, activation_time: 1 }) })),
  // Earlier goods sort first in the bag.
  ...goods.map(({ art: [picture], ...row }, place) => ({
    ...row,
    ...composed(row.id),
    sort: [300 - place, row.rare] as const,
    src: icon(picture),
  })),
  ...stones.map(({ id, name, rare, art: [picture], story }, place) => ({
    id,
    name,
    rare,
    type: type.energyStone,
    overlay_num: 1,
    sort: [200 - place, rare] as const,
    des1: story,
    src: icon(picture),
  })),
  ...talentStones.map(({ id, name, rare, art: [picture], story }, place) => ({
    id,
    name,
    rare,
    type: type.talentStone,
    overlay_num: 1,
    sort: [404 - place, rare] as const,
    des1: story,
    src: icon(picture),
  })),
  ...armorParts.map(({ id, name, rank, story, icon: src }) => ({
    id,
    name,
    type: type.armourPart,
    rare: 2 + rank,
    overlay_num: 1,
    sort: [405, rank] as const,
    des1: story,
    src,
  })),
  ...heroCards.map(({ id, classId, name, icon: src }) => ({
    id,
    name: `英雄卡·${name}`,
    type: type.heroCard,
    rare: 4,
    get_heroid: classId,
    overlay_num: 99,
    // Before that, the hero would take the place of one that a stage gives.
    userank: [5, 1] as const,
    sort: [501, 0] as const,
    des1: `拥有五名英雄后可使用，获得英雄“${name}”，可在助战中替换上阵。`,
    src,
  })),
] satisfies Tables['cfg_item'][];

/** Types with no direct use: "使用" opens the screen that consumes them. */
const ingredients = [type.jewel, type.material, type.chip];

/**
 * canBeLeftOver recognizes these by id, while it recognizes other limited items by their columns.
 */
const trainingCards: readonly number[] = [growthItems.training, growthItems.strongTraining];

/** Whether the player can end up with items that nothing needs any more. */
function canBeLeftOver({ id, ...item }: (typeof items)[number]): boolean {
  // Uses at a workbench are left out, because the products of the recipes decide about them below.
  const uses = usesOf(id).filter(({ view }) => !workbenches.some((bench) => bench.view === view));
  // Finds the recipes that take this item as a material, in whatever amount.
  const products = recipes.filter(({ props }) => props?.some(([material]) => material === id));
  // Levels, experience and heroes have a limit.
  const endsAsItIs = 'add_lv' in item || 'add_exp' in item || 'get_heroid' in item || trainingCards.includes(id);
  // Every remaining use must end; an item without any must be limited in itself. Its products must
  // pass the same test, because a product that stays useful keeps its materials useful: if A makes
  // B and B has a use without end, A is not left over either. A product missing from items also
  // gives false. The recursion requires recipes that never lead back to the same item.
  return (
    (uses.length > 0 ? uses.every(({ ends }) => ends) : endsAsItIs) &&
    products.every(({ item_id }) => items.some((made) => made.id === item_id && canBeLeftOver(made)))
  );
}

/** What is left over sells for this share of its worth. */
const LEFT_OVER_SHARE = 0.04;

/** The price at which the player can sell what is left when all its uses have ended. */
const leftOverPrice = (item: (typeof items)[number]): Pick<Tables['cfg_item'], 'price'> =>
  canBeLeftOver(item) ? { price: priceIn(gold, LEFT_OVER_SHARE, [item.id, 1]) } : {};

/**
 * Later spreads win. A price that the item already has replaces the left-over price, and columns
 * from waysOf replace both.
 */
export default items.map((item): Tables['cfg_item'] => {
  // The first use decides which screen opens, so the order of usesOf matters. Types outside
  // ingredients get no open_ui here.
  const open_ui = ingredients.includes(item.type) ? usesOf(item.id)[0]?.view : undefined;
  return { ...leftOverPrice(item), ...item, ...waysOf(item.id), ...(open_ui && { open_ui }) };
});
