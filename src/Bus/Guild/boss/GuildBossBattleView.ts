/*
 * Shows a running guild boss fight on top of the scene and, once the boss is dead, its result.
 * `setData` has to be called before the view is shown, because `afterShow` takes the boss from the
 * static fields for its health bar and the automatic cheers. During the fight the owner passes
 * sorted damage lists to `updateRank`, and at the end it calls `showWin`. The view doesn't end the
 * fight itself: exit and confirm are handed on to `m.guild_m`, which closes it.
 */
import { Tween } from '#engine';
import { chatButton, hudAtlases } from '#src/Bus/BossCommon/sideButtons';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_BaseGoods, Pt_faction_boss, Pt_faction_boss_rank, Sc_10300004 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildBossBattleViewUI } from '#src/ui/scenes/Guild/GuildBossBattleViewUI';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type BossRow, CheerKind, monsterIdOf, ownEntry } from './bossRecords';
import { GuildBossCheerView } from './GuildBossCheerView';

/** Row of `cfg_general`: seconds until the result closes. */
const AUTO_CLOSE = 67;
const DEFAULT_SECONDS = 10;
const HP_BAR_TOP = 207;
const CHAT_AT_BOTTOM = 0;
const MOST_REWARDS = 6;

const pairsOf = (goods: readonly Pt_BaseGoods[]): Pair[] => goods.map(({ base_id, num }) => [base_id, num]);

/** The guild boss fight overlay: the guilds' damage, cheers, the exit and the result. */
export class GuildBossBattleView extends UIPanel<GuildBossBattleViewUI> {
  static readonly _name = 'GuildBossBattleView';
  static readonly ress = [...GuildBossBattleViewUI.ress, ...hudAtlases];
  static data: BossRow | undefined;
  static selectData: Pt_faction_boss | undefined;
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * Static, because the data is set before an instance exists. The boss is a snapshot from the
   * time of entry; later health values reach the bar by another way.
   */
  static setData(row: BossRow, boss: Pt_faction_boss): void {
    GuildBossBattleView.data = row;
    GuildBossBattleView.selectData = boss;
  }

  /**
   * Falls back to 0 while no row has been set.
   */
  private get bossId(): number {
    return GuildBossBattleView.data?.id ?? 0;
  }

  override afterInit(): void {
    this.ui = new GuildBossBattleViewUI();
    const { btn_exit, confirm, battle_win_bg, list_rank, right_light } = this.ui;
    EngineUtil.bindClickEvent(btn_exit, this.askToExit, this);
    for (const node of [confirm, battle_win_bg]) EngineUtil.bindClickEvent(node, this.onConfirm, this);
    cellsOf(list_rank, {
      draw: (cell, { name, hurt }: Pt_faction_boss_rank, index) => {
        cell.rank.text = String(index + 1);
        cell.name.text = name;
        cell.hurt.text = FormatUtil.numTranfer(hurt);
      },
    });
    right_light.setBtnList([
      {
        icon: 'uiRes/guild/icon_hearten.png',
        title: '鼓 舞',
        cb: () => void m.guild_m.reqCheer(CheerKind.show, this.bossId),
      },
      { ...chatButton, cb: () => void m.main_m.openChatView(CHAT_AT_BOTTOM, chatChannelType.sect) },
    ]);
  }

  /**
   * Resets what the last fight left behind, as the result panel and ranks would otherwise still
   * show. The health bar and the cheers run on without being awaited.
   */
  override afterShow(): void {
    this.showEndPanel(false);
    void this.showHpBar();
    this.updateRank([]);
    void m.guild_m.cheerAsOrdered(this.bossId);
  }

  /**
   * Stops the panel's tweens, which would otherwise go on changing hidden nodes, and takes down
   * the health bar, which isn't part of this view.
   */
  override afterHide(): void {
    const { battle_win, battle_bg } = this.ui;
    for (const node of [battle_win, battle_bg]) Tween.clearAll(node);
    EffectUtil.remoreEff(battle_win);
    m.bossCommon_m.hideBossHpUI();
  }

  /** Shows the entries in the order given. */
  updateRank(list: readonly Pt_faction_boss_rank[]): void {
    // Without an entry of the player's guild the damage is left blank, not shown as 0.
    const own = ownEntry(list);
    this.ui.list_rank.array = list;
    this.ui.txt_myhurt.text = own ? FormatUtil.numTranfer(own.hurt) : '';
  }

  showWin(end: Sc_10300004): void {
    const { ui } = this;
    this.showEndPanel(true);
    EffectUtil.tweenScale(ui.battle_win, ui.battle_bg);
    // Clears away what could cover the result, including an exit question that is still open.
    m.uiMgr.hideUI(GuildBossCheerView);
    m.common_tips.hideTipsDialog();
    m.bossCommon_m.hideBossHpUI();
    showRewards(ui.list, pairsOf(end.self_goods));
    EngineUtil.resetListWidth(end.self_goods.length, ui.list, MOST_REWARDS);
    // No goods for the player means that `paid` is shown in place of the rewards.
    ui.paid.visible = end.self_goods.length === 0;
    showRewards(ui.killer_list, pairsOf(end.killer_goods.slice(0, 1)));
    ui.funds.text = String(end.faction_gold);
    ui.dedication.text = String(end.contribution);
    ui.guild_num.text = end.self ? String(end.self.people_num) : '';
    ui.guild_dps_rank.text = String(end.rank);
    ui.last_attck.text = `${end.faction_name}兵团的${end.role_name}玩家，击败了BOSS，获得最后一击大奖`;
    // A missing or zero setting gives 10 seconds. The button then counts down from there to 1, and
    // at 0 the view confirms by itself.
    this.countDownWhileShown(m.st.generalCfg(AUTO_CLOSE) || DEFAULT_SECONDS, (left) => {
      if (left > 0) ui.confirm.label = `${m.st.getLanguage(LanguageId.COM_CONFIRM)}(${left}秒)`;
      else this.onConfirm();
    });
  }

  /**
   * Reached by button, backdrop and countdown alike. A repeated call does nothing, since the exit
   * returns early once the fight is closed.
   */
  onConfirm(): void {
    void m.guild_m.exitCopyBattleView();
  }

  private showEndPanel(isShown: boolean): void {
    const { battle_win, battle_win_bg, battle_bg } = this.ui;
    for (const node of [battle_win, battle_win_bg, battle_bg]) node.visible = isShown;
  }

  private async showHpBar(): Promise<void> {
    const { data: row, selectData: boss } = GuildBossBattleView;
    const monster = row && m.st.getMonster(monsterIdOf(row));
    // A missing row or monster also ends here, as its `show_isable` is undefined and so not 1.
    if (!boss || monster?.show_isable !== 1) return;
    const { id, monstername: name, show_blood: bloodNum = 1, lv: lvl } = monster;
    await m.bossCommon_m.showBossHpUI({ name, bloodNum, lvl, headIcon: m.st.getMonsterHeadIcon(id), top: HP_BAR_TOP });
    // The view may have been hidden while the bar was loading. `afterHide` ran too early to remove
    // it then, so it is taken down here.
    if (this.isShow()) m.bossCommon_m.updateBossHpBar({ curHp: boss.boss_hp, initHp: boss.init_hp });
    else m.bossCommon_m.hideBossHpUI();
  }

  private askToExit(): void {
    // Only the confirm button asks the server to leave; if that is refused, the overlay stays.
    void m.common_tips.showTipsDialog({
      title: '提示',
      content: '确定要退出？',
      sureBtn: { btnName: '退出', cb: () => void m.guild_m.model.exitQuickFight(this.bossId) },
      cancelBtn: {},
    });
  }
}
