import { packPrefab } from '#src/engine/d3/format/index';

/** Scene units per point. Interface effects are authored in points, and their scene shows 20 units over 1334 points. */
export const unit = 20 / 1334;

const size = 32;

/** A soft round light. */
const light = {
  width: size,
  height: size,
  texels: Array.from({ length: size * size }, (_, i) => {
    const far = Math.hypot((i % size) - size / 2 + 0.5, Math.floor(i / size) - size / 2 + 0.5) / (size / 2);
    const strength = Math.max(0, 1 - far) ** 2;
    return [255, 255, 255, Math.round(255 * strength)];
  }).flat(),
};

/** Golden motes that rise from a place. */
export function motes(): string {
  return packPrefab({
    name: 'motes',
    scale: [unit, unit, unit],
    particles: {
      material: { type: 'AdditiveEffect', values: { _MainTex: { picture: light } } },
      rate: 22,
      burst: 8,
      max: 64,
      shape: 'box',
      extent: [110, 16, 1],
      life: [0.9, 1.8],
      speed: [40, 130],
      size: [8, 24],
      sizes: [0.2, 1, 0.8, 0],
      colors: [
        [1, 0.95, 0.75, 0],
        [1, 0.85, 0.45, 1],
        [1, 0.6, 0.15, 0.8],
        [1, 0.4, 0.05, 0],
      ],
    },
  });
}
