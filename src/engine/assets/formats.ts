/** An ".atlas" file. Its image is the ".png" file of the same name. */
export interface AtlasFile {
  /** Prefix that turns a frame name into the picture's path, such as "uiRes/common/". */
  readonly prefix: string;
  readonly frames: Readonly<Record<string, AtlasFrame>>;
}

/** Rectangle in the image, followed by offset and full size if the picture was trimmed. */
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

/** Prefix of a small file's inlined text, which saves a request. */
export const EMBEDDED = 'data:,';

/** Maps a path to its file name in this release, or to its inlined text. Unlisted paths are used as they are. */
export type VersionFile = Readonly<Record<string, string>>;
