import { turning } from '../kit/clips';
import type { Light } from '../textures/lights';
import { burst, cloud, effect, fading, flat, inPlace, pale, shineOf, smokeOf } from './parts';

// Lasting effects on a fighter or behind it. Ten fighters may each have several, so each is one faint draw call.

/** Small symbols that rise along the body, or sink for a debuff. */
export const signs = (light: Light, color: number, way: 'rising' | 'sinking', size = 0.26) =>
  effect({
    nodes: [
      cloud(
        'signs',
        // Alpha-blended, because additive colours turn white on a bright floor.
        smokeOf(light),
        {
          rate: 4,
          max: 5,
          shape: 'ring',
          extent: 0.45,
          speed: 0,
          gravity: way === 'rising' ? -2 : 2,
          turn: way === 'rising' ? 0 : 180,
          life: [0.8, 1],
          size: [size * 0.8, size],
          colors: fading(pale(color), color),
        },
        { pos: [0, way === 'rising' ? 0.4 : 1.4, 0] },
      ),
    ],
  });

/** A clear bubble around the body. */
export const shield = (color: number) =>
  effect({
    nodes: [
      cloud(
        'bubble',
        shineOf('ring', color, 0.22),
        { rate: 1.25, burst: 1, max: 3, ...inPlace, life: 1.6, size: 1.9, colors: fading(0xffffff), sizes: [0.95, 1] },
        { pos: [0, 0.95, 0] },
      ),
    ],
  });

/** A faint dial that turns on the ground, `width` units across. */
export const dial = (color: number, width: number, turn: number) =>
  effect({
    seconds: 9,
    looping: true,
    flats: [
      flat('dial', shineOf('dial', color), {
        life: [
          [0, width, 0.2],
          [0.5, width, 0.34],
          [1, width, 0.2],
        ],
        turn,
        rest: { pos: [0, 0.05, 0] },
      }),
    ],
  });

export const step = (light: 'foot' | 'leaf' | 'flame' | 'star' | 'bolt', color: number) =>
  effect({
    seconds: 1.1,
    flats: [
      flat('print', shineOf(light === 'bolt' || light === 'flame' ? 'ring' : light, color), {
        life: [
          [0, 0.2, 0],
          [0.12, 0.5, 1],
          [0.6, 0.5, 0.8],
          [1, 0.56, 0],
        ],
        rest: { pos: [0, 0.05, 0], rot: [0, 180, 0] },
      }),
    ],
    nodes: [
      burst(
        'rise',
        shineOf(light === 'foot' ? 'dot' : light),
        7,
        {
          shape: 'ring',
          extent: 0.16,
          speed: [0.1, 0.4],
          gravity: -0.8,
          life: [0.5, 0.9],
          size: [0.1, 0.24],
          turn: [-30, 30],
          colors: fading(pale(color), color),
          sizes: [0.5, 1, 0.4],
        },
        { pos: [0, 0.08, 0] },
      ),
    ],
  });

export const stunned = effect({
  seconds: 1.4,
  looping: true,
  nodes: [
    {
      name: 'stars',
      pos: [0, 0.12, 0],
      children: [0, 1, 2, 3].map((index) =>
        cloud(
          `star${index}`,
          shineOf('star'),
          { rate: 8, max: 4, ...inPlace, life: 0.3, size: 0.26, colors: fading(0xfff2a0, 0xffc83c) },
          { pos: [Math.sin(index * 1.57) * 0.34, 0, Math.cos(index * 1.57) * 0.34] },
        ),
      ),
    },
  ],
  tracks: [turning('stars', 1.4, 8)],
});
