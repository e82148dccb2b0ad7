import type { Image, Point } from '#engine';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';

export const ADD_ICON = 'uiRes/gene/ty_icon_add.png';
export const LOCK_ICON = 'uiRes/gene/ty_icon_lock.png';

type Size = readonly [width: number, height: number];

/** Sizes of the slot icons that are not genes. */
export const sizeMap: Readonly<Record<string, Size>> = { [ADD_ICON]: [54, 58], [LOCK_ICON]: [37, 49] };

export function setImgSize(image: Image, size: Size = [120, 120]): void {
  image.size(...(sizeMap[image.skin ?? ''] ?? size));
}

/** Half the size of the light that runs around a gene. */
const halfGlow = { x: 67, y: 74 };

/** Returns where to place the light so that it is centred on a point at a scale, since it grows from its corner. */
export const glowPlace = ({ x, y }: Point, scale: number): Point => ({
  x: x - (scale - 1) * halfGlow.x,
  y: y - (scale - 1) * halfGlow.y,
});

export interface AttributeText {
  readonly name: string;
  readonly value: string;
}

/** Formats attributes for display in lists. */
export const attribute = (pairs: readonly Pair[]): AttributeText[] =>
  pairs.map(([id, value]) => {
    const row = m.st.getAttrDataById(id);
    return row
      ? { name: row.display_name, value: `+${FormatUtil.returnValOfType(value, row.display_rule)}` }
      : { name: String(id), value: String(value) };
  });

/** Returns the formatted attributes of a gene level. */
export const geneAttribute = (level: number): AttributeText[] => attribute(m.st.getGeneLvItem(level)?.attribute ?? []);

/** An item and its count, or a gene cost: star, count and kind (0 for any other kind). */
export type FuseMaterial = Pair | readonly [star: number, count: number, baseId: number];

/** Returns the cost of a gene's next star. */
export function mergeMaterial(baseId: number, star: number): FuseMaterial[] {
  const { cost_self_gene, cost_other_gene, cost_item = [] } = m.st.getGeneFuseItem(star) ?? {};
  return [
    ...(cost_self_gene ? [[...cost_self_gene, baseId] as const] : []),
    ...(cost_other_gene ? [[...cost_other_gene, 0] as const] : []),
    ...cost_item,
  ];
}
