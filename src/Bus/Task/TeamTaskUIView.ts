/*
 * Draws the team level window with its two pages: the tasks towards the next level, and a preview
 * of the privileges of each level. `afterInit` binds cells, buttons and tabs, and `afterShow`
 * requests the data and fills the preview. The three render methods read level, tasks and progress
 * from `m.task_m` and draw again when these change, so no code here pushes updates into the view.
 * A level counts as the highest when the table has no row for the level after it.
 */
import type { DisplayNode, Image, Label } from '#engine';
import { BBCodeComp } from '#src/Bus/Common/BBCodeComp';
import { CtrlListComp } from '#src/Bus/Common/CtrlListComp';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf, type NodeWith } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TeamTaskViewUI } from '#src/ui/scenes/Task/TeamTaskViewUI';
import { observer, render } from '#src/ui/view/observable';
import { UIPanel } from '#src/ui/view/UIPanel';
import { returnMosterName } from './taskTexts';
import { aimOf, TaskStatus } from './taskTypes';
import { drawTask, type TaskRow, tapTask } from './teamTaskCell';

declare global {
  interface Views {
    TeamTaskUIView: TeamTaskUIView;
  }
}

/**
 * Both tabs are registered under this type, so showing or refreshing it concerns the whole window.
 */
const TYPE = 'TeamTask';
const PREVIEW = 'TeamLvHasView';
const icon = (name: string) => `uiRes/main-view/icon_sys_${name}.png`;
const art = (name: string) => `uiRes/team-task/${name}.png`;

const SILVER = art('icon_Silver team');
const STRONGER = '全队属性提升';

/**
 * The optional parts may be missing, as for level 6; the drawing code then uses an empty string,
 * which clears what was shown before.
 */
interface LevelLook {
  readonly badge?: string;
  readonly name: string;
  readonly privilege?: string;
  /** The reward for reaching the level. */
  readonly award?: string;
}

/** Looks by team level. */
const looks: Readonly<Record<number, LevelLook>> = {
  1: { badge: SILVER, name: art('img_team_rank0'), privilege: '青铜特权', award: STRONGER },
  2: { badge: SILVER, name: art('img_team_rank'), privilege: '白银特权', award: STRONGER },
  3: { badge: SILVER, name: art('img_team_rank2'), privilege: '黄金特权', award: STRONGER },
  4: { badge: SILVER, name: art('img_team_rank3'), privilege: '铂金特权', award: STRONGER },
  5: { badge: SILVER, name: art('img_team_rank4'), privilege: '钻石特权', award: STRONGER },
  6: { name: art('img_team_rank4') },
};

/**
 * Experience is not a coin type, so its icon and name are kept apart from the coin tables.
 */
const EXPERIENCE = 'uiRes/headicon/item_jingyan.png';
const awardNames: Readonly<Record<number, string>> = {
  [TopCoinType.diamond]: '钻 石',
  [TopCoinType.gold_coin]: '金 币',
};

/** Shows the tasks of the player's team level and the reward of each level. */
@observer()
export class TeamTaskUIView extends UIPanel<TeamTaskViewUI> {
  static readonly _name = 'TeamTaskUIView';
  static readonly ress = [
    ...TeamTaskViewUI.ress,
    ResConfig.engineUIRes.atlas.team,
    ResConfig.engineUIRes.atlas.headicon,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;

  override afterInit(): void {
    this.ui = new TeamTaskViewUI();
    const { task_list, teamUpgradeBtn, gotoUpgradeView, privilegeList } = this.ui;
    cellsOf(task_list, { draw: drawTask, buttons: { accept: (task) => tapTask(task, () => this.close()) } });
    // Cells count from 0 and levels from 1.
    cellsOf(privilegeList, { draw: (page, _, index) => this.drawPrivilege(page, index + 1) });
    // Stays hidden until `drawProgress` finds all tasks of the level claimed.
    teamUpgradeBtn.visible = false;
    EngineUtil.bindClickEvent(teamUpgradeBtn, m.task_m.upgradeTeamLv);
    EngineUtil.bindClickEvent(gotoUpgradeView, () => m.common_tab.showETabViewByType(TYPE, TeamTaskUIView._name));
    this.registerWindow();
  }

  override afterShow(): void {
    // Sends a request only the first time; later data comes from reconnects, pushes and replies.
    m.task_m.initTeamUpgrade();
    this.showPage(false);
    this.fillPrivileges();
    void m.common_tab.showETabViewByType(TYPE);
  }

  close(): void {
    m.common_tab.hideETabView();
  }

  // ── Redrawn whenever the team's state changes ──

  @render drawLevel(): void {
    const { ui } = this;
    const { getCurTeamLv, getOneTeamtaskByRank } = m.task_m;
    const level = getCurTeamLv();
    if (getOneTeamtaskByRank(level)) showBadge(ui.cur_badge, ui.cur_badge_name, level);
    // With rows for levels 1 and 2, a team at level 2 has no next one: the tasks and progress are
    // hidden and the maximum sign appears.
    const next = getOneTeamtaskByRank(level + 1);
    for (const node of [ui.next, ui.task_list, ui.gotoUpgradeView, ...this.progressBoxes]) node.visible = Boolean(next);
    ui.max.visible = !next;
    // The highest level shows what it gives itself.
    const described = next ? level + 1 : level;
    const { privilege = '', award = '' } = looks[described] ?? {};
    this.privilegeLabel(ui.teamUpgradeView).text = privilege;
    setBBCode(ui.awards_desc, getOneTeamtaskByRank(described)?.team_dec);
    // `drawProgress` returns early at the highest level, so this text and the hidden button are
    // not overwritten there.
    if (!next) {
      ui.prog_tips_label.text = '已经满级';
      ui.teamUpgradeBtn.visible = false;
      return;
    }
    showBadge(ui.badge, ui.badge_name, level + 1);
    ui.awardsL.text = award;
  }

  @render drawTasks(): void {
    const { getCurTeamLv, getOneTeamtaskByRank } = m.task_m;
    const ids = getOneTeamtaskByRank(getCurTeamLv())?.team_mission ?? [];
    // A level without tasks leaves the previous cells in place. Ids without a table row yield no
    // cell.
    if (ids.length > 0) this.ui.task_list.array = ids.flatMap(taskRowOf);
  }

  @render drawProgress(): void {
    const { ui } = this;
    const { lv_prog, next_teamName, getCurTeamLv, getOneTeamtaskByRank } = m.task_m;
    const { cur, aim } = lv_prog;
    for (const box of this.progressBoxes) {
      const { prog_num, prog_bar, prog_bg } = childrenOf(box);
      prog_num.text = `${cur}/${aim}`;
      // At 1 of 2 the bar fills half the background. A level without tasks gives 0 / 0, which is
      // NaN, and `|| 0` turns that into an empty bar.
      prog_bar.width = (cur / aim || 0) * prog_bg.width;
    }
    // The tab's dot depends on the same progress, so the buttons are refreshed along with the
    // bars.
    m.common_tab.refreshETabViewBtns(TYPE);
    if (!getOneTeamtaskByRank(getCurTeamLv() + 1)) return;
    // Counts claimed tasks, not merely finished ones. At 1 of 2 the list stays and the text asks
    // for 1 more task; at 2 of 2 the upgrade button takes the list's place.
    const isReady = cur === aim;
    ui.task_list.visible = !isReady;
    ui.teamUpgradeBtn.visible = isReady;
    ui.prog_tips_label.text = `${isReady ? '任务已全部完成，' : `再完成${aim - cur}个任务`}可升至${next_teamName}`;
  }

  // ── Privileges ──

  private fillPrivileges(): void {
    const pages = this.privileges;
    // Once the pages are filled, showing the window again must neither fill them twice nor add a
    // second focus handler.
    if (!pages || pages.getList()?.array.length) return;
    pages.onForcus((index) => {
      this.privilegeLabel(this.ui.teamLvShowView).text = looks[index + 1]?.privilege ?? '';
    });
    // A page's position decides its level, so the table's rows must run upwards from level 1
    // without gaps.
    pages.setListData([...m.task_m.teamLvInfoMap.values()]);
  }

  private drawPrivilege(page: CellOf<TeamTaskViewUI['privilegeList']>, level: number): void {
    showBadge(page.badge, page.badge_name, level);
    setBBCode(page.node, m.task_m.getOneTeamtaskByRank(level)?.team_dec);
  }

  private get privileges(): CtrlListComp | undefined {
    return this.ui.privilegeList.getComponent(CtrlListComp);
  }

  // ── Pages ──

  private registerWindow(): void {
    // The tab window asks through a callback, so the value is read at that moment and not at
    // registration.
    const isShowDot = (callback: (shows: unknown) => void) => callback(m.task_m.teamUpgradeHasDot);
    const [upgrade, preview] = ['战队升级', '特权预览'];
    m.common_tab.registETabView({
      type: TYPE,
      isShowTabBar: true,
      tabBtns: [
        {
          type: TYPE,
          showName: upgrade,
          viewTitle: upgrade,
          uiKey: TeamTaskUIView._name,
          icon: icon('zhandui'),
          isShowDot,
          onSelect: () => this.showPage(false),
        },
        {
          type: TYPE,
          showName: preview,
          viewTitle: preview,
          uiKey: PREVIEW,
          icon: icon('guibin'),
          onSelect: () => this.showPage(true),
        },
      ],
      onClickBackBtn: () => this.onHide(),
    });
  }

  private showPage(isPreview: boolean): void {
    this.ui.teamUpgradeView.visible = !isPreview;
    this.ui.teamLvShowView.visible = isPreview;
    // Level 2 is the page at index 1. Bringing it into focus also sets the privilege label through
    // the handler from `fillPrivileges`.
    if (isPreview) this.privileges?.forcusIndex(m.task_m.getCurTeamLv() - 1);
  }

  /**
   * Both pages contain the same progress block, and each of them has to be drawn.
   */
  private get progressBoxes() {
    const { teamUpgradeView, teamLvShowView } = this.ui;
    return [teamUpgradeView, teamLvShowView].map((page) => childrenOf(page).team_lv_progress);
  }

  private privilegeLabel(page: NodeWith<{ privilegeL: Label }>): Label {
    return childrenOf(page).privilegeL;
  }
}

function showBadge(badge: Image, name: Image, level: number): void {
  badge.skin = looks[level]?.badge ?? '';
  name.skin = looks[level]?.name ?? '';
}

/**
 * A missing text becomes an empty string, so no description of another level is left standing.
 */
function setBBCode(parent: NodeWith<{ bbcodeBox: DisplayNode }>, text = ''): void {
  childrenOf(parent).bbcodeBox.getComponent(BBCodeComp)?.setBBCode(text);
}

/**
 * Returns an array so that `flatMap` can leave out an id without a row; the gap is logged.
 */
function taskRowOf(id: number): TaskRow[] {
  const { getOneTaskTabData, getOneTeamtask_NET, getUnMeetTips } = m.task_m;
  const row = getOneTaskTabData(id);
  if (!row) {
    ELog.e(`配置表不存在该任务：${id}`);
    return [];
  }
  // Before the first reply, or for a task the server did not list, the row shows as unaccepted
  // with a progress of 0, together with its unmet requirement.
  const { cur_num = 0, status = TaskStatus.UNACCEPT } = getOneTeamtask_NET(id) ?? {};
  return [
    {
      id,
      status,
      prog_num: cur_num,
      aim_num: row.progress_detection ? aimOf(row) : null,
      desc: returnMosterName(row.mis_goal ?? ''),
      tips: status === TaskStatus.UNACCEPT ? (getUnMeetTips(row) ?? '') : '',
      ...awardOf(row),
    },
  ];
}

/**
 * A cell has room for one award. The first gold entry wins, so [[2, 100]] shows "x100" even if the
 * task also gives experience, which appears only when there is no gold entry.
 */
function awardOf({ award_gold, award_exp }: Tables['cfg_mission']): Pick<TaskRow, 'skin' | 'awardName' | 'awardNum'> {
  const [kind, amount] = award_gold?.[0] ?? [];
  if (kind !== undefined) {
    return { skin: TopCoinSkin[kind] ?? '', awardName: awardNames[kind] ?? '', awardNum: amount ? `x${amount}` : '' };
  }
  if (!award_exp) return { skin: '', awardName: '', awardNum: '' };
  return { skin: EXPERIENCE, awardName: '经 验', awardNum: `x${award_exp}` };
}
