/*
 * Lists the wardrobe's collection bonuses: each tier pairs a collected number with attack, HP and
 * defence, rising from tier to tier.
 */
import { attribute } from '#content/features/wardrobe';

const tier = (collect_number: number, attack: number, hp: number, defence: number) => ({
  collect_number,
  collect_attributes: [
    [attribute.attack, attack],
    [attribute.hp, hp],
    [attribute.defence, defence],
  ] as const,
});

export default [
  tier(2, 10, 100, 5),
  tier(4, 25, 260, 12),
  tier(6, 50, 520, 25),
  tier(8, 100, 1000, 50),
] satisfies Tables['cfg_closet'][];
