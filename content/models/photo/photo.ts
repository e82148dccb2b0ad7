import { Box3, MathUtils, PerspectiveCamera, type SkinnedMesh, Vector3 } from 'three';
import { type Prefab, posed } from './posed';
import { Texels, Toon } from './Toon';

export interface Shot {
  /** A name from `models/figures/index.ts` or `models/things.ts`. */
  readonly model: string;
  /**
   * A bust shows people from the waist up and other creatures whole. Raised weapons may leave the picture, except in an
   * armed bust.
   */
  readonly frame: 'head' | 'shoulders' | 'bust' | 'armedBust' | 'whole';
  readonly width: number;
  readonly height: number;
  /** Rotation in degrees. Positive values face right. */
  readonly yaw?: number;
  /** The pose is the first frame of this clip. */
  readonly clip?: string;
}

const FIELD_OF_VIEW = 18;

/**
 * Framing of people, in metres: the usual height of the picture, how far it reaches above the middle of the face, and
 * how far it must reach below it.
 */
const waistUp = { height: 1.16, above: 0.34, below: 0.74 };
const frames = {
  head: { height: 0.46, above: 0.235, below: 0.185 },
  shoulders: { height: 0.8, above: 0.3, below: 0.44 },
  bust: waistUp,
  armedBust: waistUp,
};

const isCreature = (model: string): boolean => /^(mon|boss|pet|ride)_/.test(model);

/** Characters on the player's side face right, and all others left. */
const yawOf = (model: string): number => (/^(mon|boss)_/.test(model) ? -30 : model.startsWith('npc_') ? -20 : 18);

/** Renders a model at two or more times the size of the shot. Scale the result down for smooth edges. */
export function photo(prefab: Prefab, shot: Shot): Toon {
  const { model, frame, width, height, yaw = yawOf(model), clip = 'freeidle' } = shot;
  const mesh = posed(prefab, clip);
  const isCropped = frame !== 'head' && frame !== 'whole';
  if (isCropped) gatherCompanions(mesh);
  mesh.rotation.y = MathUtils.degToRad(yaw);
  mesh.updateMatrixWorld(true);
  const texels = (name: string) => new Texels(prefab.textures[prefab.materials[0]!.values[name]!.texture]!);
  const samples = height < 200 ? 4 : 2;
  const picture = new Toon(width * samples, height * samples);
  picture.draw(mesh, cameraFor(mesh, shot), { color: texels('_MainTex'), surface: texels('_MetalRough') });
  picture.outline(3);
  if (isCropped && !isCreature(model)) picture.fadeEdges();
  return picture;
}

/** Brings what hovers beside a character, such as bees, so close that a bust shows it whole. */
function gatherCompanions({ skeleton }: SkinnedMesh): void {
  for (const bone of skeleton.bones) {
    if (bone.parent?.name !== 'root' || bone.name === 'hips') continue;
    bone.position.x *= 0.68;
    bone.position.y += 0.06;
    bone.scale.setScalar(0.5);
  }
}

function cameraFor(mesh: SkinnedMesh, { model, frame, width, height }: Shot): PerspectiveCamera {
  const camera = new PerspectiveCamera(FIELD_OF_VIEW, width / height, 0.1, 80);
  /** Shows `shown` metres of height around a point, from `rise` degrees above it. */
  const aim = (middle: Vector3, shown: number, rise: number): PerspectiveCamera => {
    const distance = shown / 2 / Math.tan(MathUtils.degToRad(FIELD_OF_VIEW / 2));
    camera.position.setFromSphericalCoords(distance, MathUtils.degToRad(90 - rise), 0).add(middle);
    camera.lookAt(middle);
    camera.updateMatrixWorld(true);
    return camera;
  };
  const head = mesh.skeleton.bones.findIndex(({ name }) => name === 'head');
  if (frame !== 'whole' && head >= 0 && !isCreature(model)) {
    const face = mesh.skeleton.bones[head]!.localToWorld(new Vector3(0, 0.11, 0.02));
    const points = verticesOf(mesh, frame === 'armedBust' ? undefined : head);
    const { height, above, below } = frames[frame];
    let [top, shown] = [above, height];
    // The camera moves up, then away, until hats, and in an armed bust also weapons, are whole.
    for (let round = 0; round < 4; round++) {
      aim(face.clone().setY(face.y + top - shown / 2), shown, 2);
      const tip = Math.max(...points.map((point) => point.clone().project(camera).y));
      top = Math.max(above, top + ((tip - 0.94) * shown) / 2);
      shown = Math.max(height, top + below);
    }
    return aim(face.setY(face.y + top - shown / 2), shown, 2);
  }
  const isCloseUp = frame === 'head' && head >= 0;
  const points = verticesOf(mesh, isCloseUp ? head : undefined);
  const bounds = new Box3().setFromPoints(points);
  const middle = bounds.getCenter(new Vector3());
  const rise = 12;
  let shown = bounds.getSize(new Vector3()).length();
  // Perspective moves the outline, so the fit is measured on screen and refined.
  for (let round = 0; round < 3; round++) {
    aim(middle, shown, rise);
    const { min, max } = new Box3().setFromPoints(points.map((point) => point.clone().project(camera)));
    const offset = new Vector3((min.x + max.x) * camera.aspect, min.y + max.y, 0).multiplyScalar(shown / 4);
    middle.add(offset.applyQuaternion(camera.quaternion));
    shown *= (Math.max(max.x - min.x, max.y - min.y) / 2) * (isCloseUp ? 1.2 : 1.05);
  }
  return aim(middle, isCloseUp ? Math.max(shown, 0.6) : shown, rise);
}

/** Returns the world positions of all vertices, or only those bound to `bone`. */
function verticesOf(mesh: SkinnedMesh, bone?: number): Vector3[] {
  const carriers = mesh.geometry.getAttribute('skinIndex');
  return Array.from({ length: carriers.count }, (_, index) => index)
    .filter((index) => bone === undefined || carriers.getX(index) === bone)
    .map((index) => mesh.localToWorld(mesh.getVertexPosition(index, new Vector3())));
}
