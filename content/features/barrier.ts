/*
 * Generates the barrier's rewards and its thirty layers, ten in each of three zones. A layer
 * refers to its rewards by id: the supplies belong to its zone, while buffs and offers are common
 * to all. `suppliesOf` serves both the reward table and the layers, which keeps those ids in
 * agreement. Levels and layer ids count on from zone to zone, so the difficulty does not start
 * over.
 */
import type { Tone } from '#content/art/icons';
import { stageId } from '#content/maps/mainLine';
import { modeMaps } from '#content/maps/modes';
import { landOf } from '#content/maps/monsters';
import type { Pair } from '#src/config/rows/Row';
import type { Strength } from './balance';
import { priceIn } from './itemPrices';

/** A little below the level at which the fifth hero joins. */
const FIRST_LEVEL = 32;
/**
 * Rounding turns this into steps of 2 or 3 levels. The last layer comes after 29 steps, at 32 +
 * 63.8, rounded to level 96.
 */
const LEVELS_PER_LAYER = 2.2;
const LAYERS = 10;

const zones = [
  { name: '能量外墙', map: modeMaps.energyWall, chapter: 2 },
  { name: '折射回廊', map: modeMaps.prismHall, chapter: 3 },
  { name: '屏障核心', map: modeMaps.barrierCore, chapter: 4 },
];

/** HP and attack, in percent of a small monster's. A single hero has to beat them. */
const power: Record<'normal' | 'elite' | 'boss', Strength> = { normal: [70, 120], elite: [120, 135], boss: [180, 150] };

const award = { items: 1, buff: 2, offer: 3 };
const buff = { attribute: 1, healing: 2 };
const [diamond, gold] = [1, 2];

const supplies = (id: number, rate: number, ...item_award: readonly Pair[]) => ({
  id,
  type: award.items,
  rate,
  item_award,
});

/** Rewards of a zone's layers. */
const suppliesOf = (zone: number) => {
  // Zones use ids 11 to 14, 21 to 24 and 31 to 34, which stay clear of the buffs from 101 and the
  // offers from 201.
  const first = 10 * (zone + 1);
  // Only the amounts grow with the zone; the rates stay the same. The third zone gives 15,000 gold
  // where the first gives 5000.
  const times = zone + 1;
  return [
    supplies(first + 1, 30, [gold, 5000 * times], [200102, 3 * times]),
    supplies(first + 2, 20, [200151, 2 * times], [200153, times]),
    supplies(first + 3, 12, [200103, 5 * times]),
    supplies(first + 4, 6, [diamond, 20 * times]),
  ];
};

/** Buffs with their pictures. */
export const barrierBuffs: readonly (Omit<Tables['cfg_instanceSingleAward'], 'type'> & {
  /**
   * Serves only to draw the icon and is removed before the buff becomes a config row. The `type`
   * omitted above is the same for every buff and is added at that point.
   */
  readonly art: readonly [sign: string, tone: Tone];
})[] = [
  {
    id: 101,
    order: 1,
    rate: 12,
    buff_type: buff.attribute,
    buff_name: '锋刃模块',
    buff_icon: 'buff_attack.png',
    attribute: [12003, 500],
    num_limit: 10,
    art: ['sword-brandish', 'red'],
  },
  {
    id: 102,
    order: 2,
    rate: 12,
    buff_type: buff.attribute,
    buff_name: '偏导装甲',
    buff_icon: 'buff_defence.png',
    attribute: [12004, 500],
    num_limit: 10,
    art: ['checked-shield', 'blue'],
  },
  {
    id: 103,
    order: 3,
    rate: 8,
    buff_type: buff.attribute,
    buff_name: '弱点扫描',
    buff_icon: 'buff_violent.png',
    attribute: [12019, 300],
    num_limit: 5,
    art: ['targeting', 'orange'],
  },
  {
    id: 111,
    order: 4,
    rate: 14,
    buff_type: buff.healing,
    buff_name: '急救喷雾',
    buff_icon: 'buff_spray.png',
    percent: 2000,
    art: ['spray', 'green'],
  },
  {
    id: 112,
    order: 5,
    rate: 6,
    buff_type: buff.healing,
    buff_name: '再生舱',
    buff_icon: 'buff_capsule.png',
    percent: 5000,
    art: ['health-normal', 'pink'],
  },
];

/** The merchant behind the barrier sells at half the shops' prices. */
const offer = (id: number, rate: number, sell_item: Pair, kind: number) => ({
  id,
  type: award.offer,
  rate,
  sell_item,
  sell_price: priceIn(kind, 0.5, sell_item),
});

/**
 * Arguments are the id, the rate, the goods with their count, and the currency. The price is not
 * written here but calculated for the whole pair.
 */
const offers = [
  offer(201, 6, [200153, 50], gold),
  offer(202, 6, [200102, 200], gold),
  offer(203, 4, [200152, 50], diamond),
  offer(204, 3, [200155, 10], diamond),
  offer(205, 2, [200161, 5], diamond),
];

export const barrierAwards: readonly Tables['cfg_instanceSingleAward'][] = [
  ...zones.flatMap((_, zone) => suppliesOf(zone)),
  ...barrierBuffs.map(({ art: _, ...row }) => ({ ...row, type: award.buff })),
  ...offers,
];

/**
 * Rewards that do not depend on the zone, listed once and appended to every layer.
 */
const everywhere = [...barrierBuffs, ...offers].map(({ id }) => id);

/** The layers from the outside in. The first monster of each is its boss. */
export const barrier = zones.flatMap(({ name, map, chapter }, zone) => {
  // Subtracting the very first stage id turns the chapter's first stage into an offset from the
  // start of the main line.
  const { normals, elite, boss } = landOf(stageId(chapter, 0) - stageId(0, 0));
  return Array.from({ length: LAYERS }, (_, index) => {
    // The number of layers before this one, across all zones. Layer 3 of the second zone has 12
    // before it, hence id 13.
    const steps = zone * LAYERS + index;
    const layer = index + 1;
    const id = steps + 1;
    const isLast = layer === LAYERS;
    // Layer 10 has the boss and layers 3, 6 and 9 an elite. The others alternate between the two
    // normal kinds, with odd layers taking the second.
    const leader = isLast
      ? { kind: boss, power: power.boss }
      : layer % 3 === 0
        ? { kind: elite, power: power.elite }
        : { kind: normals[layer % 2]!, power: power.normal };
    // Layers 2, 5 and 8 add one more monster, of the normal kind that is not leading: in layer 2
    // the first kind leads and the second follows.
    const followers = layer % 3 === 2 ? [{ kind: normals[(layer + 1) % 2]!, power: power.normal }] : [];
    // Monster ids leave ten places per layer, so layer id 13 starts at 5_800_130. The leader has
    // to stay first in the list, as its place marks it as the boss.
    return {
      id,
      name,
      layer,
      map,
      difficulty: zone + 1,
      awards: [...suppliesOf(zone).map((row) => row.id), ...everywhere],
      monsters: [leader, ...followers].map((monster, place) => ({
        id: 5_800_000 + 10 * id + place,
        kind: monster.kind,
        power: monster.power,
        lv: Math.round(FIRST_LEVEL + LEVELS_PER_LAYER * steps),
        range_hate: 10,
      })),
    };
  });
});
