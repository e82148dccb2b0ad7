import { classes, type NodeClass } from './classes';
import type { ControlName } from './controls';
import { DisplayNode } from './DisplayNode';
import { Script } from './Script';
import { services } from './services';
import { set } from './set';

type Props = Readonly<Record<string, unknown>>;

/** One node of a ".scene" file. */
export interface SceneFile {
  readonly type: ControlName;
  readonly props: Props;
  /** Makes the node a member of the scene's root. */
  readonly var?: string;
  /** Registered class to instantiate instead of the plain control. */
  readonly runtime?: string;
  /**
   * In script props and in the `mask` prop, "@name" refers to the scene's node with that `var` or, failing that, that
   * name.
   */
  readonly scripts?: readonly { readonly runtime: string; readonly props?: Props }[];
  readonly children?: readonly SceneFile[];
}

const kinds = new Map<string, NodeClass>();
/** The scene file that each node loaded in its own constructor. */
const ownFiles = new WeakMap<DisplayNode, SceneFile>();

export function registerControls(controls: Readonly<Record<string, NodeClass>>): void {
  for (const [name, type] of Object.entries(controls)) kinds.set(name, type);
}

/** Builds one scene: first its nodes, then the masks and script fields that refer to them. */
class Builder {
  private readonly members = new Map<string, DisplayNode>();
  private readonly built: { readonly node: DisplayNode; readonly file: SceneFile }[] = [];

  constructor(private readonly root: DisplayNode) {}

  fill(file: SceneFile): void {
    this.build(this.root, file);
    for (const [name, node] of this.members) set(this.root, { [name]: node });
    for (const { node, file } of this.built) {
      if (file.props.mask) node.mask = this.resolve(file.props.mask) as DisplayNode | null;
    }
    for (const { node, file } of this.built) {
      for (const { runtime, props } of file.scripts ?? []) this.attach(node, runtime, props);
    }
  }

  /** Children are built first, because the node's own props may select one of them. */
  private build(node: DisplayNode, file: SceneFile): void {
    this.built.push({ node, file });
    for (const child of file.children ?? []) {
      const made = create(child);
      if (child.var) this.members.set(child.var, made);
      this.build(made, child);
      node.addChild(made);
    }
    const { mask, ...values } = file.props;
    set(node, values);
    if (file.var) node.name ||= file.var;
  }

  private attach(node: DisplayNode, runtime: string, props: Props = {}): void {
    const type = classes.get(runtime);
    if (!type || !isScript(type)) return;
    const fields = Object.entries(props).map(([key, value]) => [key, this.resolve(value)]);
    node.addComponent(type, Object.fromEntries(fields));
  }

  /** Resolves "@name" to a node of this scene. */
  private resolve(value: unknown): unknown {
    if (typeof value !== 'string' || !value.startsWith('@')) return value;
    const name = value.slice(1);
    return this.members.get(name) ?? this.built.find(({ node }) => node.name === name)?.node ?? null;
  }
}

const isScript = (type: new () => object): type is new () => Script => type.prototype instanceof Script;

function create({ type, runtime }: SceneFile): DisplayNode {
  const named = runtime ? classes.get(runtime) : undefined;
  if (named && !isScript(named)) return new named() as DisplayNode;
  const Control = kinds.get(type);
  if (!Control) services.log.error(`there is no control "${type}"`);
  return new (Control ?? DisplayNode)();
}

/** Builds a new node tree from a file, such as a prefab or a list cell. */
export function buildNode(file: SceneFile): DisplayNode {
  const root = create(file);
  // The root's class may already have built this very scene in its constructor.
  if (ownFiles.get(root) !== file) new Builder(root).fill(file);
  return root;
}

/** Root of a scene. Its whole tree exists when the constructor returns. */
export class View extends DisplayNode {
  constructor() {
    super();
    this.createChildren();
  }

  /**
   * Builds a loaded scene into this node. The root's `runtime` class is not instantiated, since this node is the root.
   */
  protected loadScene(path: string): void {
    const file = services.sceneFiles.get(path);
    if (!file) throw new Error(`scene "${path}" is not loaded`);
    ownFiles.set(this, file);
    new Builder(this).fill(file);
  }
}

/** `View`, `Scene` and `Dialog` behave the same. */
export class Scene extends View {}
export class Dialog extends View {}
