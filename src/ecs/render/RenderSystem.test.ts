/*
 * Drives a real `RenderSystem` through world frames and checks what its entities look like in a
 * loaded 3D scene: models, animations, attachments, camera and tap areas. A test changes
 * components, calls `pass` so that the system reacts, and calls `settle` so that started loads
 * finish. It then needs another `pass` before a newly loaded model can be seen through `nodeOf`.
 * The world, system and scene are shared variables that are built anew before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { Box3, defineMaterial, type Renderer, SimpleCollider, Vector3, Vector4 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import { Material_PBR } from '#src/d3/materials/matCap';
import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';
import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { frame, openD3, settle } from '#src/d3/testD3';
import { setManagers } from '#src/framework/testManagers';
import { MapUtitl } from '#src/map/MapUtitl';
import {
  AnimComp,
  EAFCompType,
  type ECSWorld,
  type Entity,
  type FighterComp,
  getBaseComp,
  ROLE_TYPE,
  type RoleInfo,
  RoleInfoComp,
  RoleStateComp,
  TransformComp,
} from '../core';
import { createTestWorld } from '../core/testWorld';
import { EMapCollider } from '../EMapCollider';
import { type LECSNode, nodeOf } from '../LECSNode';
import { ModelShowComp } from '../ModelShowComp';
import { useTables } from '../testTables';
import { RenderSystem } from './RenderSystem';

const { Animation, Transform } = EAFCompType;

let world: ECSWorld;
let system: RenderSystem;
let scene: BaseShowScene;

beforeEach(async () => {
  openD3();
  // The rows refer to each other. Ride 10 uses mode 1, the horse, and equipment 33 and 34 use
  // modes 3 and 4, the wing and the cape, which are both bound to the node `hand`.
  useTables({
    cfg_monster: [
      { id: 1, monstertype: 1 },
      { id: 3, monstertype: 3 },
      { id: 4, monstertype: 4 },
      { id: 8, monstertype: 8 },
    ],
    cfg_mode: [
      { id: 1, url: 'horse.lh' },
      { id: 2, url: 'hero.lh', scale: 0.5 },
      ...['wing', 'cape'].map((name, i) => ({ id: 3 + i, url: `${name}.lh`, bindNodeType: 1, bindeNodeName: 'hand' })),
    ],
    cfg_itemequip: [3, 4].map((mode) => ({ id: 30 + mode, mode })),
    cfg_ride: [{ ride_id: 10, ride_mode_id: 1, ride: ['idle', 'attack'] }],
  });
  void m.yd3Mgr.loadScene(BaseShowScene, 'd3Res/d3Scenes/city.ls');
  await settle();
  scene = m.yd3Mgr.getCurShowScene()!;
  world = createTestWorld();
  setManagers({ ecsCtrl: { world, curMapId: 1, getCurScene: () => scene } });
  // The ground rises with x, so a height shows which x it was taken for: a figure at x 5 stands at
  // 0.5.
  vi.spyOn(MapUtitl.ins, 'getHeight').mockImplementation((_map, _scene, { x }) => x / 10);
  system = world.addSys(RenderSystem);
  system.setScene(scene);
});

/**
 * The map's y becomes the scene's z, so this figure stands at x 5 and z -3. A null model stays
 * null instead of becoming a path.
 */
function add(model: string | null, roleType = ROLE_TYPE.PLAYER, info: RoleInfo = {}): Entity {
  const comps = [
    new TransformComp({ x: 5, y: -3 }, 0, 90),
    new AnimComp('idle'),
    new ModelShowComp(1, model && `d3Res/d3Models/${model}.lh`),
    new RoleInfoComp(roleType, info),
  ];
  const entity = world.addEntityToWorld(comps)!;
  RoleStateComp.enableShowEntity(world, [entity]);
  return entity;
}

/** Runs world frames, drawing the scene after each. */
function pass(count = 1): void {
  for (let i = 0; i < count; i++) {
    world.frame(0.016);
    frame();
  }
}

/**
 * The first pass lets the system start loading, `settle` completes the load, and the second pass
 * puts the loaded model into the scene.
 */
async function shown(...args: Parameters<typeof add>): Promise<Entity> {
  const entity = add(...args);
  pass();
  await settle();
  pass();
  return entity;
}

const placeOf = ({ Pos: { x, y, z } }: LECSNode) => [x, y, z].map((part) => Math.round(part * 1000) / 1000);

test("a model is shown at its row's scale, and its head is lower for it", async () => {
  const entity = add('hero');
  const model = entity[EAFCompType.ModelShowComp]!;
  // The id is set before the first pass, so the row's scale is already known when the model is
  // placed. The hero's head is at 1.5 without a scale, and 1.5 * 0.5 gives 0.75.
  model.modelId = 2;
  pass();
  await settle();
  pass();
  expect(model.modelHight).toBeCloseTo(0.75);
  expect(nodeOf(entity)!.LocalScale.toArray()).toEqual([0.5, 0.5, 0.5]);
});

test('a figure appears on the ground once its model has loaded, with the latest animation', async () => {
  const entity = add('hero');
  pass();
  expect(nodeOf(entity)).toBeUndefined();
  // The animation changes while the model is still loading. The figure must then appear running
  // and not in the idle animation it was added with.
  AnimComp.setEntityAnimType(entity, 'run');
  await settle();
  pass();
  const node = nodeOf(entity)!;
  expect([node.scene, placeOf(node), node.isAnimPlaying('run')]).toEqual([scene.getD3Scene(), [5, 0.5, -3], true]);
  expect(node.sp.transform.rotationEuler.y).toBeCloseTo(90);
  expect(entity[EAFCompType.ModelShowComp]!.modelHight).toBeCloseTo(1.5);

  const transform = entity[Transform]!;
  // A step of 0.001 is too small to move the model, and `placeOf` would show it, as it keeps three
  // decimals. The rotation is applied all the same.
  Object.assign(transform, { x: 5.001, rotation: 270 });
  pass();
  expect(placeOf(node)).toEqual([5, 0.5, -3]);
  expect(node.sp.transform.getForward().x).toBeCloseTo(1);
  // In a jump the component's own height counts. The ground at x 7 would give 0.7 instead of 9.
  Object.assign(transform, { x: 7, isJump: true, height: 9 });
  pass();
  expect(placeOf(node)).toEqual([7, 9, -3]);
  // `stopUpdate` freezes the model where it is, so x 8 is ignored.
  Object.assign(transform, { x: 8, stopUpdate: true });
  pass();
  expect(placeOf(node)).toEqual([7, 9, -3]);
});

test.each([{ model: 'gone' }, { model: null }])(
  'a missing model ($model) is replaced by a white box that can die',
  async ({ model }) => {
    const entity = await shown(model, ROLE_TYPE.MONSTER);
    const size = new Box3().copy(nodeOf(entity)!.sp.renderer!.mesh.bounds).getSize(new Vector3());
    expect(size.toArray()).toEqual([1, 2, 1]);
    const ended = vi.fn();
    AnimComp.onAnimComplete.add(ended);
    AnimComp.setEntityAnimType(entity, 'dead');
    // The box has no animation to play, yet the end of `dead` must still be reported exactly once,
    // or code that waits for it would hang.
    pass(3);
    AnimComp.onAnimComplete.remove(ended);
    expect(ended.mock.calls).toEqual([[[entity.id, 'dead']]]);
  },
);

test('a model that has failed to load is loaded when its figure is shown again', async () => {
  const { host } = loader;
  loader.host = { ...host, text: async () => Promise.reject(new Error('no line')) };
  const entity = await shown('hero', ROLE_TYPE.MONSTER);
  expect(nodeOf(entity)!.url).toBe('');
  loader.host = host;
  // The pass between hiding and showing lets the system see the hidden state. Showing the figure
  // then starts a new load, which succeeds because the host is back.
  RoleStateComp.unableShowEntity(world, [entity]);
  pass();
  RoleStateComp.enableShowEntity(world, [entity]);
  pass();
  await settle();
  pass();
  expect(nodeOf(entity)!.url).toContain('hero');
});

test('an attack ends in the idle animation, and a running animation restarts only when forced', async () => {
  const entity = await shown('hero');
  const node = nodeOf(entity)!;
  // The spy is set after the figure is shown, so the start of the idle animation isn't counted.
  const play = vi.spyOn(node, 'playAnim');
  const ended = vi.fn();
  AnimComp.onAnimComplete.add(ended);
  AnimComp.setEntityAnimType(entity, 'attack');
  pass();
  AnimComp.setEntityAnimType(entity, 'attack');
  pass();
  expect(play).toHaveBeenCalledOnce();
  // The last argument forces a restart. Without it the same name is ignored while it plays, as the
  // single call above shows.
  AnimComp.setAnimType(entity[Animation]!, 'attack', false, undefined, true);
  pass();
  expect(play).toHaveBeenCalledTimes(2);
  // 80 frames of 0.016 s are 1.28 s, enough for the attack to end. It started twice but is
  // reported once, because the restart cuts off the first run without an end event.
  pass(80);
  AnimComp.onAnimComplete.remove(ended);
  expect(ended.mock.calls).toEqual([[[entity.id, 'attack']]]);
  expect(node.isAnimPlaying('idle')).toBe(true);
  // `fly` can't be played on this model, so the figure stays idle and `lastAnimName` returns to
  // `idle` as well.
  AnimComp.setEntityAnimType(entity, 'fly');
  pass(2);
  expect([node.isAnimPlaying('idle'), entity[Animation]!.lastAnimName]).toEqual([true, 'idle']);
});

test('a new model takes over the animation, the effects and the mount', async () => {
  const entity = await shown('hero', ROLE_TYPE.PLAYER, { heroInfo: {} });
  // On the mount the rider doesn't play `run`. The ride row lists `idle` and `attack`, and its
  // second entry is what plays while running.
  RoleInfoComp.updateRide(entity, 10);
  ModelShowComp.addBindEfShow(world, entity, { nodeName: 'head', efName: 'glow', isBNode: 0 });
  AnimComp.setEntityAnimType(entity, 'run');
  pass();
  await settle();
  pass();
  const old = nodeOf(entity)!;
  const { poolSign } = old.containerModel!;
  expect([poolSign, old.isAnimPlaying('attack'), old.extD3CacheMap.size]).toEqual(['d3Res/d3Models/horse.lh', true, 1]);

  Object.assign(entity[EAFCompType.ModelShowComp]!, { modelRes: 'd3Res/d3Models/mage.lh', modelUpdate: true });
  pass();
  // The old node goes back to the pool at once and has let go of its mount by then. Until the new
  // model has loaded the entity has no node at all.
  expect([old.isInPool, old.containerModel, nodeOf(entity)]).toEqual([true, null, undefined]);
  await settle();
  // The new body must be in the scene before its attachments can follow, hence the second round of
  // passes and `settle`.
  pass(2);
  await settle();
  const node = nodeOf(entity)!;
  expect(node.poolSign).toBe('d3Res/d3Models/mage.lh');
  expect([node.containerModel?.poolSign, node.isAnimPlaying('attack')]).toEqual([poolSign, true]);
  expect([...node.extD3CacheMap.values()].every((effect) => effect?.scene)).toBe(true);
});

test('a wing is worn until another one or none replaces it', async () => {
  const heroInfo = {};
  const entity = await shown('hero', ROLE_TYPE.PLAYER, { heroInfo });
  const worn: string[] = [];
  for (const wingId of ['33', '34', '']) {
    // The flag is set again with every change, as it is what asks the system to look at `wingId`
    // once more.
    Object.assign(heroInfo, { wingId, needUpdateWingModelShow: true });
    pass();
    await settle();
    const wings = [...nodeOf(entity)!.extD3CacheMap.values()].map((wing) => wing?.sp);
    // All attachments are joined, so an old wing left beside the new one would show up as a second
    // entry.
    worn.push(wings.map((wing) => `${wing?.name} on the ${wing?.parent?.name}`).join());
  }
  expect(worn).toEqual(['wing on the hand', 'cape on the hand', '']);
});

test('hidden figures return their models to the pool, and a hundred changes create no more of them', async () => {
  const entities = await Promise.all([shown('hero'), shown('hero')]);
  const ctrls = () => scene.getD3Scene()!.children.map(({ ctrl }) => ctrl as AnimModelCtrl | null);
  const before = ctrls().length;
  const used = new Set<unknown>();
  for (let i = 0; i < 100; i++) {
    RoleStateComp.unableShowEntity(world, entities);
    // Hiding takes effect without a pass, while showing needs one. No `settle` is needed in the
    // loop, because the pooled models are already loaded.
    expect(entities.map(nodeOf)).toEqual([undefined, undefined]);
    RoleStateComp.enableShowEntity(world, entities);
    pass();
    for (const entity of entities) used.add(nodeOf(entity));
  }
  // Two nodes in total means that each round got the same pair back. An unchanged number of
  // children shows that nothing is left behind in the scene.
  expect([ctrls().length, used.size]).toEqual([before, 2]);
  expect(entities.every((entity) => nodeOf(entity)!.isAnimPlaying('idle'))).toBe(true);
});

test('a dead figure still lies dead when it is shown again', async () => {
  const entity = await shown('hero');
  // The spy sits on the node itself. It still sees the call after the figure is shown again,
  // because the pool hands back the same node.
  const reset = vi.spyOn(nodeOf(entity)!, 'resetToAnimStateEnd');
  entity[Animation]!.endAnimName = 'dead';
  RoleStateComp.unableShowEntity(world, [entity]);
  RoleStateComp.enableShowEntity(world, [entity]);
  pass();
  expect(reset).toHaveBeenLastCalledWith('dead');
});

test('a fallen fighter’s model and mecha return to their pools as they were', async () => {
  // The shader sources are mere placeholders, which is enough to create the material without
  // loading its real shader.
  defineMaterial(Material_PBR, ['vertex & fragment', 'vertex & fragment']);
  const entity = await shown('hero');
  const node = nodeOf(entity)!;
  node.addExtModel({ modelUrl: 'd3Res/d3Models/mecha.lh', nodeName: 'mid', isBNode: 0, cacheKey: 'mecha' });
  await settle();
  const parts: Renderer[] = [];
  // The walk finds two renderers, the body's and the mecha's, so both expectations below list two
  // colours.
  node.sp.walk(({ renderer }) => renderer && parts.push(renderer));
  const materials = parts.map((part) => {
    vi.spyOn(part, 'skinned', 'get').mockReturnValue(true);
    part.material = new Material_PBR();
    return part.material as Material_PBR;
  });
  // The materials are held directly, so their colours can still be read after the mecha is removed
  // and the body is back in its pool.
  const colors = () => materials.map(({ _Color }) => _Color);

  world.addComp(entity, getBaseComp(EAFCompType.Fighter) as FighterComp);
  AnimComp.setEntityAnimType(entity, 'dead');
  pass();
  expect(colors()).toEqual([expect.objectContaining({ x: 0.34 }), expect.objectContaining({ x: 0.34 })]);
  // The two parts leave by different ways, the mecha by its removal and the body by hiding. Either
  // way must restore white, or the next user of the pooled model would appear darkened.
  node.removeExtD3('mecha');
  RoleStateComp.unableShowEntity(world, [entity]);
  expect(colors()).toEqual([new Vector4(1, 1, 1, 1), new Vector4(1, 1, 1, 1)]);
});

test('the camera follows the chosen figure, also on the next map', async () => {
  const script = addCompTo(scene.getCamera()!, CameraFollowScript);
  const [bind, unbind] = [vi.spyOn(script, 'follow_bind'), vi.spyOn(script, 'follow_unbind')];
  system.startUpdateCam();
  const entity = await shown('hero');
  const model = entity[EAFCompType.ModelShowComp]!;
  const transform = entity[Transform]!;
  expect(transform.camFocusRotation).toBeUndefined();
  model.isCamFollow = true;
  pass();
  expect([bind.mock.calls.length, typeof transform.camFocusRotation]).toEqual([1, 'number']);
  // This is the order of a map change: the scene goes first, then the figure is hidden. The camera
  // must be released even though the scene is already null.
  system.setScene(null);
  RoleStateComp.unableShowEntity(world, [entity]);
  expect([unbind.mock.calls.length, model.isFollowed, transform.camFocusRotation]).toEqual([1, false, undefined]);
  system.setScene(scene);
  RoleStateComp.enableShowEntity(world, [entity]);
  // `isCamFollow` was left true, so the figure is followed again without being chosen anew. The
  // second pass shows that binding happens once per appearance and not every frame.
  pass(2);
  expect(bind).toHaveBeenCalledTimes(2);
  model.isCamFollow = false;
  pass();
  expect([unbind.mock.calls.length, model.isFollowed]).toEqual([2, false]);
});

const { no, npc, playerTitle, all } = EMapCollider;
const person = { min: [-0.4, -0.4, -0.4], max: [0.4, 2.4, 0.4] };

test.each([
  { bits: no, roleType: ROLE_TYPE.PLAYER, npcId: 0, box: undefined },
  { bits: npc | playerTitle, roleType: ROLE_TYPE.PLAYER, npcId: 0, box: undefined },
  { bits: all, roleType: ROLE_TYPE.PLAYER, npcId: 0, box: person },
  { bits: npc | playerTitle, roleType: ROLE_TYPE.NPC, npcId: 4, box: person },
  { bits: npc | playerTitle, roleType: ROLE_TYPE.NPC, npcId: 3, box: undefined },
  { bits: all, roleType: ROLE_TYPE.NPC, npcId: 3, box: { min: [-1, -4, -1], max: [1, 4, 1] } },
  { bits: all, roleType: ROLE_TYPE.NPC, npcId: 1, box: { min: [-0.8, 0, -0.8], max: [0.8, 1.6, 0.8] } },
  { bits: all, roleType: ROLE_TYPE.NPC, npcId: 8, box: undefined },
])(
  'with the colliders $bits, role $roleType of row $npcId has the tap area $box',
  async ({ bits, roleType, npcId, box }) => {
    system.enableCollider(bits);
    // The model's name is different for each case, so no case can get a pooled body that already
    // carries a collider from an earlier one.
    const entity = await shown(`body${bits}${roleType}${npcId}`, roleType, { npcId });
    const { sp } = nodeOf(entity)!;
    // The bounding box moves with the body, which was placed at x 5 and turned by 90 degrees. At
    // the origin and without rotation it can be compared with plain sizes, and `stopUpdate` keeps
    // the system from moving the body back.
    Object.assign(entity[Transform]!, { stopUpdate: true });
    sp.transform.setPosition(0, 0, 0);
    sp.transform.setLocalEuler(0, 0, 0);
    const found = sp.getComponent(SimpleCollider)?.boundingBox;
    const rounded = (vector: Vector3) => vector.toArray().map((part) => Math.round(part * 100) / 100);
    expect(found && { min: rounded(found.min as Vector3), max: rounded(found.max as Vector3) }).toEqual(box);
  },
);

test('a body that was tappable in a camp is not in the city', async () => {
  system.enableCollider(all);
  const entity = await shown('visitor');
  expect(nodeOf(entity)!.sp.getComponent(SimpleCollider)?.enabled).toBe(true);
  system.enableCollider(npc | playerTitle);
  RoleStateComp.unableShowEntity(world, [entity]);
  pass();
  RoleStateComp.enableShowEntity(world, [entity]);
  pass(2);
  // The reused body keeps its collider component, so the component has to be switched off. Its
  // mere presence says nothing about whether the body can be tapped.
  expect(nodeOf(entity)!.sp.getComponent(SimpleCollider)?.enabled).toBe(false);
});

test.each([
  { bits: no, roles: [] },
  { bits: npc | playerTitle, roles: [ROLE_TYPE.PLAYER, ROLE_TYPE.NPC] },
  { bits: all, roles: [ROLE_TYPE.PLAYER, ROLE_TYPE.HERO, ROLE_TYPE.MONSTER, ROLE_TYPE.NPC] },
])('with the colliders $bits the roles $roles can be tapped', ({ bits, roles }) => {
  system.enableCollider(bits);
  const every = [ROLE_TYPE.PLAYER, ROLE_TYPE.HERO, ROLE_TYPE.MONSTER, ROLE_TYPE.NPC];
  expect(every.filter((role) => system.isColliderByRoleType(role))).toEqual(roles);
});

test('disabling the render system hides all figures, and enabling it shows them again', async () => {
  const entity = await shown('hero');
  world.disableSys(RenderSystem);
  expect([nodeOf(entity), entity[EAFCompType.ModelShowComp]!.canShow]).toEqual([undefined, false]);
  // The request to show the figure has no effect while the system is disabled. Enabling the system
  // brings the figure back within one pass, without another load.
  RoleStateComp.enableShowEntity(world, [entity]);
  pass();
  expect(nodeOf(entity)).toBeUndefined();
  world.enableSys(RenderSystem);
  pass();
  expect(nodeOf(entity)?.scene).toBe(scene.getD3Scene());
});
