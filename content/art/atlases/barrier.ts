/*
 * Collects the barrier's pictures under the names by which they are looked up. Buff icons are
 * drawn from the sign and tone in the feature data, while the ranking medals are reused from the
 * arena atlas. That makes the arena module a dependency: the medal names must exist there, because
 * the cast and the `!` silence the compiler.
 */
import { barrierBuffs } from '#content/features/barrier';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, tones } from '../icons';
import { bustPicture } from '../rendered';
import arena from './arena';

const medals = [1, 2, 3].map((place) => `lab_ranking_no${place}_badge` as const);

/** Highlight around the selected picture. */
function ring(): Drawing {
  // All three strokes follow one path, so their order and widths make the layers: a blurred glow
  // of 9, ink of 8, then gold of 5. The ink stays visible for 1.5 on both sides of the gold.
  const canvas = new Canvas(112, 112);
  const shape = cut(6, 6, 100, 100, 12);
  canvas.path(shape, { stroke: tones.gold[2], strokeWidth: 9, opacity: 0.7, filter: canvas.blur(3) });
  canvas.path(shape, { stroke: ink, strokeWidth: 8 });
  return canvas.path(shape, { stroke: canvas.linear([tones.gold[0], tones.gold[1], tones.gold[2]]), strokeWidth: 5 })
    .drawing;
}

export default {
  ring: ring(),
  ...Object.fromEntries(
    barrierBuffs.map(({ buff_icon = '', art: [sign, tone] }) => [buff_icon.replace('.png', ''), icon(sign, tone)]),
  ),
  btn_mystery_merchant: bustPicture('npc_shenmi', [100, 100]),
  btn_buff: icon('upgrade', 'green'),
  btn_rank: icon('podium-winner', 'orange'),
  ...Object.fromEntries(medals.map((name) => [name, (arena as Record<string, (typeof arena)['img_vs']>)[name]!])),
};
