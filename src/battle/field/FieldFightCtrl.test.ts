import { beforeEach, expect, test, vi } from 'vitest';
import { loader } from '#assets';
import { settle } from '../../d3/testD3';
import { EAFCompType, type Entity, RoleStateComp } from '../../ecs/core';
import { openCtrl, placeOf, run, whileRunning } from '../../ecs/testCtrl';
import { useTables } from '../../ecs/testTables';
import { AutoFightAI } from '../rules/AutoFightAI';
import { FieldFightCtrl } from './FieldFightCtrl';
import { FIELD_FIGHT_STATE } from './fieldStates';

const { NONE, BACK_FIELD_FIGHT, FRONT_FIELD_FIGHT } = FIELD_FIGHT_STATE;
const MAP = 402101;
const STAGE = 200001;
const BEETLE = 5100101;

/** Two places on a way along growing y, with a leap between them. */
const itemData = {
  40000: [],
  45150: [{ x: 10, y: 10 }],
  45151: [{ x: 10, y: 40 }],
  47001: [{ x: 10, y: 16 }],
  47002: [{ x: 10, y: 46 }],
  45101: [{ x: 10, y: 20 }],
  45102: [{ x: 10, y: 30 }],
  50002: [{ x: 10, y: 38 }],
};

const attributes = [11001, 11009, 11023].map((id, i) => ({
  id,
  att_name: ['base_hp', 'base_attack', 'move_speed'][i]!,
}));
const stage = (id: number, map_afk = MAP) => ({
  id,
  map_afk,
  afk_monster: [[BEETLE, 1] as const, [BEETLE, 1] as const],
});

function openField() {
  const waves = { m_type: 1, m_id: BEETLE, num: 2, run_time: 4000, fight_time: 11_000 };
  const sent: (readonly [id: number, body: object])[] = [];
  const server = { sent, wave: waves as typeof waves | null, award: null };
  const { request } = m.netMgr;
  m.netMgr.request = ((id: number, body: object, callback?: (message: object) => void) => {
    if (Math.floor(id / 10) !== 1_004_000 || id === 10_040_008)
      return (request as (...args: unknown[]) => void)(id, body, callback);
    sent.push([id, body]);
    if (callback) queueMicrotask(() => callback({ data: { hb: server.wave, award: server.award } }));
  }) as typeof request;
  const battle_m = { open_cameraAround: vi.fn(), hideTransMask: vi.fn() };
  Object.assign(m, { battle_m, map: { tweenChapter: false, canBattleFight: false } });
  const { host } = loader;
  loader.host = {
    ...host,
    text: async (url) =>
      url.includes(`map_${MAP}`)
        ? JSON.stringify({ mapId: MAP, mapWidth: 60, mapHeight: 60, itemData })
        : host.text(url),
  };
  useTables({
    cfg_map: [{ id: MAP, mapUrl: 'd3Res/d3Scenes/town.ls' }],
    cfg_monster: [
      ...[45150, 45151].map((id) => ({ id, monstertype: 6 })),
      ...[47001, 47002].map((id) => ({ id, monstertype: 7 })),
      ...[45101, 45102, 50002].map((id) => ({ id, monstertype: 5 })),
      { id: 40000, monstertype: 0 },
      { id: BEETLE, monstername: 'beetle', monstertype: 1, profession: 1101, lv: 1 },
    ],
    cfg_monsterexp: [{ id: 1, lv: 1, attribute: [[11001, 100]] }],
    cfg_attribute: attributes,
    cfg_hero: [1, 2, 1101].map((id) => ({
      id,
      type: id,
      name: `${id}`,
      model_id: id,
      radius: 0.5,
      attribute: [[11023, 5]],
    })),
    cfg_mode: [1, 2, 1101].map((id) => ({ id, url: `model${id}.lh` })),
    cfg_instanceplot: [stage(STAGE), stage(STAGE + 1)],
  });
  return server;
}

let server: ReturnType<typeof openField>;
let field: FieldFightCtrl;

beforeEach(async () => {
  await openCtrl();
  server = openField();
  field = new FieldFightCtrl();
  field.setCopyId(STAGE);
});

const requests = () => server.sent.map(([id, body]) => [id, ...Object.values(body)]);

async function pass(seconds: number): Promise<void> {
  run(seconds);
  await settle();
}

const slay = (enemies: readonly Entity[]): void => {
  for (const enemy of enemies) {
    enemy[EAFCompType.Fighter]!.baseData.now_hp = 0;
    RoleStateComp.setFighterDeadAndShowDead(enemy);
  }
};

test('the hidden fight asks for a wave each time one has taken its time', async () => {
  expect(await field.startBackFieldFight()).toBe(true);
  await pass(14.8);
  expect(requests()).toEqual([[10040004, 1]]);
  await pass(0.4);
  expect(requests().at(-1)).toEqual([10040005, 1]);
  await pass(15.2);
  expect(requests()).toHaveLength(3);
  server.wave = null;
  await field.stopAllFieldFight();
  await pass(20);
  expect(requests().slice(3)).toEqual([[10040006, 1]]);
  expect(await field.startBackFieldFight(), 'without a wave').toBe(false);
  expect(field.fieldState).toBe(NONE);
});

test('the team fights a wave, leaps to the next one and fights on', async () => {
  const heard: number[] = [];
  expect(await whileRunning(field.gotoFrontFieldFight((wave) => heard.push(wave)))).toBe(true);
  expect(field.fieldState).toBe(FRONT_FIELD_FIGHT);
  const { ecsCtrl } = m;
  const [first] = ecsCtrl.getSelfTeam();
  expect(ecsCtrl.getSelfTeam().map(placeOf)).toEqual([
    [-8.5, 8.5],
    [-10.5, 8.5],
  ]);
  const enemies = [...ecsCtrl.getEnemys()];
  expect(enemies).toHaveLength(2);
  expect(await field.gotoFrontFieldFight(), 'it runs already').toBe(false);

  slay(enemies);
  await pass(0.9);
  expect(requests()).toEqual([[10040004, 1]]);
  await pass(0.5);
  await whileRunning(vi.waitUntil(() => field.isInFrontFieldRuning));
  expect(requests().at(-1)).toEqual([10040005, 2]);
  expect([field.curMonsPointIndex, heard]).toEqual([1, [1, 2]]);
  expect(ecsCtrl.getEnemys()).not.toContain(enemies[0]);

  vi.spyOn(AutoFightAI, 'fieldFight').mockReturnValue({
    remainEnemyCount: 2,
    selfTeamAllDead: false,
    deadMonsEntityIds: [],
  });
  let highest = 0;
  for (let i = 0; i < 200 && field.isInFrontFieldRuning; i++) {
    await pass(0.1);
    if (first![EAFCompType.Transform]!.isJump) highest = Math.max(highest, first![EAFCompType.Transform]!.height);
  }
  expect(highest, 'it has leapt').toBeGreaterThan(1);
  expect(field.isInFrontFieldRuning).toBe(false);
  expect(ecsCtrl.world.getEntityById(enemies[0]!.id), 'the wave before is gone').toBeUndefined();

  field.leaveWhenArriveNextPoint();
  await field.stopAllFieldFight();
  expect([field.isInFieldState, ecsCtrl.getEnemys().length]).toEqual([false, 0]);
  await pass(3);
  expect(requests().slice(2)).toEqual([
    [10040006, 1],
    [10040006, 1],
  ]);
});

test('a switch that is overtaken by another one starts nothing', async () => {
  const front = field.gotoFrontFieldFight();
  const back = field.startBackFieldFight();
  expect(await Promise.all([whileRunning(front), back])).toEqual([false, true]);
  expect(field.fieldState).toBe(BACK_FIELD_FIGHT);
});
