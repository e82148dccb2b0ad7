/*
 * Turns the parsed contents of an atlas file into pictures that share its sheet, stored by prefix
 * plus frame name.
 */
import type { Picture } from '#engine';
import type { AtlasFile } from './formats';

/** Pictures that share one image file. */
export class Atlas {
  readonly pictures: ReadonlyMap<string, Picture>;

  constructor(
    { prefix, frames }: AtlasFile,
    readonly sheet: Picture,
  ) {
    this.pictures = new Map(
      Object.entries(frames).map(([name, frame]) => {
        // Four numbers mean an untrimmed picture: [4, 8, 20, 10] gives offset 0, 0 and full size
        // 20 by 10.
        const [x, y, width, height, offsetX = 0, offsetY = 0, fullWidth = width, fullHeight = height] = frame;
        const url = prefix + name;
        const offset = { x: offsetX, y: offsetY };
        return [
          url,
          { url, width: fullWidth, height: fullHeight, sheet: sheet.sheet, frame: { x, y, width, height }, offset },
        ];
      }),
    );
  }
}
