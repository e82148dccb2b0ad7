import { Canvas, cut, type Drawing, type Stop } from './Canvas';

/** The plate that carries the name of a skill while it is cast: a blade of light behind the words. */
function frame(ground: readonly Stop[], edge: readonly Stop[]): Drawing {
  const [width, height] = [230, 78];
  const canvas = new Canvas(width, height);
  canvas.path(cut(4, 9, width - 8, height - 18, 26, 6, 26, 6), {
    fill: canvas.linear(ground),
    stroke: canvas.linear(edge),
    strokeWidth: 3,
    filter: canvas.shadow(0, 2, 2.5, '#000000', 0.7),
  });
  const glow = canvas.between([20, 0], [width - 20, 0], [`${edge[0]}00`, `${edge[0]}`, `${edge[0]}00`]);
  return canvas.rect(20, 13, width - 40, 3, { fill: glow }).drawing;
}

/** The player's side, and the enemy's. */
export const skillFrames = {
  lad_combat_skill_frame: frame(['#2b6b9cee', '#123353ee'], ['#d2f1ff', '#4db8ff', '#1f78d8']),
  lad_combat_skill_frame_02: frame(['#96342cee', '#4a110fee'], ['#ffe0d2', '#ff6a4d', '#b8140f']),
};
