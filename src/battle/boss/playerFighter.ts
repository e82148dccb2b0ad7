/*
 * Turns another player into a fighter configuration for boss fights, in two steps. entryOf reduces
 * a pushed player record to a flat entry built on one of its heroes, and playerFighter combines
 * such an entry with the cfg_hero row of its class. Both give undefined instead of a partial
 * result, so a caller has to check after either step.
 */
import type { Id, Pt_RoleBaseInfo, Pt_RoleRadInfo, Pt_TeamRoleInfo } from '#src/proto';
import { titlePathOf } from '../fighterConfigs';
import type { FighterConfig } from '../rules/FighterConfig';

/** Another player, as the boss modes describe them. */
export interface PlayerEntry {
  readonly play_id: Id;
  readonly nickname: string;
  readonly guild?: number;
  readonly title?: number;
  /** Class of the player's leader. */
  readonly hero_id: number;
  readonly hero_grade: number;
  readonly gene_lv?: number;
  readonly fashion_id?: number;
  readonly fashion_color?: number;
  /**
   * entryOf fills this from the record's military_lv.
   */
  readonly rank?: number;
  readonly foot_id?: number;
}

/** A player record in the pushes of a boss fight. */
export type PlayerRecord = Pt_RoleBaseInfo | Pt_RoleRadInfo | Pt_TeamRoleInfo;

const MOVE_SPEED = 10;
const UNKNOWN_HP = 1000;

/** Returns undefined for an unknown class. */
export function playerFighter(player: PlayerEntry, maxHp = UNKNOWN_HP): FighterConfig | undefined {
  // Mind the two ids: play_id becomes the fighter's heroId, while hero_id selects the table row
  // and becomes clasId.
  const { play_id, hero_id, hero_grade, gene_lv = 0 } = player;
  const row = m.st.table.cfg_hero.row(hero_id);
  if (!row) return undefined;
  // The default covers a row without a skill list, which then yields an empty array.
  const entriesOf = (ids: readonly number[] = []) => ids.map((id) => ({ cfg_skill_id: id, lvl: 1, extra_hurt: 0 }));
  return {
    isLeader: true,
    heroId: play_id,
    heroName: player.nickname,
    title: titlePathOf(player.title),
    clasId: hero_id,
    lvl: hero_grade,
    campType: 1,
    orgName: '',
    fightPower: 0,
    move_speed: MOVE_SPEED,
    attObj: { hp: maxHp, move_speed: MOVE_SPEED },
    skill_items: entriesOf(row.skill_initi),
    p_skill_items: entriesOf(row.skill_passive),
    geneUnlockId: m.gene_m.getGeneUnlockID(hero_id, gene_lv),
    petId: 0,
    fashionId: player.fashion_id,
    fashionColor: player.fashion_color,
    rank: player.rank ?? 0,
    footId: player.foot_id,
  };
}

/** Builds the entry from the team's leader, who represents the player. */
export function entryOf(player: PlayerRecord): PlayerEntry | undefined {
  const { play_id, nickname, guild, title, military_lv: rank } = player;
  // The leader is the hero whose index is 1, wherever it stands in the list.
  const leader = player.hero_info_list.find(({ index }) => index === 1);
  if (!leader) {
    ELog.e(`这个玩家没有英雄~~~~！！！！！play_id:${play_id}`);
    return undefined;
  }
  const { hero_id, hero_grade, hero_image } = leader;
  // A leader without hero_image leaves the three appearance values undefined.
  const { fashion_id, fashion_color, foot_id } = hero_image ?? {};
  return { play_id, nickname, guild, title, hero_id, hero_grade, gene_lv: 0, fashion_id, fashion_color, foot_id, rank };
}
