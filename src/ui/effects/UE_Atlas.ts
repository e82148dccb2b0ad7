import { type DisplayNode, FrameAnimation, Handler, NodeEvent, type Point, services } from '#engine';
import { type EffectEnd, type EffectRow, type EffectUse, loops, UIEffect } from './UIEffect';

interface AtlasUse extends EffectUse {
  readonly removeAtEnd: boolean;
  ended?: boolean;
  paused?: boolean;
}

export const atlasOf = ({ ue_path }: EffectRow): string => `AnimRes/uiAnimRes/ue/${ue_path}.atlas`;
/** Every effect has its own frame set, since it may use only a part of its atlas. */
const framesOf = ({ id }: EffectRow): string => `ue_${id}`;

/** Plays the pictures of an atlas one after the other. */
export class UE_Atlas extends UIEffect<FrameAnimation, AtlasUse> {
  readonly ueName = 'ue_atlas';
  /** Keys of the frame sets, by their atlas. */
  private readonly framesByAtlas = new Map<string, Set<string>>();

  /** `position` is the animation's centre and defaults to the parent's centre. */
  override create(
    row: EffectRow,
    parent: DisplayNode,
    position?: Point | null,
    done?: EffectEnd,
    removeAtEnd: unknown = true,
  ): FrameAnimation | undefined {
    const use: AtlasUse = { row, position, done, time: 0, removeAtEnd: Boolean(removeAtEnd) };
    const node = this.add(parent, use);
    if (!node) return undefined;
    const atlas = atlasOf(row);
    m.resMgr.retainRes(atlas);
    if (FrameAnimation.framesMap.has(framesOf(row))) this.begin(node, use);
    else services.pictures.load(atlas, () => this.begin(node, use));
    return node;
  }

  override pause(node: DisplayNode): void {
    this.setPaused(node, true);
  }

  override resume(node: DisplayNode): void {
    this.setPaused(node, false);
  }

  protected override make(): FrameAnimation {
    return new FrameAnimation();
  }

  protected override execute(node: FrameAnimation, use: AtlasUse): void {
    if (!use.paused && !use.ended) node.next();
  }

  protected override reset(node: FrameAnimation, { row }: AtlasUse): void {
    m.resMgr.releaseRes(atlasOf(row));
    if (node.destroyed) return;
    node.offAllCaller(this);
    node.clear();
    node.scale(1);
  }

  /** Called when the atlas has loaded. The node may have been reused for another effect by then. */
  private begin(node: FrameAnimation, use: AtlasUse): void {
    if (this.queue_work.get(node) !== use || !node.parent) return;
    const { row } = use;
    const key = this.makeFrames(row);
    const first = FrameAnimation.framesMap.get(key)?.[0];
    if (!first) {
      ELog.e(`${row.id} 未找到资源!`);
      this.end(node, { ...use, removeAtEnd: true });
      return;
    }
    if (!loops(row)) node.on(NodeEvent.COMPLETE, this, this.end, [node, use]);
    node.play(0, loops(row), key);
    // From here on, `execute` advances the frames.
    node.stop();
    const [width, height] = [row.wh?.[0] || first.width, row.wh?.[1] || first.height];
    const { x, y } = use.position ?? { x: node.parent.width / 2, y: node.parent.height / 2 };
    node.pos(Math.floor(x - width / 2), Math.floor(y - height / 2));
  }

  private end(node: FrameAnimation, use: AtlasUse): void {
    use.ended = true;
    node.offAllCaller(this);
    if (use.removeAtEnd) this.removeOne(node);
    use.done?.();
  }

  private setPaused(node: DisplayNode, paused: boolean): void {
    const use = this.owns(node) && this.queue_work.get(node);
    if (use) use.paused = paused;
  }

  private makeFrames(row: EffectRow): string {
    const key = framesOf(row);
    if (FrameAnimation.framesMap.has(key)) return key;
    const atlas = atlasOf(row);
    const frames = FrameAnimation.createFrames(row.clip ? clipNames(row.ue_path, row.clip) : atlas, key);
    if (frames.length > 0) this.dropWith(atlas, key);
    return key;
  }

  /** Removes the frame set when its atlas is destroyed. */
  private dropWith(atlas: string, key: string): void {
    const known = this.framesByAtlas.get(atlas);
    if (known) {
      known.add(key);
      return;
    }
    const keys = new Set([key]);
    this.framesByAtlas.set(atlas, keys);
    const drop = (): void => {
      for (const name of keys) FrameAnimation.clearCache(name);
    };
    m.resMgr.gcCb(atlas, Handler.create(this, drop, [], false));
  }
}

/** Returns picture names such as "07.png", from `first` (inclusive) to `end` (exclusive). */
function clipNames(folder = '', [first, end]: readonly [number, number]): string[] {
  const count = Math.max(0, end - first);
  return Array.from({ length: count }, (_, i) => `${folder}/${String(first + i).padStart(2, '0')}.png`);
}
