/** The tower. The server fights each level when it begins, and pays once the player has watched the fight. */

import { fight, isWon } from '#server/fights/fight';
import { monsterFighters, oneByOne, playerFighters, withBonuses } from '#server/fights/fighters';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { type Pt_WarHeroAtt, type Pt_war_command, TowerMsg } from '#src/proto';
import { onItemUse } from './bag';
import { killExperienceRatio } from './buffs';
import { buyInspire, dailyChallenges, inspireBonuses } from './challenges';
import { potionBonus } from './experienceRate';
import { isBackInTime, tellEnding } from './farewells';
import { isFunctionOpen } from './functions';
import { giveExperience } from './heroes/experience';
import { requireLevels } from './heroes/Hero';
import { privilegesOf } from './vip/grades';

type Level = Tables['cfg_instanceTower'];

/** Rows of cfg_instance, cfg_functionopen and cfg_inspire. */
const [COPY, FUNCTION, INSPIRE] = [1, 381802, 1];
/** Type of the items that grant a challenge. */
const TICKET = 11;
const LAST_LEVEL = 2;

interface Climb {
  level: Level;
  /** Number of challenges that the climb has cost. It multiplies the experience. */
  readonly times: number;
  /** The level at which the climb began, or 0 if none were skipped. */
  readonly jump: number;
  total: number;
  rays: number;
  diamond_inspire: number;
  gold_inspire: number;
  fought?: { readonly report: Pt_war_command; readonly usesRay: boolean } | undefined;
}

const climbOf = keptState('tower.climb', (_: Player): { climb?: Climb | undefined } => ({}));
/** The best level by tier. */
const bestOf = keptState('tower.best', (_: Player) => new Map<number, Level>());
const challenges = dailyChallenges(COPY);

onItemUse(TICKET, (player, _, count) => challenges.grant(player, count));

const levelsOf = ({ game }: Player, tier: number): Level[] =>
  [...game.tables.cfg_instanceTower.rows.values()].filter(({ instance_tier }) => instance_tier === tier);

function gainOf(player: Player, { times }: Pick<Climb, 'times'>, level: Level): number {
  const { game } = player;
  const each = oneByOne(level.afk_monster).map((id) => game.st.getMonster(id)?.monsterexp ?? 0);
  return Math.floor(
    times * each.reduce((sum, exp) => sum + exp, 0) * (1 + potionBonus(player)) * killExperienceRatio(player),
  );
}

/** Returns the climb, and refuses if it is not at this level. */
function climbAt(player: Player, levelId: number): Climb {
  const { climb } = climbOf(player);
  return climb?.level.id === levelId ? climb : refuse(Code.badRequest);
}

// ── Challenges ──

handle(TowerMsg.challenges, (player) => challenges.counts(player));
handle(TowerMsg.boughtChallenges, (player) => challenges.purchases(player));
handle(TowerMsg.buyChallenge, (player) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  return challenges.buy(player);
});

// ── The climb ──

function begin(player: Player, tier: number, wantsMore: boolean): Climb {
  const levels = levelsOf(player, tier);
  const { open_lv } = levels[0] ?? refuse(Code.badRequest);
  if (open_lv) requireLevels(player, open_lv);
  const left = challenges.left(player);
  if (left === 0) refuse(Code.noTriesLeft);
  const times = wantsMore ? Math.min(left, challenges.mostAtOnce(player)) : 1;
  challenges.take(player, times);
  const start = bestOf(player).get(tier)?.jump_lv ?? 1;
  const skipped = levels.filter(({ instance_lv }) => instance_lv < start);
  const total = skipped.reduce((sum, level) => sum + gainOf(player, { times }, level), 0);
  giveExperience(player, total);
  did(player, Deed.tower, times * skipped.length);
  return {
    level: levels[skipped.length]!,
    times,
    jump: skipped.length > 0 ? start : 0,
    total,
    diamond_inspire: 0,
    gold_inspire: 0,
    rays: privilegesOf(player)?.open_light ?? 0,
  };
}

/** Also resumes a climb that was interrupted. */
handle(TowerMsg.start, (player, { instance_tier, is_open_vip_challage }) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  const state = climbOf(player);
  const waiting = state.climb;
  if (waiting?.level.instance_tier !== instance_tier) {
    const climb = begin(player, instance_tier, is_open_vip_challage);
    if (waiting) finish(player, waiting);
    state.climb = climb;
  }
  const { level, times, jump, rays, total, diamond_inspire, gold_inspire } = state.climb!;
  const top_instance_id = bestOf(player).get(instance_tier)?.id ?? 0;
  const inspires = { diamond_inspire, gold_inspire };
  return { instance_id: level.id, jump, sur_winray: rays, total_exp: total, top_instance_id, times, ...inspires };
});

/** A repeated request returns the same fight. A level that would be lost uses up a victory ray, if one is left. */
function fightOut(player: Player, climb: Climb): NonNullable<Climb['fought']> {
  if (climb.fought) return climb.fought;
  const { game } = player;
  const { level } = climb;
  const bonuses = inspireBonuses(player, INSPIRE, climb);
  const team = playerFighters(player).map((fighter) => withBonuses(fighter, bonuses));
  const monsters = monsterFighters(game, oneByOne(level.afk_monster));
  const heroes = [...team, ...monsters];
  const fought = () => fight({ game, mapId: level.map_afk, heroes, maxSeconds: level.challenge_time });
  let report = fought();
  const usesRay = !isWon(report) && climb.rays > 0;
  if (usesRay) {
    climb.rays--;
    // With 1 HP the monsters die from any hit.
    setAttribute(monsters, RoleAttrMap.hp, () => 1);
    report = fought();
  }
  climb.fought = { report, usesRay };
  return climb.fought;
}

function setAttribute(heroes: readonly Pt_WarHeroAtt[], id: number, change: (value: number) => number): void {
  for (const attribute of heroes.flatMap(({ heroatt }) => heroatt.att_list)) {
    if (attribute.att_id === id) attribute.att_value = Math.floor(change(Number(attribute.att_value)));
  }
}

handle(TowerMsg.fightFloor, (player, { instance_id }) => {
  const climb = climbAt(player, instance_id);
  const { report, usesRay } = fightOut(player, climb);
  return { war_command: report, use_winray: usesRay, sur_winray: climb.rays };
});
handle(TowerMsg.fightRewardFloor, (player, { instance_id }) => ({
  war_command: fightOut(player, climbAt(player, instance_id)).report,
}));

/** Gives the level's reward and returns whether it was won. */
function payFor(player: Player, climb: Climb): boolean {
  const { report } = climb.fought ?? refuse(Code.badRequest);
  climb.fought = undefined;
  if (!isWon(report)) return false;
  const { level } = climb;
  const best = bestOf(player);
  if ((best.get(level.instance_tier)?.id ?? 0) < level.id) best.set(level.instance_tier, level);
  const gain = gainOf(player, climb, level);
  climb.total += gain;
  giveExperience(player, gain);
  did(player, Deed.tower, climb.times);
  return true;
}

/** Pays for the level and returns the next one. After a defeat or the tier's last level the climb is over. */
function settle(player: Player, climb: Climb): Level | undefined {
  const { id, lv_type } = climb.level;
  const goesOn = payFor(player, climb) && lv_type !== LAST_LEVEL;
  const next = goesOn ? player.game.tables.cfg_instanceTower.row(id + 1) : undefined;
  if (next) climb.level = next;
  else climbOf(player).climb = undefined;
  return next;
}

/** Climbs on without the player until the climb is over, and tells how far that was. */
function finish(player: Player, climb: Climb): void {
  let reached = climb.level.instance_lv - 1;
  do {
    if (isWon(fightOut(player, climb).report)) reached = climb.level.instance_lv;
  } while (settle(player, climb));
  tellEnding(player, `你离开后，队伍继续攀登变种危楼，到达第${reached}关，共获得${climb.total}经验。`);
}

handle(TowerMsg.settleFloor, (player, { instance_id }) => {
  const climb = climbAt(player, instance_id);
  const { level } = climb;
  const next = settle(player, climb);
  const instance_type = (next ?? level).instance_type ?? 0;
  return { is_over: !next, next_instance_id: next?.id ?? 0, instance_type, total_exp: climb.total };
});

handle(TowerMsg.settleRewardFloor, (player, { instance_id }) => {
  const climb = climbAt(player, instance_id);
  if (climb.level.lv_type !== LAST_LEVEL) refuse(Code.badRequest);
  settle(player, climb);
  return { total_exp: climb.total };
});

/** The inspire takes effect from the next level on. */
handle(TowerMsg.inspire, (player, { inspire_type }) =>
  buyInspire(player, INSPIRE, climbOf(player).climb ?? refuse(Code.badRequest), inspire_type ?? 0),
);

handle(TowerMsg.leave, (player) => {
  climbOf(player).climb = undefined;
});

login.on((player) => {
  const { climb } = climbOf(player);
  if (!climb) return;
  if (!isBackInTime(player)) finish(player, climb);
  else player.push(TowerMsg.resumed, { instance_id: climb.level.id, war_command: fightOut(player, climb).report });
});
