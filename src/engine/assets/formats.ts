/** A ".atlas" file. The image lies beside it under the same name, as ".png". */
export interface AtlasFile {
  /** Stands before every name to give the picture's path: "uiRes/common/". */
  readonly prefix: string;
  readonly frames: Readonly<Record<string, AtlasFrame>>;
}

/** Place in the image and, for a picture that was trimmed, its offset and full size. */
export type AtlasFrame =
  | readonly [x: number, y: number, width: number, height: number]
  | readonly [
      x: number,
      y: number,
      width: number,
      height: number,
      offsetX: number,
      offsetY: number,
      fullWidth: number,
      fullHeight: number,
    ];

/** Paths of the pictures in each atlas, by the atlas file's path. */
export type AtlasMapFile = Readonly<Record<string, readonly string[]>>;

/** Before a small file's text, which then needs no request of its own. */
export const EMBEDDED = 'data:,';

/** The file that stands for a path in this release, or its text. A path that is missing stands for itself. */
export type VersionFile = Readonly<Record<string, string>>;
