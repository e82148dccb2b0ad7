/*
 * Puts a crowd on the engine's stage: a 3D scene of figures, then sprites, then texts. The figures
 * are clones of one prefab, which is packed from generated geometry and a looping clip and then
 * read back. Figures and texts are placed once, while the returned `frame` moves the sprites and
 * then steps the engine.
 */
import { Camera3D, readPrefab, Scene3D } from '#d3';
import { type DisplayNode, Image, Label, type Picture, stage } from '#engine';
import type { RunningEngine } from '#src/engine/browser';
import { packPrefab } from '#src/engine/d3/format/index';
import {
  CAMERA_DISTANCE,
  FIGURES,
  figurePlace,
  type Side,
  SPRITES,
  spritePlace,
  TEXTS,
  textOf,
  textPlace,
} from './crowd';
import { BONE_LENGTH, BONES, boneName, figureGeometry, SWING_DEGREES, SWING_SECONDS } from './figure';

/** The crowd as a game would build it on the engine. */
export async function engineSide(engine: RunningEngine, pictures: readonly Picture[]): Promise<Side> {
  stage.addChild((await crowd3D()).node);
  const sprites = Array.from({ length: SPRITES }, (_, i) => {
    const sprite = stage.addChild(new Image());
    // Pictures repeat when there are fewer than sprites: of 10 pictures, sprite 12 gets number 2.
    // An empty list throws here.
    sprite.skin = pictures[i % pictures.length]!.url;
    sprite.anchorX = sprite.anchorY = 0.5;
    return sprite;
  });
  for (let i = 0; i < TEXTS; i++) stage.addChild(label(i));

  // Kept between calls, so the sprites move on by frames, whatever `milliseconds` is.
  let frames = 0;
  return {
    context: document.querySelector('canvas')!.getContext('webgl2')!,
    frame: (milliseconds) => {
      frames++;
      sprites.forEach((sprite, i) => {
        const [x, y, degrees] = spritePlace(i, frames);
        sprite.pos(x, y);
        sprite.rotation = degrees;
      });
      engine.frame(milliseconds);
    },
  };
}

function label(i: number): DisplayNode {
  const made = new Label();
  Object.assign(made, { text: textOf(i), fontSize: 24, stroke: 1 });
  return made.pos(...textPlace(i));
}

async function crowd3D(): Promise<Scene3D> {
  const scene = new Scene3D('crowd');
  const camera = scene.addChild(new Camera3D());
  camera.transform.setLocalPosition(0, 0, CAMERA_DISTANCE);
  const prefab = await readPrefab('figure.lh', JSON.parse(figureFile()));
  for (let i = 0; i < FIGURES; i++) scene.addChild(prefab.clone()).transform.setLocalPosition(...figurePlace(i));
  return scene;
}

function figureFile(): string {
  const indices = Array.from({ length: BONES }, (_, i) => i);
  // Folds from the last bone to the first: bone13 has no children, bone12 holds bone13, and bone0
  // is left as the single root.
  const bones = indices.reduceRight<object[]>(
    (children, i) => [{ name: boneName(i), pos: [0, i ? BONE_LENGTH : 0, 0], children }],
    [],
  );
  // The first and last keys are equal, so the loop has no jump. `skin` must list the bones in the
  // order of the indices from `figureGeometry`.
  return packPrefab({
    name: 'figure',
    animator: {
      bones: bones[0] as { name: string },
      clips: [
        {
          name: 'swing',
          duration: SWING_SECONDS,
          looping: true,
          tracks: indices.map((i) => ({
            node: boneName(i),
            property: 'rotation',
            curve: 'linear',
            keys: [
              [0, 0, 0, -SWING_DEGREES],
              [SWING_SECONDS / 2, 0, 0, SWING_DEGREES],
              [SWING_SECONDS, 0, 0, -SWING_DEGREES],
            ],
          })),
        },
      ],
    },
    children: [{ name: 'body', geometry: figureGeometry(), material: { type: 'Lit' }, skin: indices.map(boneName) }],
  });
}
