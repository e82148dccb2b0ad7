/*
 * Sends the guild boss requests and carries successful replies into the client. The boss list is
 * stored in m.guild_m.state.bosses first, and the boss for an open ranking is then looked up
 * there. Joining and leaving a fight hand over to m.guild_m, which shows or closes the battle.
 */
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { GuildBossMsg, type Pt_faction_boss } from '#src/proto';
import { type BossRow, playerEntry } from '../boss/bossRecords';
import { GuildBossDpsView } from '../boss/GuildBossDpsView';
import { GuildBossView } from '../boss/GuildBossView';
import { updateGuildButton } from '../guildTips';
import { showPage } from './pages';

// Each request returns whether it succeeded.

/** Stores the bosses without showing them. `bossId` 0 asks for all. */
export async function fetchBosses(bossId: number): Promise<boolean> {
  const reply = await ask(GuildBossMsg.list, { boss_id: bossId });
  if (!isFine(reply)) return false;
  // Read before the new list is stored: taken afterwards, both values would come from the same
  // list and a changed dot would go unnoticed.
  const hadDot = GuildBossView.checkRedDot();
  m.guild_m.state.bosses = reply.list;
  if (GuildBossView.checkRedDot() !== hadDot) {
    updateGuildButton();
    m.common_tab.refreshETabViewBtns();
  }
  return true;
}

export async function reqBossView(bossId: number): Promise<boolean> {
  if (!(await fetchBosses(bossId))) return false;
  const ranking = m.uiMgr.shownUI(GuildBossDpsView);
  // With no ranking showing, the id to match is undefined, so no boss is found and the redraw is
  // skipped.
  const ranked = m.guild_m.state.bosses?.find(({ boss_id }) => boss_id === ranking?.boss?.boss_id);
  if (ranked) ranking?.onUpdateUI(ranked);
  const page = m.uiMgr.shownUI(GuildBossView);
  if (page) page.onUpdateUI();
  else await showPage(GuildBossView);
  return true;
}

export async function reqStartFight(row: BossRow, boss: Pt_faction_boss): Promise<boolean> {
  const reply = await askFor(GuildBossMsg.join, { id: boss.boss_id });
  if (!reply) return false;
  m.guild_m.battleMonitor();
  await m.guild_m.showCopyBattle(row, boss, reply.role_info.map(playerEntry));
  return true;
}

export async function exitQuickFight(bossId: number): Promise<boolean> {
  if (!(await askFor(GuildBossMsg.leave, { id: bossId }))) return false;
  await m.guild_m.exitCopyBattleView();
  return true;
}
