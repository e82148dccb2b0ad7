/*
 * Runs the page that lists the neutral bosses by level group and shows the bosses of the opened
 * group in a box. `onUpdateUI` notes which copy to select and asks for the list. The reply comes
 * back to `initData` through the control: the first one builds the groups, and later ones from the
 * poll refresh only the counts and the open cells. The selected and the highest group index are
 * shared through `m.neutral_m`, where the challenge check in the cells reads them.
 */
import { findLastIndex } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import type { FunctionRecord } from '#src/Bus/Vip/vipTypes';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { managerOf, methodOf } from '#src/framework/app/managers';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import { NeutralBossMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NeutralCopySelectViewUI } from '#src/ui/scenes/NeutralCopy/NeutralCopySelectViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { UIPanel } from '#src/ui/view/UIPanel';
import { conditionText, GROUPS_AHEAD, isReached, type LevelGroup, levelGroups } from './levelGroups';
import { NeutralCopyItemView, showBought } from './NeutralCopyItemView';
import { NEUTRAL_VIEW, NeutralConst } from './neutralConst';

declare global {
  interface Views {
    NeutralCopySelectView: NeutralCopySelectView;
  }
}

const { frame, gene, headicon } = ResConfig.engineUIRes.atlas;
const POLL_MS = 1000;

/** The page of the neutral bosses. It polls their state while it shows. */
export class NeutralCopySelectView extends UIPanel<NeutralCopySelectViewUI> {
  static readonly _name = 'NeutralCopySelectView';
  static readonly ress = [...NeutralCopySelectViewUI.ress, frame, gene, headicon];
  override layerType = LayerType.UseCommonTabViewLayer;

  private groups: readonly LevelGroup[] = [];
  /** The copy to select once the list arrives, or 0 for the highest group. */
  private wanted: number | undefined;
  /**
   * Assigned in `afterInit`. `declare` states only the type and creates no field, so nothing may
   * use it before then.
   */
  declare private cells: NeutralCopyItemView;

  override afterInit(): void {
    this.ui = new NeutralCopySelectViewUI();
    const { list_boss, combox, list_defails, btn_add, btn_vip, tip_info } = this.ui;
    this.cells = new NeutralCopyItemView(list_defails, combox);
    cellsOf(list_boss, {
      draw: (cell, group: LevelGroup, index) => drawGroup(cell, group, index === list_boss.selectedIndex),
    });
    list_boss.combox = combox;
    // Fills the box before the row opens. The result is true for every row, so groups that are not
    // reached yet can be opened too.
    list_boss.judgeFunc = (index) => {
      this.fillGroup(index);
      return true;
    };
    EngineUtil.bindClickEvent(btn_add, buyChallenge);
    EngineUtil.bindClickEvent(btn_vip, () => void m.vip.openVipFuntion(ECopy.NeutralBoss, storeVipRecord));
    EngineUtil.bindClickEvent(tip_info, () => showRules(LanguageId.FORGE_RULE, LanguageId.NEU_TIP_DESC));
  }

  override afterShow(): void {
    this.ui.btn_vip.visible = m.vip.hasVipFunc(ECopy.NeutralBoss);
    this.showCounts();
    this.loopWhileShown(POLL_MS, poll);
  }

  override afterHide(): void {
    this.wanted = undefined;
    this.ui.list_boss.forceSelect(-1);
  }

  override onUpdateUI(record?: { readonly selectCopyId: number }): void {
    this.wanted = record?.selectCopyId ?? 0;
    // Closes the row left from before, because `initData` prefers an opened group to `wanted`.
    // Otherwise the old row would win over the requested copy.
    this.ui.list_boss.forceSelect(-1);
    void m.neutral_m.control.requestCopyListInfo();
  }

  /** Redraws from the last list. */
  initData(): void {
    // Taken and cleared before anything else, since `showGroups` starts `requestJoined`, which
    // calls this method again when it is done. That second call finds undefined and only refreshes
    // the cells instead of building the groups again.
    const { wanted } = this;
    this.wanted = undefined;
    this.showCounts();
    // The player may have opened a group of the last list already.
    const opened = this.groups[this.ui.list_boss.selectedIndex];
    if (wanted === undefined) this.cells.updateData();
    else this.showGroups(opened?.copyIds[0] ?? wanted);
  }

  private showCounts(): void {
    const { txt_challenge_num, txt_time, box_recovery, txt_full } = this.ui;
    const { CurChallengeNum, TotallChallengeNum, BossData } = m.neutral_m.control.proxy;
    const seconds = BossData?.surplus_time ?? 0;
    txt_challenge_num.text = `${CurChallengeNum}/${TotallChallengeNum}`;
    txt_time.text = MiscUtil.formatSecondsToTime(seconds) ?? '';
    box_recovery.visible = seconds > 0;
    txt_full.visible = seconds === 0;
  }

  private showGroups(copyId: number): void {
    const { neutral_m } = m;
    const { list_boss } = this.ui;
    const groups = levelGroups(neutral_m.control.proxy.BossListData.map(({ id }) => id));
    // `findLastIndex` gives -1 if no group is reached, which becomes the first group.
    const top = Math.max(
      0,
      findLastIndex(groups, ({ row }) => isReached(row)),
    );
    const holder = groups.findIndex(({ copyIds }) => copyIds.includes(copyId));
    // A `copyId` of 0 or one missing from the list is in no group, so the highest reached group is
    // selected.
    const selected = holder < 0 ? top : holder;
    neutral_m.topIndex = top;
    // Keeps the groups up to `GROUPS_AHEAD` past the highest reached one, or further if the
    // selected one lies beyond. With `top` 2, `selected` 5 and one group ahead, `slice(0, 6)`
    // keeps indexes 0 to 5.
    this.groups = groups.slice(0, Math.max(top + GROUPS_AHEAD, selected) + 1);
    // Deselects before the rows are replaced, as the old index belongs to the old rows.
    list_boss.forceSelect(-1);
    list_boss.array = [...this.groups];
    if (this.groups.length === 0) return;
    this.fillGroup(selected);
    list_boss.forceSelect(selected);
    void neutral_m.control.requestJoined();
  }

  /** Fills the box below the row that is about to open. */
  private fillGroup(index: number): void {
    // An index of -1 or one past the end has no group, and the box and `curSelectIndex` then stay
    // as they are.
    const group = this.groups[index];
    if (!group) return;
    m.neutral_m.curSelectIndex = index;
    this.cells.initData(group.copyIds);
    this.ui.list_boss.resetScrollBar();
  }
}

/** Skips a poll while a reply is pending, so that requests do not pile up on a slow connection. */
function poll(): void {
  if (!m.netMgr.isUnanswered(NeutralBossMsg.CS_NEUTRAL_COPY_LIST_INFO)) void m.neutral_m.control.requestCopyListInfo();
}

function buyChallenge(): void {
  // The purchase function is found by the module and function names in the page's config row. If
  // either is missing, the click does nothing.
  const { module, bugfunc } = m.st.getUIViewItem(NEUTRAL_VIEW) ?? {};
  if (module && bugfunc) methodOf(managerOf(module), bugfunc)?.(showBought);
}

function storeVipRecord(copy: ECopy, record: FunctionRecord): void {
  if (copy !== ECopy.NeutralBoss) return;
  // Every type other than the automatic inspire is stored as the switch for multiple challenges.
  // The battle overlay reads the first record, and `requestChallengeBoss` the second.
  if (record.type === EVipFunction.AUTON_INSPIRE) m.neutral_m.autoInspire = record;
  else m.neutral_m.timesChanges = record;
}

function drawGroup(cell: CellOf<NeutralCopySelectViewUI['list_boss']>, { row }: LevelGroup, isOpen: boolean): void {
  const reached = isReached(row);
  // The first boss stands for the whole group, with level 1 if it has no monster row.
  const level = m.st.getMonster(row.boss_id[0] ?? 0)?.lv ?? 1;
  cell.head.skin = row.src ?? '';
  cell.iconBg.gray = !reached;
  cell.roto.visible = !reached;
  cell.txt_title.text = row.instance_name;
  cell.txt_title.color = reached ? ColorConst.COLOR_WHITE : ColorConst.COLOR_GRAY;
  cell.txt_monster.text = `(${level}${NeutralConst.LEVEL_MONSTER})`;
  cell.txt_monster.color = reached ? ColorConst.COLOR_YELLOW : ColorConst.COLOR_GRAY;
  cell.txt_condition.text = reached ? '' : conditionText(row);
  cell.btn_up.rotation = isOpen ? 180 : 0;
}
