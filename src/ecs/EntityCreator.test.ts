/*
 * Checks which components characters are built from, in which order, and how a pooled model
 * becomes the node of an entity. The first tests need only small tables; the last one opens the 3D
 * engine and a world, because loading and pooling take part in it.
 */
import { beforeEach, expect, test } from 'vitest';
import { openD3, settle } from '#src/d3/testD3';
import { plainFeatures, setManagers } from '#src/framework/testManagers';
import { EAFCompType, HUD_TYPE, NODE, ROLE_TYPE, type RoleInfoComp, TransformComp } from './core';
import { createTestWorld } from './core/testWorld';
import { EntityCreator } from './EntityCreator';
import { nodeOf } from './LECSNode';
import { useTables } from './testTables';

const place = { x: -3.5, y: 4.5 };
const { Transform, Animation, RoleState, ModelShowComp, RoleInfoComp: Info, RoleHUDComp } = EAFCompType;

beforeEach(() => {
  // The model of the NPC is found in steps: monster 44101 has profession 2001, that hero row has
  // model 31, and model 31 has the file `guide.lh`.
  useTables({
    cfg_monster: [{ id: 44101, monstername: '向导', monstertype: 4, profession: 2001 }],
    cfg_hero: [{ id: 2001, model_id: 31 }],
    cfg_mode: [{ id: 31, url: 'guide.lh' }],
    cfg_uiview: [{ id: 390401, name: '铁匠铺', btnpath: 'btn/forge.png' }],
  });
});

/**
 * The row goes straight to the builder, while the model is looked up in the tables by its id.
 * Overriding `id` with one that is not in the tables therefore gives an NPC without a model.
 */
function buildNPC(more: Partial<Tables['cfg_monster']>) {
  const row = { id: 44101, monstername: '向导', monstertype: 4, ...more };
  return EntityCreator.buildNPCEntity(row, place, HUD_TYPE.TASK_NPC);
}

setManagers(plainFeatures());

test('an NPC has its position, its dialogue and the name of its screen', () => {
  const comps = buildNPC({ dialog: '你好;再见', dialog_cd: 3, uiview: 390401 })!;
  expect(comps.map(({ type }) => type)).toEqual([Transform, Animation, ModelShowComp, Info, RoleHUDComp]);
  // No ground height is found here, so the default of 1 remains.
  expect(comps[0]).toMatchObject({ ...place, height: 1 });
  expect(comps[2]).toMatchObject({ modelRes: 'd3Res/d3Models/guide.lh', canShow: false });
  const { info } = comps[3] as RoleInfoComp;
  expect(info).toMatchObject({ dialog: ['你好', '再见'], title: 'btn/forge.png', orgName: '【铁匠铺】' });
});

test('an NPC needs a model, but neither dialogue nor a screen', () => {
  const { info } = buildNPC({})![3] as RoleInfoComp;
  expect(info).toMatchObject({ dialog: [], dialog_interval: 0, title: undefined, orgName: undefined });
  expect(buildNPC({ id: 5 })).toBeNull();
});

test('the components of a role are created in a fixed order', () => {
  const role = [31, place, 'idle', ROLE_TYPE.MONSTER, {}] as const;
  const list = EntityCreator.getBaseRoleComps(...role);
  expect(list.map(({ type }) => type)).toEqual([Transform, Animation, RoleState, ModelShowComp, Info]);
  const map = EntityCreator.getBaseRoleCompMap(...role);
  // The map deliberately differs from the list: it starts with the model. Both orders are fixed,
  // because entities join their kinds in them.
  expect([...map.keys()]).toEqual([ModelShowComp, Transform, Animation, RoleState, Info]);
});

test('a figure gets a pooled model as its node, once the file is loaded', async () => {
  openD3();
  const world = createTestWorld();
  const entity = world.addEntityToWorld([new TransformComp(place, 1, 0)])!;
  const path = 'd3Res/d3Models/guide.lh';
  EntityCreator.addNodeCompByRes(entity, world, path);
  // The file is neither loaded nor pooled yet, so the first call attaches nothing.
  expect(nodeOf(entity)).toBeUndefined();
  await Promise.all([EntityCreator.preLoadRes([path]), settle()]);
  EntityCreator.addNodeCompByRes(entity, world, path);
  const node = nodeOf(entity)!;
  expect([node.entityId, node.poolSign, world.getComp(entity, NODE)]).toEqual([entity.id, path, node]);

  // The component is taken off before the node is removed, which returns it to the pool.
  world.removeComp(entity, NODE);
  node.remove();
  const next = world.addEntityToWorld([new TransformComp(place, 1, 0)])!;
  EntityCreator.addNodeCompByRes(next, world, path);
  // The same node is handed out again and must carry the id of its new entity, not that of the
  // previous one.
  expect([nodeOf(next) === node, node.entityId]).toEqual([true, next.id]);
});
