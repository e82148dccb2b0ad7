import { DisplayNode, NodeEvent, type NodePointerEvent, type Point, set, stage } from '#engine';
import { Module } from '#src/framework/app/Module';
import type { EffectScene } from './EffectScene';
import type { ParticleOptions } from './ParticleNode';
import { atlasOf, UE_Atlas } from './UE_Atlas';
import { UE_Particle } from './UE_Particle';
import { UE_Rotate } from './UE_Rotate';
import { UEConst } from './UEConst';
import type { EffectEnd, EffectRow, UIEffect } from './UIEffect';

declare global {
  interface Modules {
    ueMgr: LUEMgr;
  }
}

/** A zOrder above the layers, which are stacked in the order of adding. */
const TOPMOST = 1;

/**
 * Plays small decorative UI animations by their `UEConst` id. Does nothing until `init`, which runs once the tables are
 * loaded.
 */
export class LUEMgr extends Module {
  static override readonly _name = 'ueMgr';
  static readonly URL = 'AnimRes/uiAnimRes/ue/{0}';

  /** Holds the ripples of the player's taps. */
  ueroot: DisplayNode | undefined;
  private readonly particles = new UE_Particle();
  /** Effect players by the `type` of the effect's row, which starts at 1. */
  private clasMap: readonly UIEffect[] = [];

  override start(): void {
    this.clasMap = [new UE_Rotate(), new UE_Atlas(), this.particles];
  }

  get scene3d(): EffectScene {
    return this.particles.scene;
  }

  init(): void {
    if (this.ueroot) return;
    const root = new DisplayNode();
    set(root, { name: 'UIEffect', zOrder: TOPMOST });
    this.ueroot = stage.addChild(root);
    stage.on(NodeEvent.CLICK, this, this.onClick);
    m.rtMgr.add(this);
    for (const player of this.clasMap) player.init();
  }

  /**
   * Plays an effect in the parent and returns its node. `position` is a point in the parent (for a rotating picture, an
   * offset from its centre) and defaults to the parent's centre (for a 3D effect, its origin). `done` is called when a
   * non-looping effect ends. `option` is whether a frame animation is removed at its end (default true), or the options
   * of a 3D effect.
   */
  show(
    id: number,
    parent: DisplayNode,
    position?: Point | null,
    done?: EffectEnd,
    option?: boolean | ParticleOptions,
  ): DisplayNode | undefined {
    const row = this.rowOf(id);
    return row && this.playerOf(row)?.create(row, parent, position, done, option);
  }

  /** Gets the pictures of a frame animation ready, so that `show` draws it at once. */
  async prepare(id: number): Promise<void> {
    const row = this.rowOf(id);
    if (row) await m.resMgr.preparePictures([atlasOf(row)]);
  }

  /** Removes every effect of this one's kind from the parent. */
  hide(id: number, parent: DisplayNode): void {
    this.find(id)?.removeAll(parent);
  }

  /** Removes every effect from the parent. */
  removeAll(parent: DisplayNode): void {
    for (const player of this.clasMap) player.removeAll(parent);
  }

  hideOne(id: number, node: DisplayNode): void {
    this.find(id)?.removeOne(node);
  }

  pause(id: number, node: DisplayNode): void {
    this.find(id)?.pause(node);
  }

  resume(id: number, node: DisplayNode): void {
    this.find(id)?.resume(node);
  }

  onLoop(ms: number): void {
    for (const player of this.clasMap) player.onLoop(ms);
  }

  private find(id: number): UIEffect | undefined {
    const row = this.rowOf(id);
    return row && this.playerOf(row);
  }

  private rowOf(id: number): EffectRow | undefined {
    if (!this.ueroot) return undefined;
    const row = m.st.table.cfg_uecontrol.row(id);
    if (!row) console.error('UEConfig找不到UEID', id);
    return row;
  }

  private playerOf({ type }: EffectRow): UIEffect | undefined {
    const player = this.clasMap[type - 1];
    if (!player) console.error('找不到UEType', type);
    return player;
  }

  private onClick({ stageX: x, stageY: y }: NodePointerEvent): void {
    this.show(UEConst.UE_ANI_CLICK, this.ueroot!, { x, y });
    m.audioMgr.playSound('effect_ui_click');
  }
}
