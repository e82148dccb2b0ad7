import type { PlayerEntry } from '#src/battle/boss/playerFighter';
import type { Pair } from '#src/config/rows/Row';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_FactionBossRoleInfo, Pt_faction_boss, Pt_faction_boss_rank } from '#src/proto';
import { guildFunctions } from '../guildConst';

export type BossRow = Tables['cfg_instanceBossSect'];

/** The `type` of a boss's record. */
export const BossState = { closed: 1, open: 2, killed: 3 } as const;

/** The kinds of cheer request. */
export const CheerKind = { show: 1, buy: 2 } as const;

/** Whether the player can fight a boss now and get its daily reward. */
export function isWorthFighting({ boss_id, type }: Pick<Pt_faction_boss, 'boss_id' | 'type'>): boolean {
  if (type !== BossState.open || m.guild_m.paidBosses.has(boss_id) || !m.YMain.isOpen(guildFunctions.boss))
    return false;
  const now = DateUtil.serverTime;
  const [from = 0, to = 0] = m.st.getGuildBoss(boss_id)?.time_limit.map(DateUtil.getTodayTick) ?? [];
  return from <= now && now < to;
}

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
