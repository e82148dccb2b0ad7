import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_faction_boss, Pt_faction_boss_rank } from '#src/proto';
import { GuildBossMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildBossViewUI } from '#src/ui/scenes/Guild/GuildBossViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildPage, guildAtlas, guildFunctions } from '../guildConst';
import { type BossRow, BossState, byDamage, itemsOfDrop, monsterIdOf, ownEntry } from './bossRecords';
import { GuildBossDpsView } from './GuildBossDpsView';
import { GuildBossRewardShowView } from './GuildBossRewardShowView';

declare global {
  interface Views {
    GuildBossView: GuildBossView;
  }
}

const POLL_MS = 1000;
const goSkins = { open: 'uiRes/common2/ty_btn _bule_plane1.png', closed: 'uiRes/common2/ty_btn _gary_plane1.png' };

/** The page that lists the guild bosses and leads into their fights. */
export class GuildBossView extends UIPanel<GuildBossViewUI> {
  static readonly _name = GuildPage.boss;
  static readonly ress = [...GuildBossViewUI.ress, guildAtlas];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private selectedRow: BossRow | undefined;

  /** Whether a boss can be fought within its daily window. */
  static checkRedDot(): boolean {
    if (!m.YMain.isOpen(guildFunctions.boss)) return false;
    const now = DateUtil.serverTime;
    return (m.guild_m.state.bosses ?? []).some(({ boss_id, type }) => {
      const [from = 0, to = 0] = m.st.getGuildBoss(boss_id)?.time_limit.map(DateUtil.getTodayTick) ?? [];
      return type === BossState.open && from <= now && now < to;
    });
  }

  /** Sorts in place, the highest damage first. */
  static sortList(list: Pt_faction_boss_rank[]): Pt_faction_boss_rank[] {
    return list.sort(byDamage);
  }

  override afterInit(): void {
    this.ui = new GuildBossViewUI();
    const { list, detailsBox, btn_go, all_reward, btn_vip } = this.ui;
    cellsOf(list, {
      draw: drawBoss,
      buttons: {
        dps_rank: (boss, _, event) => {
          event.stopPropagation();
          void GuildBossDpsView.showDpsRankView(boss);
        },
      },
    });
    list.combox = detailsBox;
    list.judgeFunc = (index) => {
      this.select(index);
      return true;
    };
    EngineUtil.bindClickEvent(btn_go, this.go, this);
    EngineUtil.bindClickEvent(all_reward, this.showAllRewards, this);
    EngineUtil.bindClickEvent(btn_vip, openVipFunctions);
  }

  override afterShow(): void {
    const { list, btn_vip } = this.ui;
    btn_vip.visible = m.vip.hasVipFunc(ECopy.GuildBoss);
    this.onUpdateUI();
    const first = Math.max(0, m.guild_m.state.bosses?.findIndex(({ type }) => type === BossState.open) ?? 0);
    list.forceSelect(first);
    this.select(first);
    this.loopWhileShown(POLL_MS, this.poll);
    m.guild_m.initLoadEnd();
  }

  override afterHide(): void {
    this.model?.hide();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.ui.list.array = m.guild_m.state.bosses?.sort((a, b) => a.boss_id - b.boss_id) ?? [];
    this.drawGoButton();
  }

  private get model(): UID3ModelShowComp | null | undefined {
    return this.ui.model.getComponent(UID3ModelShowComp);
  }

  /** Every poll brings new records, so the selection is kept as a row. */
  private get selected(): Pt_faction_boss | undefined {
    return m.guild_m.state.bosses?.find(({ boss_id }) => boss_id === this.selectedRow?.id);
  }

  private poll(): void {
    if (!m.netMgr.isUnanswered(GuildBossMsg.list)) void m.guild_m.model.reqBossView(0);
  }

  private select(index: number): void {
    const boss = m.guild_m.state.bosses?.[index];
    const row = boss && m.st.getGuildBoss(boss.boss_id);
    this.selectedRow = row;
    if (!row) return;
    this.drawGoButton();
    showRewards(this.ui.reward_list, itemsOfDrop(row.join_award[0]));
    const body = m.st.GetHeroData(m.st.getMonster(monsterIdOf(row))?.profession);
    this.model?.show();
    this.model?.showMonsterModel(body?.model_id ?? 0);
  }

  private drawGoButton(): void {
    this.ui.btn_go.skin = this.selected?.type === BossState.open ? goSkins.open : goSkins.closed;
  }

  private showAllRewards(): void {
    if (this.selectedRow) void m.uiMgr.showAndUpdateUI(GuildBossRewardShowView, this.selectedRow);
  }

  /** The poll goes on until the fight hides the page, so a refused entry leaves it running. */
  private go(): void {
    const { selected, selectedRow } = this;
    if (!selected || !selectedRow || isHeldByCopy()) return;
    if (selected.type === BossState.open) void m.guild_m.control.reqBossStar(selectedRow, selected);
  }
}

function drawBoss(cell: CellOf<GuildBossViewUI['list']>, { boss_id, type, list }: Pt_faction_boss): void {
  const row = m.st.getGuildBoss(boss_id);
  if (!row) return;
  cell.icon.skin = m.st.getMonsterHeadIcon(monsterIdOf(row));
  cell.icon.gray = type !== BossState.open;
  cell.redDot.visible = type === BossState.open;
  cell.boss_kill.visible = type === BossState.killed;
  cell.battle_num.text = `兵团参与人数：${ownEntry(list)?.people_num ?? 0}`;
  cell.boss_name.text = row.boss_name ?? '';
  cell.revival_time.text = `挑战时间${row.time_limit.join('-')}`;
}

const openVipFunctions = (): void =>
  void m.vip.openVipFuntion(ECopy.GuildBoss, (copy, record) => {
    if (copy === ECopy.GuildBoss && record.type === EVipFunction.AUTON_INSPIRE) m.guild_m.autoInspire = record;
  });
