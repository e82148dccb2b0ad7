import type { DisplayNode } from '#engine';

/** Returns the frame image for a gene level. */
export const geneFrame = (level = 0): string => {
  const quality = m.st.table.cfg_genelv.row(level)?.quality ?? 1;
  return `uiRes/gene/lab_genes_0${3 + quality}.png`;
};

/** The first star is the middle one. A pair hides it and moves the other two closer together. */
function drawStars(box: DisplayNode, count: number, lit: number): void {
  const isPair = count === 2;
  box.visible = count > 0;
  box.children.forEach((star, index) => {
    star.visible = isPair ? index > 0 : index < count;
    star.gray = index >= lit;
  });
  const [, left, right] = box.children;
  if (left) left.x = isPair ? 7 : 0;
  if (right) right.x = isPair ? 47 : 55;
}

/**
 * Shows a gene's stars: up to three grey ones, which light up from the fourth star on. A value bound to the box takes
 * priority.
 */
export function showStars(box: DisplayNode | null | undefined, stars = 0): void {
  if (!box) return;
  const count = Number(box.dataSource) || stars;
  drawStars(box, count, count - 3);
}

/** Shows an armour part's rank as lit stars. */
export function showRank(box: DisplayNode | null | undefined, rank = 0): void {
  if (box) drawStars(box, rank, box.children.length);
}
