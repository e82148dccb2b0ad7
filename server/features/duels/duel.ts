import { fightingHeroes, positionOf } from '#server/features/heroes/lineUp';
import { heroImage } from '#server/features/heroImage';
import { looksOf } from '#server/features/scene';
import { fight, isWon, secondsOf } from '#server/fights/fight';
import { playerFighters } from '#server/fights/fighters';
import type { Player } from '#server/game/Player';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import type { Draft, Pt_fighter_data, Pt_WarHeroAtt, Pt_war_command } from '#src/proto';

export enum Outcome {
  lost,
  won,
  /** Time ran out. */
  draw,
}

/** As the first player sees it. */
export const outcomeNames = { [Outcome.won]: '获胜', [Outcome.draw]: '战平', [Outcome.lost]: '落败' };

export interface Duel {
  readonly report: Pt_war_command;
  readonly outcome: Outcome;
}

const MOST_SECONDS = 55;
/** Attack multiplier in duels, since player teams would otherwise last too long. */
const FIERCENESS = 1.7;
/** The rules work the attack out again from base and growth whenever a state changes its rate. */
const ATTACK_PARTS: readonly number[] = [att.attack, att.base_attack, att.grow_attack];

/** Fights another player's team. That player need not be online. */
export function duel(player: Player, rival: Player, copyId: number): Duel {
  const { game } = player;
  const mapId = game.tables.cfg_instance.row(copyId)?.map_id ?? 0;
  const heroes = [...playerFighters(player), ...playerFighters(rival, 2)].map(fiercer);
  const report = fight({ game, mapId, heroes, maxSeconds: MOST_SECONDS });
  if (isWon(report)) return { report, outcome: Outcome.won };
  return { report, outcome: secondsOf(report) < MOST_SECONDS ? Outcome.lost : Outcome.draw };
}

function fiercer(hero: Pt_WarHeroAtt): Pt_WarHeroAtt {
  const att_list = hero.heroatt.att_list.map(({ att_id, att_value }) => ({
    att_id,
    att_value: ATTACK_PARTS.includes(att_id) ? Math.floor(att_value * FIERCENESS) : att_value,
  }));
  return { ...hero, heroatt: { ...hero.heroatt, att_list } };
}

/** A team as its opponents see it, the leader first. */
export function lookOf(player: Player): Draft<Pt_fighter_data>[] {
  const { title_id = 0, military_lv = 1 } = looksOf(player);
  return fightingHeroes(player).map((hero) => ({
    hid: hero.id,
    class_id: hero.classId,
    hlv: positionOf(player, hero).level,
    h_name: hero.name,
    title_id,
    military_lv,
    hero_image: heroImage(player, hero),
  }));
}
