/*
 * Checks where a tap on a player opens the action menu, and which taps open nothing. The module is
 * called directly, with a fake map id and a world in which only entity 1 exists.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { EAFCompType } from '#src/ecs/core';
import { EEntityClickPos } from '#src/ecs/hud/taps';
import { openClient, override } from '#src/game/testClient';
import { PlayerModule } from './PlayerModule';

const ann = { uid: 7 };
const pos = { x: 300, y: 200 };
const showPlayerOpt = vi.fn();
let mapId: number;

beforeEach(async () => {
  mapId = 401001;
  await openClient({}, { common_popUp_m: { showPlayerOpt } });
  const world = { getEntityById: (id: number) => (id === 1 ? { [EAFCompType.RoleHUDComp]: { pos } } : undefined) };
  override({
    ecsCtrl: {
      // A getter, so that a test can change the map after the setup.
      get curMapId() {
        return mapId;
      },
      world: world as never,
    },
  });
});

test('the menu opens beside the name of another player, on the side with enough space', () => {
  const click = (entityId: number, part = EEntityClickPos.title) =>
    new PlayerModule().onPlayerClick(entityId, ann, part);
  // Empties the recorded calls as it reads them, so the second check sees later clicks alone.
  const places = () => showPlayerOpt.mock.calls.splice(0).map(([id, , selfTip, { x, y }]) => [id, selfTip, x, y]);
  click(1);
  pos.x = 650;
  click(1);
  expect(places()).toEqual([
    [7, false, 350, 200],
    [7, false, 426, 200],
  ]);
  // An unknown entity, a tap on the body, and another map.
  click(2);
  click(1, EEntityClickPos.body);
  mapId = 411001;
  click(1);
  expect(places()).toEqual([]);
});
