import { chunk } from 'es-toolkit';
import { type DisplayNode, List, set, timer } from '#engine';
import { CtrlListComp } from '#src/Bus/Common/CtrlListComp';
import { drawButton, onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import { formatText } from '#src/config/placeholders';
import { showNode, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { CopyTypeItem, InvitingTeam, JoinableTeam, TeamItem } from './teamItems';

/** As many as the scene's grid holds. */
const COPIES_ON_PAGE = 2;
const RISE = 20;

/** Teams to join: those that can be applied to, by their copies, and those that invite the player. */
export class TeamListPage {
  private readonly copyPages: readonly (readonly CopyTypeItem[])[];
  /** The copy that was chosen last. */
  private page = 0;
  private cell = 0;
  /** Until the list can be refreshed again; nothing while it can. */
  private secondsLeft: number | undefined;

  constructor(
    private readonly ui: TeamViewUI,
    private readonly presenter: TeamModule,
    copies: readonly CopyTypeItem[],
    private readonly lockSeconds: number,
  ) {
    this.copyPages = copies.length > 0 ? chunk(copies, COPIES_ON_PAGE) : [[]];
    const { list_copies, list_teams, list_invitations, btn_create, btn_refresh } = ui;
    untypedCellsOf<readonly CopyTypeItem[]>(list_copies, { draw: (page, items) => this.drawPage(page, items) });
    untypedCellsOf<JoinableTeam>(list_teams, { draw: (row, team) => this.drawTeam(row, team) });
    untypedCellsOf<InvitingTeam>(list_invitations, { draw: (row, team) => this.drawInvitation(row, team) });
    EngineUtil.bindClickEvent(btn_refresh, this.refresh, this);
    EngineUtil.bindClickEvent(btn_create, () => {
      if (this.chosen) void presenter.createTeam(this.chosen.id);
    });
    this.pager?.setListData(this.copyPages);
  }

  /** Back to the copy that was chosen last. */
  restore(): void {
    this.pager?.forcusIndex(this.page);
    this.ui.list_copies.refresh();
    this.update();
  }

  update(): void {
    const teams = (this.chosen && this.presenter.getTeamDatas(this.chosen.id)) ?? [];
    this.ui.txt_noTeam.visible = teams.length === 0;
    this.ui.list_teams.array = teams;
  }

  showInvitations(teams: readonly InvitingTeam[]): void {
    this.ui.txt_noInvitation.visible = teams.length === 0;
    this.ui.list_invitations.array = teams;
  }

  private get pager(): CtrlListComp<readonly CopyTypeItem[]> | undefined {
    return this.ui.list_copies.getComponent(CtrlListComp<readonly CopyTypeItem[]>);
  }

  private get chosen(): CopyTypeItem | undefined {
    return this.copyPages[this.page]?.[this.cell];
  }

  // ── Copies ──

  private drawPage(page: DisplayNode, items: readonly CopyTypeItem[]): void {
    const cells = page.getChildByName('cells');
    if (!(cells instanceof List)) return;
    untypedCellsOf<CopyTypeItem>(cells, {
      draw: (cell, item) => {
        showText(cell, 'name', item.name);
        const { img_copy } = this.ui;
        if (item === this.chosen) this.frame(cell);
        else if (img_copy.parent === cell) img_copy.visible = false;
      },
      tap: (_, index) => {
        this.page = this.copyPages.indexOf(items);
        this.cell = index;
        this.frame(cells.getCell(index));
        this.update();
      },
    });
    cells.array = items;
  }

  private frame(cell: DisplayNode | null | undefined): void {
    const { img_copy } = this.ui;
    cell?.addChildAt(img_copy.pos(-10, 0), 1);
    img_copy.visible = true;
  }

  // ── Teams ──

  private drawTeam(row: DisplayNode, team: JoinableTeam): void {
    drawTeam(row, team);
    showNode(row, 'bg', this.ui.list_teams.array.indexOf(team) % 2 === 0);
    drawApplied(row, team.isApplyed);
    onCellButton(row, 'btn', () => {
      if (!team.isApplyed) void this.apply(row, team);
    });
  }

  private async apply(row: DisplayNode, team: JoinableTeam): Promise<void> {
    drawApplied(row, true);
    const isFine = await this.presenter.applyEnterTeam(team.id);
    if (isFine) m.common_tips.showBlackBgTips('申请成功,请耐心等待', row.getChildByName('btn'), RISE);
  }

  private drawInvitation(row: DisplayNode, team: InvitingTeam): void {
    const answer = (agrees: boolean) => () => void this.presenter.dealInvite(agrees, team.id, team.inviterPlyId);
    drawTeam(row, team);
    showText(row, 'copy', team.copyShortName);
    onCellButton(row, 'btn_refuse', answer(false));
    onCellButton(row, 'btn_accept', answer(true));
  }

  // ── Refreshing, with a pause ──

  private refresh(): void {
    if (this.secondsLeft !== undefined) return;
    void this.presenter.refreshTeamList();
    this.lock(this.lockSeconds);
    timer.loop(1000, this, this.tick);
  }

  private tick(): void {
    const { secondsLeft = 0 } = this;
    if (secondsLeft <= 0) timer.clear(this, this.tick);
    this.lock(secondsLeft > 0 ? secondsLeft - 1 : undefined);
  }

  private lock(seconds: number | undefined): void {
    this.secondsLeft = seconds;
    const isLocked = seconds !== undefined;
    const label = formatText(TeamConst.refreshBtnStr, isLocked ? `(${seconds})` : '');
    set(this.ui.btn_refresh, { label, gray: isLocked, mouseEnabled: !isLocked });
  }
}

function drawTeam(row: DisplayNode, { captainNick, captainPower, memberNum, max }: TeamItem): void {
  showText(row, 'captain', captainNick);
  showText(row, 'power', String(captainPower));
  showText(row, 'count', `${memberNum}/${max}`);
}

function drawApplied(row: DisplayNode, isApplied: boolean): void {
  const { applyedBtnStr, canApplyBtnStr, applyBtnUnableSkin, applyBtnEnableSkin } = TeamConst;
  if (isApplied) drawButton(row, applyedBtnStr, applyBtnUnableSkin);
  else drawButton(row, canApplyBtnStr, applyBtnEnableSkin);
}
