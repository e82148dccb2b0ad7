/** The modes whose fights cost something, and how a player begins them and goes on after a lost connection. */

import { cardRow } from '#server/features/exploration/Run';
import { hasLevels } from '#server/features/heroes/Hero';
import { ownsClass } from '#server/features/heroes/lineUp';
import { isFightCard } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { TRIAL_ENTER_TYPE } from '#src/config/teamTrial';
import {
  ArenaMsg,
  AssistMsg,
  ExpDungeonMsg,
  ExploreMsg,
  GroupArenaMsg,
  GuildBossMsg,
  JungleMsg,
  NeutralBossMsg,
  PersonalBossMsg,
  RatingMsg,
  type Replies,
  SceneMsg,
  TowerMsg,
  TrialMsg,
  WorldBossMsg,
} from '#src/proto';
import { explore } from './moves/expeditions';
import { joinGuild } from './moves/social';
import type { SimulatedPlayer } from './SimulatedPlayer';

type Me = SimulatedPlayer;

/**
 * A caller uses begin first, goOn after the connection was lost, and leave, if there is one, at
 * the end. Only the truthiness of what begin and goOn return counts, so an entry may hand back a
 * reply, a number or a boolean. In resumed, an empty list differs from undefined: it names no
 * push, but does not send the player to the mode's own page.
 */
export interface FightMode {
  /** Row of cfg_instance. */
  readonly copy?: number;
  /** Pays, and begins the fight. Returns something if that has worked. */
  begin(me: Me): unknown;
  /** Does what a page does that still shows the fight, or has entered it again. Returns something if it goes on. */
  goOn(me: Me): unknown;
  /** The pushes that bring a new page back to the fight. Undefined if the player has to open the mode's own page. */
  readonly resumed?: readonly (keyof Replies)[];
  /** Whether the server takes the player out of the fight with the connection, so that a kept page enters it again. */
  readonly isLive?: boolean;
  /** The push with the result, which the player may have seen on another device. */
  readonly ended?: keyof Replies;
  /** Ends what is left of it. */
  leave?(me: Me): unknown;
}

const DIAMONDS = 1;
/**
 * Both numbers go out as the id of the same cheer request: begin buys a cheer, while goOn only
 * looks at how many there are.
 */
const CHEER = { look: 1, buy: 2 };

/** The best row that the player's heroes may enter. */
const best = <Row extends { readonly lvl_limit?: Pair }>(me: Me, rows: readonly Row[]): Row =>
  rows.findLast(({ lvl_limit }) => hasLevels(me.player, lvl_limit ?? [1, 1]))!;

/**
 * The last row whose level limit the heroes meet decides, so the rows have to stand in rising
 * order. A row without open_lv counts as open from [1, 1]. At least one row must fit, or reading
 * the tier throws.
 */
const tierOf = (me: Me): number =>
  me.rows('cfg_instanceTower').findLast(({ open_lv }) => hasLevels(me.player, open_lv ?? [1, 1]))!.instance_tier;
/**
 * Both begin and goOn of the tower start with this request, because its reply names the
 * instance_id that the later requests need.
 */
const climb = (me: Me) => me.ask(TowerMsg.start, { instance_tier: tierOf(me), is_open_vip_challage: false });

const worldBoss = (me: Me) => ({ ser_num: 1, id: best(me, me.rows('cfg_instanceBossWorld')).id });
const neutralBoss = (me: Me) => ({ fuben_id: best(me, me.rows('cfg_instanceBossDps')).id });
/**
 * Here the first row that fits the player's classes is taken, not the last as in best. The choice
 * stays the same between begin and goOn only while the player's classes do.
 */
const personalBoss = (me: Me): number =>
  me.rows('cfg_instanceBossPerson').find(({ classify }) => ownsClass(me.player, classify))!.id;
/**
 * Takes the last row without looking at the heroes' levels, unlike the world, neutral and jungle
 * bosses.
 */
const guildBoss = (me: Me): number => me.rows('cfg_instanceBossSect').at(-1)!.id;

const jungleBoss = (me: Me) => ({ fuben_id: best(me, me.rows('cfg_instanceBossRadiation')).id });
/**
 * The map is that of the first row, whichever boss jungleBoss then picks.
 */
const enterJungle = (me: Me) =>
  me.ask(SceneMsg.enter, { map_id: me.rows('cfg_instanceBossRadiation')[0]!.map_safety_id });

/** Only some of a stage's cards are fights. */
function fightCard(me: Me): { readonly choice_id: number } {
  // Asks for the stage again after each successful explore, since that may have changed the cards.
  // If the stage shows no fight and explore achieves nothing more, the result is choice_id 0
  // rather than an endless loop. A missing reply counts as a stage without cards.
  for (;;) {
    const { choice_info = [] } = me.ask(ExploreMsg.stage, {}) ?? {};
    const card = choice_info.find(({ choice_id }) => isFightCard(cardRow(me.player, choice_id).group));
    if (card || !explore(me)) return { choice_id: card?.choice_id ?? 0 };
  }
}

/**
 * Where begin or goOn joins requests with &&, the first refusal stops the chain and becomes the
 * result, so a fight whose payment failed does not count as begun.
 */
export const fightModes: Readonly<Record<string, FightMode>> = {
  barrier: {
    begin(me) {
      const hid = me.heroes.map(({ id }) => id);
      me.ask(AssistMsg.chooseBarrierHeroes, { hid });
      // The season is asked for while the arguments are built, so that request goes out before the
      // fight itself. The first of the chosen heroes fights.
      return me.ask(AssistMsg.fightBarrier, { instance_id: me.ask(AssistMsg.barrierSeason, {})?.id, hid: hid[0] });
    },
    goOn: (me) => me.ask(AssistMsg.barrierResult, {}),
    resumed: [AssistMsg.barrierBattle],
    leave: (me) => me.ask(AssistMsg.leaveBarrier, {}),
  },
  tower: {
    copy: 1,
    begin(me) {
      const { instance_id } = climb(me) ?? {};
      // The payment comes before the floor's fight, and without it the fight is not requested at
      // all.
      return me.ask(TowerMsg.inspire, { inspire_type: DIAMONDS }) && me.ask(TowerMsg.fightFloor, { instance_id });
    },
    goOn(me) {
      const { instance_id, diamond_inspire } = climb(me)!;
      me.ask(TowerMsg.fightFloor, { instance_id });
      // The value of diamond_inspire comes from the reply to climb, before the floor was fought
      // again. Unless it is exactly 1, the paid inspiration is gone, and the floor is not settled.
      return diamond_inspire === 1 && me.ask(TowerMsg.settleFloor, { instance_id });
    },
    resumed: [TowerMsg.resumed],
    leave: (me) => me.ask(TowerMsg.leave, {}),
  },
  experienceDungeon: {
    copy: 13,
    begin: (me) =>
      me.ask(ExpDungeonMsg.enter, { id: 1, in_num: 1 }) && me.ask(ExpDungeonMsg.inspire, { inspire_type: DIAMONDS }),
    // A total of 0 counts as a fight that does not go on, just like a missing reply.
    goOn: (me) => me.ask(ExpDungeonMsg.finish, { client_exp: 100 })?.total_exp,
    resumed: [],
  },
  personalBoss: {
    copy: 3,
    begin: (me) => me.ask(PersonalBossMsg.challenge, { boss_id: personalBoss(me) }),
    goOn(me) {
      const boss_id = personalBoss(me);
      // The repeated challenge tells how long the fight takes, and the rewards are claimed only
      // after that time. A refused challenge throws here instead of returning something falsy.
      me.wait(me.ask(PersonalBossMsg.challenge, { boss_id })!.war_time);
      return me.ask(PersonalBossMsg.claimRewards, { boss_id });
    },
    resumed: [PersonalBossMsg.resumed],
  },
  worldBoss: {
    copy: 2,
    begin: (me) => me.ask(WorldBossMsg.WdBEntryProto, worldBoss(me)) && me.ask(WorldBossMsg.WBInspireProto, {}),
    // Entering again is not enough: the count of inspirations must be above 0, which shows that
    // the server still knows what begin paid for.
    goOn: (me) =>
      me.ask(WorldBossMsg.WdBEntryProto, worldBoss(me)) && me.ask(WorldBossMsg.WBInspireInfoProto, {})?.inspire,
    resumed: [WorldBossMsg.resumed],
    isLive: true,
    ended: WorldBossMsg.bossDied,
    leave: (me) => me.ask(WorldBossMsg.leave, {}),
  },
  jungle: {
    copy: 7,
    begin(me) {
      // This first visit is given up at once on both levels, the jungle and the scene, so that the
      // entry below is the second.
      enterJungle(me);
      me.ask(JungleMsg.leave, {});
      me.send(SceneMsg.leave, {});
      // Only the second entry costs something.
      return enterJungle(me) && me.ask(JungleMsg.fight, jungleBoss(me)) && me.ask(JungleMsg.inspire, jungleBoss(me));
    },
    // Takes the same way in as begin, but reads the inspirations instead of buying another one.
    goOn: (me) =>
      enterJungle(me) &&
      me.ask(JungleMsg.fight, jungleBoss(me)) &&
      me.ask(JungleMsg.inspireCount, jungleBoss(me))?.inspire,
    resumed: [JungleMsg.resumed],
    isLive: true,
    ended: JungleMsg.bossDied,
    leave(me) {
      me.ask(JungleMsg.leave, {});
      me.send(SceneMsg.leave, {});
    },
  },
  neutralBoss: {
    copy: 10,
    begin: (me) =>
      me.ask(NeutralBossMsg.CS_NEUTRAL_CHALLENGE_BOSS, neutralBoss(me)) &&
      me.ask(NeutralBossMsg.CS_NEUTRAL_CLICK_COPY_INSPIRE, neutralBoss(me)),
    // Asks only for the inspirations and does not challenge again, which would be a new attempt
    // rather than a look at the old one.
    goOn: (me) => me.ask(NeutralBossMsg.CS_NEUTRAL_COPY_INSPIRE, neutralBoss(me))?.inspire,
    resumed: [NeutralBossMsg.resumed],
    isLive: true,
    ended: NeutralBossMsg.SC_NEUTRAL_DISPLAY_DROP_ITEMS,
    leave: (me) => me.ask(NeutralBossMsg.CS_NEUTRAL_BACK_MAINCITY, {}),
  },
  guildBoss: {
    begin(me) {
      // A player without a guild could not join its boss, so this has to come first.
      joinGuild(me);
      const id = guildBoss(me);
      return me.ask(GuildBossMsg.join, { id }) && me.ask(GuildBossMsg.cheer, { id: CHEER.buy, boss_id: id });
    },
    goOn: (me) => me.ask(GuildBossMsg.cheer, { id: CHEER.look, boss_id: guildBoss(me) })?.times,
    resumed: [GuildBossMsg.resumed],
    isLive: true,
    ended: GuildBossMsg.bossDied,
    leave: (me) => me.ask(GuildBossMsg.leave, {}),
  },
  exploration: {
    copy: 16,
    begin: (me) => me.ask(ExploreMsg.takeCard, fightCard(me)),
    // Sends the same request as begin, but counts only a reply with a war_command. Looking for the
    // card may explore further on the way.
    goOn: (me) => me.ask(ExploreMsg.takeCard, fightCard(me))?.war_command,
  },
  teamTrial: {
    copy: 11,
    begin(me) {
      me.ask(TrialMsg.REQ_ENTER_TRIAL, { enter_type: TRIAL_ENTER_TYPE.SIGLE });
      // The gap skips the second entry: of [a, b, c], a and c are fought. Without a reply both are
      // undefined, and so are the pass_ids sent below.
      const [monsters, , boss] = me.ask(TrialMsg.REQ_START_COPY, {})?.msgs ?? [];
      const isFighting = me.ask(TrialMsg.REQ_START_FIGHT, { pass_id: monsters?.id });
      me.ask(TrialMsg.REQ_START_FIGHT, { pass_id: boss?.id });
      me.wait(5);
      // Only the answer to the first fight decides. The boss's answer is ignored, and the wait
      // gives the fights five seconds to run.
      return isFighting;
    },
    goOn: (me) => me.ask(TrialMsg.REQ_START_COPY, {})?.msgs.length,
    resumed: [TrialMsg.ON_RECONECT],
    isLive: true,
    ended: TrialMsg.ON_DROP_PUSH,
    leave: (me) => me.ask(TrialMsg.REQ_EXIT_TRIAL, {}),
  },
  arena: {
    copy: 101,
    begin(me) {
      me.ask(ArenaMsg.REQ_START_PP, { multi_flag: false });
      // The fight is asked for only four seconds after the start.
      me.wait(4);
      return me.ask(ArenaMsg.REQ_FIGHT_COMMAND, {});
    },
    goOn: (me) => me.ask(ArenaMsg.REQ_FIGHT_RESULT, {}),
    resumed: [ArenaMsg.resumeFight],
    leave: (me) => me.ask(ArenaMsg.REQ_EXIT_ARENA, {}),
  },
  groupPvp: {
    copy: 18,
    begin(me) {
      me.ask(GroupArenaMsg.match, {});
      // The match reply says nothing about an opponent. The fight has begun only when the battle
      // is pushed, within 60 seconds at most.
      return me.waitForPush([GroupArenaMsg.battle], 60);
    },
    goOn: (me) => me.waitForPush([GroupArenaMsg.result], 1000),
    resumed: [GroupArenaMsg.battle],
    ended: GroupArenaMsg.result,
  },
  rating: {
    copy: 19,
    // Goes through the ranking from the bottom up, leaves out the player's own row and stops at
    // the first challenge that the server accepts. If the list is empty or missing, or everybody
    // refuses, the result is falsy.
    begin: (me) =>
      me
        .ask(RatingMsg.list, {})
        ?.rank_list.toReversed()
        .some(({ role_id, self }) => !self && me.ask(RatingMsg.challenge, { def_role_id: role_id })),
    // The page already knows the result.
    goOn: () => true,
    resumed: [],
  },
};
