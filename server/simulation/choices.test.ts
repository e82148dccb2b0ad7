import { expect, test } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { readContent } from '#server/game/content';
import { EquipMsg, GuildMsg, TalentMsg } from '#src/proto';
import { Career } from './Career';
import { dressAll, pressEverything, wronglyMelted } from './choices';
import { melt } from './moves/equipment';

/** Enough for every slot to meet pieces that are almost equal. */
const ROUNDS = 3;

test('no press that leaves the choice to the game makes a hero weaker', () => {
  const { me } = new Career(readContent('public'), 1);
  develop(me.player);
  const pieces = me.rows('cfg_itemequip').flatMap(({ id }) => Array.from({ length: 2 }, () => [id, 1] as const));
  for (let round = 0; round < ROUNDS; round++) {
    bagOf(me.player).addApart(pieces);
    // What a later hero has taken off may suit an earlier one.
    expect([...dressAll(me), ...dressAll(me)]).toEqual([]);
    expect(wronglyMelted(me)).toEqual([]);
    const { item_list = [], needed_id_list = [] } = me.ask(EquipMsg.EquipMeltUIsProto, {}) ?? {};
    const ticked = item_list.filter(({ id }) => !needed_id_list.includes(id));
    expect(me.ask(EquipMsg.EquipMeltProto, { item_list: ticked }), 'nothing that was ticked is missed').toBeDefined();
    melt(me);
  }
  const meant: readonly number[] = [GuildMsg.CS_GUILD_QUIT, TalentMsg.reset];
  expect(pressEverything(me).filter((id) => !meant.includes(id))).toEqual([]);
});
