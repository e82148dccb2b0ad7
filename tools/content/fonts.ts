/** Builds bitmap fonts: a ".fnt" description and an image each. */
import { fonts, glyphsOf } from '#content/fonts/fonts';
import { type Progress, write } from './output';
import { makeSheet } from './sheet';

export async function makeFonts(progress: Progress): Promise<void> {
  for (const [name, style] of Object.entries(fonts)) {
    progress(name);
    const glyphs = glyphsOf(style);
    // The places are read by index below, so they must come in the order of the glyphs.
    const { image, places } = await makeSheet(glyphs.map(({ drawing }) => drawing));
    const lines = glyphs.map(({ character, drawing: { width, height }, offset, advance }, i) => {
      const { x, y } = places[i]!;
      const place = `x=${x} y=${y} width=${width} height=${height} xoffset=${offset} yoffset=0`;
      // The id is the character's full code point: 65 for A.
      return `char id=${character.codePointAt(0)} ${place} xadvance=${advance}`;
    });
    // A line is a quarter taller than the font size: size 30 gives 37.5, rounded to 38.
    const common = `common lineHeight=${Math.round(style.size * 1.25)}`;
    write(`public/uiRes/bmfonts/${name}.png`, image);
    // The last, empty entry ends the file with a line break.
    write(`public/uiRes/bmfonts/${name}.fnt`, [common, `page file="${name}.png"`, ...lines, ''].join('\n'));
  }
}
