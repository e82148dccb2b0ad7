import { Animator, type Sprite3D } from '#d3';
import { DisplayNode, type Point, type Rect, stage } from '#engine';

export interface ParticleOptions {
  /** Scale of the effect: one factor for both axes, or one for each. */
  readonly scale?: readonly [x: number, y?: number];
  /** Called with the effect's animator once the effect is ready. */
  readonly animator?: (animator: Animator | undefined) => void;
}

/** The camera sees only the `shown` layer, so that each draw step shows just one part of the scene. */
export const EffectLayer = { shown: 0, waiting: 1 } as const;

interface Clipped {
  uiMask(area: Rect): void;
}

/** A 2D node that represents a 3D effect and moves it along with itself. */
export class ParticleNode extends DisplayNode {
  private effect: Sprite3D | null = null;
  private sprites: Sprite3D[] = [];
  private offset: Point = { x: 0, y: 0 };
  private clip = '';

  /** Takes ownership of an effect that was added to the effect scene. */
  show(effect: Sprite3D, offset: Point | null | undefined, { scale, animator }: ParticleOptions = {}): void {
    this.effect = effect;
    this.offset = offset ?? { x: 0, y: 0 };
    this.sprites = [];
    effect.walk((sprite) => this.sprites.push(sprite));
    if (scale) {
      const { localScale } = effect.transform;
      effect.transform.localScale = localScale.set(
        localScale.x * scale[0],
        localScale.y * (scale[1] ?? scale[0]),
        localScale.z,
      );
    }
    this.setLayer(EffectLayer.waiting);
    this.follow();
    animator?.(this.findAnimator());
  }

  clear(): void {
    this.effect?.destroy();
    this.effect = null;
    this.sprites = [];
    this.clip = '';
  }

  setLayer(layer: number): void {
    for (const sprite of this.sprites) sprite.layer = layer;
  }

  /** Moves the effect to the node's position. The scene is viewed from behind, so its x grows to the left. */
  follow(): void {
    if (!this.effect) return;
    const { x, y } = this.localToGlobal({ x: 0, y: 0 });
    const { transform } = this.effect;
    // Effects are authored in points. Their z scale holds the factor from points to scene units.
    const unit = transform.localScale.z;
    transform.setLocalPosition(
      (stage.width / 2 - x - this.offset.x) * unit,
      (stage.height / 2 - y - this.offset.y) * unit,
      transform.localPosition.z,
    );
    this.clipAs(shownArea(this));
  }

  private clipAs(area: Rect | null): void {
    const clip = area ? JSON.stringify(area) : '';
    if (!area || clip === this.clip) return;
    this.clip = clip;
    for (const { renderer } of this.sprites) {
      for (const material of renderer?.materials ?? []) if (canClip(material)) material.uiMask(area);
    }
  }

  private findAnimator(): Animator | undefined {
    for (const sprite of this.sprites) {
      const animator = sprite.getComponent(Animator);
      if (animator) return animator;
    }
    return undefined;
  }
}

const canClip = (material: object): material is Clipped => 'uiMask' in material;

/** Returns the stage area that the enclosing panels and lists clip the node to. */
function shownArea(node: DisplayNode): Rect | null {
  let area: Rect | null = null;
  for (let at: DisplayNode | null = node; at; at = at.parent) {
    if (!at.scrollRect) continue;
    const { x, y, width, height } = at.scrollRect;
    const start = at.localToGlobal({ x, y });
    const end = at.localToGlobal({ x: x + width, y: y + height });
    const shown: Rect = { ...start, width: end.x - start.x, height: end.y - start.y };
    area = area ? overlap(area, shown) : shown;
  }
  return area;
}

function overlap(a: Rect, b: Rect): Rect {
  const x = Math.max(a.x, b.x);
  const y = Math.max(a.y, b.y);
  const right = Math.min(a.x + a.width, b.x + b.width);
  const bottom = Math.min(a.y + a.height, b.y + b.height);
  return { x, y, width: Math.max(0, right - x), height: Math.max(0, bottom - y) };
}
