import type { Material3D, Sprite3D } from '#d3';
import type { Entity } from '#src/ecs/core';
import { nodeOf } from '#src/ecs/LECSNode';

/** A render queue that is drawn after the black screen. */
const LATE_QUEUE = 3001;
const BRIGHT = 5;

interface Lit {
  readonly queue: number;
  timeout: ReturnType<typeof setTimeout>;
}

/** Highlights a fighter for a while. */
export class LightUp {
  private readonly lit = new Map<Material3D, Lit>();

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
      flash(material, BRIGHT);
    }
  };

  private end(material: Material3D): void {
    flash(material, 0);
    material.renderQueue = this.lit.get(material)!.queue;
    this.lit.delete(material);
  }
}

/** Returns the materials of the sprite's skinned meshes. */
function materialsOf(sprite: Sprite3D): Material3D[] {
  const materials: Material3D[] = [];
  sprite.walk(({ renderer }) => {
    if (renderer?.skinned && renderer.material) materials.push(renderer.material);
  });
  return materials;
}

/** Materials without `_HitFlash` do not glow; they are only drawn over the black screen. */
function flash(material: Material3D, strength: number): void {
  if ('_HitFlash' in material) material._HitFlash = strength;
}
