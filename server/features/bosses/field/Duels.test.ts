/*
 * Drives real Duels and SharedBoss objects with three teams and checks both whom each one strikes
 * and what each one hears. `begin` builds the fight and hands out its actions, while `targets`
 * reads the current opponents in the order ann, bob, cid. `heard` empties the log as it reads it,
 * so a bare call drops the news of the setup and the next one shows only the last step.
 */
import { expect, test } from 'vitest';
import { type BossTeam, SharedBoss } from '../SharedBoss';
import { Duels } from './Duels';

/**
 * These repeat the values of `Pk` in Duels.ts, which isn't exported, so both must change together.
 */
const attacked = 1;
const won = 2;
const lost = 3;
const over = 4;

type Name = 'ann' | 'bob' | 'cid';

/** Three teams at a boss that hurts nobody. News are [who hears it, from whom, the client's code]. */
function begin() {
  const boss = new SharedBoss({ initHp: 1e6, strength: 0, revival: 60, now: () => 0 });
  const news: [string, string, number][] = [];
  const duels = new Duels(boss, (team, other, flag) => news.push([team.nickname, other.nickname, flag]));
  const team = (nickname: Name): BossTeam => {
    const heroes = [{ id: 1, classId: 1, name: '', level: 1, maxHp: 100, hp: 100 }];
    // The id is the code of the first letter: 97, 98 and 99. Names with the same initial would
    // share an id, and so be the same target.
    const one = { id: nickname.charCodeAt(0), nickname, strength: 0, hurt: 0, heroes };
    boss.enter(one);
    return one;
  };
  const teams = { ann: team('ann'), bob: team('bob'), cid: team('cid') };
  return {
    attack: (one: Name, other: Name) => duels.attack(teams[one], teams[other]),
    leave(name: Name) {
      boss.leave(teams[name].id);
      duels.leave(teams[name]);
    },
    fall(name: Name, killer: Name) {
      // Listed before the heroes drop to 0 HP, in the order that `BossField.passAt` uses.
      const attackers = duels.attackersOf(teams[name]);
      for (const hero of teams[name].heroes) hero.hp = 0;
      duels.fall(teams[name], attackers, teams[killer]);
    },
    /** The news since the last call. */
    heard: () => news.splice(0),
    /** Whom each team strikes; undefined is the boss. */
    targets: () =>
      Object.values(teams).map(({ target }) => [...boss.teams.values()].find(({ id }) => id === target)?.nickname),
  };
}

test('whoever is attacked strikes back, and is free again when the attacker turns to somebody else', () => {
  const { attack, heard, targets } = begin();
  attack('bob', 'ann');
  expect([heard(), targets()]).toEqual([[['ann', 'bob', attacked]], ['bob', 'ann', undefined]]);
  attack('bob', 'cid');
  expect(targets()).toEqual([undefined, 'cid', 'bob']);
  // The new victim hears first, because `attack` frees idle defenders only as its last step.
  expect(heard()).toEqual([
    ['cid', 'bob', attacked],
    ['ann', 'bob', over],
  ]);
});

test('an attacker who is attacked turns round, and his victim is free', () => {
  const { attack, heard, targets } = begin();
  attack('bob', 'ann');
  heard();
  attack('cid', 'bob');
  expect(targets()).toEqual([undefined, 'cid', 'bob']);
  expect(heard()).toEqual([
    ['bob', 'cid', attacked],
    ['ann', 'bob', over],
  ]);
});

test.each(['leaves', 'falls'])('with two attackers, the fight goes on with the other when one of them %s', (end) => {
  const { attack, leave, fall, heard, targets } = begin();
  attack('bob', 'ann');
  attack('cid', 'ann');
  // ann turns to cid, her latest attacker. bob keeps striking her, since he attacked by choice and
  // isn't a defender.
  expect(targets()).toEqual(['cid', 'ann', 'ann']);
  heard();
  if (end === 'leaves') leave('cid');
  else fall('cid', 'ann');
  expect(targets()).toEqual(['bob', 'ann', undefined]);
  // A fall also sends `won` and `lost`, which leaving doesn't, so only the news common to both
  // cases is checked.
  const news = heard();
  expect(news).toContainEqual(['ann', 'bob', attacked]);
  expect(news).not.toContainEqual(['ann', 'cid', over]);
});

test('an attacked player may pick the other attacker, and learns nothing when the first one leaves', () => {
  const { attack, leave, heard, targets } = begin();
  attack('bob', 'ann');
  attack('cid', 'ann');
  attack('ann', 'bob');
  expect(targets()).toEqual(['bob', 'ann', 'ann']);
  heard();
  // ann strikes bob by now, so nobody has cid as target and `Duels.leave` finds no one to move on.
  leave('cid');
  expect([targets(), heard()]).toEqual([['bob', 'ann', undefined], []]);
});

test('a fallen player is let go by everybody, and one attacker has won', () => {
  const { attack, fall, heard, targets } = begin();
  attack('bob', 'ann');
  attack('cid', 'ann');
  heard();
  fall('ann', 'bob');
  expect(targets()).toEqual([undefined, undefined, undefined]);
  // bob gets `won` alone: `fall` passes no last opponent for the winner, which keeps `over` from
  // following.
  expect(heard()).toEqual([
    ['bob', 'ann', won],
    ['cid', 'ann', over],
    ['ann', 'bob', lost],
  ]);
});
