import { set } from '#engine';
import type { RoleInfo } from '#src/ecs/core';
import { EAFCompType } from '#src/ecs/core';
import { onClickNPC } from '#src/ecs/hud/taps';
import type { Requests } from '#src/proto';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { BossHpUIView } from './BossHpUIView';
import type { OwnerRecord } from './bossCommonTypes';
import { WorldBossLogUIView } from './WorldBossLogUIView';

/** A boss as listed by its mode's server messages. */
export interface FieldBoss {
  readonly id: number;
  /** The boss's `cfg_monster` id, which is also its key among the map's NPCs. */
  readonly boss_id: number;
  readonly boss_init_hp: number;
  readonly boss_now_hp: number;
  /** Seconds until it respawns. */
  readonly cool_time: number;
}

export type FieldBossMap = ReadonlyMap<number, FieldBoss>;

const state = { alive: 1, dead: 2 };

/** Updates the HP and respawn time of the bosses on the current map. */
export function updateBossInfoHud(bosses: FieldBossMap): void {
  const npcs = m.ecsCtrl.getCurMapNpcMap();
  for (const { id, boss_id, boss_now_hp, boss_init_hp, cool_time } of bosses.values()) {
    const entity = npcs?.get(boss_id)?.[0];
    const info = entity?.[EAFCompType.RoleInfoComp]?.info;
    if (!entity || !info) continue;
    const before = info.state ?? 0;
    const now = boss_now_hp > 0 ? state.alive : state.dead;
    const values = { now_hp: boss_now_hp, maxHp: boss_init_hp, countdownTime: cool_time, state: now, copy_id: id };
    set(info, values satisfies Partial<RoleInfo>);
    if (now !== before) m.ecsCtrl.setNpcLifeType(entity, now === state.dead);
  }
}

/** Keeps the bars of a safe zone's bosses in sync with the boss list, and calls `onTap` when a boss is tapped. */
export class SafeZoneBosses {
  constructor(private readonly onTap: (copyId: number, npcId: number) => void) {}

  start(bosses: FieldBossMap): void {
    this.stop();
    m.wboss_m.updateBossInfoHud(bosses);
    m.wboss_m.onBossInfoUpdate.add(m.wboss_m.updateBossInfoHud, m.wboss_m);
    onClickNPC.add(this.onClick, this);
  }

  stop(): void {
    m.wboss_m.onBossInfoUpdate.remove(m.wboss_m.updateBossInfoHud, m.wboss_m);
    onClickNPC.remove(this.onClick, this);
  }

  readonly onClick = ([, { copy_id, npcId }]: [entityId: number, info: RoleInfo]): void => {
    if (copy_id !== undefined && npcId !== undefined) this.onTap(copy_id, npcId);
  };
}

/**
 * Returns whether the player is in the safe zone, or undefined if another entry has replaced this one. A player who is
 * there already doesn't enter its map again, for example after a reconnect, or a fight that could not be set up.
 */
export async function enterSafeZone(
  ...entry: Parameters<Modules['ecsCtrl']['onEnterSafeMap']>
): Promise<boolean | undefined> {
  const { ecsCtrl } = m;
  const [mapId] = entry;
  const isEntered = await ecsCtrl.onEnterSafeMap(...entry);
  return isEntered === false ? ecsCtrl.isInMutiSafeMap && ecsCtrl.curMapId === mapId : isEntered;
}

/** Returns at a login whether the stay in a safe zone has ended meanwhile: otherwise the server would have resumed it. */
export const isTurnedOut = (safeZone: ViewClass, leaving: keyof Requests): boolean =>
  m.uiMgr.isShowing(safeZone) && !m.YMain.isReconnect && !m.netMgr.isWaiting(leaving);

interface BossPlace {
  readonly name: string;
  readonly blood_num: number;
  readonly boss_id: readonly number[];
}

export function showBossInfo(boss?: FieldBoss): void {
  if (boss) void m.common_popUp_m.showBossInfoDialog(boss.boss_id);
}

/** Shows the HP bar of a shared boss. Tapping its portrait shows details. */
export async function showFieldBossHp(boss: FieldBoss, row?: BossPlace): Promise<void> {
  const { boss_id, boss_now_hp, boss_init_hp } = boss;
  const monster = m.st.getMonster(boss_id);
  await m.bossCommon_m.showBossHpUI({
    name: row?.name ?? monster?.monstername,
    bloodNum: row?.blood_num ?? 1,
    headIcon: m.st.getMonsterHeadIcon(boss_id),
    lvl: monster?.lv ?? 0,
    top: 137,
    onClickDetail: () => showBossInfo(boss),
  });
  // The player may have left while the bar was loading. Updating it would show it again.
  if (m.uiMgr.isShowing(BossHpUIView)) m.bossCommon_m.updateBossHpBar({ curHp: boss_now_hp, initHp: boss_init_hp });
}

/** Shows the recent winners of the boss's drops. */
export function showOwners(boss: { readonly role_info_list: OwnerRecord[] } | undefined): void {
  if (!boss) return;
  m.bossCommon_m.role_info_list = boss.role_info_list.sort((a, b) => b.get_time - a.get_time);
  void m.uiMgr.showUI(WorldBossLogUIView);
}
