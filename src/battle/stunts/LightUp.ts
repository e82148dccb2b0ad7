import type { Material3D, Sprite3D } from '#d3';
import type { Entity } from '../../ecs/core';
import { nodeOf } from '../../ecs/LECSNode';

/** After the black screen. */
const LATE_QUEUE = 3001;
const BRIGHT = 5;

type Figure = Material3D & { _HitFlash: number };

interface Lit {
  readonly queue: number;
  timeout: ReturnType<typeof setTimeout>;
}

/** Lets a fighter shine for a while. */
export class LightUp {
  private readonly lit = new Map<Figure, Lit>();

  readonly show = (duration: number, entity?: Entity): void => {
    const sprite = nodeOf(entity)?.sp;
    if (!sprite || duration <= 0) return;
    for (const material of materialsOf(sprite)) {
      const before = this.lit.get(material);
      clearTimeout(before?.timeout);
      this.lit.set(material, {
        queue: before?.queue ?? material.renderQueue,
        timeout: setTimeout(() => this.end(material), duration),
      });
      material.renderQueue = LATE_QUEUE;
      material._HitFlash = BRIGHT;
    }
  };

  private end(material: Figure): void {
    material._HitFlash = 0;
    material.renderQueue = this.lit.get(material)!.queue;
    this.lit.delete(material);
  }
}

/** Those of its skins. */
function materialsOf(sprite: Sprite3D): Figure[] {
  const materials: Figure[] = [];
  sprite.walk(({ renderer }) => {
    const material = renderer?.skinned && renderer.material;
    if (material && isFigure(material)) materials.push(material);
  });
  return materials;
}

const isFigure = (material: Material3D): material is Figure => '_HitFlash' in material;
