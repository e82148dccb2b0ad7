import type { Content, Picture, SizeGrid } from '../Content';
import type { Rect } from '../geometry';
import { services } from '../services';

/** Resolves a path to its picture: immediately if it is loaded, otherwise after loading it. */
export class Skin {
  picture: Picture | undefined;
  private wanted = '';

  /** `onChange` also runs when the picture arrives later. */
  constructor(private readonly onChange: () => void) {}

  get path(): string {
    return this.wanted;
  }
  set path(path: string) {
    if (path === this.wanted) return;
    this.wanted = path;
    this.picture = path ? services.pictures.get(path) : undefined;
    this.onChange();
    if (path && !this.picture) this.load();
  }

  /** Looks the picture up again. Its file may have been unloaded or reloaded in the meantime, or failed to load before. */
  renew(): void {
    const { wanted } = this;
    if (!wanted) return;
    const picture = services.pictures.get(wanted);
    if (picture) this.arrive(wanted, picture);
    else this.load();
  }

  private load(): void {
    const { wanted } = this;
    services.pictures.load(wanted, (picture) => this.arrive(wanted, picture));
  }

  private arrive(path: string, picture: Picture | undefined): void {
    if (path !== this.wanted || !picture || picture === this.picture) return;
    this.picture = picture;
    this.onChange();
  }
}

export interface PictureLook {
  readonly width: number;
  readonly height: number;
  readonly grid?: SizeGrid;
  readonly tint?: number;
  readonly part?: Rect;
}

export const drawPicture = (picture: Picture | undefined, look: PictureLook): Content | null =>
  picture ? { kind: 'picture', picture, ...look } : null;

/** Parses "top,right,bottom,left,repeat". Missing numbers are 0, and an empty text gives undefined. */
export function readGrid(text: string): SizeGrid | undefined {
  if (!text) return undefined;
  const [top = 0, right = 0, bottom = 0, left = 0, repeat = 0] = text.split(',').map(Number);
  return [top, right, bottom, left, repeat];
}

/** Returns the rectangle of one frame of a sprite sheet, counted row by row. */
export function frameOf({ width, height }: Picture, columns: number, rows: number, index: number): Rect {
  const frame = { width: width / columns, height: height / rows };
  return { x: (index % columns) * frame.width, y: Math.floor(index / columns) * frame.height, ...frame };
}

/** Returns a part of a picture as a separate picture. */
export function cutPicture(picture: Picture, part: Rect): Picture {
  const { frame = { x: 0, y: 0, width: picture.width, height: picture.height }, offset = { x: 0, y: 0 } } = picture;
  const left = Math.max(part.x, offset.x);
  const top = Math.max(part.y, offset.y);
  const right = Math.min(part.x + part.width, offset.x + frame.width);
  const bottom = Math.min(part.y + part.height, offset.y + frame.height);
  return {
    url: `${picture.url}#${part.x},${part.y},${part.width},${part.height}`,
    sheet: picture.sheet,
    width: part.width,
    height: part.height,
    frame: {
      x: frame.x + left - offset.x,
      y: frame.y + top - offset.y,
      width: Math.max(0, right - left),
      height: Math.max(0, bottom - top),
    },
    offset: { x: left - part.x, y: top - part.y },
  };
}
