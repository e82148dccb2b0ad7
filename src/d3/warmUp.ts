import { type Scene3D, Sprite3D, variants } from '#d3';
import { timer } from '#engine';

/** Milliseconds of work per frame, so that the page stays smooth. */
const BUDGET = 6;

const nextFrame = (): Promise<void> => new Promise((done) => timer.frameOnce(1, {}, done));

/**
 * Gets the shaders and textures of a loaded file ready before anything shows it, a little in each frame. `scene` is the
 * one in which it will be shown. Ends early once `isWanted` returns false.
 */
export async function warmUp(file: unknown, scene: Scene3D, isWanted: () => boolean): Promise<void> {
  if (!(file instanceof Sprite3D)) return;
  const work: (() => void)[] = [];
  file.walk(({ renderer }) => {
    for (const pass of renderer?.sharedMaterial.passes ?? []) {
      work.push(() => {
        variants.compile(renderer!, pass, scene);
        variants.upload(pass);
      });
    }
  });
  let start = performance.now();
  for (const run of work) {
    if (performance.now() - start > BUDGET) {
      await nextFrame();
      start = performance.now();
    }
    if (!isWanted() || file.destroyed || scene.destroyed) return;
    run();
  }
}
