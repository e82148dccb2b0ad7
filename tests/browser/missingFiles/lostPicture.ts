declare global {
  /** In the page, after `losePicture`: part of the paths that fail. Empty once all of them arrive again. */
  var lostPicture: string;
}

/** Runs in the page, while the player logs in. */
export function losePicture(picture: string): void {
  const { loader } = engine;
  const need = loader.need.bind(loader);
  globalThis.lostPicture = picture;
  loader.need = async (path, type) => {
    if (!lostPicture || !path.includes(lostPicture)) return need(path, type);
    loader.event('error', path);
    throw new Error(`${path} is missing`);
  };
}
