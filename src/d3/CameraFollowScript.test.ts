/*
 * Tests how the follow script places, turns and shifts the camera, applies table values and shares
 * one shadow. Each test starts with a new scene, camera and script, but the shadow is a static
 * field that outlives them. Most checks compare the camera's position, or the point where its line
 * of sight meets a given height.
 */
import { beforeEach, expect, test } from 'vitest';
import { Camera3D, Scene3D, type Sprite3D, Vector3 } from '#d3';
import { useTables } from '#src/ecs/testTables';
import { CameraFollowScript } from './CameraFollowScript';
import { addCompTo } from './D3Util';
import { D3SpriteCtrl } from './models/D3SpriteCtrl';
import { openD3, settle } from './testD3';

let scene: Scene3D;
let camera: Camera3D;
let script: CameraFollowScript;

beforeEach(() => {
  openD3();
  useTables({
    cfg_map: [{ id: 7, position: [1, 2, 3], instance_position: [[4, 5, 6]] }],
    cfg_general: [
      {
        id: 39,
        value2: [
          [0, 10],
          [3, 48],
        ],
      },
    ],
  });
  [scene, camera] = [new Scene3D(), new Camera3D()];
  scene.addChild(camera);
  script = addCompTo(camera, CameraFollowScript);
});

/**
 * Built through D3SpriteCtrl because the script gives a shadow only to a sprite with such a
 * controller.
 */
function figureAt(x: number, z: number, inScene = scene): Sprite3D {
  const { sp } = new D3SpriteCtrl(m.yd3Mgr.createBox(1, 2, 1), '');
  inScene.addChild(sp).transform.setPosition(x, 0, z);
  return sp;
}

const rounded = (vector: Vector3): number[] => vector.toArray().map((part) => Math.round(part * 1000) / 1000);

/** Returns the point at the given height that is in the centre of the view. */
function lookedAt(height: number): number[] {
  // Follows the line of sight until its y equals the height, so the camera must not look
  // horizontally.
  const [from, way] = [camera.transform.position, camera.transform.getForward()];
  return rounded(from.add(way.scale((height - from.y) / way.y)));
}

test('the camera looks at the chest of the figure that it follows, and exactly at a plain point', () => {
  const leader = figureAt(10, 5);
  script.follow_bind(leader);
  // The default offset is added to the figure: 10 - 12.9 = -2.9 and 5 - 11.6 = -6.6.
  expect([rounded(camera.transform.position), lookedAt(1.6)]).toEqual([
    [-2.9, 14.25, -6.6],
    [10, 1.6, 5],
  ]);
  leader.transform.setPosition(11, 0, 5);
  // This figure is not the one followed, so the call changes nothing and the next update still
  // moves the camera with the leader.
  script.follow_unbind(figureAt(0, 0));
  script.update(0.016);
  expect(rounded(camera.transform.position)).toEqual([-1.9, 14.25, -6.6]);
  const point = new Vector3(3, 0, 4);
  // The clone is needed because the returned vector is reused, and lookAt overwrites it.
  script.unfollowLookAt(script.calulateCameraLerp(point).clone(), point);
  expect(lookedAt(0)).toEqual([3, 0, 4]);
});

test('the camera moves smoothly to a point beside its figure, and a fixed view resets that shift', () => {
  const leader = figureAt(10, 5);
  script.follow_bind(leader);
  script.shiftTo(-2, 1);
  script.update(0.016);
  // After 0.016 s the shift has covered 1 - exp(-0.032), about 3%, of the way to -2, which gives
  // 10 - 0.063.
  expect(lookedAt(1.6)[0]).toBeCloseTo(9.94);
  script.update(10);
  expect(lookedAt(1.6)).toEqual([8, 1.6, 6]);
  script.unfollowLookAt();
  script.follow_bind(leader);
  script.update(10);
  expect(lookedAt(1.6)).toEqual([10, 1.6, 5]);
});

test('the camera turns around its figure and back', () => {
  script.follow_bind(figureAt(0, 0));
  for (const back of [
    [-12.9, 14.25, -11.6],
    [1, 2, 3],
  ]) {
    // Setting a map's offset also stores it for a reset. In the first round nothing is stored, so
    // resetAround leaves the camera turned.
    if (back[0] === 1) script.setFollowLerpByMapId(7);
    script.rotateAround(Math.PI);
    const turned = [-back[0]!, back[1]!, -back[2]!];
    expect(rounded(camera.transform.position)).toEqual(turned);
    script.resetAround();
    expect(rounded(camera.transform.position)).toEqual(back[0] === 1 ? back : turned);
  }
});

test('the tables set the offset and the field of view of the camera', () => {
  const offsets = (
    [
      [7, 0],
      [7, 9],
      [8, 0],
      [7, undefined],
    ] as const
  ).map(([map, instance]) => {
    script.setFollowLerpByMapId(map, instance);
    return rounded(script.calulateCameraLerp(new Vector3()));
  });
  // Index 9 and map 8 have no offset, so the previous one stays. Without an index the map's own
  // position applies.
  expect(offsets).toEqual([
    [4, 5, 6],
    [4, 5, 6],
    [4, 5, 6],
    [1, 2, 3],
  ]);
  const views = [0, 2, 3].map((count) => {
    script.setFovByMemberNum(count);
    return camera.fieldOfView;
  });
  // A count of 0 skips the table despite its entry for 0, and 2 has no entry, so the view stays at
  // 60 until 3 sets 48.
  expect(views).toEqual([60, 60, 48]);
});

test('all cameras share one shadow, which is created again if its scene was destroyed', async () => {
  const shadows = () => scene.children.filter(({ name, destroyed }) => name === 'shadow' && !destroyed).length;
  script.follow_bind(figureAt(0, 0));
  await settle();
  expect(shadows()).toBe(1);
  const other = new Scene3D();
  const second = other.addChild(new Camera3D());
  addCompTo(second, CameraFollowScript).follow_bind(figureAt(0, 0, other));
  // The prefab is already loaded, so the shadow changes scenes without another wait.
  expect([shadows(), other.find('shadow')?.parent]).toEqual([0, other]);
  // The shadow is destroyed along with this scene, and its handler clears the static field, so
  // shadowOpen can clone a new one.
  other.destroy();
  script.shadowOpen();
  expect(shadows()).toBe(1);
  // Clears the shared shadow in the same way, so that it does not outlive the test.
  scene.destroy();
});
