/*
 * Sets up a field fight for tests. openField installs managers, tables, a map file and a request
 * function that answers field messages, and returns the server object behind those answers. A test
 * changes wave or award on that object, lets time go by with pass, kills enemies with slay, and
 * reads the recorded requests from sent.
 */
import { vi } from 'vitest';
import { loader } from '#assets';
import { settle } from '#src/d3/testD3';
import { EAFCompType, type Entity, RoleStateComp } from '#src/ecs/core';
import { openCtrl, run } from '#src/ecs/testCtrl';
import { useTables } from '#src/ecs/testTables';
import { plainFeatures, setManagers } from '#src/framework/testManagers';

export const MAP = 402101;
export const STAGE = 200001;
export const BEETLE = 5100101;

/** Two wave points along the y axis, with a jump between them. */
const itemData = {
  40000: [],
  45150: [{ x: 10, y: 10 }],
  45151: [{ x: 10, y: 40 }],
  47001: [{ x: 10, y: 16 }],
  47002: [{ x: 10, y: 46 }],
  45101: [{ x: 10, y: 20 }],
  45102: [{ x: 10, y: 30 }],
  49001: [{ x: 10, y: 12 }],
  49031: [
    { x: 8, y: 18 },
    { x: 12, y: 18 },
  ],
  50002: [{ x: 10, y: 38 }],
};

const attributes = [11001, 11009, 11023].map((id, i) => ({
  id,
  att_name: ['base_hp', 'base_attack', 'move_speed'][i]!,
}));
/**
 * The two stages made from this have consecutive ids, so CurrentStage finds a further stage at
 * STAGE but sets battleEnd at STAGE + 1.
 */
const stage = (id: number, map_afk = MAP) => ({
  id,
  map_afk,
  afk_monster: [[BEETLE, 1] as const, [BEETLE, 1] as const],
});

/** Test setup: a field with two wave points and a server that sends waves of two beetles. */
export async function openField() {
  await openCtrl();
  const waves = { m_type: 1, m_id: BEETLE, num: 2, run_time: 4000, fight_time: 11_000 };
  const sent: (readonly [id: number, body: object])[] = [];
  const server = { sent, wave: waves as typeof waves | null, award: null };
  const { request } = m.netMgr;
  m.netMgr.request = ((id: number, body: object, callback?: (message: object) => void) => {
    // Dividing by ten matches the ids 10040000 to 10040009: 10040005 gives 1004000, while 10040010
    // gives 1004001 and goes to the earlier request function, as does 10040008.
    if (Math.floor(id / 10) !== 1_004_000 || id === 10_040_008)
      return (request as (...args: unknown[]) => void)(id, body, callback);
    sent.push([id, body]);
    // The microtask delivers the reply after request has returned. It reads wave and award at that
    // moment, so a test can still change them right after the call.
    if (callback) queueMicrotask(() => callback({ data: { hb: server.wave, award: server.award } }));
  }) as typeof request;
  const battle_m = { ...plainFeatures().battle_m, open_cameraAround: vi.fn(), hideTransMask: vi.fn() };
  setManagers({ battle_m, map: { tweenChapter: false, canBattleFight: false } });
  const { host } = loader;
  loader.host = {
    ...host,
    // Just the URL of the test map is answered here; other files still come from the earlier host.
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
      ...[45101, 45102, 49001, 49031, 50002].map((id) => ({ id, monstertype: 5 })),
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

export async function pass(seconds: number): Promise<void> {
  run(seconds);
  await settle();
}

/**
 * Bypasses the damage rules: HP is set to 0 before the death is shown. Each entity must have a
 * Fighter component.
 */
export const slay = (enemies: readonly Entity[]): void => {
  for (const enemy of enemies) {
    enemy[EAFCompType.Fighter]!.baseData.now_hp = 0;
    RoleStateComp.setFighterDeadAndShowDead(enemy);
  }
};
