/*
 * Builds the crowd of sprites, texts and swinging figures directly with PixiJS and three.js, and
 * returns a `Side` that moves and draws it. Everything is created once; a frame then only sets
 * sprite positions, advances the animations and draws twice on one shared canvas. Places, texts
 * and the swing come from `crowd` and `figure`, so a change to the scene belongs there.
 */
import { Container, ImageSource, Rectangle, Sprite, Text, Texture } from 'pixi.js';
import type { Picture } from '#engine';
import 'pixi.js/text';
import {
  AmbientLight,
  AnimationClip,
  AnimationMixer,
  Bone,
  DataTexture,
  DirectionalLight,
  Euler,
  MathUtils,
  Matrix4,
  MeshLambertMaterial,
  PerspectiveCamera,
  Quaternion,
  QuaternionKeyframeTrack,
  Scene,
  Skeleton,
  SkinnedMesh,
} from 'three';
import { decodeImage } from '#src/engine/browser/ImageStore';
import { SharedCanvas } from '#src/engine/browser/SharedCanvas';
import {
  CAMERA_DISTANCE,
  FIGURES,
  figurePlace,
  HEIGHT,
  type Side,
  SPRITES,
  spritePlace,
  TEXTS,
  textOf,
  textPlace,
  WIDTH,
} from './crowd';
import { BONE_LENGTH, BONES, boneName, figureGeometry, SWING_DEGREES, SWING_SECONDS } from './figure';

/** The same crowd, written with the two drawing libraries alone. */
export async function directSide(pictures: readonly Picture[], resolution: number): Promise<Side> {
  const canvas = await SharedCanvas.create(false);
  canvas.resize(WIDTH, HEIGHT, resolution);
  document.body.append(canvas.element);

  const root = new Container();
  const textures = await texturesOf(pictures);
  // Deals the textures out in turn: with three of them, sprite 4 gets texture 1.
  const sprites = Array.from({ length: SPRITES }, (_, i) =>
    root.addChild(new Sprite({ texture: textures[i % textures.length]!, anchor: 0.5 })),
  );
  for (let i = 0; i < TEXTS; i++) root.addChild(text(i));

  const { scene, camera, mixers } = crowd3D();
  let frames = 0;
  return {
    context: canvas.element.getContext('webgl2')!,
    frame: (milliseconds) => {
      frames++;
      sprites.forEach((sprite, i) => {
        // Sprites move by the number of frames, not by time. In frame 10, sprite 1 is at 57.5,
        // 81.5 and turned by 29 degrees.
        const [x, y, degrees] = spritePlace(i, frames);
        sprite.position.set(x, y);
        sprite.angle = degrees;
      });
      // The mixers count in seconds.
      for (const mixer of mixers) mixer.update(milliseconds / 1000);
      canvas.draw3D((renderer) => {
        renderer.clear();
        renderer.render(scene, camera);
      });
      // The 2D layer is drawn second and without clearing, or it would wipe out the figures.
      canvas.flat.render({ container: root, clear: false });
    },
  };
}

async function texturesOf(pictures: readonly Picture[]): Promise<Texture[]> {
  // Only the first picture's sheet is decoded, so all pictures must lie on that sheet and have a
  // frame. The list may not be empty.
  const source = new ImageSource({ resource: (await decodeImage(pictures[0]!.sheet)).element });
  return pictures.map(({ frame }) => {
    const { x, y, width, height } = frame!;
    return new Texture({ source, frame: new Rectangle(x, y, width, height) });
  });
}

function text(i: number): Text {
  const [x, y] = textPlace(i);
  const style = {
    fontFamily: 'WenQuanYi Micro Hei',
    fontSize: 24,
    fill: '#ffffff',
    stroke: { color: '#000000', width: 2 },
  };
  return new Text({ text: textOf(i), style, x, y });
}

function crowd3D() {
  const scene = new Scene();
  scene.add(new AmbientLight(0xffffff, 1.5), new DirectionalLight(0xffffff, 2));
  const camera = new PerspectiveCamera(60, WIDTH / HEIGHT, 0.3, 1000);
  camera.position.z = CAMERA_DISTANCE;
  const geometry = figureGeometry();
  // The engine's models have a texture too.
  const map = new DataTexture(new Uint8Array([255, 255, 255, 255]), 1, 1);
  // Without this flag three.js does not upload the data of the texture.
  map.needsUpdate = true;
  const material = new MeshLambertMaterial({ map });
  const clip = swing();
  // Geometry, material and clip are shared, while each figure has its own bones and mixer.
  const mixers = Array.from({ length: FIGURES }, (_, i) => {
    const figure = new SkinnedMesh(geometry, material);
    const bones = Array.from({ length: BONES }, (_, bone) => {
      const made = new Bone();
      made.name = boneName(bone);
      // The first bone sits at the figure's origin, each later one a bone's length above its
      // parent.
      made.position.y = bone ? BONE_LENGTH : 0;
      return made;
    });
    // `add` returns the parent, so `&& bone` hands the child on as the next parent. This makes one
    // chain, and adding its first bone to the figure adds them all.
    bones.reduce((parent, bone) => parent.add(bone) && bone);
    figure.add(bones[0]!);
    // `Skeleton` takes the rest pose from the world matrices of the bones, so these must be up to
    // date first. The figure moves to its place only after it is bound.
    figure.updateMatrixWorld(true);
    figure.bind(new Skeleton(bones), new Matrix4());
    figure.position.set(...figurePlace(i));
    scene.add(figure);
    const mixer = new AnimationMixer(figure);
    mixer.clipAction(clip).play();
    return mixer;
  });
  return { scene, camera, mixers };
}

function swing(): AnimationClip {
  const turned = (degrees: number) =>
    new Quaternion().setFromEuler(new Euler(0, 0, MathUtils.degToRad(degrees))).toArray();
  // Three turns of four numbers each, matching the three times. The last equals the first, so the
  // loop has no jump.
  const values = [-SWING_DEGREES, SWING_DEGREES, -SWING_DEGREES].flatMap(turned);
  const times = [0, SWING_SECONDS / 2, SWING_SECONDS];
  // A track finds its bone by name, so the names must match those given in `crowd3D`. Each bone
  // turns relative to its parent, which makes the chain curl.
  const tracks = Array.from(
    { length: BONES },
    (_, bone) => new QuaternionKeyframeTrack(`${boneName(bone)}.quaternion`, times, values),
  );
  return new AnimationClip('swing', SWING_SECONDS, tracks);
}
