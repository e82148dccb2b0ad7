import { Canvas, type Drawing, type Stop } from '#content/art/Canvas';
import { lettering } from '#content/art/lettering';

interface Ink {
  /** Line height. */
  size: number;
  face: readonly Stop[];
  /** Colour of the outline and the drop shadow. */
  edge: string;
}

interface FontStyle extends Ink {
  /** Maps each supported character to what is drawn for it: itself or a word. */
  characters: Readonly<Record<string, string>>;
  /** Characters that are drawn smaller or in other colours, on the same baseline. */
  exceptions?: Readonly<Record<string, Ink>>;
}

export interface Glyph {
  character: string;
  drawing: Drawing;
  /** Offset of the picture from the character's position. */
  offset: number;
  advance: number;
}

const itself = (characters: string) => Object.fromEntries([...characters].map((character) => [character, character]));
const numbers = itself('0123456789+-.,%/:×万亿');
/** Hit results by the letter that stands for them. */
const blows = { S: '闪避', Z: '致命', B: '暴击', X: '幸运', G: '格挡', C: '穿透' };

const red = { face: ['#fff0e0', [0.35, '#ff9a6b'], [0.6, '#ff4030'], '#c4121a'], edge: '#3a0508' } as const;
const green = { face: ['#f4ffe0', [0.35, '#a8ff6e'], [0.6, '#4fdc3c'], '#1b9a2a'], edge: '#062c0c' } as const;
const orange = { face: ['#fffbe0', [0.35, '#ffe05c'], [0.6, '#ffa41c'], '#f0620a'], edge: '#4a1403' } as const;
const yellow = { face: ['#fffde8', [0.4, '#ffee85'], [0.7, '#ffc933'], '#e0930c'], edge: '#3f2503' } as const;
const white = { face: ['#ffffff', [0.5, '#eef6ff'], '#a9c2dc'], edge: '#0d1826' } as const;
const blue = { face: ['#f2fcff', [0.4, '#a5e6ff'], [0.7, '#4db8ff'], '#1f78d8'], edge: '#06203f' } as const;

/** Bitmap fonts by file name. */
export const fonts: Record<string, FontStyle> = {
  // Ordinary hits are small and special ones large. A fight shows these fonts at half their size.
  green_bmf: { ...green, size: 48, characters: numbers },
  green_b_bmf: { ...green, size: 96, characters: numbers },
  green_s_bmf: { ...green, size: 40, characters: numbers },
  red_bmf: { ...red, size: 54, characters: numbers },
  ori_bmf: { ...orange, size: 76, characters: numbers },
  w_bmf: { ...white, size: 48, characters: numbers },
  yellow_bmf: { ...yellow, size: 72, characters: numbers },
  hit_char_bmf: {
    ...orange,
    size: 80,
    characters: blows,
    exceptions: { S: { ...blue, size: 58 }, G: { ...blue, size: 58 } },
  },
  power: { ...yellow, size: 48, characters: numbers },
  power2: { ...blue, size: 48, characters: numbers },
  power3: { ...white, size: 40, characters: numbers },
  synthetic_font: { ...orange, size: 52, characters: numbers },
  exppool: { ...green, size: 38, characters: numbers },
  exppool1: { ...red, size: 38, characters: numbers },
  daily_task: { ...yellow, size: 40, characters: numbers },
  round_bmf: { ...white, size: 64, characters: { ...numbers, ...itself('第回合') } },
};

export function glyphsOf(font: FontStyle): Glyph[] {
  const margin = Math.ceil(font.size * 0.14);
  return Object.entries(font.characters).map(([character, text]) => {
    const { size, face, edge } = font.exceptions?.[character] ?? font;
    const { width, letters } = lettering(text, size, margin, font.size * 0.97);
    const canvas = new Canvas(Math.ceil(width + margin * 2.2), Math.ceil(font.size * 1.25));
    const em = 1000 / size;
    const fill = canvas.between([0, -800], [0, 60], face);
    const line = { fill: edge, stroke: edge };
    for (const { path, transform } of letters) {
      canvas.path(path, {
        ...line,
        strokeWidth: size * 0.13 * em,
        transform: `translate(0 ${size * 0.04}) ${transform}`,
      });
    }
    for (const { path, transform } of letters) {
      canvas.path(path, { ...line, strokeWidth: size * 0.12 * em, transform });
      canvas.path(path, { fill: '#ffffff', opacity: 0.9, transform });
      canvas.path(path, { fill, transform: `translate(0 ${size * 0.018}) ${transform}` });
    }
    return { character, drawing: canvas.drawing, offset: -margin, advance: Math.round(width + size * 0.03) };
  });
}
