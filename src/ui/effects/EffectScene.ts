import { Camera3D, Scene3D, View3D } from '#d3';
import { set, stage } from '#engine';
import { nextShown } from './drawingOrder';
import { EffectLayer, ParticleNode } from './ParticleNode';

const VERTICAL_SIZE = 20;
const DESIGN_HEIGHT = 1334;

/**
 * The one 3D scene of all particle effects. It is on no stage: each effect's node is a step among the 2D steps, which
 * draws its part of the scene. Effects that follow each other directly share one step.
 */
export class EffectScene extends Scene3D {
  private readonly camera = this.addChild(new Camera3D());
  /** Those drawn in the frame so far. */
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

  /** A point of the design keeps its size in the scene. */
  fitStage(): void {
    this.camera.orthographicVerticalSize = (VERTICAL_SIZE * stage.height) / DESIGN_HEIGHT;
  }

  viewOf(node: ParticleNode): View3D {
    return new EffectView(this, node);
  }

  /** Shows the camera only this effect and those that follow it. False if it was drawn with an earlier one. */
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
