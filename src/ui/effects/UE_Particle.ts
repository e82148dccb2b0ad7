/*
 * Shows a 3D prefab through a pooled 2D node. `create` adds the node and starts the load, `begin`
 * puts a copy of the prefab into the shared scene and hands it to the node, and `reset` destroys
 * that copy and releases the file. `init` must run first, since new nodes and loaded effects both
 * need the scene.
 */
import type { Prefab3D, Sprite3D } from '#d3';
import type { DisplayNode, Point } from '#engine';
import { EGFEventType } from '#src/framework/events/GEventMgr';
import { EffectScene } from './EffectScene';
import { ParticleNode, type ParticleOptions } from './ParticleNode';
import { type EffectEnd, type EffectRow, type EffectUse, loops, UIEffect } from './UIEffect';

const prefabOf = ({ src }: EffectRow): string => `d3Res/ue/${src}.lh`;

/** Draws 3D effects among the 2D controls. `done` is called whenever an effect is removed. */
export class UE_Particle extends UIEffect<ParticleNode> {
  readonly ueName = 'ue_particle';
  scene!: EffectScene;

  override init(): void {
    this.scene = new EffectScene();
    m.gEventMgr.on(EGFEventType.RESIZE_STAGE, this.scene.fitStage, this.scene);
  }

  /** `position` is the effect's origin, relative to the parent's origin. */
  override create(
    row: EffectRow,
    parent: DisplayNode,
    position?: Point | null,
    done?: EffectEnd,
    options?: unknown,
  ): ParticleNode | undefined {
    // The time counts from here, so loading is part of a non-looping effect's interval.
    const use: EffectUse = { row, position, done, time: 0 };
    const node = this.add(parent, use);
    if (!node) return undefined;
    const path = prefabOf(row);
    // Retained only after the node was accepted, so that the one release in `reset` matches it.
    m.resMgr.retainRes(path);
    m.resMgr.load(path, () => this.begin(node, use, options as ParticleOptions | undefined));
    return node;
  }

  protected override make(): ParticleNode {
    const node = new ParticleNode();
    // Set once for each node and kept when the node is reused.
    node.content = { kind: 'scene3d', draw: this.scene.viewOf(node) };
    return node;
  }

  /** A non-looping effect lasts for one interval. */
  protected override execute(node: ParticleNode, { row }: EffectUse): void {
    // With an interval of 500, frames of 200 ms remove it at the third, at 600. Without an
    // interval it stays until removed.
    if (!loops(row)) this.removeOne(node);
  }

  protected override reset(node: ParticleNode, { row, done }: EffectUse): void {
    node.clear();
    m.resMgr.releaseRes(prefabOf(row));
    // Comes last, so that the callback may show an effect that reuses this cleared node. It is
    // skipped if the node was destroyed with its parent.
    if (!node.destroyed) done?.();
  }

  private begin(node: ParticleNode, use: EffectUse, options?: ParticleOptions): void {
    // The node was removed, or reused for another effect, during the load.
    if (this.queue_work.get(node) !== use) return;
    const { row } = use;
    const prefab = m.resMgr.getRes<Prefab3D>(prefabOf(row));
    if (!prefab) console.error(`${row.id} 未找到资源!`);
    if (prefab && node.parent) node.show(this.scene.addChild(effectIn(prefab.clone())), use.position, options);
    else this.removeOne(node);
  }
}

/** A file may hold its effect below a root named "ue". */
function effectIn(copy: Sprite3D): Sprite3D {
  const inner = copy.name === 'ue' ? copy.getChildAt(0) : null;
  if (!inner) return copy;
  // Detached first, or it would be destroyed along with its root.
  inner.removeSelf();
  copy.destroy();
  return inner;
}
