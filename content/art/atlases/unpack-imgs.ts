import { Canvas, type Drawing, polygon, type Stop } from '../Canvas';
import { ink } from '../colors';

// Overhead bars, names and speech bubbles. Drawn at twice their size to stay sharp on any phone.

/** The filled part of a slim bar, lit from above. */
function fill(stops: readonly Stop[], height: number): Drawing {
  const canvas = new Canvas(188, height);
  canvas.rect(0, 0, 188, height, { fill: canvas.linear(stops) });
  return canvas.rect(0, 0, 188, height * 0.3, { fill: '#ffffff', opacity: 0.4 }).drawing;
}

/** Dark track of a bar. */
function groove(width: number, height: number): Drawing {
  const canvas = new Canvas(width, height);
  return canvas.rect(0, 0, width, height, { fill: `${ink}d8`, radius: 4 }).drawing;
}

/** Frame for the bars of elite monsters: pointed steel with a gem at each end. */
function eliteFrame(width: number, height: number, gems: readonly Stop[]): Drawing {
  const canvas = new Canvas(width, height);
  const middle = height / 2;
  const shape = (inset: number): string =>
    polygon([
      [inset * 1.4, middle],
      [16 + inset * 0.3, 4 + inset],
      [width - 16 - inset * 0.3, 4 + inset],
      [width - inset * 1.4, middle],
      [width - 16 - inset * 0.3, height - 4 - inset],
      [16 + inset * 0.3, height - 4 - inset],
    ]);
  canvas.path(shape(0), { fill: ink });
  canvas.path(shape(2), { fill: canvas.linear(['#fff3cf', '#e2a63f', '#7c4a10']) });
  canvas.path(shape(6), { fill: ink });
  for (const x of [15, width - 15]) {
    const gem = (radius: number) =>
      polygon([
        [x, middle - radius],
        [x + radius * 0.8, middle],
        [x, middle + radius],
        [x - radius * 0.8, middle],
      ]);
    canvas.path(gem(13), { fill: ink });
    canvas.path(gem(10), { fill: canvas.linear(gems), stroke: '#fff3cf', strokeWidth: 1.5 });
  }
  return canvas.drawing;
}

/** Glows around a full power bar. */
function powerGlow(): Drawing {
  const [width, height] = [220, 44];
  const canvas = new Canvas(width, height);
  canvas.rect(14, 15, width - 28, 14, { fill: '#ffb52e', radius: 7, filter: canvas.blur(5) });
  return canvas.rect(16, 18, width - 32, 8, { fill: canvas.linear(['#ffffff', '#fff0b0', '#ffc84a']), radius: 3 })
    .drawing;
}

/** Background of the speaker's name. */
function nameGround(): Drawing {
  const canvas = new Canvas(160, 56);
  return canvas.rect(0, 4, 160, 48, { fill: canvas.fading(ink, 0.3, 'bb') }).drawing;
}

const speechGround = '#1a2637f2';
const speechEdge = { stroke: '#c9d9e9', strokeWidth: 3 };

/** A speech bubble. */
function speech(): Drawing {
  const canvas = new Canvas(80, 64);
  return canvas.rect(2, 2, 76, 60, { fill: speechGround, radius: 16, ...speechEdge }).drawing;
}

/** The bubble's tail. It covers part of the bubble's bottom border. */
function speechTip(): Drawing {
  const canvas = new Canvas(40, 28);
  canvas.path('M2 3L20 26L38 3Z', { fill: '#1a2637' });
  return canvas.path('M2 4L20 26L38 4', speechEdge).drawing;
}

export default {
  // Friend and foe differ in brightness, too, for players to whom green and red look alike.
  hp_bar: fill(['#e4ffc0', '#7df25e', '#34b440'], 14),
  enemy_hp_bar: fill(['#ff8068', '#e02616', '#8c0b08'], 14),
  hp_loss: fill(['#ffffff', '#ffe7a6', '#ffc964'], 14),
  power_bar: fill(['#fff0a8', '#ffc02e', '#e5820a'], 8),
  power_full: powerGlow(),
  bar_ground: groove(152, 24),
  power_ground: groove(152, 12),
  elite_frame: eliteFrame(216, 48, ['#f0d2ff', '#a64dff', '#4c1490']),
  boss_frame: eliteFrame(400, 56, ['#ffd0c0', '#ff3b2a', '#7d0a08']),
  name_ground: nameGround(),
  speech: speech(),
  speech_tip: speechTip(),
};
