/*
 * Draws the overlay of a running neutral boss fight: boss health, damage ranking, possible drops,
 * side buttons and the inspire bonus. `afterShow` takes the copy from the proxy first, since the
 * drops, the inspire count and the boss's name are all looked up by that id. Later changes come in
 * through the public update methods, which read the proxy again or are handed the new count.
 * Automatic inspiring runs beside this as a loop that is cancelled when the overlay hides.
 */
import { chatButton, hudAtlases } from '#src/Bus/BossCommon/sideButtons';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { sleep } from '#src/battle/manager/sleep';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import type { Pt_DpsSortInfo } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NeutralCopyBattleViewUI } from '#src/ui/scenes/NeutralCopy/NeutralCopyBattleViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { Toast } from '#src/ui/tips/Toast';
import { UIPanel } from '#src/ui/view/UIPanel';
import { possibleGenes, showDrops } from './dropLists';

const { gene, topFrame } = ResConfig.engineUIRes.atlas;
/** Shown when the overlay opens without a challenge. */
const FIRST_COPY = 224001;
const INSPIRE_PAUSE_MS = 1000;
const PERCENT_PER_INSPIRE = 10;
const PREVIEWED_GENES = 2;

/** Overlay of the fight against a neutral boss. */
export class NeutralCopyBattleView extends UIPanel<NeutralCopyBattleViewUI> {
  static readonly _name = 'NeutralCopyBattleView';
  static readonly ress = [...NeutralCopyBattleViewUI.ress, ...hudAtlases, gene, topFrame];
  override layerType = LayerType.OverPageUILayer;

  private copyId = FIRST_COPY;
  private readonly inspiring = new SingleRun();

  override afterInit(): void {
    this.ui = new NeutralCopyBattleViewUI();
    const { list_rank, img_unblod, btn_exit, box_award, right_light } = this.ui;
    // The callbacks read `this.copyId` only when they are called, so buttons that are set up once
    // here follow the copy that `afterShow` sets later.
    const showAwards = (): void => m.neutral_m.control.openAwardDialog(this.copyId);
    const showInspire = (): void => void m.bossCommon_m.showInspire(this.inspires, ECopy.NeutralBoss);
    cellsOf(list_rank, { draw: drawRank });
    EngineUtil.bindClickEvent(img_unblod, () => this.unfold(!list_rank.visible));
    EngineUtil.bindClickEvent(btn_exit, this.askToLeave, this);
    EngineUtil.bindClickEvent(box_award, showAwards);
    right_light.setBtnList([
      { icon: 'uiRes/guild/icon_hearten.png', title: '鼓 舞', cb: showInspire },
      { icon: 'uiRes/topFrame/icon_001.png', title: '奖励总览', cb: showAwards },
      chatButton,
    ]);
  }

  override afterShow(): void {
    const { list_award, btn_exit } = this.ui;
    this.copyId = m.neutral_m.control.proxy.CurChallgeCopyId || FIRST_COPY;
    // `hideExitBtn` may have hidden the button in an earlier showing, and the same UI object is
    // used again.
    btn_exit.visible = true;
    showDrops(list_award, possibleGenes(this.copyId), PREVIEWED_GENES);
    this.unfold(true);
    this.upDateRankData();
    this.updateInspireView(this.inspires);
    void this.showBossHp();
    void this.inspiring.run((run) => this.inspireAsOrdered(run));
  }

  override afterHide(): void {
    this.stopAutoInspire();
    m.bossCommon_m.hideBossHpUI();
  }

  // ── The boss and its damage ──

  private async showBossHp(): Promise<void> {
    const row = m.st.getNeutralCopyItem(this.copyId);
    const monster = row && m.st.getMonster(row.boss_id[0] ?? 0);
    if (!row || !monster) return;
    await m.bossCommon_m.showBossHpUI({
      name: monster.monstername,
      headIcon: m.st.getMonsterHeadIcon(monster.id),
      lvl: monster.lv,
      bloodNum: row.blood_num,
    });
    // The overlay may have been hidden during the wait, so the health is written only if it still
    // shows.
    if (this.isShow()) this.upDateBloodNum();
  }

  upDateBloodNum(): void {
    const { BossInitHp, BossCurHp } = m.neutral_m.control.proxy;
    m.bossCommon_m.updateBossHpBar({ initHp: BossInitHp, curHp: BossCurHp });
  }

  upDateRankData(): void {
    const { list_rank, txt_myhurt } = this.ui;
    // Sorts a copy by damage, highest first, because the proxy's list is read-only and keeps the
    // order in which it was received.
    const rows = [...m.neutral_m.control.proxy.RankData].sort((a, b) => b.hurt - a.hurt);
    const place = rows.findIndex(({ play_id }) => play_id === m.YMain.plyId);
    // The player's row at index 2 gives rank 3, which the result dialog later uses to choose its
    // text. If the player has no row, `place` is -1: `myRank` keeps its earlier value and the
    // damage shows as 0.
    if (place >= 0) m.neutral_m.myRank = place + 1;
    txt_myhurt.text = MiscUtil.formatMillonKeepFourDigit(rows[place]?.hurt ?? 0);
    list_rank.array = rows;
  }

  private unfold(isOpen: boolean): void {
    const { list_rank, list_bg, btn_unfold, box_myhurt } = this.ui;
    list_rank.visible = isOpen;
    list_bg.visible = isOpen;
    btn_unfold.rotation = isOpen ? 180 : 0;
    // Places the player's own damage under the open list with an overlap of 2, or at the list's
    // top edge when folded. With `list_bg` at 100 and 200 high, that is 298 or 100.
    box_myhurt.y = list_bg.y + (isOpen ? list_bg.height - 2 : 0);
  }

  // ── Inspires ──

  private get inspires(): number {
    return m.neutral_m.inspireMap.get(this.copyId) ?? 0;
  }

  updateInspireView(count: number): void {
    const { inspire } = this.ui;
    inspire.visible = count > 0;
    childrenOf(inspire)._txt.text = `伤害和生命+${PERCENT_PER_INSPIRE * count}%`;
  }

  stopAutoInspire(): void {
    this.inspiring.cancel();
  }

  /** The VIP switch sets a total number of inspires, so those already bought against this boss count. */
  private async inspireAsOrdered({ wait }: Run): Promise<void> {
    const { autoInspire, control } = m.neutral_m;
    if (!autoInspire?.isAutoAction) return;
    // With the pause inside the loop, two pauses come before the first purchase. Each later
    // purchase waits one pause after the previous reply.
    await wait(sleep(INSPIRE_PAUSE_MS));
    for (let bought = 0; ; bought++) {
      await wait(sleep(INSPIRE_PAUSE_MS));
      // Read anew in each round, as `requestClickCopyInspire` stores the new count in
      // `inspireMap`. With a target of 5 and 3 already bought, the loop buys two more if each
      // purchase adds one, then returns here.
      if (this.inspires >= autoInspire.percent) return;
      // A failed purchase ends the run, so that a refused request is not repeated every second.
      if (!(await wait(control.requestClickCopyInspire(this.copyId, true)))) return;
      if (bought === 0) Toast.Show('自动鼓舞成功！');
    }
  }

  // ── Leaving ──

  hideExitBtn(): void {
    this.ui.btn_exit.visible = false;
  }

  private askToLeave(): void {
    const leave = (): void => void m.neutral_m.control.requestBackMainCity(this.copyId);
    void m.common_tips.showTipsDialog({
      title: '提示',
      content: '是否确认退出副本',
      sureBtn: { btnName: text(LanguageId.COM_CONFIRM), cb: leave },
      cancelBtn: {},
    });
  }
}

function drawRank(cell: CellOf<NeutralCopyBattleViewUI['list_rank']>, row: Pt_DpsSortInfo, index: number): void {
  const { txt_place, txt_name, txt_hurt } = cell;
  txt_place.text = String(index + 1);
  txt_name.text = row.nickname;
  txt_hurt.text = MiscUtil.formatMillonKeepFourDigit(row.hurt);
  const color = row.play_id === m.YMain.plyId ? ColorConst.FRONT_GREEN : ColorConst.COLOR_WHITE;
  for (const label of [txt_place, txt_name, txt_hurt]) label.color = color;
}
