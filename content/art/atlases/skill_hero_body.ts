/*
 * Draws the cut-in pictures for big skills: a hero picture per class and a name plate per skill,
 * kept apart so they can be combined. The hero is built from the back forwards, with a glowing
 * shard, speed lines clipped to it, and the rendered shoulders on top. Classes and their colours
 * come from the shared class table, the names from a list by skill id.
 */
import { Canvas, type Drawing, polygon } from '../Canvas';
import { classTones } from '../classTones';
import { gleam, ink } from '../colors';
import { type Tone, tones } from '../icons';
import { write } from '../popups';
import { shouldersPicture } from '../rendered';

const [width, height] = [375, 210];

/** Cut-in for a big skill: the hero's bust on a shard in the class colour, with speed lines. */
function hero(model: string, tone: Tone): Drawing {
  const canvas = new Canvas(width, height);
  // The cast only tells the compiler that there are four shades. A tone with fewer would still
  // give undefined colours.
  const [light, bright, color, deep] = tones[tone] as readonly [string, string, string, string];
  // The inset moves the top, right and lower edges inwards but leaves the left one at -12, outside
  // the canvas. The shard therefore seems to come in from beyond the picture, with no border on
  // that side.
  const shard = (inset: number): string =>
    polygon([
      [-12, 66 + inset],
      [width - 16 - inset, 50 + inset],
      [width - 56 - inset, height - 24 - inset],
      [-12, height - 14 - inset],
    ]);
  // A blurred copy below the sharp one makes the glow. Insets 0, 4 and 6 then leave a bright rim
  // of about 4 and an ink line of about 2 around the face.
  canvas.path(shard(0), { fill: color, opacity: 0.7, filter: canvas.blur(6) });
  canvas.path(shard(0), { fill: canvas.linear([light, bright, color], 20) });
  canvas.path(shard(4), { fill: ink });
  canvas.path(shard(6), { fill: canvas.linear([deep, ink, deep], 70) });
  canvas.group({ clip: canvas.clip(shard(6)) }, () => {
    canvas.rect(0, 0, width, height, {
      fill: canvas.radial([`${bright}cc`, [0.5, `${color}66`], `${deep}00`], [0.3, 0.6], 0.6),
    });
    for (let i = 0; i < 9; i++) {
      const y = 60 + i * 15 + (i % 3) * 5;
      // Scatters the starts without random numbers, so the picture is the same on every run: 0,
      // 97, 14, 111, 28 and so on, always below 180.
      const from = (i * 97) % 180;
      // A thin wedge that starts as a point and rises 12 over its length of 240. Its far end is 3
      // to 5 high, depending on the row.
      const streak = polygon([
        [from, y],
        [from + 240, y - 12],
        [from + 240, y - 9 + (i % 3)],
      ]);
      // Opacity cycles through 0.12, 0.18, 0.24 and 0.3, so neighbouring lines differ in strength.
      canvas.path(streak, { fill: light, opacity: 0.12 + (i % 4) * 0.06 });
    }
  });
  // The head may rise above the shard; the body ends at its lower edge.
  const above = polygon([
    [0, 0],
    [width - 16, 0],
    [width - 62, height - 30],
    [0, height - 20],
  ]);
  canvas.group({ clip: canvas.clip(above) }, () => {
    // The picture is 226 high on a canvas of 210, so the clip is what ends the body. The shadow
    // has no offset and a light colour, which turns it into a halo that lifts the figure off the
    // dark face.
    canvas.place(shouldersPicture(model, [300, 226]), -6, 0, 300, { filter: canvas.shadow(0, 0, 6, light, 0.8) });
  });
  return canvas.drawing;
}

/** The skill's name on a stroke of ink. */
function skillName(words: string): Drawing {
  // These hide the module's own `width` and `height`, as the name plate has a smaller canvas.
  const [width, height] = [310, 110];
  const canvas = new Canvas(width, height);
  const stroke = 'M2 66L34 24L300 12L282 44L308 58L268 92L20 100L38 80Z';
  canvas.path(stroke, { fill: ink, opacity: 0.85 });
  // A thin streak under the words. Its gradient is transparent at both ends, so it fades out
  // before the ragged edges of the ink.
  canvas.path('M16 90L286 78L282 83L18 96Z', {
    fill: canvas.between([0, 0], [width, 0], [`${gleam}00`, gleam, `${gleam}00`]),
  });
  write(canvas, 76, { text: words, size: 66, spacing: 2 });
  return canvas.drawing;
}

/** Skill names by skill id. */
const names: Readonly<Record<number, string>> = {
  10102: '裂地震击',
  10104: '挑衅怒吼',
  10202: '蜂群风暴',
  10203: '机械蜂召唤',
  10302: '夜幕绞杀',
  10303: '割喉',
  10402: '蒸汽连打',
  10403: '崩山上勾',
  10502: '深渊缠绕',
  10503: '墨汁喷涌',
  10602: '纳米曙光',
  10603: '纳米护盾',
  10702: '猎鹰弹幕',
  10703: '穿甲弹',
  10802: '脉冲雷暴',
  10803: '等离子射流',
  11102: '藤蔓横扫',
  11103: '辐射毒液',
  11104: '震地咆哮',
  11105: '火箭齐射',
};

/**
 * The prefixes keep the two groups apart: hero pictures are keyed by model, names by skill id, as
 * in `name_10102`.
 */
export default {
  ...Object.fromEntries(Object.entries(classTones).map(([model, tone]) => [`skill_${model}`, hero(model, tone)])),
  ...Object.fromEntries(Object.entries(names).map(([id, words]) => [`name_${id}`, skillName(words)])),
};
