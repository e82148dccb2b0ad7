import type { DisplayNode } from '#engine';

const LIT = 'uiRes/gene/star_on.png';
const GREY = 'uiRes/gene/star.png';
const STARS = 3;

/** Frame of a gene by its level. */
export const geneFrame = (level = 0): string => {
  const quality = m.st.table.cfg_genelv?.rows.get(String(level))?.quality ?? 1;
  return `uiRes/gene/lab_genes_0${3 + quality}.png`;
};

/** Up to three grey stars; from the fourth on they light up one after the other. */
export function showStars(box: DisplayNode | null | undefined, count = 0): void {
  if (!box) return;
  const shown = Math.min(count, STARS);
  box.visible = count > 0;
  const pitch = (box.width || 0) / STARS;
  box.children.forEach((star, index) => {
    star.visible = index < shown;
    star.dataSource = index < count - STARS ? LIT : GREY;
    star.x = (index + (STARS - shown) / 2) * pitch;
  });
}
