/*
 * Checks how scene files become node trees, where a `View` subclass loads its file while its
 * constructor runs and `runtime` picks a node's class. The scenes sit in a map that stands in for
 * the engine's file lookup until the tests end. Page nests Cell, so the first test covers members,
 * masks, scripts and nested scenes together.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { buildNode, classes, type DisplayNode, type SceneFile, Script, services, stage, View } from './index';

const files = new Map<string, SceneFile>();
const before = services.sceneFiles;
services.sceneFiles = { get: (path) => files.get(path) };
afterAll(() => {
  services.sceneFiles = before;
});

class CellUI extends View {
  /**
   * `declare` creates no field, so no initializer can run after the base constructor and wipe the
   * member that `loadScene` has set.
   */
  declare readonly icon: DisplayNode;
  declare clicks: number;
  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('Scenes/Cell');
  }
}
class Cell extends CellUI {
  protected override createChildren(): void {
    super.createChildren();
    // Works only after `super.createChildren()`, which builds the scene and assigns `icon`.
    this.clicks = this.icon.width;
  }
}
class PageUI extends View {
  declare readonly cell: Cell;
  declare readonly title: DisplayNode;
  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('Scenes/Page');
  }
}
class Frame extends Script {
  title: DisplayNode | null = null;
  cell: DisplayNode | null = null;
  label = 'default';
  speed = 1;
  seen = '';
  override onAwake(): void {
    this.seen = [this.title?.name, this.cell?.name, this.label, this.speed].join();
  }
}

classes.register('Bus/Cell', Cell);
classes.register('Bus/Frame', Frame);
const sprite = 'sprite' as const;

files.set('Scenes/Cell', {
  type: 'view',
  runtime: 'Bus/Cell',
  props: { width: 90 },
  children: [{ type: sprite, var: 'icon', props: { width: 7 } }],
});
files.set('Scenes/Page', {
  type: 'view',
  props: { width: 200 },
  scripts: [{ runtime: 'Bus/Frame', props: { title: '@title', cell: '@second', speed: 3 } }],
  children: [
    { type: sprite, var: 'title', props: { name: 'head', right: 0, width: 50, mask: '@second' } },
    { type: 'view', var: 'cell', runtime: 'Bus/Cell', props: { name: 'second', x: 5 } },
  ],
});

test('the constructor builds the whole tree with its members', () => {
  const page = new PageUI();
  // 200 − 50 − 0: the page's width is set after its children are built, so `right` must follow it.
  expect(page.title.x).toBe(150);
  expect(page.title.mask).toBe(page.cell);
  expect(page.cell).toBeInstanceOf(Cell);
  // Cell's own file gives the width 90 and the icon; Page's entry then adds x = 5 without building
  // the icon again.
  expect([page.cell.x, page.cell.width, page.cell.clicks, page.cell.numChildren]).toEqual([5, 90, 7, 1]);
  expect(page.find('second/icon')).toBe(page.cell.icon);
  const script = page.getComponent(Frame)!;
  expect(script.seen).toBe('');
  stage.addChild(page);
  expect(script.seen).toBe('head,second,default,3');
  page.destroy();
});

test('a scene whose root names the class that builds it is built once', () => {
  const cell = buildNode(files.get('Scenes/Cell')!);
  expect(cell).toBeInstanceOf(Cell);
  // The constructor has already filled the node from this file; a second fill would give two
  // icons.
  expect(cell.numChildren).toBe(1);
});

test('an unknown class is reported once and leaves a plain control', () => {
  const error = vi.spyOn(services.log, 'error');
  const file: SceneFile = { type: sprite, runtime: 'Bus/Nobody', props: { x: 3 } };
  expect([buildNode(file).x, buildNode(file).x]).toEqual([3, 3]);
  expect(error).toHaveBeenCalledOnce();
  error.mockRestore();
  expect(
    () =>
      new (class extends View {
        protected override createChildren(): void {
          this.loadScene('Scenes/Missing');
        }
      })(),
  ).toThrow('Scenes/Missing');
});
