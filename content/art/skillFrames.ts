import { Canvas, cut, type Drawing, type Stop } from './Canvas';

/** The plate that carries the name of a skill while it is cast: a blade of light behind the words. */
function frame(ground: readonly Stop[], edge: readonly Stop[]): Drawing {
  const [width, height] = [230, 78];
  const canvas = new Canvas(width, height);
  canvas.path(cut(4, 12, width - 8, height - 24, 16, 4, 16, 4), {
    fill: canvas.linear(ground),
    stroke: canvas.linear(edge),
    strokeWidth: 2,
  });
  const glow = canvas.between([20, 0], [width - 20, 0], [`${edge[0]}00`, `${edge[0]}`, `${edge[0]}00`]);
  return canvas.rect(20, 12, width - 40, 2, { fill: glow }).drawing;
}

/** Frames for the player's side and for the enemy's. */
export const skillFrames = {
  lad_combat_skill_frame: frame(['#17553fd0', '#0b2a22d0'], ['#c8ffdc', '#4fdc8c', '#1b9a5a']),
  lad_combat_skill_frame_02: frame(['#7a2620d0', '#3a0d0cd0'], ['#ffe0d2', '#ff6a4d', '#b8140f']),
};
