/*
 * Checks the rules of a shared boss without a server: damage, ownership, respawn and fights
 * between teams. The clock is a plain object, so a call of `pass` plays one second of blows but
 * moves no time. Respawning therefore needs the clock to be set forward by hand.
 */
import { expect, test } from 'vitest';
import { type BossTeam, SharedBoss } from './SharedBoss';

const team = (id: number, strength: number, hp = 100): BossTeam => ({
  id,
  nickname: `p${id}`,
  strength,
  hurt: 0,
  heroes: [{ id, classId: 1, name: '', level: 1, maxHp: hp, hp }],
});

function makeBoss(initHp = 100, strength = 10) {
  const clock = { now: 1000 };
  return { clock, boss: new SharedBoss({ initHp, strength, revival: 60, now: () => clock.now }) };
}

test('teams defeat a boss together; the first one owns its drops, and it respawns', () => {
  const { boss, clock } = makeBoss();
  boss.enter(team(1, 20));
  boss.enter(team(2, 50));
  expect(boss.pass()).toEqual({ fallen: [], isBeaten: false, hasRevived: false });
  // The first second leaves 100 - 20 - 50 = 30 HP. Now team 1 takes 20 and team 2 only the last 10
  // of its 50, which gives 40 and 60 in the ranking.
  expect(boss.pass().isBeaten).toBe(true);
  expect([boss.hp, boss.owner?.id, boss.coolTime]).toEqual([0, 1, 60]);
  expect(boss.ranking.map(({ id, hurt }) => [id, hurt])).toEqual([
    [2, 60],
    [1, 40],
  ]);
  expect(boss.pass()).toMatchObject({ isBeaten: false, hasRevived: false });
  clock.now += 60;
  expect(boss.pass().hasRevived).toBe(true);
  expect([boss.hp, boss.ranking.map(({ hurt }) => hurt)]).toEqual([100, [0, 0]]);
});

test('when the owner of a boss falls or leaves, the team with the most damage becomes the owner', () => {
  const { boss } = makeBoss(10_000, 50);
  boss.enter(team(1, 1));
  boss.enter(team(2, 5, 1000));
  boss.enter(team(3, 9, 1000));
  boss.enter(team(4, 7, 1000));
  boss.pass();
  expect(boss.pass().fallen).toMatchObject([{ team: { id: 1 }, killer: undefined }]);
  // After two seconds teams 2, 3 and 4 have dealt 10, 18 and 14.
  expect(boss.owner?.id).toBe(3);
  boss.leave(3);
  expect(boss.owner?.id).toBe(4);
  boss.revive(1);
  expect(boss.teams.get(1)?.heroes[0]?.hp).toBe(100);
});

test('a player who attacks another player does not damage the boss', () => {
  const { boss } = makeBoss(1000, 0);
  const [hunter, prey] = [team(1, 60), team(2, 5)];
  hunter.target = 2;
  boss.enter(hunter);
  boss.enter(prey);
  boss.pass();
  expect([boss.hp, prey.heroes[0]?.hp]).toEqual([995, 40]);
  expect(boss.pass().fallen).toMatchObject([{ team: { id: 2 }, killer: { id: 1 } }]);
  boss.pass();
  // The prey still hits the boss in the second it falls, which leaves 990; then the hunter's 60
  // make it 930.
  expect([boss.hp, hunter.target], 'back to the boss').toEqual([930, undefined]);
});
