/*
 * Builds small node trees, puts them on the page layer and adds `UIParent` to the root, which
 * moves the texts into label boxes. The first test follows texts into the boxes of a list and a
 * panel; the second takes the scripts off a label to see its text come back.
 */
import { expect, test } from 'vitest';
import { buildNode, type Label, type List, type Panel, type SceneFile } from '#engine';
import { LayerType } from '../layers/LayerType';
import { frame, openUi } from '../testUi';
import { UIParent } from './UIParent';

const name = (text: string): SceneFile => ({ type: 'label', props: { name: 'name', text } });

const scene: SceneFile = {
  type: 'box',
  props: { width: 750, height: 1334 },
  children: [
    {
      type: 'box',
      props: { name: 'main_box' },
      children: [
        {
          type: 'list',
          props: {
            name: 'list',
            width: 100,
            height: 90,
            vScrollBarSkin: '',
            itemRender: { type: 'box', props: { width: 100, height: 30 }, children: [name('')] },
          },
        },
        {
          type: 'panel',
          props: { name: 'panel', width: 100, height: 100, vScrollBarSkin: '' },
          children: [name('规则')],
        },
      ],
    },
  ],
};

test('lists and panels have label layers of their own, which scroll with them', () => {
  openUi();
  const root = buildNode(scene);
  m.gLayerMgr.addNodeToLayer(root, LayerType.PageLayer);
  root.addComponent(UIParent);
  const list = root.find<List<{ name: string }>>('main_box/list')!;
  const panel = root.find<Panel>('main_box/panel')!;
  list.array = Array.from({ length: 10 }, (_, i) => ({ name: `道具${i}` }));
  frame();

  // The list's label box has `zOrder` 1 while the cells lie below it, so it is the last child.
  const texts = list.contentBox.children.at(-1)!;
  expect(texts.name).toBe('labelBox');
  const shown = () =>
    (texts.children as readonly Label[]).filter(({ visible }) => visible).map(({ text, y }) => `${text} ${y}`);
  // Rows are 30 high and the list is 90, yet a fourth row, at 90, has a cell and a text too.
  expect(shown()).toEqual(['道具0 0', '道具1 30', '道具2 60', '道具3 90']);
  list.scrollTo(5);
  frame();
  // Row 5 lies at 5 × 30 = 150. Sorted, since the order of the labels in the box need not follow
  // the rows after scrolling.
  expect(shown().sort()).toEqual(['道具5 150', '道具6 180', '道具7 210', '道具8 240']);

  const rule = panel.contentBox.find<Label>('name')!;
  expect(rule.textField.parent?.name).toBe('labelBox');
  // The name alone would also fit the outer view's box; this proves that the text lies in the
  // panel's own.
  expect(panel.contentBox.contains(rule.textField)).toBe(true);
});

test('a text returns to its control when the label layer releases it', () => {
  openUi();
  const root = buildNode({
    ...scene,
    children: [{ type: 'box', props: { name: 'main_box' }, children: [name('背包')] }],
  });
  m.gLayerMgr.addNodeToLayer(root, LayerType.PageLayer);
  root.addComponent(UIParent);
  const label = root.find<Label>('main_box/name')!;
  expect(label.textField.parent).not.toBe(label);
  for (const script of label.components) script.destroy();
  expect(label.textField.parent).toBe(label);
});
