import glyphs from './glyphs.json';

/** Outlines of the open font Smiley Sans: [advance, path] at 1000 units an em, baseline at 0. */
const outlines: Record<string, (string | number)[]> = glyphs;

export interface Lettering {
  width: number;
  /** One path for each character. Its transform puts it in place. */
  letters: { path: string; transform: string }[];
}

/** Converts a line of text to paths with its baseline at `y`, so that pictures don't depend on installed fonts. */
export function lettering(text: string, size: number, x = 0, y = size, spacing = 0): Lettering {
  const scale = size / 1000;
  let right = x;
  const letters = [...text].map((character) => {
    const [advance, path] = outlines[character] ?? [300, ''];
    const transform = `translate(${right.toFixed(1)} ${y}) scale(${scale})`;
    right += Number(advance) * scale + spacing;
    return { path: String(path), transform };
  });
  return { width: right - x - spacing, letters };
}
