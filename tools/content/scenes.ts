/** Makes from every scene source its ".scene" file and the binding class with typed members. */
import { existsSync, readFileSync } from 'node:fs';
import { basename, dirname, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { SceneNode } from '#content/jsx/jsx-runtime';
import { controls } from '#engine';
import { filesBelow, prune, write } from './output';

/** A line of data/sceneBindings.json. */
interface Binding {
  program: 'boot' | 'game';
  dir: string;
  class: string;
  base: 'view' | 'scene' | 'dialog';
  scene: string;
  key: string;
}

interface Member {
  name: string;
  type: string;
  /** File the type comes from, below src/ and without extension; the engine if missing. */
  from?: string;
}

const bindings: readonly Binding[] = JSON.parse(readFileSync('data/sceneBindings.json', 'utf8'));

export async function makeScenes(): Promise<void> {
  const built = bindings.filter(({ scene }) => existsSync(`content/${scene.replace('Scenes', 'scenes')}.tsx`));
  for (const binding of built) {
    const root = await load(`content/${binding.scene.replace('Scenes', 'scenes')}.tsx`);
    if (root.type !== binding.base) throw new Error(`${binding.scene}: the root has to be a <${binding.base}>`);
    write(`public/${binding.scene}.scene`, JSON.stringify(root));
    write(`${fileOf(binding)}.ts`, bindingClass(binding, root, built));
  }
  for (const program of ['boot', 'game'] as const) {
    write(`src/ui/scenes/${program}Bindings.ts`, registrations(built.filter((binding) => binding.program === program)));
  }
  prune(
    'public/Scenes',
    built.map(({ scene }) => `${scene.replace('Scenes/', '')}.scene`),
  );
  const classes = built.map((binding) => `${fileOf(binding).replace('src/ui/scenes/', '')}.ts`);
  prune('src/ui/scenes', [...classes, 'bootBindings.ts', 'gameBindings.ts', 'runtimeClasses.ts']);
}

export async function makePrefabs(): Promise<void> {
  for (const file of filesBelow('content/prefabs')) {
    write(`public/prefab/${basename(file, '.tsx')}.prefab`, JSON.stringify(await load(`content/prefabs/${file}`)));
  }
}

async function load(file: string): Promise<SceneNode> {
  const { default: root }: { default: SceneNode } = await import(pathToFileURL(resolve(file)).href);
  return root;
}

function fileOf({ dir, class: name }: Binding): string {
  return ['src/ui/scenes', dir, name].filter(Boolean).join('/');
}

/** Nodes with a variable name. Templates of list cells are no children: their nodes exist once per cell. */
function members(node: SceneNode, built: readonly Binding[]): Member[] {
  const own = node.var ? [{ name: node.var, ...typeOf(node, built) }] : [];
  return [...own, ...(node.children ?? []).flatMap((child) => members(child, built))];
}

/** A node that names a class of the game has that type as soon as the class exists. */
function typeOf({ type, runtime }: SceneNode, built: readonly Binding[]): Omit<Member, 'name'> {
  const embedded = built.find(({ key }) => key === runtime);
  if (embedded) return { type: embedded.class, from: fileOf(embedded) };
  if (runtime && existsSync(`src/${runtime}.ts`)) return { type: basename(runtime), from: `src/${runtime}` };
  return { type: controls[type].name };
}

function bindingClass(binding: Binding, root: SceneNode, built: readonly Binding[]): string {
  const fields = (root.children ?? []).flatMap((child) => members(child, built));
  const twice = fields.find(({ name }, i) => fields.findIndex((field) => field.name === name) !== i);
  if (twice) throw new Error(`${binding.scene}: two nodes have the variable name "${twice.name}"`);

  const base = controls[binding.base].name;
  const types = new Set(fields.filter(({ from }) => !from).map(({ type }) => type));
  types.delete(base);
  const names = [base, ...[...types].sort().map((name) => `type ${name}`)];
  const others = new Map(fields.filter(({ from }) => from).map(({ type, from }) => [from!, type]));
  const folder = dirname(fileOf(binding));
  const imports = [
    `import { ${names.join(', ')} } from '#engine';`,
    ...[...others].map(([from, type]) => `import type { ${type} } from '${importPath(folder, from)}';`),
  ];
  return `${imports.join('\n')}

export class ${binding.class} extends ${base} {
${fields.map(({ name, type }) => `  declare readonly ${name}: ${type};\n`).join('')}
  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('${binding.scene}');
  }
}
`;
}

function importPath(folder: string, file: string): string {
  const path = relative(folder, file).replaceAll('\\', '/');
  return path.startsWith('.') ? path : `./${path}`;
}

/** Importing the module registers the program's bindings. Two directories may hold classes of one name. */
function registrations(built: readonly Binding[]): string {
  const names = built.map(({ key }) => key.replace('ui.Scenes.', '').replaceAll('.', '_'));
  const imports = built.map((binding, i) => {
    const path = importPath('src/ui/scenes', fileOf(binding));
    return `import { ${binding.class} as ${names[i]} } from '${path}';\n`;
  });
  const calls = built.map(({ key }, i) => `classes.register('${key}', ${names[i]});\n`);
  return `import { classes } from '#engine';\n${imports.join('')}\n${calls.join('')}`;
}
