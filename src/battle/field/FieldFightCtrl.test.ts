import { beforeEach, expect, test, vi } from 'vitest';
import type { Entity } from '#src/ecs/core';
import { placeOf, whileRunning } from '#src/ecs/testCtrl';
import { StageMsg } from '#src/proto';
import { AutoFightAI } from '../rules/AutoFightAI';
import { MoveAI } from '../rules/MoveAI';
import { FieldFightCtrl } from './FieldFightCtrl';
import { FIELD_FIGHT_STATE } from './fieldStates';
import { openField, pass, STAGE, slay } from './testField';

const { NONE, BACK_FIELD_FIGHT, FRONT_FIELD_FIGHT } = FIELD_FIGHT_STATE;
let server: Awaited<ReturnType<typeof openField>>;
let field: FieldFightCtrl;

beforeEach(async () => {
  server = await openField();
  field = new FieldFightCtrl();
  field.setCopyId(STAGE);
});

/**
 * Flattens each request to its message id followed by the values of its body, in the body's key
 * order.
 */
const requests = () => server.sent.map(([id, body]) => [id, ...Object.values(body)]);

test('the hidden fight requests the next wave when one has run its time', async () => {
  expect(await field.startBackFieldFight()).toBe(true);
  // The wave's time runs out between 14.8 and 15.2, so there is no second request yet.
  await pass(14.8);
  expect(requests()).toEqual([[StageMsg.StartFieldFight, 1]]);
  await pass(0.4);
  expect(requests().at(-1)).toEqual([StageMsg.NextFieldMonsters, 1]);
  await pass(15.2);
  expect(requests()).toHaveLength(3);
  server.wave = null;
  await field.stopAllFieldFight();
  // Longer than a whole wave, so a timer that survived the stop would show up as another request.
  await pass(20);
  expect(requests().slice(3)).toEqual([[StageMsg.StopFieldFight, 1]]);
  expect(await field.startBackFieldFight(), 'without a wave').toBe(false);
  expect(field.fieldState).toBe(NONE);
});

test('the team fights a wave, leaps to the next one and fights on', async () => {
  const waves: number[] = [];
  expect(await whileRunning(field.gotoFrontFieldFight((wave) => waves.push(wave)))).toBe(true);
  expect(field.fieldState).toBe(FRONT_FIELD_FIGHT);
  const { ecsCtrl } = m;
  expect(ecsCtrl.getSelfTeam().map(placeOf)).toEqual([
    [-8.5, 8.5],
    [-10.5, 8.5],
  ]);
  const enemies = [...ecsCtrl.getEnemys()];
  expect(enemies).toHaveLength(2);
  expect(await field.gotoFrontFieldFight(), 'it runs already').toBe(false);

  slay(enemies);
  await pass(0.9);
  // The next wave is not requested immediately after the last enemy falls.
  expect(requests()).toEqual([[StageMsg.StartFieldFight, 1]]);
  await pass(0.5);
  await whileRunning(vi.waitUntil(() => field.isInFrontFieldRuning));
  expect(requests().at(-1)).toEqual([StageMsg.NextFieldMonsters, 2]);
  expect([field.curMonsPointIndex, waves]).toEqual([1, [1, 2]]);
  expect(ecsCtrl.getEnemys()).not.toContain(enemies[0]);

  // Reports two living enemies at every step, so the wave cannot count as beaten while the leaps
  // are watched.
  vi.spyOn(AutoFightAI, 'fieldFight').mockReturnValue({
    remainEnemyCount: 2,
    selfTeamAllDead: false,
    deadMonsEntityIds: [],
  });
  const leaps = vi.spyOn(MoveAI, 'jumpToV2');
  // Gives up after 200 rounds of 0.1, so a team that never leaps fails the checks below instead of
  // hanging the test.
  for (let i = 0; i < 200 && (field.isInFrontFieldRuning || leaps.mock.calls.length < 2); i++) await pass(0.1);
  // Leaves time for a surplus leap to show up.
  await pass(3);
  const idsOf = (entities: readonly Entity[]) => entities.map(({ id }) => id).sort();
  expect(idsOf(leaps.mock.calls.map(([entity]) => entity)), 'each leaps once').toEqual(idsOf(ecsCtrl.getSelfTeam()));
  expect(field.isInFrontFieldRuning).toBe(false);
  expect(ecsCtrl.world.getEntityById(enemies[0]!.id), 'the wave before is gone').toBeUndefined();

  field.leaveWhenArriveNextPoint();
  await field.stopAllFieldFight();
  expect([field.isInFieldState, ecsCtrl.getEnemys().length]).toEqual([false, 0]);
  await pass(3);
  // The first two requests, the start and the next wave, are skipped.
  expect(requests().slice(2)).toEqual([
    [StageMsg.StopFieldFight, 1],
    [StageMsg.StopFieldFight, 1],
  ]);
});

test('a switch between field fights starts nothing if a newer one follows', async () => {
  // Neither call is awaited before the other is made, so the hidden fight overtakes the visible
  // one during its set-up. The overtaken call has to resolve to false.
  const front = field.gotoFrontFieldFight();
  const back = field.startBackFieldFight();
  expect(await Promise.all([whileRunning(front), back])).toEqual([false, true]);
  expect(field.fieldState).toBe(BACK_FIELD_FIGHT);
});
