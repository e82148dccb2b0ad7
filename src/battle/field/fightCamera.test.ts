/*
 * Runs a real field fight with a mocked AI, moves the fighters far apart and checks where their
 * feet appear on the stage. It covers the path from the step loop through `keepInView` to the
 * camera.
 */
import { expect, test, vi } from 'vitest';
import { Vector3 } from '#d3';
import { EAFCompType, TransformComp } from '#src/ecs/core';
import { whileRunning } from '#src/ecs/testCtrl';
import { AutoFightAI } from '../rules/AutoFightAI';
import { FieldFightCtrl } from './FieldFightCtrl';
import { MAP, openField, pass, STAGE } from './testField';

test('the field keeps fighters who stand far apart clear of the icons and of the task bar', async () => {
  await openField();
  Object.assign(m.st.table.cfg_map!.row(MAP)!, { position: [3, 17.5, -24] });
  // Two enemies are reported at every step, so the wave cannot end and the loop keeps adjusting
  // the view.
  vi.spyOn(AutoFightAI, 'fieldFight').mockReturnValue({
    remainEnemyCount: 2,
    selfTeamAllDead: false,
    deadMonsEntityIds: [],
  });
  const field = new FieldFightCtrl();
  field.setCopyId(STAGE);
  await whileRunning(field.gotoFrontFieldFight());
  const camera = m.yd3Mgr.getCurShowScene()!.getCamera()!;
  camera.fieldOfView = 38;
  // The player's team comes first, so `first` and `second` are heroes if it has at least two.
  const fighters = [...m.ecsCtrl.getSelfTeam(), ...m.ecsCtrl.getEnemys()];
  const [first, second, ...others] = fighters;
  const { x, y } = first![EAFCompType.Transform]!;
  // The second hero stands behind the followed one, and an enemy far to the left, then to the right.
  for (const side of [7, -7]) {
    TransformComp.setTransPos(second!, { x, y: y - 4 });
    for (const enemy of others) TransformComp.setTransPos(enemy, { x: x + side, y: y + 2 });
    // Lets the loop and the camera react to the new positions before they are measured.
    await pass(4);
    for (const fighter of fighters) {
      const place = fighter[EAFCompType.Transform]!;
      const feet = camera.worldToStage(new Vector3(place.x, 0, place.y));
      expect(feet.x).toBeGreaterThan(110);
      expect(feet.x).toBeLessThan(720);
      expect(feet.y).toBeLessThan(875);
    }
  }
});
