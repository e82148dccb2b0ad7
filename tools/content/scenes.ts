/** Generates each scene source's ".scene" file and its binding class with typed members. */
import { existsSync, readFileSync } from 'node:fs';
import { basename, relative } from 'node:path';
import { partition } from 'es-toolkit';
import { classTones } from '#content/art/classTones';
import type { SceneNode } from '#content/jsx/jsx-runtime';
import { size } from '#content/kit/type';
import * as engine from '#engine';
import { filesBelow, prune, write } from './output';
import { type ClassRef, mergeShapes, type Shape, shapeOf, TypeWriter, templateOf } from './shapes';

/** A scene's file and class. */
interface Binding {
  /** The path without its extension, such as "Bag/BagView". */
  path: string;
  class: string;
  /** The name by which other scenes embed it. */
  key: string;
}

/** A module of a scene or prefab. */
interface Scene {
  readonly default: SceneNode;
}

const folder = 'content/scenes';

const ROOTS: readonly string[] = ['view', 'scene', 'dialog'];

/** The scenes of the boot program. All others belong to the game. */
const BOOT_SCENES = [
  'loading/LoadingView',
  'loading/WaitChangeView',
  'login/LoginView',
  'login/Notice',
  'login/ServerList',
];

/** Every source with a default export is a scene. The others hold parts that scenes share. */
const built = filesBelow(folder)
  .filter((file) => /^export default\b/m.test(readFileSync(`${folder}/${file}`, 'utf8')))
  .map((file): Binding => {
    const path = file.replace('.tsx', '');
    return { path, class: `${basename(path)}UI`, key: `ui.Scenes.${path.replaceAll('/', '.')}UI` };
  });

export async function makeScenes(): Promise<void> {
  const roots = new Map<Binding, SceneNode>();
  for (const binding of built) {
    const file = `${folder}/${binding.path}.tsx`;
    const { default: root }: Scene = await import(`../../content/scenes/${binding.path}.tsx`);
    if (!ROOTS.includes(root.type)) throw new Error(`${file}: the root has to be a <view>, <scene> or <dialog>`);
    const unclear = unclearReference(root);
    if (unclear) throw new Error(`${file}: a mask or script refers to "@${unclear}", which several nodes are named`);
    const tiny = textBelow(size.small, root);
    if (tiny) throw new Error(`${file}: on a small phone nobody can read ${tiny}, use size.small`);
    write(`public/Scenes/${binding.path}.scene`, JSON.stringify(root));
    roots.set(binding, root);
  }
  for (const [binding, root] of roots) {
    write(`${fileOf(binding)}.ts`, bindingClass(binding, root, resourcesOf(binding, roots)));
  }
  write('src/ui/scenes/shapes.ts', shapeTypes([...roots.values()], await loadPrefabs()));
  const [boot, game] = partition(built, ({ path }) => BOOT_SCENES.includes(path));
  write('src/ui/scenes/bootBindings.ts', registrations(boot));
  write('src/ui/scenes/gameBindings.ts', registrations(game));
  prune(
    'public/Scenes',
    built.map(({ path }) => `${path}.scene`),
  );
  const classes = built.map(({ path }) => `${path}UI.ts`);
  prune('src/ui/scenes', [...classes, 'bootBindings.ts', 'gameBindings.ts', 'runtimeClasses.ts', 'shapes.ts']);
}

export async function makePrefabs(): Promise<void> {
  for (const [name, root] of await loadPrefabs()) write(`public/prefab/${name}.prefab`, JSON.stringify(root));
}

async function loadPrefabs(): Promise<Map<string, SceneNode>> {
  const prefabs = new Map<string, SceneNode>();
  for (const file of filesBelow('content/prefabs')) {
    const name = basename(file, '.tsx');
    const { default: root }: Scene = await import(`../../content/prefabs/${name}.tsx`);
    prefabs.set(name, root);
  }
  return prefabs;
}

const fileOf = ({ path }: Binding): string => `src/ui/scenes/${path}UI`;

/** Returns the nodes with a variable name. Cell templates are excluded, since their nodes exist once per cell. */
function members(node: SceneNode): SceneNode[] {
  return (node.children ?? []).flatMap((child) => [...(child.var ? [child] : []), ...members(child)]);
}

/** The node and everything below it, without cell templates. */
const withChildren = (node: SceneNode): SceneNode[] => [node, ...(node.children ?? []).flatMap(withChildren)];

/** The node and everything below it, cell templates included. */
function allNodes(node: SceneNode): SceneNode[] {
  const template = templateOf(node);
  return [node, ...(node.children ?? []).flatMap(allNodes), ...(template ? allNodes(template) : [])];
}

/** Returns a name that a mask or script refers to and that more than one node has. */
function unclearReference(root: SceneNode): string | undefined {
  const trees = [root, ...allNodes(root).flatMap((node) => templateOf(node) ?? [])];
  return trees.flatMap((tree) => {
    const nodes = withChildren(tree);
    const values = nodes.flatMap(({ props, scripts = [] }) => [
      props.mask,
      ...scripts.flatMap((script) => Object.values(script.props ?? {})),
    ]);
    const names = values.flatMap((value) => (typeof value === 'string' && value.startsWith('@') ? value.slice(1) : []));
    const isMember = (name: string): boolean => nodes.some((node) => node.var === name);
    return names.filter((name) => !isMember(name) && nodes.filter(({ props }) => props.name === name).length > 1);
  })[0];
}

/** Describes a text whose font is smaller than the kit's smallest one. */
function textBelow(smallest: number, root: SceneNode): string | undefined {
  const trees = [root, ...allNodes(root).flatMap((node) => templateOf(node) ?? [])];
  const fonts = trees.flatMap(withChildren).map((node) => {
    const { fontSize, labelSize = fontSize, name, text, label = text } = node.props;
    return { points: Number(labelSize ?? smallest), text: node.var ?? name ?? label };
  });
  const tiny = fonts.find(({ points }) => points < smallest);
  return tiny && `"${tiny.text}" in size ${tiny.points}`;
}

/** The engine's classes by their exported names. The names that they have themselves can change in a bundle. */
const exported = new Map<unknown, string>(Object.entries(engine).map(([name, value]) => [value, name]));

const controlOf = ({ type }: SceneNode): ClassRef => ({
  name: exported.get(engine.controls[type])!,
  from: '#engine',
});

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

/** Pictures in the folder "headicon" that are in the atlas "heroHeads". */
const heroHeads = new Set(['icon', ...Object.keys(classTones)].map((name) => `head_${name}`));

/** The scene's own file, those of the scenes that it embeds, and the atlases of all their pictures. */
function resourcesOf(binding: Binding, roots: ReadonlyMap<Binding, SceneNode>): string[] {
  const scenes = new Set([binding]);
  const used = new Set<string>();
  for (const scene of scenes) {
    const root = roots.get(scene)!;
    for (const embedded of allNodes(root).flatMap((node) => bindingOf(node) ?? [])) scenes.add(embedded);
    for (const [, folder, picture] of JSON.stringify(root).matchAll(/uiRes\/([\w-]+)\/([\w-]*)/g)) {
      used.add(folder === 'headicon' && heroHeads.has(picture!) ? 'heroHeads' : folder!);
    }
  }
  const atlases = [...used].filter((name) => existsSync(`content/art/atlases/${name}.ts`)).sort();
  return [
    ...[...scenes].map(({ path }) => `Scenes/${path}.scene`),
    ...atlases.map((name) => `res/atlas/uiRes/${name}.atlas`),
  ];
}

function bindingClass(binding: Binding, root: SceneNode, ress: readonly string[]): string {
  const nodes = members(root);
  const twice = nodes.find((node, i) => nodes.findIndex((other) => other.var === node.var) !== i);
  if (twice) throw new Error(`${folder}/${binding.path}.tsx: two nodes have the variable name "${twice.var}"`);

  const base = controlOf(root).name;
  const types = new TypeWriter([base, binding.class]);
  const fields = nodes.map((node) => `  declare readonly ${node.var}: ${types.write(shapeOf(node, classOf))};\n`);
  return `import { ${base} } from '#engine';
${types.imports}
export class ${binding.class} extends ${base} {
  static readonly ress: readonly string[] = [${ress.map((url) => `'${url}'`).join(', ')}];

${fields.join('')}
  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('Scenes/${binding.path}');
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
