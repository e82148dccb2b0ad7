import {
  type Camera3D,
  type Color,
  type Component3D,
  type ComponentType,
  type HitResult,
  type LineSprite3D,
  type Plane,
  RenderTexture,
  SimpleCollider,
  Sprite3D,
  Vector3,
  View3D,
} from '#d3';
import { type DisplayNode, NodeEvent, stage } from '#engine';

export { getYAngle } from '#src/battle/rules/facing';

/** Returns the sprite's component of that class, adding it if it is missing. */
export function addCompTo<T extends Component3D>(sprite: Sprite3D, type: ComponentType<T>): T {
  return sprite.getComponent(type) ?? sprite.addComponent(type);
}

const everyGroup = -1;
/** Nothing else casts rays against this layer. */
const DRAG_LAYER = 31;

export const D3Util = {
  addCompTo,

  ScreenToD3: (x: number, y: number): Vector3 => new Vector3(x, -y, 0),

  CompareVector3(a?: Vector3 | null, b?: Vector3 | null): boolean | undefined {
    if (a && b) return a.equals(b);
    ELog.i('v1 or v2 is null');
    return undefined;
  },

  /** Returns the travel time in milliseconds at a speed in units per second. */
  GetDurationBySpeed(speed: number, from?: Vector3 | null, to?: Vector3 | null): number | undefined {
    return from && to && !Number.isNaN(speed) ? from.distanceTo(to) / (speed / 1000) : undefined;
  },

  /** Returns where the pointer hits the target's colliders. */
  getHitInfoByTarget(target?: Sprite3D | null, camera?: Camera3D | null, maxDistance = 1000): HitResult | undefined {
    if (!target || !camera?.scene) {
      ELog.i('检测目标为空，或者相机为空');
      return undefined;
    }
    const { origin, direction } = camera.stageToRay(stage.mouseX, stage.mouseY);
    const from = new Vector3().copy(origin);
    const to = new Vector3().copy(direction).scale(maxDistance).add(from);
    const hits: HitResult[] = [];
    m.yd3Mgr.raycastUtil.raycastAllFromTo(camera.scene, from, to, hits, everyGroup);
    return hits.filter((hit) => hit.target === target).at(-1);
  },

  /** Lets the pointer drag a model over the ground while it is on the node. */
  startDragD3Model(
    eventNode: DisplayNode,
    camera: Camera3D,
    model: Sprite3D,
    _unused?: unknown,
    onEnd?: () => void,
    receiver?: unknown,
  ): void {
    const plane = dragPlaneOf(camera);
    const move = (): void => {
      const hit = D3Util.getHitInfoByTarget(plane, camera);
      if (hit) model.transform.setPosition(hit.point.x, model.transform.position.y, hit.point.z);
    };
    const end = (): void => {
      eventNode.off(NodeEvent.MOVE, null, move).off(NodeEvent.UP, null, end).off(NodeEvent.OUT, null, end);
      onEnd?.call(receiver);
    };
    eventNode.on(NodeEvent.MOVE, null, move).on(NodeEvent.UP, null, end).on(NodeEvent.OUT, null, end);
  },

  StopDragD3Model(eventNode: DisplayNode): void {
    eventNode.offAll();
  },

  /** Returns the rotation about the vertical axis from `forward` to the ground direction between two points. */
  GetAngle(from: Vector3, to: Vector3, forward: Vector3): Vector3 {
    const way = to.clone().sub(from).setY(0).normalize();
    const angle = way.x === 0 ? 0 : Math.round((forward.angleTo(way) * 180) / Math.PI);
    const isLeft = new Vector3(0, 0, 1).cross(way).y < 0;
    return new Vector3(0, isLeft ? -angle : angle, 0);
  },

  /** Makes a camera render into a new texture and returns it for use in 2D images. */
  getD2RenderTexture(camera: Camera3D | null | undefined, width: number, height: number): View3D | undefined {
    if (!camera?.scene || Number.isNaN(width) || Number.isNaN(height)) {
      ELog.w(`getD2RenderTexture 参数有误：w:${width}h:${height}camera:`, camera);
      return undefined;
    }
    replaceTarget(camera, width, height);
    return new View3D(camera.scene, camera.renderTarget);
  },

  /** Returns the camera's render texture, creating a new one if the size differs. */
  getD3RenderTexture(camera: Camera3D | null | undefined, width: number, height: number): RenderTexture | undefined {
    if (!camera || Number.isNaN(width) || Number.isNaN(height)) {
      ELog.w(`getD3RenderTexture 参数有误：w:${width}h:${height}camera:`, camera);
      return undefined;
    }
    const { renderTarget: old } = camera;
    return old?.width === width && old.height === height ? old : replaceTarget(camera, width, height);
  },

  /** Draws the edges of all triangles of a sprite and its children. */
  linearModel(sprite: Sprite3D, lines: LineSprite3D, color: Color): void {
    sprite.walk(({ renderer, transform }) => {
      if (!renderer) return;
      const { index, attributes } = renderer.mesh.geometry;
      const positions = attributes.position!;
      const corner = (number: number): Vector3 =>
        new Vector3()
          .fromBufferAttribute(positions, index ? index.getX(number) : number)
          .applyMatrix4(transform.worldMatrix);
      for (let first = 0; first + 2 < (index ?? positions).count; first += 3) {
        const [a, b, c] = [corner(first), corner(first + 1), corner(first + 2)];
        lines.addLine(a, b, color);
        lines.addLine(b, c, color);
        lines.addLine(c, a, color);
      }
    });
  },

  getPointToPlaneDis: (plane: Plane, point: Vector3): number => plane.distanceToPoint(point),
};

function replaceTarget(camera: Camera3D, width: number, height: number): RenderTexture {
  const old = camera.renderTarget;
  const texture = new RenderTexture(width, height);
  camera.renderTarget = texture;
  if (old && old.referenceCount <= 0) old.destroy();
  return texture;
}

function dragPlaneOf({ scene }: Camera3D): Sprite3D | null {
  const found = scene?.getChildByName('dragPlane');
  if (found || !scene) return found ?? null;
  const plane = new Sprite3D('dragPlane');
  plane.layer = DRAG_LAYER;
  plane.addComponent(SimpleCollider, { shapes: [{ type: 'BoxColliderShape', size: [50, 0, 50] }] });
  return scene.addChild(plane);
}
