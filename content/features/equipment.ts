/*
 * Crosses four quality tiers with twelve slots into 48 equipment rows, then adds two hand-written
 * pets for slot 1. `equipmentId` turns a slot and a quality into an item id, and the table uses it
 * too, so references made through it match the rows. Qualities count from 1 in ids and rows but
 * from 0 in the arrays, which makes the position of an entry in `qualities` part of its meaning.
 * The pets start from the third quality and override what differs.
 */
import type { Tone } from '#content/art/icons';
import { growthItems } from './growthGoods';

/** One piece per slot and quality. The item table and the equipment table are both built from these. */

const attribute = { hp: 11001, attack: 11009, defence: 11012, speed: 11022, experience: 13002 };

/**
 * The position fixes the quality number: the first entry is quality 1. Inserting a tier in the
 * middle would shift the ids and pictures of the later ones and change which entry the pets copy.
 * A further tier also needs another name and icon in every slot.
 */
const qualities: readonly {
  /**
   * Prefix of the item name and so part of the key in `firstIds`. Renaming a maker there without
   * the map gives the starter piece its computed id instead.
   */
  readonly maker: string;
  /**
   * Both pets take it from the third entry, so the owl is gold too, although its quality is 4.
   */
  readonly tone: Tone;
  readonly level: number;
  /** Attribute multiplier relative to the first quality. */
  readonly factor: number;
  /** Number of superior attributes. */
  readonly high: number;
  /**
   * Not scaled by slot: all twelve pieces of a quality cost the same. The pets keep the 300 of the
   * third quality, as they don't override it.
   */
  readonly price: number;
  /**
   * The pets set this to 0.
   */
  readonly melting: number;
  readonly story: string;
}[] = [
  {
    maker: '民兵',
    tone: 'bronze',
    level: 1,
    factor: 1,
    high: 0,
    price: 50,
    melting: 5,
    story: '城防队淘汰下来的旧货，补丁比原料还多。',
  },
  {
    maker: '猎虫',
    tone: 'silver',
    level: 1,
    factor: 1.6,
    high: 1,
    price: 120,
    melting: 12,
    story: '猎虫人用惯的家什，缝隙里还留着绿色的血。',
  },
  {
    maker: '曙光',
    tone: 'gold',
    level: 18,
    factor: 4,
    high: 2,
    price: 300,
    melting: 30,
    story: '曙光城兵工厂的得意之作，每一件都有编号。',
  },
  {
    maker: '苍穹',
    tone: 'cyan',
    level: 45,
    factor: 9,
    high: 3,
    price: 800,
    melting: 80,
    story: '用坠落的轨道站残骸锻成，轻得像没有重量。',
  },
];

/** Equipment slots: names and icons by quality, and the attributes at the first quality. */
const places: readonly {
  /**
   * Forms the last two digits of the computed id, so it must be unique and stay below 100.
   */
  readonly part: number;
  /**
   * One name per quality, in the order of `qualities`. A list that is too short would put the word
   * "undefined" into the item name.
   */
  readonly names: readonly string[];
  readonly icons: readonly string[];
  readonly use: string;
  /**
   * Multiplied by the quality's `factor` and rounded. Defence 8 at the second quality is 8 * 1.6 =
   * 12.8, stored as 13.
   */
  readonly adds: readonly (readonly [id: number, value: number])[];
}[] = [
  {
    part: 1,
    names: ['无人机', '机械蛛', '机械狼', '机械鹰'],
    icons: ['delivery-drone', 'spider-bot', 'wolf-head', 'hawk-emblem'],
    use: '跟在身边，替你看住背后。',
    adds: [
      [attribute.hp, 80],
      [attribute.attack, 12],
    ],
  },
  {
    part: 2,
    names: ['头盔', '头盔', '头盔', '头盔'],
    icons: ['stahlhelm', 'robot-helmet', 'visored-helm', 'warlord-helmet'],
    use: '内置过滤器，雾霾里也能看清前路。',
    adds: [
      [attribute.hp, 150],
      [attribute.defence, 8],
    ],
  },
  {
    part: 3,
    names: ['护甲', '护甲', '护甲', '护甲'],
    icons: ['chest-armor', 'kevlar-vest', 'armor-vest', 'breastplate'],
    use: '护住胸口的最后一层。',
    adds: [
      [attribute.hp, 200],
      [attribute.defence, 15],
    ],
  },
  {
    part: 4,
    names: ['护腿', '护腿', '护腿', '护腿'],
    icons: ['trousers', 'armored-pants', 'leg-armor', 'robot-leg'],
    use: '跪姿射击也不磨膝盖。',
    adds: [
      [attribute.hp, 120],
      [attribute.defence, 10],
    ],
  },
  {
    part: 5,
    names: ['战靴', '战靴', '战靴', '战靴'],
    icons: ['walking-boot', 'boots', 'steeltoe-boots', 'metal-boot'],
    use: '踩得稳，才出手快。',
    adds: [
      [attribute.hp, 100],
      [attribute.speed, 2],
    ],
  },
  {
    part: 6,
    names: ['猎枪', '步枪', '脉冲枪', '粒子炮'],
    icons: ['winchester-rifle', 'bolter-gun', 'ray-gun', 'minigun'],
    use: '后坐力会让人记住它。',
    adds: [[attribute.attack, 25]],
  },
  {
    part: 7,
    names: ['外骨骼', '机甲', '机甲', '机甲'],
    icons: ['vintage-robot', 'tracked-robot', 'battle-mech', 'megabot'],
    use: '穿上它，一个人就是一支小队。',
    adds: [
      [attribute.hp, 250],
      [attribute.attack, 15],
      [attribute.defence, 10],
    ],
  },
  {
    part: 8,
    names: ['护腕', '护腕', '护腕', '护腕'],
    icons: ['bracer', 'bracers', 'gauntlet', 'mechanical-arm'],
    use: '格挡时第一个迎上去。',
    adds: [
      [attribute.defence, 8],
      [attribute.speed, 1],
    ],
  },
  {
    part: 9,
    names: ['吊坠', '项链', '项链', '项链'],
    icons: ['tribal-pendant', 'necklace', 'gem-pendant', 'emerald-necklace'],
    use: '有人说它能带来好运。',
    adds: [
      [attribute.hp, 60],
      [attribute.attack, 10],
    ],
  },
  {
    part: 10,
    names: ['胸章', '胸章', '胸章', '胸章'],
    icons: ['police-badge', 'medal', 'star-medal', 'winged-emblem'],
    use: '别在胸前，谁都知道你是谁。',
    adds: [
      [attribute.attack, 8],
      [attribute.defence, 5],
    ],
  },
  {
    part: 11,
    names: ['指环', '戒指', '戒指', '戒指'],
    icons: ['ring', 'diamond-ring', 'power-ring', 'skull-ring'],
    use: '握拳时指节上的一点底气。',
    adds: [[attribute.attack, 12]],
  },
  {
    part: 12,
    names: ['匕首', '砍刀', '光刃', '翼刃'],
    icons: ['trench-knife', 'bowie-knife', 'energy-sword', 'winged-sword'],
    use: '主武器打空以后，就靠它了。',
    adds: [[attribute.attack, 15]],
  },
];

/** These three starter pieces have fixed ids outside the usual scheme. */
const firstIds = new Map([
  ['民兵护甲', 100101],
  ['猎虫步枪', 100102],
  ['曙光头盔', 100103],
]);

/** Returns the item id for a slot and a quality (starting at 1). */
export const equipmentId = (part: number, quality: number): number => {
  // The slot must exist. An unknown one leaves `place` undefined, and the next line throws when it
  // reads `names`.
  const place = places.find((one) => one.part === part)!;
  const name = qualities[quality - 1]!.maker + place.names[quality - 1]!;
  // Slot 6 at quality 4 gives 110000 + 400 + 6 = 110406. Slot 3 at quality 1 is a starter piece,
  // so it returns 100101 rather than 110103.
  return firstIds.get(name) ?? 110_000 + 100 * quality + part;
};

/** The row of `cfg_mode` that shows a worn mecha, by quality from 1. */
export const mechaModelId = (quality: number): number => 4000 + quality;

/**
 * Rows are grouped by quality: twelve slots of the first, then twelve of the second. The spread
 * also leaves `maker` and `factor` on each row, although they are already worked into the name and
 * the attributes.
 */
export const equipment = qualities.flatMap((look, index) =>
  places.map(({ part, names, icons, use, adds }) => ({
    ...look,
    id: equipmentId(part, index + 1),
    name: look.maker + names[index]!,
    quality: index + 1,
    part,
    picture: `equip_${part}_${index + 1}`,
    sign: icons[index]!,
    use,
    adds: adds.map(([id, value]) => [id, Math.round(value * look.factor)] as const),
  })),
);

/** Rental period in seconds. The shop sells extensions. */
const rentedFor = 259_200;

/** Pets that the shop sells. Some are only rented. */
export const pets = [
  {
    ...qualities[2]!,
    id: 110_191,
    name: '租借守卫犬',
    quality: 3,
    part: 1,
    level: 1,
    high: 0,
    melting: 0,
    picture: 'equip_dog',
    sign: 'sitting-dog',
    use: '嗅觉灵敏，从不认错主人。',
    story: '租期三天，到期后可以续费。',
    adds: [
      [attribute.hp, 180],
      [attribute.attack, 28],
    ] as const,
    time: rentedFor,
  },
  {
    ...qualities[2]!,
    id: growthItems.owl,
    name: '博学鸮',
    quality: 4,
    part: 1,
    level: 1,
    high: 0,
    melting: 0,
    picture: 'equip_owl',
    sign: 'owl',
    use: '把看见的一切都讲给主人听，挂机经验效率提升50%。',
    story: '它读完了图书馆里没被烧掉的那一半。',
    adds: [
      [attribute.hp, 120],
      [attribute.experience, 5000],
    ] as const,
    time: undefined,
  },
];
