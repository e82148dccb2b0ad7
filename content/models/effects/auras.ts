import { turning } from '../kit/clips';
import { burst, cloud, effect, fading, flat, inPlace, pale, shineOf } from './parts';

// What stays with a fighter or behind them.

export const aura = (color: number, light: 'swirl' | 'rune' | 'ring') =>
  effect({
    seconds: 2.4,
    looping: true,
    flats: [
      flat('sign', shineOf(light, color), {
        life: [
          [0, 1.7, 0.7],
          [0.5, 1.9, 1],
          [1, 1.7, 0.7],
        ],
        turn: 360,
        rest: { pos: [0, 0.05, 0] },
      }),
    ],
    nodes: [
      cloud('motes', shineOf('dot'), {
        rate: 12,
        max: 16,
        shape: 'ring',
        extent: 0.6,
        speed: 0,
        gravity: -1,
        life: [0.8, 1.3],
        size: [0.07, 0.13],
        colors: fading(pale(color), color),
        sizes: [1, 0.4],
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
          { rate: 8, max: 4, ...inPlace, life: 0.3, size: 0.3, colors: fading(0xfff2a0, 0xffc83c) },
          { pos: [Math.sin(index * 1.57) * 0.34, 0, Math.cos(index * 1.57) * 0.34] },
        ),
      ),
    },
  ],
  tracks: [turning('stars', 1.4, 8)],
});
