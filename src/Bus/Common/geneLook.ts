import type { DisplayNode } from '#engine';

/** Frame of a gene by its level. */
export const geneFrame = (level = 0): string => {
  const quality = m.st.table.cfg_genelv?.row(level)?.quality ?? 1;
  return `uiRes/gene/lab_genes_0${3 + quality}.png`;
};

/** The first star stands between the others; two stand closer together, without it. */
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

/** Stars of a gene: up to three grey ones, which light up from the fourth on. A value bound to the box goes first. */
export function showStars(box: DisplayNode | null | undefined, stars = 0): void {
  if (!box) return;
  const count = Number(box.dataSource) || stars;
  drawStars(box, count, count - 3);
}

/** Stars of an armour part's rank, all of them lit. */
export function showRank(box: DisplayNode | null | undefined, rank = 0): void {
  if (box) drawStars(box, rank, box.children.length);
}
