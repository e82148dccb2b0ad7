/*
 * Tests how the world matches entities to kinds, keeps the kind lists current and runs the life
 * cycle of systems. Most tests compare a log of signal events, so they check the order of the
 * notifications as well as the final state.
 */
import { beforeEach, expect, test } from 'vitest';
import { EAFCompType, getBaseComp, NODE } from './Component';
import { ECSWorld } from './ECSWorld';
import { EntityKindUtil } from './EntityKindUtil';
import { createTestWorld } from './testWorld';

const { Transform, Motion, MotionCtrl, Animation, ModelShowComp } = EAFCompType;
const comps = (...types: EAFCompType[]) => types.map((type) => getBaseComp(type));

let world: ECSWorld;
let events: string[];

// The signals are static and the listeners look up `events` when they run, so a test can assign a
// new array to drop the events of its own set-up.
beforeEach(() => {
  world = createTestWorld();
  events = [];
  ECSWorld.onEntityAddToKind.add(([entity, key]) => events.push(`${entity.id} joins ${key}`));
  ECSWorld.onEntityRemoveFromKind.add(([entity, key]) => events.push(`${entity.id} leaves ${key}`));
  ECSWorld.onEntityDestroy.add(([entity]) => events.push(`${entity.id} ends`));
});

// A key reads "all;any;none". Ids are compared whole, so "1" does not match 15. An empty section
// sets no condition, but an empty key matches nothing.
test.each([
  { key: '15,5;5,8,6;', types: [15, 5], matches: true },
  { key: '15,5;5,8,6;', types: [15, 8, 6], matches: false },
  { key: '1', types: [15], matches: false },
  { key: ';5,6;', types: [6], matches: true },
  { key: ';;5', types: [], matches: true },
  { key: '6;;5', types: [5, 6], matches: false },
  { key: '', types: [5], matches: false },
])('kind "$key" matches the components $types: $matches', ({ key, types, matches }) => {
  expect(EntityKindUtil.matchTypeV3(types.map(String), key)).toBe(matches);
});

test('an entity that cannot be created still uses up an id', () => {
  expect(world.addEntityToWorld(comps(Transform))!.id).toBe(1);
  expect(world.addEntityToWorld([])).toBeUndefined();
  expect(world.addEntityToWorld(comps(Transform))!.id).toBe(3);
});

test('a kind follows components that are disabled, enabled, added and removed', () => {
  const kind = world.getKindByType('6,5,7');
  const entity = world.addEntityToWorld(comps(Motion, Transform, MotionCtrl))!;
  const other = world.addEntityToWorld(comps(Motion, Transform, MotionCtrl))!;
  expect(world.getKindByType('6,5,7')).toBe(kind);
  expect(kind).toEqual([entity, other]);

  // Disabling takes "5" out of `type` and enabling appends it, which moves the entity to the end
  // of both its `type` and the kind list. The second enableComp finds the component enabled and
  // fires nothing.
  events = [];
  world.disableComp(entity, Transform);
  expect(world.getComp(entity, Transform)).toBeNull();
  world.enableComp(entity, Transform);
  world.enableComp(entity, Transform);
  expect(events).toEqual(['1 leaves 6,5,7', '1 joins 6,5,7']);
  expect(kind).toEqual([other, entity]);
  expect(entity.type).toEqual(['6', '7', '5']);

  expect(world.addComp(entity, getBaseComp(Motion))).toBe(false);
  world.removeComp(entity, Motion);
  expect(kind).toEqual([other]);
});

test('a new kind contains the existing entities that match it', () => {
  const entity = world.addEntityToWorld(comps(Animation, ModelShowComp, Transform))!;
  expect(world.getKindByType('15,5;5,8,6;')).toEqual([entity]);
});

// The kind "6,5,7" is not queried here, so it must already exist in the world that createTestWorld
// returns.
test('a destroyed entity leaves its kinds first and keeps its components', () => {
  const entity = world.addEntityToWorld([...comps(Motion, Transform, MotionCtrl), getBaseComp(NODE)])!;
  events = [];
  world.destroyEntity(entity);
  expect(events).toEqual(['1 leaves 6,5,7', '1 ends']);
  expect(world.getEntityById(1)).toBeUndefined();
  expect(entity[Transform]).toBeDefined();
  expect(entity[NODE]).toBeUndefined();
});

test('a system starts once and is destroyed once', () => {
  const calls: string[] = [];
  class Probe {
    static readonly _name = 'Probe';
    enable = false;
    onRegister(name: string) {
      calls.push(`register ${name}`);
    }
    onEnable() {
      calls.push(`enable ${this.enable}`);
    }
    onDisable() {}
    onDes() {
      calls.push('end');
    }
    onStart() {
      calls.push('start');
    }
  }
  // This world has no processer, which adding, starting and destroying systems do not need. The
  // log also shows that `enable` is set before onEnable runs.
  const fresh = new ECSWorld();
  fresh.addSys(Probe, 'now');
  fresh.startWorld();
  fresh.startWorld();
  expect(fresh.destroySys('Probe')).toBe(true);
  expect(fresh.destroySys('Probe')).toBe(false);
  expect(calls).toEqual(['register now', 'enable true', 'start', 'end']);
});
