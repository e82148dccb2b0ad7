import type { Pair } from '#src/config/rows/Row';
import { droneParts, drones } from './drones';
import { equipmentId } from './equipment';
import { cardOf, mountItems } from './mounts';

/** Values of the column `open_id`: the recipe's category, which is also the function that unlocks it. */
const kind = { equipment: 380601, mecha: 380602, item: 380603, weapon: 380604, jewellery: 380605 };
const [diamond, gold] = [1, 2];
const item = {
  nano: 200102,
  heroChip: 200161,
  heroCard: 400103,
  potion: 200104,
  strongPotion: 200131,
  bestPotion: 200132,
  ruby: 200106,
  alloy: 200151,
  affinity: 200154,
  pureAffinity: 200155,
  key: 200143,
  chest: 200112,
};

type Recipe = Omit<Tables['cfg_compound'], 'id'>;

interface Category {
  readonly name: string;
  readonly kind: number;
  /** Several can be made at once. */
  readonly batch?: boolean;
  readonly recipes: readonly Recipe[];
}

const makers = ['民兵', '猎虫', '曙光', '苍穹'];
const prices = [0, 300, 2000, 12_000];

/**
 * A recipe that turns pieces into one of the next quality. Worn ones count only where it takes a single piece, whose place
 * the new one takes. Otherwise the red dots would invite the player to strip his heroes.
 */
const better = (part: number, quality: number, more: Partial<Recipe> & { readonly pieces: number }): Recipe => {
  const { pieces, ...rest } = more;
  return {
    item_id: equipmentId(part, quality),
    equipments: Array.from({ length: pieces }, () => [equipmentId(part, quality - 1)]),
    cost: [gold, prices[quality - 1]!],
    ...(pieces === 1 && { choose_wear: 1 }),
    ...rest,
  };
};

const fromItems = (item_id: number, ...props: readonly Pair[]): Recipe => ({ item_id, props });

const armour = (quality: number): Category => ({
  name: `${makers[quality - 1]}防具`,
  kind: kind.equipment,
  recipes: [2, 3, 4, 5, 8].map((part) => better(part, quality, { pieces: quality - 1 })),
});

const weapons = (name: string, part: number): Category => ({
  name,
  kind: kind.weapon,
  recipes: [2, 3, 4].map((quality) => better(part, quality, { pieces: 2, props: [[item.alloy, 2 * quality - 2]] })),
});

const jewellery = (name: string, part: number): Category => ({
  name,
  kind: kind.jewellery,
  recipes: [2, 3, 4].map((quality) => better(part, quality, { pieces: 2, props: [[item.ruby, quality - 1]] })),
});

/** A mount's card. The recipe shows the mount itself. */
const mount = (id: number, effort: number): Recipe => ({
  ...fromItems(cardOf(id), [mountItems.spares, 20 * effort], [item.alloy, 5 * effort]),
  cost: [gold, 2000 * effort],
  max: 1,
  show_appearance: 1,
});

const categories: readonly Category[] = [
  ...[2, 3, 4].map(armour),
  {
    name: '外骨骼装甲',
    kind: kind.mecha,
    recipes: [2, 3, 4].map((quality) =>
      better(7, quality, {
        pieces: 2,
        show_appearance: 1,
        props: [[item.alloy, 5 * quality - 5]],
        ...(quality === 4 && { probability: 8000, show_prob: 1 }),
      }),
    ),
  },
  {
    name: '药剂',
    kind: kind.item,
    batch: true,
    recipes: [
      fromItems(item.strongPotion, [item.potion, 4]),
      fromItems(item.bestPotion, [item.strongPotion, 4]),
      fromItems(item.pureAffinity, [item.affinity, 5]),
    ],
  },
  {
    name: '材料',
    kind: kind.item,
    batch: true,
    recipes: [{ ...fromItems(item.alloy, [item.nano, 10]), cost: [gold, 50] }],
  },
  {
    name: '珍品',
    kind: kind.item,
    recipes: [
      { ...fromItems(item.chest, [item.key, 3]), cost: [diamond, 10] },
      { ...fromItems(item.heroCard, [item.heroChip, 20]), max: 1 },
    ],
  },
  weapons('主武器', 6),
  weapons('副武器', 12),
  jewellery('项链', 9),
  jewellery('胸章', 10),
  jewellery('戒指', 11),
  {
    name: '机械宠物',
    kind: kind.equipment,
    recipes: [2, 3, 4].map((quality) => better(1, quality, { pieces: 2 })),
  },
  { name: '座驾', kind: kind.item, recipes: [mount(1001, 1), mount(1002, 4)] },
  {
    name: '无人机核心',
    kind: kind.item,
    recipes: drones
      .filter(({ rare }) => rare > 2)
      .map(({ core, rare }) => fromItems(core, [drones[0]!.core, 3 * (rare - 2)], [droneParts.servo, 5 * (rare - 2)])),
  },
];

/** Each category has its own block of 100 recipe ids. */
const HUNDRED = 100;
const numbered = categories.map((category, index) => ({
  ...category,
  id: index + 1,
  recipes: category.recipes.map((recipe, place) => ({ id: (index + 1) * HUNDRED + place + 1, ...recipe })),
}));

export const recipes = numbered.flatMap((category) => category.recipes);

/** The tabs of the composing screen, with their ids in cfg_uiview. */
export const workbenches = [
  { name: '装备合成', view: 391201, kind: kind.equipment },
  { name: '装甲合成', view: 391202, kind: kind.mecha },
  { name: '道具合成', view: 391203, kind: kind.item },
  { name: '武器打造', view: 391204, kind: kind.weapon },
  { name: '饰品打造', view: 391205, kind: kind.jewellery },
].map((page) => ({
  ...page,
  recipes: numbered.filter((category) => category.kind === page.kind).flatMap((category) => category.recipes),
}));

export const recipeCategories = numbered.map((category) => ({
  id: category.id,
  name: category.name,
  open_id: category.kind,
  sort: numbered.filter((other) => other.kind === category.kind && other.id <= category.id).length,
  group_id: category.recipes.map(({ id }) => id),
  ...(category.batch && { batch: 1 }),
}));

/** Returns the product of the first recipe that has the item as its main ingredient. */
export const madeOf = (itemId: number): number | undefined =>
  recipes.find(({ equipments = [], props = [] }) =>
    equipments.length > 0 ? equipments[0]!.includes(itemId) : props[0]?.[0] === itemId,
  )?.item_id;
