import type { Pt_WarHeroAtt } from '#src/proto';

/** Sets up the replay of a cave's fight, and shows its scene. */
export async function initTreasuresFight(
  caveId: number,
  _isShowLoading: boolean,
  _unused: unknown,
  warHeros: readonly Pt_WarHeroAtt[],
): Promise<void> {
  if (!Number.isFinite(caveId)) {
    ELog.e('关卡id为空');
    return;
  }
  const cave = m.st.table.cfg_treasurecaves.row(caveId);
  if (!cave) {
    ELog.e('没有这个关卡', caveId);
    return;
  }
  const { battle_m } = m;
  await battle_m.initCommandFight({ mids: cave.boss_id, mapId: cave.scene ?? 0, warHeros });
  if (battle_m.cmdFightCtrl.isReady) battle_m.showCommandFight();
}
