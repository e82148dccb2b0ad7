/** Generates each scene source's ".scene" file and its binding class with typed members. */
import { existsSync, readFileSync } from 'node:fs';
import { basename, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { SceneNode } from '#content/jsx/jsx-runtime';
import { controls } from '#engine';
import { filesBelow, prune, write } from './output';
import { type ClassRef, mergeShapes, type Shape, shapeOf, TypeWriter, templateOf } from './shapes';

/** A line of data/sceneBindings.json. */
interface Binding {
  program: 'boot' | 'game';
  dir: string;
  class: string;
  base: 'view' | 'scene' | 'dialog';
  scene: string;
  key: string;
}

const bindings: readonly Binding[] = JSON.parse(readFileSync('data/sceneBindings.json', 'utf8'));
const built = bindings.filter(({ scene }) => existsSync(`content/${scene.replace('Scenes', 'scenes')}.tsx`));

export async function makeScenes(): Promise<void> {
  const roots = new Map<Binding, SceneNode>();
  for (const binding of built) {
    const root = await load(`content/${binding.scene.replace('Scenes', 'scenes')}.tsx`);
    if (root.type !== binding.base) throw new Error(`${binding.scene}: the root has to be a <${binding.base}>`);
    write(`public/${binding.scene}.scene`, JSON.stringify(root));
    roots.set(binding, root);
  }
  for (const [binding, root] of roots) {
    write(`${fileOf(binding)}.ts`, bindingClass(binding, root, resourcesOf(binding, roots)));
  }
  write('src/ui/scenes/shapes.ts', shapeTypes([...roots.values()], await loadPrefabs()));
  for (const program of ['boot', 'game'] as const) {
    write(`src/ui/scenes/${program}Bindings.ts`, registrations(built.filter((binding) => binding.program === program)));
  }
  prune(
    'public/Scenes',
    built.map(({ scene }) => `${scene.replace('Scenes/', '')}.scene`),
  );
  const classes = built.map((binding) => `${fileOf(binding).replace('src/ui/scenes/', '')}.ts`);
  prune('src/ui/scenes', [...classes, 'bootBindings.ts', 'gameBindings.ts', 'runtimeClasses.ts', 'shapes.ts']);
}

export async function makePrefabs(): Promise<void> {
  for (const [name, root] of await loadPrefabs()) write(`public/prefab/${name}.prefab`, JSON.stringify(root));
}

async function loadPrefabs(): Promise<Map<string, SceneNode>> {
  const prefabs = new Map<string, SceneNode>();
  for (const file of filesBelow('content/prefabs'))
    prefabs.set(basename(file, '.tsx'), await load(`content/prefabs/${file}`));
  return prefabs;
}

async function load(file: string): Promise<SceneNode> {
  const { default: root }: { default: SceneNode } = await import(pathToFileURL(resolve(file)).href);
  return root;
}

function fileOf({ dir, class: name }: Binding): string {
  return ['src/ui/scenes', dir, name].filter(Boolean).join('/');
}

/** Returns the nodes with a variable name. Cell templates are excluded, since their nodes exist once per cell. */
function members(node: SceneNode): SceneNode[] {
  return (node.children ?? []).flatMap((child) => [...(child.var ? [child] : []), ...members(child)]);
}

/** The node and everything below it, cell templates included. */
function allNodes(node: SceneNode): SceneNode[] {
  const template = templateOf(node);
  return [node, ...(node.children ?? []).flatMap(allNodes), ...(template ? allNodes(template) : [])];
}

const controlOf = ({ type }: SceneNode): ClassRef => ({ name: controls[type].name, from: '#engine' });

/** A node that names a class of the game has that type as soon as the class exists. */
function classOf(node: SceneNode): ClassRef {
  const { runtime } = node;
  if (!runtime) return controlOf(node);
  const embedded = built.find(({ key }) => key === runtime);
  if (embedded) return { name: embedded.class, from: `#${fileOf(embedded)}` };
  return existsSync(`src/${runtime}.ts`) ? { name: basename(runtime), from: `#src/${runtime}` } : controlOf(node);
}

/** The binding that a node's class is, or derives from. */
function bindingOf({ runtime }: SceneNode): Binding | undefined {
  if (!runtime || !existsSync(`src/${runtime}.ts`)) return built.find(({ key }) => key === runtime);
  const source = readFileSync(`src/${runtime}.ts`, 'utf8');
  const base = source.match(new RegExp(`class ${basename(runtime)} extends (\\w+)`))?.[1];
  return built.find(
    (binding) => binding.class === base && source.includes(`${fileOf(binding).replace('src/ui/', '')}'`),
  );
}

/** The scene's own file, those of the scenes that it embeds, and the atlases of all their pictures. */
function resourcesOf(binding: Binding, roots: ReadonlyMap<Binding, SceneNode>): string[] {
  const scenes = new Set([binding]);
  const folders = new Set<string>();
  for (const scene of scenes) {
    const root = roots.get(scene)!;
    for (const embedded of allNodes(root).flatMap((node) => bindingOf(node) ?? [])) scenes.add(embedded);
    for (const [, folder] of JSON.stringify(root).matchAll(/uiRes\/([\w-]+)\//g)) folders.add(folder!);
  }
  const atlases = [...folders].filter((folder) => existsSync(`content/art/atlases/${folder}.ts`)).sort();
  return [
    ...[...scenes].map(({ scene }) => `${scene}.scene`),
    ...atlases.map((name) => `res/atlas/uiRes/${name}.atlas`),
  ];
}

function bindingClass(binding: Binding, root: SceneNode, ress: readonly string[]): string {
  const nodes = members(root);
  const twice = nodes.find((node, i) => nodes.findIndex((other) => other.var === node.var) !== i);
  if (twice) throw new Error(`${binding.scene}: two nodes have the variable name "${twice.var}"`);

  const base = controls[binding.base].name;
  const types = new TypeWriter([base, binding.class]);
  const fields = nodes.map((node) => `  declare readonly ${node.var}: ${types.write(shapeOf(node, classOf))};\n`);
  return `import { ${base} } from '#engine';
${types.imports}
export class ${binding.class} extends ${base} {
  static readonly ress: readonly string[] = [${ress.map((url) => `'${url}'`).join(', ')}];

${fields.join('')}
  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('${binding.scene}');
  }
}
`;
}

/** Types for code that has no binding: prefabs, and the classes and scripts that scenes name. */
function shapeTypes(scenes: readonly SceneNode[], prefabs: ReadonlyMap<string, SceneNode>): string {
  const uses = new Map<string, Shape[]>();
  for (const node of [...scenes, ...prefabs.values()].flatMap(allNodes)) {
    for (const { runtime } of [node, ...(node.scripts ?? [])]) {
      if (!runtime || !existsSync(`src/${runtime}.ts`)) continue;
      // The plain control, because the class itself refers to this type.
      uses.set(runtime, [...(uses.get(runtime) ?? []), { ...shapeOf(node, classOf), type: controlOf(node) }]);
    }
  }
  const types = new TypeWriter(['Prefabs', 'Hosts']);
  const prefabFields = [...prefabs].map(([name, root]) => `  ${name}: ${types.write(shapeOf(root, classOf))};\n`);
  const hostFields = [...uses].map(([key, shapes]) => `  '${key}': ${types.write(mergeShapes(shapes))};\n`);
  return `${types.imports}
export interface Prefabs {
${prefabFields.join('')}}

/** The node that a class or script is set on. A child that only some of its scenes have is optional. */
export interface Hosts {
${hostFields.join('')}}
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
