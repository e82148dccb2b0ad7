/*
 * Plays boss fights and team copies with three developed players on one test server, and checks
 * that the three clients are shown the same state. A shared setup supplies the server, the clients
 * and a step that lets one second pass. After each step the checks read the pushes that have piled
 * up in each client's list. Two tables say how to play each boss mode and each team copy, and the
 * tests walk through them with one company. Because old pushes stay in the lists, these are
 * emptied before a new fight, or its end would seem to have come already.
 */
import { remove } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { startTestServer, type TestClient } from '#server/testServer';
import { TRIAL_ENTER_TYPE, TRIAL_PASS_FIGHT_STATE } from '#src/config/teamTrial';
import {
  FriendMsg,
  GroupArenaMsg,
  GuildBossMsg,
  GuildMsg,
  type Id,
  JungleMsg,
  NeutralBossMsg,
  type Replies,
  SceneMsg,
  TeamMsg,
  TrialMsg,
  WorldBossMsg,
} from '#src/proto';
import { hasLevels } from './heroes/Hero';
import { targetsOf } from './teams/Team';

/**
 * Read once and shared by both servers and by the table check below. The setup needs gm commands
 * for developing its players.
 */
const pack = { ...readContent('public'), allowsGm: true };
const CITY = 401001;
const IN_PLACE = 2;
const IS_ATTACKED = 1;
/** The longest fight in seconds. */
const PATIENCE = 900;

/** Three developed players on a server with all its bots. */
async function start() {
  const server = await startTestServer({}, pack);
  // The same order as the clients below, so that players[i] belongs to clients[i]. The attacks in
  // the boss test pick their victims by this index.
  const names = ['ann', 'bob', 'cid'];
  // Spreads evenly, so that the bots do everything that they may.
  let chance = 0;
  // Replaces chance by a fixed sequence that starts anew with each server: 0.618034, 0.236068,
  // 0.854102 and so on, always below 1.
  vi.spyOn(server.game, 'random').mockImplementation(() => {
    chance = (chance + 0.618034) % 1;
    return chance;
  });
  const clients = [await server.enter('ann'), await server.enter('bob'), await server.enter('cid')] as const;
  for (const client of clients) await client.gm('develop');
  const world = server.game.worlds.get(1)!;
  return {
    server,
    world,
    clients,
    players: names.map((name) => world.playerByName(name)!),
    /** Lets a second pass. By then all clients have what was sent. */
    async pass(): Promise<void> {
      // The clock counts milliseconds. It has to move first, so that whatever runs in this second
      // already sees the new time.
      server.clock.now += 1000;
      passSecond(server.game);
      // The reply travels behind the pushes sent earlier on the same connection, so once it is
      // here, they are too. The content of the reply does not matter.
      for (const client of clients) await client.ask(FriendMsg.blocked, {});
    },
  };
}
type Company = Awaited<ReturnType<typeof start>>;

/** Removes the pushes that have arrived with this id, and returns whether there were any. */
function takeAll(client: TestClient, wanted: keyof Replies): boolean {
  // Pushes carry request id 0, so replies with the same message id stay in the list. The list is
  // changed in place, which means that a second call finds only what has arrived since.
  return remove(client.received, ({ id, requestId }) => id === wanted && requestId === 0).length > 0;
}

/** Returns the latest push that has already arrived. */
function last<Id extends keyof Replies>(client: TestClient, wanted: Id): Replies[Id] | undefined {
  // Unlike takeAll, this leaves the push in the list, so a later call may return the same one
  // again.
  const found = client.received.findLast(({ id, requestId }) => id === wanted && requestId === 0);
  return found?.body as Replies[Id] | undefined;
}

type DuelNews = WorldBossMsg.WBSufferPKOrEndProto | JungleMsg.duelChanged;

/**
 * Lets one test drive modes with different messages. The numbers that requests resolve to are
 * result codes, with 1 for success.
 */
interface BossMode {
  enter(client: TestClient, company: Company): Promise<number | undefined>;
  /** What every player must see alike. */
  seenBy(client: TestClient): { readonly hp: number; readonly teams: Readonly<Record<string, number>> } | undefined;
  /**
   * The push that tells a client that the fight is over. The test waits until each client has it.
   */
  readonly died: keyof Replies;
  /** Only where players may attack each other. */
  readonly duel?: {
    attack(client: TestClient, pk_play_id: Id): Promise<number | undefined>;
    readonly news: DuelNews;
    readonly death: keyof Replies;
    revive(client: TestClient): Promise<number | undefined>;
  };
  leave(client: TestClient): Promise<unknown>;
}

/**
 * Keeps the order of the table, on which strongestOf relies when it takes the last match.
 */
const rowsOf = <Name extends keyof Tables>({ server }: Company, name: Name): Tables[Name][] =>
  [...server.game.tables[name].rows.values()] as Tables[Name][];

/** Returns the last boss that lets the players in. */
const strongestOf = <Name extends 'cfg_instanceBossWorld' | 'cfg_instanceBossRadiation' | 'cfg_instanceBossDps'>(
  company: Company,
  name: Name,
) => rowsOf(company, name).findLast(({ lvl_limit }) => !lvl_limit || hasLevels(company.players[0]!, lvl_limit))!;

/**
 * Keyed by name, so two clients that list the same players in a different order still compare as
 * equal.
 */
const healthOf = (players: readonly { readonly nickname: string; readonly role_now_hp: number }[]) =>
  Object.fromEntries(players.map(({ nickname, role_now_hp }) => [nickname, role_now_hp]));

/** By their table. */
const bossModes: Readonly<Record<string, BossMode | 'alone'>> = {
  cfg_instanceBossPerson: 'alone',
  cfg_instanceBossWorld: {
    enter: (client, company) =>
      client.try(WorldBossMsg.WdBEntryProto, { ser_num: 1, id: strongestOf(company, 'cfg_instanceBossWorld').id }),
    seenBy(client) {
      const push = last(client, WorldBossMsg.WBWarAdProto);
      if (!push) return undefined;
      // The owner comes apart from the other participants and may be missing, so both are merged
      // into one record.
      const { bel_role_info: owner, com_role_info } = push;
      return { hp: push.boss_info.now_hp, teams: healthOf([...com_role_info, ...(owner ? [owner] : [])]) };
    },
    died: WorldBossMsg.bossDied,
    duel: {
      attack: (client, pk_play_id) => client.try(WorldBossMsg.WBDoPKProto, { ser_num: 3, id: 1, pk_play_id }),
      news: WorldBossMsg.WBSufferPKOrEndProto,
      death: WorldBossMsg.WBDeadProto,
      revive: (client) => client.try(WorldBossMsg.revive, { ser_num: 1, fuben_id: 1, relife_type: IN_PLACE }),
    },
    leave: (client) => client.ask(WorldBossMsg.leave, { id: 0 }),
  },
  cfg_instanceBossRadiation: {
    async enter(client, company) {
      const { id, map_safety_id } = strongestOf(company, 'cfg_instanceBossRadiation');
      // This fight is entered from its own map, so the player first leaves the present scene. No
      // reply is awaited, as the next request follows on the same connection.
      client.send(SceneMsg.leave, {});
      await client.ask(SceneMsg.enter, { map_id: map_safety_id });
      return client.try(JungleMsg.fight, { fuben_id: id });
    },
    seenBy(client) {
      const push = last(client, JungleMsg.fightState);
      if (!push) return undefined;
      const { bel_role_info: owner, com_role_info } = push;
      return { hp: push.boss_info.now_hp, teams: healthOf([...com_role_info, ...(owner ? [owner] : [])]) };
    },
    died: JungleMsg.bossDied,
    duel: {
      attack: (client, pk_play_id) => client.try(JungleMsg.attackPlayer, { fuben_id: 1, pk_play_id }),
      news: JungleMsg.duelChanged,
      death: JungleMsg.playerDied,
      revive: (client) => client.try(JungleMsg.revive, { fuben_id: 1, relife_type: IN_PLACE }),
    },
    leave: (client) => client.ask(JungleMsg.leave, {}),
  },
  cfg_instanceBossDps: {
    enter: (client, company) =>
      client.try(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, {
        fuben_id: strongestOf(company, 'cfg_instanceBossDps').id,
        is_open_vip_challage: false,
      }),
    // Here the teams' numbers are the damage they have dealt, not the health they have left. That
    // does no harm, since without a duel fightOn never computes losses from them.
    seenBy(client) {
      const push = last(client, NeutralBossMsg.SC_NEUTRAL_SECOND_RADIO);
      return (
        push && {
          hp: push.boss_info.now_hp,
          teams: Object.fromEntries(push.hurt_sort.map(({ nickname, hurt }) => [nickname, hurt])),
        }
      );
    },
    died: NeutralBossMsg.SC_NEUTRAL_DISPLAY_DROP_ITEMS,
    leave: (client) => client.ask(NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY, { fuben_id: 0 }),
  },
  cfg_instanceBossSect: {
    async enter(client, company) {
      // The result is not checked. If the player ends up without access to the boss, the join
      // below reports it.
      await client.try(GuildMsg.CS_GUILD_ONE_APPLY, {});
      const { id } = rowsOf(company, 'cfg_instanceBossSect')[0]!;
      return client.try(GuildBossMsg.join, { id });
    },
    seenBy(client) {
      // Without a push, or with an empty list, there is no boss and the result is undefined.
      const [boss] = last(client, GuildBossMsg.list)?.list ?? [];
      return boss && { hp: boss.boss_hp, teams: Object.fromEntries(boss.list.map(({ name, hurt }) => [name, hurt])) };
    },
    died: GuildBossMsg.bossDied,
    leave: (client) => client.ask(GuildBossMsg.leave, {}),
  },
};

// Fails when the content gains a boss table with rows that bossModes does not mention. A mode for
// single players needs its entry 'alone' too, although the fights skip it.
test('every boss mode is played together here', () => {
  const tables = Object.entries(pack.tables).flatMap(([name, { rows }]) =>
    name.startsWith('cfg_instanceBoss') && rows.size > 0 ? name : [],
  );
  // The trial's bosses belong to a team's copy.
  const others = ['cfg_instanceBossTrials', 'cfg_instanceBossTrialspass'];
  expect(tables.filter((name) => !others.includes(name) && !bossModes[name])).toEqual([]);
});

/** Lets a second of a shared fight pass, and checks that everybody sees the same and strikes back when attacked. */
async function fightOn(name: string, mode: BossMode, { clients, pass }: Company): Promise<void> {
  const before = mode.seenBy(clients[0]);
  await pass();
  // The methods are passed on without their object, so no seenBy may use `this`.
  const [now, ...others] = clients.map(mode.seenBy);
  for (const other of others) expect(other, `${name}: everybody sees the same`).toEqual(now);
  const { duel } = mode;
  // Losses can be compared only between two snapshots, and only if the boss has lost or gained
  // health in this second.
  if (!duel || !before || !now || before.hp === now.hp) return;
  const lossOf = (one: string) => (before.teams[one] ?? 0) - (now.teams[one] ?? 0);
  // The smallest loss among those with health left in both snapshots stands for the boss's own
  // blow. If three players lose 120, 120 and 300, it is 120, and the third must have been hit by
  // someone else as well.
  const blow = Math.min(
    ...Object.keys(now.teams)
      .filter((one) => before.teams[one] && now.teams[one])
      .map(lossOf),
  );
  for (const client of clients) {
    // The news names the opponent. Whoever is attacked strikes back, so that opponent must have
    // lost more than the boss's blow alone.
    const { flag, nickname = '' } = last(client, duel.news) ?? {};
    if (flag === IS_ATTACKED && before.teams[nickname])
      expect(lossOf(nickname), `${name}: ${nickname} is hit by more than the boss`).toBeGreaterThan(blow);
    // Taking the push out of the list makes one death lead to one revival. If it stayed, the next
    // second would ask for another.
    if (takeAll(client, duel.death)) expect(await duel.revive(client), `${name}: revival`).toBe(1);
  }
}

test('three players and bots fight each shared boss to its end: all see the same, and attacks are answered', async () => {
  const company = await start();
  const { clients, players } = company;
  const [ann, bob, cid] = clients;
  for (const [name, mode] of Object.entries(bossModes)) {
    if (mode === 'alone') continue;
    for (const client of clients) {
      client.received.length = 0;
      // A reply without a result counts as success.
      expect((await mode.enter(client, company)) ?? 1, `${name}: enter`).toBe(1);
    }
    // Lets a first second pass before anybody attacks, so that the clients have a state to compare
    // with.
    await fightOn(name, mode, company);
    // Attackers are clients and victims are indexes into players: bob and cid attack ann, ann
    // attacks bob, and bob attacks cid. In modes without duels, four more seconds simply pass.
    for (const [attacker, victim] of [
      [bob, 0],
      [cid, 0],
      [ann, 1],
      [bob, 2],
    ] as const) {
      if (mode.duel) {
        expect(await mode.duel.attack(attacker, players[victim]!.id), `${name}: attack`).toBe(1);
        // Who has picked an opponent no longer strikes back at an earlier attacker.
        takeAll(attacker, mode.duel.news);
      }
      await fightOn(name, mode, company);
    }
    const hasEnded = (client: TestClient) => last(client, mode.died) !== undefined;
    for (let seconds = 0; seconds < PATIENCE && !clients.every(hasEnded); seconds++) await fightOn(name, mode, company);
    // The loop above also ends when patience runs out, so this tells a finished fight from one
    // that got stuck.
    expect(clients.map(hasEnded), `${name}: the end`).toEqual([true, true, true]);
    for (const client of clients) {
      // Everybody returns to the city, so that the next mode starts from the same place.
      await mode.leave(client);
      client.send(SceneMsg.leave, {});
      expect(await client.try(SceneMsg.enter, { map_id: CITY }), `${name}: back in the city`).toBe(1);
    }
  }
});

/** Plays a team's copy to its end, by its row of cfg_instance. All requests are made by each member. */
const teamCopies: Readonly<Record<number, (company: Company) => Promise<void>>> = {
  async 11({ clients, pass }) {
    const layers: number[] = [];
    for (const client of clients) {
      const { res, layer_id } = await client.ask(TrialMsg.REQ_ENTER_TRIAL, { enter_type: TRIAL_ENTER_TYPE.TEAM });
      expect(res.result).toBe(1);
      layers.push(layer_id);
    }
    // Each round plays one layer and takes the next one from the drop push. An id of 0 ends the
    // copy.
    for (let layer = layers[0]!; layer > 0; ) {
      for (const client of clients) {
        // Otherwise the drop push of the previous layer would end this one at once.
        client.received.length = 0;
        await client.ask(TrialMsg.REQ_START_COPY, {});
      }
      const ends = () => clients.map((client) => last(client, TrialMsg.ON_DROP_PUSH));
      for (let seconds = 0; seconds < PATIENCE && ends().some((end) => !end); seconds++) {
        await pass();
        const shown = clients.map((client) => last(client, TrialMsg.REQ_START_COPY));
        for (const other of shown) expect(other).toEqual(shown[0]);
        for (const [place, client] of clients.entries()) {
          const open = shown[0]?.msgs.filter(({ state }) => state !== TRIAL_PASS_FIGHT_STATE.END) ?? [];
          // Spreads the members over the open passes. With two open, places 0, 1 and 2 get the
          // first, the second and the first again. With none open the index is NaN and there is no
          // goal.
          const goal = open[place % open.length];
          // A new attempt is made only every 15 seconds, at 0, 15, 30 and so on.
          if (!goal || seconds % 15 > 0) continue;
          await client.try(TrialMsg.REQ_START_FIGHT, { pass_id: goal.id });
          client.send(TrialMsg.NOTIFY_KILL_MONSTER, { pass_id: goal.id, mid: Array<number>(99).fill(1) });
        }
      }
      const next = ends().map((end) => end?.next_layer_id);
      expect(new Set(next).size, `the same way on from layer ${layer}`).toBe(1);
      layer = next[0]!;
    }
  },
  async 18({ clients, pass, players }) {
    const results = () => clients.map((client) => last(client, GroupArenaMsg.result));
    for (let seconds = 0; seconds < PATIENCE && results().some((result) => !result); seconds++) {
      await pass();
      const battles = clients.map((client) => last(client, GroupArenaMsg.battle));
      for (const other of battles) expect(other).toEqual(battles[0]);
      const seq = battles[0]?.seq;
      for (const client of clients) {
        // Before the first battle push there is no seq, and the members set their order instead.
        // Refusals are ignored, because all three send the same request.
        if (seq) await client.try(GroupArenaMsg.nextBattle, { seq });
        else await client.try(GroupArenaMsg.setOrder, { role_id: players.map(({ id }) => id) });
      }
    }
    // Victory and defeat are both accepted, as long as the three agree and the score is above 0.
    expect(new Set(results().map((result) => `${result?.success} ${result?.get_score}`)).size).toBe(1);
    expect(results()[0]?.get_score).toBeGreaterThan(0);
  },
};

test('a team of three plays every copy for teams to its end', async () => {
  const company = await start();
  const { clients, world, pass } = company;
  const [ann, ...mates] = clients;
  // The server names the copies, so a new target without an entry in teamCopies makes this test
  // fail.
  for (const instance_id of targetsOf(world)) {
    expect(await ann.try(TeamMsg.create, { instance_id })).toBe(1);
    const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
    await ann.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 0 });
    for (const mate of mates) expect(await mate.try(TeamMsg.apply, { t_id })).toBe(1);
    // Removes what the previous copy left behind, such as an old end of a ready check.
    for (const client of clients) client.received.length = 0;
    expect(await ann.try(TeamMsg.startReadyCheck, {})).toBe(1);
    for (const mate of mates) expect(await mate.try(TeamMsg.answerReadyCheck, { is_sure: 1 })).toBe(1);
    await pass();
    for (const client of clients) expect(last(client, TeamMsg.readyCheckEnded)?.res?.result ?? 1).toBe(1);
    await teamCopies[instance_id]!(company);
    // Only then can ann found the team for the next copy.
    for (const client of clients) expect(await client.try(TeamMsg.leave, {}), 'everybody can leave').toBe(1);
  }
});
