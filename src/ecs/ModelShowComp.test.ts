/*
 * Tests which requests for effects, mounts, footprints and pets are left on an entity's
 * components, and which effects a gene row yields. A small set of config tables and a world with
 * one player are built before each test. The tests set flags such as `isRided` themselves to stand
 * for work already done, then change the role's data and look at the next requests.
 */
import { beforeEach, expect, test } from 'vitest';
import { openD3 } from '#src/d3/testD3';
import { setManagers } from '#src/framework/testManagers';
import {
  EAFCompType,
  type ECSWorld,
  type Entity,
  type HeroInfo,
  NODE,
  ROLE_TYPE,
  type RoleInfo,
  RoleInfoComp,
} from './core';
import { addWalker, createTestWorld } from './core/testWorld';
import { ModelShowComp } from './ModelShowComp';
import { useTables } from './testTables';

const { ExternalD3ShowComp, MountShowComp, PetShowComp, FootShowComp } = EAFCompType;

let world: ECSWorld;
let entity: Entity;
let hero: HeroInfo;
let info: RoleInfo;

beforeEach(() => {
  openD3();
  useTables({
    cfg_mode: [
      { id: 1, url: 'horse.lh' },
      { id: 2, url: 'dog.lh', xyz: [1, 0, 1] },
    ],
    cfg_ride: [{ ride_id: 10, ride_mode_id: 1, ride: ['sit', 'gallop'] }],
    cfg_itemequip: [{ id: 20, mode: 2 }],
    cfg_footEffect: [{ id: 40, effect: [[0, 'fx_step']] }],
    cfg_geneinjection: [
      {
        id: 50,
        special_ef: [
          [1, 'Head', 'fx_glow'],
          [0, 'origin', ''],
        ],
        unlock_ef: [0, 'top', 'fx_new'],
      },
    ],
  });
  // Hero 7 leads to gene row 50; other ids lead to 999, which has no row.
  setManagers({ gene_m: { getGeneInjectionEffectID: (heroId: unknown) => (heroId === 7 ? 50 : 999) } });
  world = createTestWorld();
  hero = {};
  info = { heroInfo: hero };
  entity = addWalker(world, 5, new RoleInfoComp(ROLE_TYPE.PLAYER, info));
});

test('an attached effect is queued again for a new model', () => {
  const removed: string[] = [];
  entity[NODE]!.removeExtD3 = (key) => removed.push(key);
  const effect = { nodeName: 'Head', efName: 'fx', isBNode: 1 };
  const first = ModelShowComp.addBindEfShow(world, entity, { ...effect });
  const second = ModelShowComp.addBindEfShow(world, entity, { ...effect });
  const show = entity[ExternalD3ShowComp]!;
  expect(first).not.toBe(second);

  // The second effect is still waiting to be added, so removing it just drops the request and
  // leaves nothing to undo on the model.
  ModelShowComp.removeBindEfShow(entity, [second]);
  expect([...show.needAddBindEfMap.keys()]).toEqual([first]);
  expect(show.needRemoveBindEfCfgs).toEqual([]);

  // Moves the request from waiting to added, as if the effect were now on the model. Removing with
  // `keep` then takes it off and queues it again under the same key.
  show.addedBindEfCfgMap.set(first, show.needAddBindEfMap.get(first)!);
  show.needAddBindEfMap.clear();
  ModelShowComp.removeAllBindEfShow(entity, true);
  expect(removed).toEqual([first]);
  expect([...show.needAddBindEfMap.keys()]).toEqual([first]);
});

test('getting on a mount hides the footprints, and getting off shows them again', () => {
  Object.assign(hero, { footId: 40, needUpdateFootEfShow: true });
  ModelShowComp.updateFootEfShow(world, entity, hero);
  expect(entity[FootShowComp]!.modelRes).toBe('d3Res/d3Effects/fx_step.lh');

  RoleInfoComp.updateRide(entity, 10);
  ModelShowComp.updateMountShowComp(world, entity);
  const mount = entity[MountShowComp]!;
  expect(mount).toMatchObject({ needRide: true, needUnRide: false, mountModelRes: 'd3Res/d3Models/horse.lh' });
  expect([mount.rideMountIdleAnim, mount.rideMountRunAnim]).toEqual(['sit', 'gallop']);
  // The mount update forces a footprint update, and a requested mount already counts as riding.
  expect(entity[FootShowComp]).toBeUndefined();

  // Pretends that the mount request was carried out, so that getting off must ask for an unride.
  Object.assign(mount, { needRide: false, isRided: true });
  RoleInfoComp.updateRide(entity, undefined);
  ModelShowComp.updateMountShowComp(world, entity);
  expect(mount).toMatchObject({ needRide: false, needUnRide: true });
  expect(entity[FootShowComp]).toBeDefined();
});

test('a pet follows at the offset of its model until it is removed', () => {
  RoleInfoComp.updatePet(entity, 20);
  ModelShowComp.updatePetShowComp(world, entity);
  const pet = entity[PetShowComp]!;
  expect(pet).toMatchObject({ needFollow: true, followOffset: [1, 0, 1] });

  // After being hidden, the character reappears with its pet, unless pets are not allowed there.
  const comesBack = [true, false, true].map((canShow) => {
    // Clears the last request, so a true value must come from this round. In the second round the
    // pet isn't allowed, and its update stays pending.
    pet.needFollow = false;
    RoleInfoComp.updatePet(entity, 20, canShow);
    RoleInfoComp.refreshLooks(entity);
    ModelShowComp.updatePetShowComp(world, entity);
    return pet.needFollow;
  });
  expect(comesBack).toEqual([true, false, true]);
  RoleInfoComp.updatePet(entity, undefined);
  ModelShowComp.updatePetShowComp(world, entity);
  expect(entity[PetShowComp]).toMatchObject({ needFollow: false, needUnFollow: true });
});

// Row 50 is found by its own id and adds its unlock effect. Id 7 reaches the same row as a hero,
// so the unlock effect is left out, and id 8 finds no row.
test.each([
  { id: 50, unlock: true, effects: ['fx_glow', 'fx_new'] },
  { id: 7, unlock: true, effects: ['fx_glow'] },
  { id: 8, unlock: false, effects: [] },
])('gene injection $id shows the effects $effects', ({ id, unlock, effects }) => {
  expect(ModelShowComp.getGeneUnlockEfCfgs(id, unlock).map(({ efName }) => efName)).toEqual(effects);
});
