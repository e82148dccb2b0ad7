import { expect, test } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { readContent } from '#server/game/content';
import { GuildMsg, TalentMsg } from '#src/proto';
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
    bagOf(me.player).clear();
    bagOf(me.player).addApart(pieces);
    // What a later hero has taken off may suit an earlier one.
    expect([...dressAll(me), ...dressAll(me)]).toEqual([]);
    expect(wronglyMelted(me)).toEqual([]);
    expect(melt(me), 'nothing that is offered is missed').toBe(true);
  }
  const meant: readonly number[] = [GuildMsg.CS_GUILD_QUIT, TalentMsg.reset];
  expect(pressEverything(me).filter((id) => !meant.includes(id))).toEqual([]);
});
