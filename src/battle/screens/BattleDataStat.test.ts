/*
 * Checks that a row of the statistics window takes level and rank from the updated role info and
 * falls back to the hero info for a missing rank.
 */
import { expect, test } from 'vitest';
import { EAFCompType, type Entity, ROLE_TYPE, RoleInfoComp } from '#src/ecs/core';
import { openClient, override } from '#src/game/testClient';
import { BattleDataStat } from './BattleDataStat';

test('a leader who has risen since the login is listed with his new level and rank', async () => {
  await openClient();
  const hero = { heroId: 11, nickName: '安安', lvl: 1, rank: 1 };
  const role = new RoleInfoComp(ROLE_TYPE.PLAYER, { nickName: '安安', lvl: 1, rank: 1, heroInfo: hero });
  const skillState = { skillStateItems: [], skillStateItems_passive: [] };
  const leader = { [EAFCompType.RoleInfoComp]: role, [EAFCompType.Fighter]: { skillState } } as object as Entity;
  override({ ecsCtrl: { getSelfTeam: () => [leader], getEnemys: () => [] } });
  for (const [rank, shown] of [
    [2, 2],
    [0, 1],
  ] as const) {
    // The hero info starts with rank 1. A new rank of 2 is shown as 2, while 0 counts as no rank
    // and leaves the 1.
    RoleInfoComp.updateShowInfo(leader, { ...hero, clasId: 1, heroName: '安安', lvl: 30, rank, title: '' });
    await BattleDataStat.show();
    const { list_self } = m.uiMgr.getUI(BattleDataStat)!.ui;
    // Hidden before the check, so the second pass shows the window afresh and rebuilds its rows.
    m.uiMgr.hideUI(BattleDataStat);
    expect(list_self.array).toMatchObject([{ uid: 11, name: '安安', lv: '30', rank_bg: m.st.getRankRes(shown) }]);
  }
});
