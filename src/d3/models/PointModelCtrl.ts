import { type Animator, Sprite3D, Vector3 } from '#d3';
import { D3SpriteCtrl } from './D3SpriteCtrl';

/** A model with named points: its bones and the helper nodes of its prefab. */
export class PointModelCtrl extends D3SpriteCtrl {
  /** The node with the animator. Its direct children are the meshes. */
  readonly d3Model: Sprite3D | null;
  readonly animator: Animator | null;
  private readonly helpNodes = new Map<string, Sprite3D>();
  private readonly helperPos = new Vector3();

  constructor(sprite: Sprite3D, url: string) {
    super(sprite, url);
    this.d3Model = sprite.getChildByName('d3Model');
    this.animator = this.d3Model?.animator ?? null;
    if (!this.d3Model) {
      ELog.e(`获取模型节点为空, ${sprite.name}`);
      return;
    }
    this.readHelpNodes();
    this.openAnimator();
  }

  /** Returns a point's position, or the model's if there is no such point. The vector is reused by the next call. */
  getHelperPos(name?: string): Vector3 {
    const point = name ? this.getBindNodeSp(name) : null;
    return (point ?? this.sp).transform.getPosition(this.helperPos);
  }

  /** Returns the sprite for a point. Its children move with the bone. */
  getBindNodeSp(name: string): Sprite3D | null {
    const { animator } = this;
    const node = animator?.avatarNodes.get(name);
    if (node instanceof Sprite3D) return node;
    if (node) return this.getBoneSp(name);
    const helpNode = this.helpNodes.get(name);
    if (!helpNode) ELog.w(`找不到绑定点${name}`);
    return helpNode ?? null;
  }

  /** Height of the top of the head above its joint, or 0 for a model whose head is no bone. */
  get headHeight(): number {
    const joint = this.animator?.avatar?.restingHeight('head');
    const top = this.helpNodes.get('head');
    if (joint === undefined || !top) return 0;
    // Large figures scale their points too.
    const { y: scale = 1 } = top.parent?.transform.localScale ?? {};
    return Math.max(0, top.transform.localPosition.y * scale - joint * this.d3Model!.transform.localScale.y);
  }

  addToBindNode(name: string, sprite: Sprite3D): void {
    this.getBindNodeSp(name)?.addChild(sprite);
  }

  addToHelpNode(name: string, sprite: Sprite3D): void {
    this.helpNodes.get(name)?.addChild(sprite);
  }

  /** Returns whether the point exists. */
  linkAvatarNode(name: string): boolean {
    if (name && this.animator) return this.getBindNodeSp(name) !== null;
    ELog.w(`绑定空节点有误,nodeName:${name},动画组件为:${this.animator ? '不空' : '空'}`);
    return false;
  }

  /** Attaches the sprite to the point with no offset. */
  linkSpToAvatarNode(name: string, sprite: Sprite3D): boolean {
    if (!this.animator) {
      ELog.w(`[绑点]动画组件不存在 绑点名:${name},模型名:${this.sp.name}`);
      return false;
    }
    const point = this.getBindNodeSp(name);
    if (!point) return false;
    sprite.transform.setLocalPosition(0, 0, 0);
    sprite.transform.setLocalEuler(0, 0, 0);
    point.addChild(sprite);
    return true;
  }

  unLinkSpFromAvatarNode(sprite: Sprite3D): void {
    this.animator?.unlinkSprite(sprite);
  }

  /** Defaults to the layer that projections see. */
  setLayer(layer = 8): void {
    for (const part of this.parts()) part.layer = layer;
  }

  resetLayer(): void {
    this.setLayer(0);
  }

  /** Returns whether any camera drew the model in the last frame. */
  checkModelIsInCameraRange(): boolean {
    return this.parts().some(({ renderer }) => renderer?.drawnInLastFrame);
  }

  /** Returns the model's own meshes, without attachments. */
  protected parts(): Sprite3D[] {
    return this.d3Model?.children.filter(({ renderer }) => renderer) ?? [];
  }

  private getBoneSp(name: string): Sprite3D {
    const model = this.d3Model!;
    const point = model.getChildByName(name) ?? model.addChild(new Sprite3D(name));
    if (!this.animator!.isLinked(point)) this.animator!.linkSprite(name, point);
    return point;
  }

  private readHelpNodes(): void {
    const helpers = this.sp.getChildByName('helpers');
    if (!helpers) ELog.w(`模型:${this.sp.name}的辅助节点容器:"helpers"找不到，请检查节点命名`);
    for (const node of helpers?.children ?? []) this.helpNodes.set(node.name, node);
  }

  private openAnimator(): void {
    const { animator } = this;
    if (!animator) {
      ELog.w(`模型上没有动画组件，${this.sp.name}`);
      return;
    }
    animator.layers[0]!.playOnWake = false;
    if (!animator.avatar) animator.rebuildAvatarNodes();
  }
}
