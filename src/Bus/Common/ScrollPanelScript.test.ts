/*
 * Checks through the panel's visible texts that setData swaps blocks instead of piling them up,
 * and that taking the owner off the stage empties the box.
 */
import { expect, test } from 'vitest';
import { Box, Panel, stage, VBox } from '#engine';
import { openClient, textsOf } from '#src/game/testClient';
import { ScrollPanelScript } from './ScrollPanelScript';

test('new attribute blocks replace the earlier ones', async () => {
  await openClient();
  const panel = Object.assign(new Panel(), { name: 'uiPanel' });
  panel.addChild(Object.assign(new VBox(), { name: 'vBox' }));
  const owner = stage.addChild(new Box());
  owner.addChild(panel);
  const script = owner.addComponent(ScrollPanelScript);
  script.setData([
    { label: ['【2】件激活：', 'attack 5', 'speed 2'], hasGet: true },
    { label: ['alone'], hasGet: false },
  ]);
  expect(textsOf(panel.contentBox)).toEqual(['【2】件激活：', 'attack 5\nspeed 2\n', 'alone']);
  // An empty array makes setData return early, so the old blocks stay until the next call removes
  // them.
  script.setData([]);
  script.setData([{ label: ['new'], hasGet: false }]);
  expect(textsOf(panel.contentBox)).toEqual(['new']);
  owner.removeSelf();
  expect(textsOf(panel.contentBox)).toEqual([]);
});
