import type { Content } from './Content';
import { Graphics } from './Graphics';
import { boundsOf, contains, type Point, type Rect, union } from './geometry';
import { NodeEvent, pointerKinds } from './NodeEvent';
import { Change, changed, Placement } from './Placement';
import type { Script } from './Script';
import type { Stage } from './Stage';
import { timer } from './Timer';
import { Tween } from './Tween';

let lastId = 0;

/** Changes that do not affect a node's placement. */
const LOOKS = Change.look | Change.content | Change.children | Change.gone;

/**
 * A node of the display tree. It is independent of the renderer: changes go on a list that the browser package
 * processes.
 */
export class DisplayNode extends Placement {
  name = '';
  readonly id = ++lastId;
  /** If true, the node is hit only where it draws something. Otherwise it is hit on its whole width × height. */
  mouseThrough = false;
  /** For masks: a double tap on a button must not close the popup that its first tap has opened. */
  ignoresSecondTap = false;
  /** For opaque backgrounds that cover the stage: 3D scenes and layers below the node are not drawn. */
  hidesBelow = false;
  /** If true, children cannot be hit outside the node's own rectangle. */
  hitTestPrior = false;
  /** Number of the last frame in which the node was drawn. */
  drawnInFrame = -1;
  /** The object that the browser package draws this node with. */
  painter: unknown = null;
  /** The node that this node masks. */
  masked: DisplayNode | null = null;

  #holder: DisplayNode | null = null;
  readonly #nodes: DisplayNode[] = [];
  #onStage: Stage | null = null;
  #isDestroyed = false;
  #layer = 0;
  #opacity = 1;
  #isVisible = true;
  #isGray = false;
  #isCached = false;
  #maskNode: DisplayNode | null = null;
  #input: boolean | undefined;
  #drawing: Graphics | undefined;
  #ownContent: Content | null = null;
  #scripts: readonly Script[] = [];
  #data: unknown;

  get parent(): DisplayNode | null {
    return this.#holder;
  }

  /** Children in drawing order, the topmost last. */
  get children(): readonly DisplayNode[] {
    return this.#nodes;
  }

  get numChildren(): number {
    return this.#nodes.length;
  }

  get stage(): Stage | null {
    return this.#onStage;
  }

  get displayedInStage(): boolean {
    return this.#onStage !== null;
  }

  get destroyed(): boolean {
    return this.#isDestroyed;
  }

  /** Whether the node was drawn in the last finished frame. */
  get wasDrawn(): boolean {
    return this.#onStage !== null && this.drawnInFrame >= 0 && this.drawnInFrame === this.#onStage.lastDrawnFrame;
  }

  /** Drawing order among siblings: higher values are on top, equal ones keep the order of adding. */
  get zOrder(): number {
    return this.#layer;
  }
  set zOrder(order: number) {
    if (order === this.#layer) return;
    this.#layer = order;
    const holder = this.#holder;
    if (!holder) return;
    holder.#nodes.splice(holder.#nodes.indexOf(this), 1);
    holder.#insert(this, holder.#nodes.length);
  }

  get alpha(): number {
    return this.#opacity;
  }
  set alpha(alpha: number) {
    if (alpha === this.#opacity) return;
    this.#opacity = alpha;
    this.mark(Change.look);
  }

  get visible(): boolean {
    return this.#isVisible;
  }
  set visible(visible: boolean) {
    if (visible === this.#isVisible) return;
    this.#isVisible = visible;
    this.mark(Change.look);
    this.#holder?.childChanged();
  }

  get gray(): boolean {
    return this.#isGray;
  }
  set gray(gray: boolean) {
    if (gray === this.#isGray) return;
    this.#isGray = gray;
    this.mark(Change.look);
  }

  /** Hints that the subtree rarely changes and may be cached. The current renderer is fast enough without a cache. */
  get cacheAsBitmap(): boolean {
    return this.#isCached;
  }
  set cacheAsBitmap(cached: boolean) {
    if (cached === this.#isCached) return;
    this.#isCached = cached;
    this.mark(Change.look);
  }

  /**
   * The node is visible only where the mask is drawn. A mask without a parent is positioned in the node's own space.
   */
  get mask(): DisplayNode | null {
    return this.#maskNode;
  }
  set mask(mask: DisplayNode | null) {
    const before = this.#maskNode;
    if (before === mask) return;
    if (mask?.masked) mask.masked.mask = null;
    this.#maskNode = mask;
    if (before) before.masked = null;
    if (mask) mask.masked = this;
    before?.settle();
    mask?.settle();
    this.mark(Change.look);
  }

  /**
   * Becomes true automatically when the node or a descendant gets a pointer listener. False also disables the children.
   */
  get mouseEnabled(): boolean {
    return this.#input ?? false;
  }
  set mouseEnabled(enabled: boolean) {
    this.#input = enabled;
    if (enabled && this.#holder) this.#holder.#takeInput();
  }

  /** Whether pointer input was explicitly disabled for this subtree. */
  get mouseDisabled(): boolean {
    return this.#input === false;
  }

  get graphics(): Graphics {
    this.#drawing ??= new Graphics(() => this.mark(Change.content));
    return this.#drawing;
  }

  /** The node's own visual content, drawn below its children. */
  get content(): Content | null {
    if (this.#ownContent) return this.#ownContent;
    const commands = this.#drawing?.commands;
    return commands?.length ? { kind: 'shapes', commands } : null;
  }
  set content(content: Content | null) {
    this.#ownContent = content;
    this.mark(Change.content);
  }

  /** An object's fields are passed to the children of the same name. A primitive is shown by the node itself. */
  get dataSource(): unknown {
    return this.#data;
  }
  set dataSource(data: unknown) {
    this.#data = data;
    if (typeof data === 'string' || typeof data === 'number' || typeof data === 'boolean') this.showValue(data);
    if (typeof data !== 'object' || data === null) return;
    const values = data as Record<string, unknown>;
    for (const child of this.#nodes) if (child.name && child.name in values) child.dataSource = values[child.name];
  }

  addChild<T extends DisplayNode>(child: T): T {
    return this.addChildAt(child, this.#nodes.length);
  }

  /** The index only orders siblings of equal `zOrder`. */
  addChildAt<T extends DisplayNode>(child: T, index: number): T {
    if (this.#isDestroyed || child.destroyed) return child;
    if (child.contains(this)) throw new Error(`node "${child.name}" can't be put into itself`);
    if (child.parent === this) {
      this.setChildIndex(child, index);
      return child;
    }
    child.removeSelf();
    this.#adopt(child, index);
    return child;
  }

  addChildren(...children: DisplayNode[]): void {
    for (const child of children) this.addChild(child);
  }

  removeChild<T extends DisplayNode>(child: T): T {
    this.#removeAt(this.#nodes.indexOf(child));
    return child;
  }

  removeChildAt(index: number): DisplayNode | undefined {
    return this.#removeAt(index);
  }

  /** `from` is inclusive and `to` exclusive. */
  removeChildren(from = 0, to = this.#nodes.length): void {
    for (const child of this.#nodes.slice(from, to)) this.removeChild(child);
  }

  removeSelf(): this {
    this.#holder?.removeChild(this);
    return this;
  }

  getChildAt(index: number): DisplayNode | undefined {
    return this.#nodes[index];
  }

  getChildByName(name: string): DisplayNode | null {
    return this.#nodes.find((child) => child.name === name) ?? null;
  }

  getChildIndex(child: DisplayNode): number {
    return this.#nodes.indexOf(child);
  }

  setChildIndex(child: DisplayNode, index: number): void {
    const before = this.#nodes.indexOf(child);
    if (before < 0) return;
    this.#nodes.splice(before, 1);
    this.#insert(child, index);
    this.childChanged();
  }

  /** Whether `node` is this node or one of its descendants. */
  contains(node: DisplayNode): boolean {
    for (let at: DisplayNode | null = node; at; at = at.parent) if (at === this) return true;
    return false;
  }

  /** Finds a node by a path of child names separated by "/". */
  find<T extends DisplayNode = DisplayNode>(path: string): T | null {
    let node: DisplayNode | null = this;
    for (const name of path.split('/')) node = node?.getChildByName(name) ?? null;
    return node as T | null;
  }

  /** Finds the first descendant of that name, checking direct children before their descendants. */
  findDeep<T extends DisplayNode = DisplayNode>(name: string): T | null {
    const found = this.getChildByName(name);
    if (found) return found as T;
    for (const child of this.#nodes) {
      const below = child.findDeep<T>(name);
      if (below) return below;
    }
    return null;
  }

  localToGlobal(point: Point): Point {
    let at = point;
    for (let node: DisplayNode | null = this; node; node = node.#holder ?? node.masked) at = node.toParent(at);
    return at;
  }

  globalToLocal(point: Point): Point {
    const above = this.#holder ?? this.masked;
    return this.fromParent(above ? above.globalToLocal(point) : point);
  }

  /** Returns the bounding box of the node and everything it shows, in its parent's space. */
  getBounds(): Rect {
    const { x, y, width, height } = this.scrollRect ?? this.#innerBounds();
    const corners = [
      { x, y },
      { x: x + width, y },
      { x, y: y + height },
      { x: x + width, y: y + height },
    ];
    return boundsOf(corners.map((corner) => this.toParent(corner)));
  }

  /** Returns the node's bounds without its children, in its own space. */
  ownBounds(): Rect {
    return union({ x: 0, y: 0, width: this.width, height: this.height }, this.#drawnBounds());
  }

  /** Whether a point in the node's own space hits the node itself. */
  hitsSelf(x: number, y: number): boolean {
    const { width, height } = this;
    const isSized = width > 0 && height > 0;
    return contains(this.mouseThrough || !isSized ? this.#drawnBounds() : { x: 0, y: 0, width, height }, x, y);
  }

  /** Makes the node follow the pointer until it is released. `area` limits the drag, in the parent's space. */
  startDrag(area?: Rect): void {
    this.#onStage?.pointer.startDrag(this, area);
  }

  stopDrag(): void {
    this.#onStage?.pointer.stopDrag(this);
  }

  get components(): readonly Script[] {
    return this.#scripts;
  }

  /** If the node is on the stage, the script's `onAwake` and `onEnable` run before this returns. */
  addComponent<T extends Script>(type: new () => T, fields?: object): T {
    const script = Object.assign(new type(), fields);
    script.owner = this;
    this.#scripts = [...this.#scripts, script];
    script.refresh();
    return script;
  }

  getComponent<T extends Script>(type: abstract new (...args: never[]) => T): T | undefined {
    return this.#scripts.find((script): script is T => script instanceof type);
  }

  removeComponent(script: Script): void {
    if (!this.#scripts.includes(script)) return;
    this.#scripts = this.#scripts.filter((other) => other !== script);
    script.refresh();
    script.onDestroy();
  }

  /** Destroys the node with its children, scripts, listeners, timers and tweens. */
  destroy(): void {
    if (this.#isDestroyed) return;
    this.removeSelf();
    this.#isDestroyed = true;
    for (const child of [...this.#nodes].reverse()) child.destroy();
    for (const script of this.#scripts) this.removeComponent(script);
    this.mask = null;
    if (this.masked) this.masked.mask = null;
    this.offAll();
    timer.clearAll(this);
    Tween.clearAll(this);
    this.mark(Change.gone);
  }

  override mark(change: number): void {
    if (change && !(change & LOOKS)) this.#holder?.childMoved();
    this.changes |= change;
    if (this.changes & Change.listed) return;
    if (!this.#onStage && !(change === Change.gone && this.painter)) return;
    this.changes |= Change.listed;
    changed.push(this);
  }

  /** Loads the pictures of the subtree again that could not be loaded before. */
  loadMissingPictures(): void {
    this.renewPictures();
    for (const child of this.#nodes) child.loadMissingPictures();
    if (this.#maskNode && !this.#maskNode.#holder) this.#maskNode.loadMissingPictures();
  }

  /** Called from the constructor of a scene binding. */
  protected createChildren(): void {}

  /** Shows a primitive `dataSource`: a label uses it as its text, an image as its skin. */
  protected showValue(_value: string | number | boolean): void {}

  /** Called when a child is added, removed or reordered, or changes its size or visibility. */
  protected childChanged(): void {}

  /** Called when a child is moved, scaled or rotated. */
  protected childMoved(): void {}

  /**
   * Looks up the node's own pictures again. Also called when the node is added to the stage, where its descendants may
   * not be yet.
   */
  protected renewPictures(): void {}

  protected override listen(kind: string, slot: Parameters<Placement['listen']>[1]): this {
    if (pointerKinds.has(kind)) this.#takeInput();
    return super.listen(kind, slot);
  }

  protected override onSizeChange(): void {
    this.mark(Change.place | Change.content);
    this.place();
    for (const child of this.#nodes) child.place();
    this.#holder?.childChanged();
    this.event(NodeEvent.RESIZE);
  }

  /** Records the frame number in every visible node of the subtree. */
  protected markDrawn(frame: number): void {
    if (!this.#isVisible || this.#opacity <= 0) return;
    this.drawnInFrame = frame;
    const nodes = this.#nodes;
    // Runs for every node in every frame.
    for (let i = 0; i < nodes.length; i++) nodes[i]!.markDrawn(frame);
  }

  /** Makes this node the root of the stage's tree. */
  protected becomeRoot(stage: Stage): void {
    this.#onStage = stage;
  }

  /**
   * Syncs the subtree's stage with the parent's. Scripts and listeners are notified after the whole subtree is updated.
   */
  protected settle(): void {
    const above = this.#holder ?? this.masked;
    const stage = above ? above.#onStage : null;
    if (stage === this.#onStage) return;
    const passed: DisplayNode[] = [];
    this.#join(stage, passed);
    for (const node of passed) {
      for (const script of node.#scripts) script.refresh();
      if (node.#onStage === stage) node.event(stage ? NodeEvent.DISPLAY : NodeEvent.UNDISPLAY);
    }
  }

  #join(stage: Stage | null, passed: DisplayNode[]): void {
    this.#onStage = stage;
    if (stage) this.renewPictures();
    if (stage && this.changes) this.mark(0);
    if (this.#scripts.length > 0 || this.has(stage ? NodeEvent.DISPLAY : NodeEvent.UNDISPLAY)) passed.push(this);
    for (const child of this.#nodes) child.#join(stage, passed);
    if (this.#maskNode && !this.#maskNode.#holder) this.#maskNode.#join(stage, passed);
  }

  #removeAt(index: number): DisplayNode | undefined {
    const child = this.#nodes[index];
    if (!child) return undefined;
    this.#nodes.splice(index, 1);
    child.#release();
    this.mark(Change.children);
    this.childChanged();
    return child;
  }

  #adopt(child: DisplayNode, index: number): void {
    child.#holder = this;
    this.#insert(child, index);
    if (child.#input) this.#takeInput();
    child.place();
    this.childChanged();
    child.settle();
  }

  #release(): void {
    this.#holder = null;
    this.settle();
  }

  #insert(child: DisplayNode, wanted: number): void {
    const nodes = this.#nodes;
    let index = Math.min(Math.max(0, wanted), nodes.length);
    while (index > 0 && nodes[index - 1]!.#layer > child.#layer) index--;
    while (index < nodes.length && nodes[index]!.#layer < child.#layer) index++;
    nodes.splice(index, 0, child);
    this.mark(Change.children);
  }

  /** Ancestors of an interactive node become interactive too, so that clicks do not pass through a window. */
  #takeInput(): void {
    for (let node: DisplayNode | null = this; node && node.#input === undefined; node = node.#holder)
      node.#input = true;
  }

  #drawnBounds(): Rect {
    const { content } = this;
    if (!content) return { x: 0, y: 0, width: 0, height: 0 };
    if (content.kind === 'shapes' && this.#drawing) return this.#drawing.getBounds();
    return { x: 0, y: 0, width: this.width, height: this.height };
  }

  #innerBounds(): Rect {
    return this.#nodes.reduce(
      (bounds, child) => (child.visible ? union(bounds, child.getBounds()) : bounds),
      this.ownBounds(),
    );
  }
}
