import { growthItems } from '#content/features/growthGoods';

/** Every hero starts with one open socket. */
export default Array.from({ length: 9 }, (_, index) => ({
  unlock_num: index,
  unlock_cost: [
    [growthItems.drill, index + 1],
    [growthItems.stoneShard, 10 * (index + 1)],
  ] as const,
})) satisfies Tables['cfg_energystoneUnlock'][];
