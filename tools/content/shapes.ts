/** Derives TypeScript types from scene nodes: the control, its named children and, for a list, its cells. */
import type { SceneNode } from '#content/jsx/jsx-runtime';

export interface ClassRef {
  readonly name: string;
  /** The module that exports the class. */
  readonly from: string;
}

export interface Shape {
  readonly type: ClassRef;
  readonly children: ReadonlyMap<string, Shape>;
  readonly cell?: Shape;
  /** Only some of the merged nodes have this child. */
  readonly isOptional?: boolean;
}

const ANY_NODE: ClassRef = { name: 'DisplayNode', from: '#engine' };

const nameOf = (node: SceneNode): string => String(node.props.name || node.var || '');

export const templateOf = (node: SceneNode): SceneNode | undefined => node.props.itemRender as SceneNode | undefined;

/**
 * The named nodes below `parent`, as `childrenOf` finds them: the shallowest one of each name. A name that several
 * boxes share at that depth is left out, so code has to say which box it means.
 */
function namedBelow(parent: SceneNode): Map<string, SceneNode> {
  const found = new Map<string, SceneNode>();
  const seen = new Set(['']);
  for (let level = parent.children ?? []; level.length > 0; level = level.flatMap((node) => node.children ?? [])) {
    for (const node of level) {
      const name = nameOf(node);
      if (seen.has(name)) continue;
      if (name === 'node') throw new Error('the name "node" is reserved for the parent in childrenOf');
      seen.add(name);
      if (level === parent.children || level.filter((other) => nameOf(other) === name).length === 1) {
        found.set(name, node);
      }
    }
  }
  return found;
}

export function shapeOf(node: SceneNode, classOf: (node: SceneNode) => ClassRef): Shape {
  const template = templateOf(node);
  return {
    type: classOf(node),
    children: new Map([...namedBelow(node)].map(([name, child]) => [name, shapeOf(child, classOf)])),
    cell: template && shapeOf(template, classOf),
  };
}

/** One shape that describes all the given ones. */
export function mergeShapes(shapes: readonly Shape[]): Shape {
  const { type } = shapes[0]!;
  const names = new Set(shapes.flatMap(({ children }) => [...children.keys()]));
  const children = [...names].map((name): [string, Shape] => {
    const present = shapes.flatMap((shape) => shape.children.get(name) ?? []);
    return [name, { ...mergeShapes(present), isOptional: present.length < shapes.length }];
  });
  const cells = shapes.flatMap(({ cell }) => cell ?? []);
  return {
    type: shapes.every((shape) => shape.type.name === type.name) ? type : ANY_NODE,
    children: new Map(children),
    cell: cells.length > 0 ? mergeShapes(cells) : undefined,
  };
}

/** Writes the types of one generated file and collects the imports that they need. */
export class TypeWriter {
  private readonly imported = new Map<string, ClassRef>();

  /** `taken` are the names that the file declares or imports itself. */
  constructor(private readonly taken: readonly string[] = []) {}

  write({ type, children, cell }: Shape, indent = '  '): string {
    const inner = `${indent}  `;
    const fields = [...children].map(([name, child]) => {
      const key = /^[a-z_]\w*$/i.test(name) ? name : `'${name}'`;
      return `${inner}${key}${child.isOptional ? '?' : ''}: ${this.write(child, inner)};\n`;
    });
    const helper = (name: string): string => this.use({ name, from: '#src/ui/children' });
    // `Cells` comes first, so that its `getCell` is preferred to the list's own.
    const types = [
      cell && `${helper('Cells')}<${this.write(cell, indent)}>`,
      this.use(type),
      fields.length > 0 && `${helper('Has')}<{\n${fields.join('')}${indent}}>`,
    ];
    return types.filter(Boolean).join(' & ');
  }

  get imports(): string {
    const modules = new Map<string, string[]>();
    for (const [alias, { name, from }] of this.imported) {
      modules.set(from, [...(modules.get(from) ?? []), alias === name ? name : `${name} as ${alias}`]);
    }
    return [...modules].map(([from, names]) => `import type { ${names.sort().join(', ')} } from '${from}';\n`).join('');
  }

  /** Returns the name under which the file knows the class. Two directories may hold classes of one name. */
  private use(type: ClassRef): string {
    let alias = type.name;
    while (this.taken.includes(alias) || (this.imported.get(alias) ?? type).from !== type.from) alias += '_';
    this.imported.set(alias, type);
    return alias;
  }
}
