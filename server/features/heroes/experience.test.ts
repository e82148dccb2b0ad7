/*
 * Plays through the ways to earn experience with a simulated player and checks the pool against
 * them. The table of sources drives both tests, and its entries run in order on one player, so a
 * later entry can build on what an earlier one left behind. The first test compares each gain with
 * the figure the client is told, and scans the feature code so that new callers can't be missed.
 * The second compares a boosted career with a plain one.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { growthItems } from '#content/features/growthGoods';
import { bagOf, giveItems } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { sendMail } from '#server/features/mails';
import { earningsOf } from '#server/features/stageProgress';
import { readContent } from '#server/game/content';
import { passSecond } from '#server/game/moments';
import { Career } from '#server/simulation/Career';
import { joinGuild } from '#server/simulation/moves/social';
import type { SimulatedPlayer } from '#server/simulation/SimulatedPlayer';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { stageAfter } from '#src/config/lair';
import {
  BagMsg,
  EquipMsg,
  ExpDungeonMsg,
  GuildCampMsg,
  LairMsg,
  MailMsg,
  QuickBattleMsg,
  SceneMsg,
  StageMsg,
  TeamLevelMsg,
  TowerMsg,
} from '#src/proto';
import { experienceOf, giveExperience } from './experience';
import { highestLevel } from './Hero';

/**
 * A relative path, so the tests have to run from the directory that contains `server`.
 */
const FEATURES = 'server/features';
const HOUR = 3600;

/** Earns experience in one way, and returns how much the client is told. */
type Source = (me: SimulatedPlayer) => number | undefined;

/**
 * Both tower sources share this entry. The second one runs after the first has climbed, so by then
 * there are levels below the best one.
 */
const enterTower = (me: SimulatedPlayer) => me.ask(TowerMsg.start, { instance_tier: 1, is_open_vip_challage: false });

/** By file, at least one source for each call of `giveExperience`. */
const sources: Record<string, readonly Source[]> = {
  'bag/using.ts': [
    (me) => {
      const potion = me.rows('cfg_item').find(({ add_exp }) => add_exp)!;
      giveItems(me.player, [[potion.id, 3]]);
      const { id } = bagOf(me.player).all.find(({ kind }) => kind === potion.id)!;
      me.ask(BagMsg.UseGoodsProto, { id, use_num: 3 });
      // The expected figure is worked out with `earningsOf`, not read from a reply. With an
      // `add_exp` of 10, three potions stand for 3 * 60 * 10 = 1800.
      return earningsOf(me.player, 3 * 60 * potion.add_exp!).exp;
    },
  ],
  'experienceDungeon.ts': [
    (me) => {
      const { id } = me.rows('cfg_instanceBrushMonster')[0]!;
      me.tap(ExpDungeonMsg.enter, { id, in_num: 1 }, 30);
      // The next source counts on the same 5000 that is sent here as `client_exp`, so it has to
      // stay behind this one.
      return me.ask(ExpDungeonMsg.finish, { client_exp: 5000 })?.total_exp;
    },
    (me) => (me.ask(ExpDungeonMsg.buyExtraExp, {}) ? 5000 : 0),
  ],
  'guild/feast.ts': [
    (me) => {
      joinGuild(me);
      me.ask(SceneMsg.enter, { map_id: GUILD_CAMP_MAP });
      me.wait(100);
      return me.ask(GuildCampMsg.ownState, {})?.info_list[0]?.gain_exp;
    },
  ],
  'hangUp.ts': [
    (me) => {
      me.stayAway(HOUR);
      // Read before collecting, so that the figure is the one shown ahead of the payout.
      const shown = me.ask(StageMsg.hangUpAward, {})?.arward_exp;
      me.ask(StageMsg.collectHangUp, {});
      return shown;
    },
  ],
  'lair.ts': [
    (me) => {
      const { top_instance_id } = me.ask(LairMsg.progress, {})!;
      me.ask(LairMsg.enter, { instance_tier: stageAfter(top_instance_id) });
      me.ask(LairMsg.fight, {});
      return me.ask(LairMsg.claimReward, {})?.total_exp;
    },
    (me) => me.ask(LairMsg.sweep, {})?.total_exp,
  ],
  'mails.ts': [
    (me) => {
      sendMail(me.player, { title: [''], content: [''], exp: 5000 });
      // The mail just sent is taken from the end of the list. The default keeps an empty list from
      // throwing: the id is then 0.
      const [{ id: mail_id } = { id: 0 }] = me.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})!.mail_list.slice(-1);
      const shown = me.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id })?.exp;
      me.ask(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id });
      return shown;
    },
  ],
  'quickBattle.ts': [(me) => me.ask(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {})?.rapid_award?.exp],
  'tasks/awards.ts': [
    (me) => {
      const task = me.rows('cfg_mission').find(({ mis_line, award_exp }) => mis_line === 2 && award_exp)!;
      me.ask(TeamLevelMsg.info, {});
      me.ask(TeamLevelMsg.claimReward, { task_id: task.mis_id });
      return task.award_exp;
    },
  ],
  'tower.ts': [
    (me) => {
      // A missing reply leaves `instance_id` at 0, which skips the loop and returns 0.
      let { instance_id = 0, total_exp = 0 } = enterTower(me) ?? {};
      while (instance_id) {
        me.ask(TowerMsg.fightFloor, { instance_id });
        const { next_instance_id = 0, total_exp: total = 0 } = me.ask(TowerMsg.settleFloor, { instance_id }) ?? {};
        // The total is replaced, not summed, so the last settled floor decides the result. A
        // missing next floor becomes 0 and ends the climb.
        [instance_id, total_exp] = [next_instance_id, total];
      }
      return total_exp;
    },
    // The levels below the best one are paid at the entry.
    (me) => enterTower(me)?.total_exp,
  ],
};

/** Returns how often each file calls `giveExperience`. GM commands are left out. */
function callsByFile(): Record<string, number> {
  // The lookbehind takes `tower.ts` but not `tower.test.ts`. The file that declares
  // `giveExperience` is left out because its declaration would match as a call.
  const files = readdirSync(FEATURES, { recursive: true, encoding: 'utf8' }).filter(
    (file) => /(?<!\.test)\.ts$/.test(file) && !file.startsWith('gm/') && file !== 'heroes/experience.ts',
  );
  const counts = files.map((file) => {
    const code = readFileSync(`${FEATURES}/${file}`, 'utf8');
    // The bracket in the pattern keeps import lines from counting.
    return [file, code.match(/\bgiveExperience\(/g)?.length ?? 0] as const;
  });
  return Object.fromEntries(counts.filter(([, count]) => count > 0));
}

test('a nearly full pool takes all the experience that the player is told to have earned', () => {
  for (const [file, calls] of Object.entries(callsByFile())) {
    // A file without an entry counts as 0 sources, so a new call of `giveExperience` fails here
    // until the table covers it.
    expect(sources[file]?.length ?? 0, `sources in this test for ${file}`).toBeGreaterThanOrEqual(calls);
  }

  const { me } = new Career(readContent('public'), 1);
  develop(me.player);
  // Needs a developed player below the highest level, since no limit exists there.
  const limit = me.game.st.GetRoleRankLimit(highestLevel(me.player))!;
  for (const [file, list] of Object.entries(sources)) {
    for (const [index, earn] of list.entries()) {
      const before = limit - 1;
      // Puts the pool one point below its limit, whatever the previous source left. With a limit
      // of 1000, a source that pays 500 ends at 1499, and the next round gives 999 - 1499 = -500.
      // If payouts were cut at the limit, the gain would be 1 instead of 500.
      giveExperience(me.player, before - experienceOf(me.player));
      const told = earn(me) ?? 0;
      // Without this, a source that was refused would pass by comparing 0 with 0.
      expect(told, `${file}, source ${index}`).toBeGreaterThan(0);
      expect(experienceOf(me.player) - before, `${file}, source ${index}`).toBe(told);
    }
  }
});

/** The sources that pay by minutes in the field, and those that pay for killed monsters. */
const minutes: readonly string[] = ['hangUp.ts', 'quickBattle.ts'];
const kills: readonly string[] = ['lair.ts', 'tower.ts'];

function wearOwl(me: SimulatedPlayer): void {
  giveItems(me.player, [[growthItems.owl, 1]]);
  const { id: eid } = bagOf(me.player).all.find(({ kind }) => kind === growthItems.owl)!;
  me.ask(EquipMsg.WearEquipProto, { hid: me.heroes[0]!.id, eid });
}

/** Lets the world have seen a hero of the highest level. */
function fallBehind({ heroes: [leader], game }: SimulatedPlayer): void {
  const { level } = leader!;
  // Set directly, without `raiseLevel`, so the leader's rise sends no messages and counts as no
  // deed. The second must pass before the old level returns, or the world would never see the high
  // one.
  leader!.level = game.tables.cfg_herolvl.rows.size;
  passSecond(game);
  leader!.level = level;
}

test.each([
  { boost: wearOwl, ratio: 1.5, files: minutes },
  { boost: fallBehind, ratio: 2, files: [...minutes, ...kills] },
])('each way to earn experience has the bonuses that the pages promise: $boost.name', ({ boost, ratio, files }) => {
  // Both runs start from a new career with the same arguments, so they differ only in the boost.
  // It is applied before the hour away, so that this hour counts with it.
  const earn = (prepare?: typeof boost) => {
    const { me } = new Career(readContent('public'), 1);
    develop(me.player);
    prepare?.(me);
    me.stayAway(HOUR);
    return Object.entries(sources).flatMap(([file, list]) =>
      list.map((source) => {
        // Measured at the pool, because the return value of a source is only what the client is
        // told.
        const before = experienceOf(me.player);
        source(me);
        return { file, exp: experienceOf(me.player) - before };
      }),
    );
  };
  const usual = earn();
  // Both lists come from the same table in the same order, so the index pairs them. One decimal
  // absorbs rounding: 1501 / 1000 becomes 1.5. A usual gain of 0 gives no finite ratio and fails.
  const ratios = earn(boost).map(({ file, exp }, index) => [file, Number((exp / usual[index]!.exp).toFixed(1))]);
  expect(ratios).toEqual(usual.map(({ file }) => [file, files.includes(file) ? ratio : 1]));
});
