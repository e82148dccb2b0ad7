/*
 * Checks the drag, angle, wireframe and render texture helpers of D3Util in a scene whose camera
 * looks straight down, so the expected numbers follow from plain geometry. Each test gets a fresh
 * scene and camera. The drag test plays the pointer by writing the stage's mouse position and
 * sending events to the node.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Camera3D, Color, LineSprite3D, Scene3D, Vector3 } from '#d3';
import { DisplayNode, NodeEvent, stage } from '#engine';
import { D3Util } from './D3Util';
import { openD3 } from './testD3';

let camera: Camera3D;

beforeEach(() => {
  openD3();
  camera = new Scene3D().addChild(new Camera3D());
  camera.transform.setPosition(0, 10, 0);
  // With this pitch the top of the screen points towards negative z.
  camera.transform.setLocalEuler(-90, 0, 0);
});

test('the pointer drags a model over the ground until it is released', () => {
  const node = stage.addChild(new DisplayNode());
  const model = camera.scene!.addChild(m.yd3Mgr.createBox(1, 1, 1));
  model.transform.setPosition(5, 2, 5);
  const ended = vi.fn();
  D3Util.startDragD3Model(node, camera, model, null, ended);
  const moveTo = (x: number, y: number) => {
    Object.assign(stage, { mouseX: x, mouseY: y });
    node.event(NodeEvent.MOVE);
    // Adding 0 turns -0 into 0, which `toEqual` would tell apart.
    return model.transform.position.toArray().map((part) => Math.round(part * 100) / 100 + 0);
  };
  expect(moveTo(stage.width / 2, stage.height / 2)).toEqual([0, 2, 0]);
  const [x, , z] = moveTo(stage.width, 0) as [number, number, number];
  // From a height of 10, the top edge lies 10 · tan 30° = 5.77 from the centre. x depends on the
  // stage's proportions, so only its sign is checked.
  expect([x > 0, z]).toEqual([true, -5.77]);
  // The first event removes all three listeners, so the second must not call `ended` again.
  for (const kind of [NodeEvent.UP, NodeEvent.OUT]) node.event(kind);
  expect([ended.mock.calls.length, ...moveTo(0, 0)]).toEqual([1, x, 2, z]);
});

// Height is dropped first, so [1, 5, 1] counts as [1, 0, 1].
test.each([
  { to: [1, 5, 1], angle: 45 },
  { to: [-1, 0, 0], angle: -90 },
  { to: [0, 0, -1], angle: 0 },
])('GetAngle returns $angle degrees for the direction to $to', ({ to, angle }) => {
  const forward = new Vector3(0, 0, 1);
  expect(D3Util.GetAngle(new Vector3(), new Vector3(...to), forward).y).toBe(angle);
});

test('a wireframe has three lines for each triangle', () => {
  const lines = new LineSprite3D();
  D3Util.linearModel(m.yd3Mgr.createBox(1, 1, 1), lines, new Color(1, 0, 0));
  // 6 faces × 2 triangles × 3 lines. Edges shared by two triangles are drawn twice.
  expect(lines.lineCount).toBe(36);
});

test('a camera keeps its texture until another size is asked for', () => {
  const first = D3Util.getD3RenderTexture(camera, 64, 32);
  expect(D3Util.getD3RenderTexture(camera, 64, 32)).toBe(first);
  // Unlike getD3RenderTexture, this replaces the target on every call, and destroys the old one if
  // nothing refers to it.
  expect(D3Util.getD2RenderTexture(camera, 64, 64)?.texture).toBe(camera.renderTarget);
  expect([first?.destroyed, D3Util.getD3RenderTexture(camera, Number.NaN, 1)]).toEqual([true, undefined]);
});
