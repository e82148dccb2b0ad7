import { LitMaterial, type Scene3D, type Sprite3D, UnlitMaterial, Vector4 } from '#d3';
import { NIGHT_LIGHTS } from '#src/config/sceneNodes';
import { D3SpriteCtrl } from '../models/D3SpriteCtrl';

/** How much red, green and blue is left of the baked daylight. */
const DARKNESS = [0.3, 0.4, 0.68] as const;

const white = new Vector4(1, 1, 1, 1);

const dark = new WeakSet<Scene3D>();

/** Shows a scene by night, or by the daylight that is baked into it. Characters keep their own light. */
export function setNight(scene: Scene3D, isNight: boolean): void {
  if (dark.has(scene) === isNight) return;
  if (isNight) dark.add(scene);
  else dark.delete(scene);
  const [red = 1, green = 1, blue = 1] = DARKNESS.map((share) => (isNight ? share : 1 / share));
  const { color } = scene.fog;
  color.setRGB(color.r * red, color.g * green, color.b * blue);
  for (const material of materialsIn(scene)) {
    const color = material.get('u_Color');
    const { x, y, z, w } = color instanceof Vector4 ? color : white;
    material._Color = [x * red, y * green, z * blue, w];
  }
  const lights = scene.getChildByName(NIGHT_LIGHTS);
  if (lights) lights.active = isNight;
}

type Painted = LitMaterial | UnlitMaterial;

/** Returns the materials of the scenery. */
function materialsIn(sprite: Sprite3D, found = new Set<Painted>()): ReadonlySet<Painted> {
  const material = sprite.renderer?.sharedMaterial;
  if (material instanceof LitMaterial || material instanceof UnlitMaterial) found.add(material);
  for (const child of sprite.children) if (!(child.ctrl instanceof D3SpriteCtrl)) materialsIn(child, found);
  return found;
}
