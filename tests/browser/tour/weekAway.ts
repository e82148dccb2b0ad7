import { AssistMsg, DailyTaskMsg, EquipMsg } from '#src/proto';
import type { GamePage } from '../GamePage';

/** Enough for next week's barrier to begin above its first layers. */
const LAYERS = 8;
/** It is on loan for three days. */
const RENTED_DOG = 110191;

/**
 * A player who stays away for a week finds the barrier's first layers swept, yesterday's tasks missed and a rented pet
 * expired. Moves the clock of the whole server.
 */
export async function spendWeekAway(game: GamePage): Promise<void> {
  // At the usual level the heroes may all fall before the layers are won.
  await game.gm('develop 100');
  const heroes = await game.page.evaluate(() => [...m.role_m.getAllHeroids()]);
  await game.ask(AssistMsg.chooseBarrierHeroes, { hid: heroes });
  for (let layer = 1; layer <= LAYERS; layer++) {
    // Whoever loses leaves the layer to the next hero.
    for (const hid of heroes) {
      await game.ask(AssistMsg.fightBarrier, { instance_id: layer, hid });
      const { success } = await game.ask(AssistMsg.barrierResult, { id: 0 });
      if (success) break;
    }
  }
  const [dog] = await game.page.evaluate((item) => m.bag_m.bagTabIdMap.get(item)!, RENTED_DOG);
  await game.ask(EquipMsg.WearEquipProto, { hid: heroes[0]!, eid: dog! });
  await game.ask(DailyTaskMsg.list, { id: 0 });
  await game.gm('pass_time 7');
}
