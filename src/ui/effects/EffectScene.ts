import { Camera3D, Scene3D, View3D } from '#d3';
import { set, stage } from '#engine';
import { nextShown } from './drawingOrder';
import { EffectLayer, ParticleNode } from './ParticleNode';

const VERTICAL_SIZE = 20;
const DESIGN_HEIGHT = 1334;

/**
 * The single 3D scene of all particle effects. It is not on the stage: each effect's node draws its part of the scene
 * between the 2D nodes. Consecutive effects share one draw step.
 */
export class EffectScene extends Scene3D {
  private readonly camera = this.addChild(new Camera3D());
  /** The effects drawn so far in this frame. */
  private readonly drawn = new Set<ParticleNode>();
  private frame = -1;

  constructor() {
    super('scene_ue');
    const { camera } = this;
    set(camera, { orthographic: true, nearPlane: 0.3, farPlane: 100, cullingMask: 1 << EffectLayer.shown });
    camera.transform.setLocalPosition(0, 0, -50);
    camera.transform.setLocalEuler(0, 180, 0);
    this.fitStage();
  }

  /** Adjusts the camera, so that a design point keeps its size in the scene. */
  fitStage(): void {
    this.camera.orthographicVerticalSize = (VERTICAL_SIZE * stage.height) / DESIGN_HEIGHT;
  }

  viewOf(node: ParticleNode): View3D {
    return new EffectView(this, node);
  }

  /**
   * Makes only this effect and those directly after it visible to the camera. Returns false if it was already drawn
   * with an earlier one.
   */
  beginStep(first: ParticleNode): boolean {
    const isNewFrame = this.frame !== stage.frame;
    if (!isNewFrame && this.drawn.has(first)) return false;
    for (const node of this.drawn) node.setLayer(EffectLayer.waiting);
    if (isNewFrame) this.drawn.clear();
    this.frame = stage.frame;
    for (let node: unknown = first; node instanceof ParticleNode; node = nextShown(node)) {
      node.setLayer(EffectLayer.shown);
      node.follow();
      this.drawn.add(node);
    }
    return true;
  }
}

class EffectView extends View3D {
  constructor(
    private readonly effects: EffectScene,
    private readonly node: ParticleNode,
  ) {
    super(effects);
  }

  override begin(): boolean {
    return this.effects.beginStep(this.node);
  }
}
