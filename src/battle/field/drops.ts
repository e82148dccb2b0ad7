/*
 * Turns the award carried by a dead monster into chests and plays a drop effect for each at the
 * monster's node.
 */
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { EAFCompType, type Entity } from '#src/ecs/core';
import { nodeOf } from '#src/ecs/LECSNode';
import type { DrawAward } from '#src/proto';

const GOLD = 2;
const GENE_RARE = 3;
/** Rows of `cfg_mode` for the model shown inside a chest. */
const model = { gene: 6501, asset: 6502, equipment: 6503, goods: 6504 };
const EXPERIENCE = 'd3Res/d3Effects/baoxiang_pinzhiqiu_green.lh';

interface Chest {
  readonly rare: number;
  readonly url: string;
}

/** Returns one chest per reward. */
function chestsOf({ award_asset, award_genome, award_goods, exp }: DrawAward): Chest[] {
  const { st } = m;
  const rareOf = (itemId: number): number => st.GetItemData(itemId)?.rare ?? 1;
  // A missing model gives an empty `url`, which `showDrop` skips.
  const chest = (rare: number, modelId: number): Chest => ({ rare, url: st.getModelRes(modelId) ?? '' });
  // Two assets, one genome and 50 experience give four chests, as experience adds one whatever its
  // amount. Assets share the rarity of item `GOLD` instead of using their own.
  return [
    ...award_asset.map(() => chest(rareOf(GOLD), model.asset)),
    ...award_genome.map(() => chest(GENE_RARE, model.gene)),
    ...award_goods.map(({ base_id }) =>
      chest(rareOf(base_id), st.getEquipItem(base_id) ? model.equipment : model.goods),
    ),
    ...(exp ? [{ rare: 0, url: EXPERIENCE }] : []),
  ];
}

/** Shows the drops of a dead monster. */
export function showDrop(scene: BaseShowScene, entity: Entity): void {
  // Only monsters created with a share of an award have something to show.
  const drop = entity[EAFCompType.Fighter]?.dropInfo;
  if (!drop) return;
  for (const { rare, url } of chestsOf(drop)) if (url) scene.playDropEffect(nodeOf(entity), rare, url);
}
