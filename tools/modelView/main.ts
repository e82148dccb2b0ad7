/** Shows 3D files of the pack without the game, as the page's address describes. `tools/modelView.ts` takes pictures of it. */
import { loader } from '#assets';
import { Camera3D, Color, createQuad, type Prefab3D, Scene3D, type Sprite3D, Vector3 } from '#d3';
import { DisplayNode, stage } from '#engine';
import { openMaterials, shaderPaths } from '#src/d3/openMaterials';
import { startEngine } from '#src/engine/browser';

export interface Shown {
  /** Path relative to "d3Res/". */
  path: string;
  at?: readonly [number, number, number];
  yaw?: number;
  clip?: string;
  /** Fraction of the clip at which it is paused. Undefined lets it play. */
  time?: number;
}

/**
 * Without `scene` the models stand in an empty one, which gets a background colour and, unless
 * `ground` says otherwise, a floor. `to` counts only together with `from`; without that the camera
 * stays where it is.
 */
export interface Picture {
  scene?: string;
  models?: Shown[];
  from?: [number, number, number];
  to?: [number, number, number];
  fov?: number;
  /** Milliseconds that pass before the picture. */
  wait?: number;
  ground?: boolean;
}

declare global {
  var takePicture: (picture: Picture) => Promise<string>;
}

const engine = await startEngine({ antialias: true });
loader.baseUrl = '/';
stage.scaleMode = 'fixedauto';
stage.refresh();
Object.assign(globalThis, { ELog: console, m: { resMgr: { getRes: (path: string) => loader.get(path) } } });
Object.assign(console, { e: console.error });
// The shaders have to be there before openMaterials runs, and both before takePicture is defined.
await Promise.all(shaderPaths.map((path) => loader.need(path)));
openMaterials();

const origin = [0, 0, 0] as const;
let shown: Scene3D | null = null;

globalThis.takePicture = async ({ scene: path, models = [], from, to = [0, 1, 0], fov, wait = 0, ground = !path }) => {
  shown?.node.removeSelf();
  const scene = path ? ((await loader.need(`d3Res/${path}`)) as Scene3D) : new Scene3D();
  shown = scene;
  // A loaded scene may bring its own main camera, which is then used with its settings. Otherwise
  // one is added.
  const camera = scene.getCamera('MainCamera') ?? scene.addChild(new Camera3D('MainCamera'));
  if (!path) camera.clearColor = new Color(0.36, 0.42, 0.5);
  if (ground) {
    const floor = createQuad(40, 40);
    // Turns the upright quad to lie flat.
    floor.transform.setLocalEuler(-90, 0, 0);
    Reflect.set(floor.renderer!.material, '_Color', new (await import('three')).Vector4(0.5, 0.54, 0.58, 1));
    scene.addChild(floor);
  }
  if (from) {
    camera.transform.setPosition(...from);
    camera.transform.lookAt(new Vector3(...to));
  }
  if (fov) camera.fieldOfView = fov;
  const added: Sprite3D[] = [];
  for (const { path: model, at = origin, yaw = 0, clip, time } of models) {
    // A clone for each entry, so that the same model can stand in several places.
    const sprite = ((await loader.need(`d3Res/${model}`)) as Prefab3D).clone();
    scene.addChild(sprite);
    added.push(sprite);
    sprite.transform.setPosition(...at);
    sprite.transform.setLocalEuler(0, yaw, 0);
    const animator = sprite.getChildByName('d3Model')?.animator;
    if (clip) animator?.play(clip, 0, time ?? 0);
    // Speed 0 holds the pose that `play` has just set: a clip with time 0.5 stays at its middle.
    // Without a time the clip runs on during the frames below.
    if (animator && time !== undefined) animator.speed = 0;
  }
  const holder = stage.addChild(new DisplayNode());
  holder.addChild(scene.node);
  // Time passes in whole steps of 33 ms, so a wait of 100 takes four of them, 132 ms. A wait of 0
  // takes none, and just the two short frames below are drawn.
  for (let passed = 0; passed < wait; passed += 33) engine.frame(33);
  engine.frame(1);
  engine.frame(1);
  // Read before control goes back to the browser, after which a WebGL canvas may lose its picture.
  const picture = document.querySelector('canvas')!.toDataURL('image/png');
  for (const sprite of added) sprite.destroy();
  holder.removeSelf();
  return picture;
};
