import type { PlayerEntry } from '#src/battle/boss/playerFighter';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_FactionBossRoleInfo, Pt_faction_boss_rank } from '#src/proto';

export type BossRow = Tables['cfg_instanceBossSect'];

/** The `type` of a boss's record. */
export const BossState = { closed: 1, open: 2, killed: 3 } as const;

/** The kinds of cheer request. */
export const CheerKind = { show: 1, buy: 2 } as const;

export const monsterIdOf = (row: BossRow): number => row.boss_id[0]?.[0] ?? 0;

export const itemsOfDrop = (dropId = 0): Pair[] => m.st.getDetailAllItems(dropId).map(({ id, num }) => [id, num]);

/**
 * Returns the entry of the player's guild. Right after a login its name is only known from the push of a running fight.
 */
export function ownEntry(list: readonly Pt_faction_boss_rank[]): Pt_faction_boss_rank | undefined {
  const own = m.guild_m.guildName || m.guild_m.factionName;
  return list.find(({ name }) => name === own);
}

export function playerEntry(role: Pt_FactionBossRoleInfo): PlayerEntry {
  const { play_id, nickname, guild, title, hero_id, hero_grade, military_lv, hero_image } = role;
  const { fashion_id, fashion_color, foot_id } = hero_image;
  return {
    play_id,
    nickname,
    guild: Number(guild),
    title,
    hero_id,
    hero_grade,
    gene_lv: 0,
    fashion_id,
    fashion_color,
    foot_id,
    rank: military_lv,
  };
}

export const byDamage = (a: Pt_faction_boss_rank, b: Pt_faction_boss_rank): number => b.hurt - a.hurt;
