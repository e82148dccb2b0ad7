import type { DisplayNode } from '#engine';

const LIT = 'uiRes/gene/star_on.png';
const GREY = 'uiRes/gene/star.png';
const STARS = 3;

/** Frame of a gene by its level. */
export const geneFrame = (level = 0): string => {
  const quality = m.st.table.cfg_genelv?.row(level)?.quality ?? 1;
  return `uiRes/gene/lab_genes_0${3 + quality}.png`;
};

function drawStars(box: DisplayNode | null | undefined, shown: number, lit: number): void {
  if (!box) return;
  box.visible = shown > 0;
  const pitch = box.width / STARS;
  box.children.forEach((star, index) => {
    star.visible = index < shown;
    star.dataSource = index < lit ? LIT : GREY;
    star.x = (index + (STARS - shown) / 2) * pitch;
  });
}

/** Stars of a gene: up to three grey ones, which light up from the fourth on. */
export const showStars = (box: DisplayNode | null | undefined, count = 0): void =>
  drawStars(box, Math.min(count, STARS), count - STARS);

/** Stars of an armour part's rank. */
export const showRank = (box: DisplayNode | null | undefined, rank = 0): void => {
  const shown = Math.min(rank, STARS);
  drawStars(box, shown, shown);
};
