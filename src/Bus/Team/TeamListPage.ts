/*
 * Runs the page on which a player without a team finds one. The chosen copy, stored as a page and
 * a cell, selects which teams are taken from the presenter; tapping a copy or calling `restore`
 * changes it and redraws both lists. Invitations are a separate list, handed in from outside. The
 * refresh button has its own cooldown, driven by a timer that ticks each second.
 */
import { chunk } from 'es-toolkit';
import { type DisplayNode, set, timer } from '#engine';
import { CtrlListComp } from '#src/Bus/Common/CtrlListComp';
import { formatText } from '#src/config/placeholders';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { showInPlace } from '#src/ui/sameItem';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { ON_AMBER, TextColor } from '#src/ui/text/textColors';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { CopyTypeItem, InvitingTeam, JoinableTeam, TeamItem } from './teamItems';

type CopyPage = CellOf<TeamViewUI['list_copies']>;
type TeamCell = CellOf<TeamViewUI['list_teams']>;
type AnyTeamCell = CellOf<TeamViewUI['list_teams'] | TeamViewUI['list_invitations']>;
type InvitationCell = CellOf<TeamViewUI['list_invitations']>;

/** Number of cells in the scene's grid. */
const COPIES_ON_PAGE = 2;
const RISE = 20;

/** Lists the teams that the player can apply to, by copy, and those that have sent an invitation. */
export class TeamListPage {
  /**
   * The pages are kept as the same arrays that the pager receives, since a tap finds its page by
   * identity.
   */
  private readonly copyPages: readonly (readonly CopyTypeItem[])[];
  /** The copy that was chosen last. */
  private page = 0;
  private cell = 0;
  /** Seconds until the list can be refreshed again; undefined if it can be now. */
  private secondsLeft: number | undefined;

  /**
   * `copies` fixes the order of the pages, and `lockSeconds` is the number with which the refresh
   * countdown starts.
   */
  constructor(
    private readonly ui: TeamViewUI,
    private readonly presenter: TeamModule,
    copies: readonly CopyTypeItem[],
    private readonly lockSeconds: number,
  ) {
    // Without copies there is still one page, an empty one; `chosen` is then undefined and the
    // create button does nothing.
    this.copyPages = copies.length > 0 ? chunk(copies, COPIES_ON_PAGE) : [[]];
    const { list_copies, list_teams, list_invitations, btn_create, btn_refresh } = ui;
    cellsOf(list_copies, { draw: (page, items: readonly CopyTypeItem[]) => this.drawPage(page, items) });
    cellsOf(list_teams, {
      draw: (row, team: JoinableTeam) => this.drawTeam(row, team),
      buttons: { btn: (team, index) => this.apply(team, index) },
    });
    cellsOf(list_invitations, {
      draw: (row, team: InvitingTeam) => this.drawInvitation(row, team),
      buttons: {
        btn_refuse: ({ id, inviterPlyId }) => presenter.dealInvite(false, id, inviterPlyId),
        btn_accept: ({ id, inviterPlyId }) => presenter.dealInvite(true, id, inviterPlyId),
      },
    });
    EngineUtil.bindClickEvent(btn_refresh, this.refresh, this);
    EngineUtil.bindClickEvent(btn_create, () => {
      if (this.chosen) void presenter.createTeam(this.chosen.id);
    });
    this.pager?.setListData(this.copyPages);
  }

  /** Shows the teams for `copyType`, or goes back to the copy that was chosen last. */
  restore(copyType?: number): void {
    // The index runs over all pages: with two cells on each, index 3 becomes page 1, cell 1. An
    // unknown or omitted copy gives -1 and leaves the last choice alone.
    const index = this.copyPages.flat().findIndex(({ id }) => id === copyType);
    if (index >= 0) {
      this.page = Math.floor(index / COPIES_ON_PAGE);
      this.cell = index % COPIES_ON_PAGE;
    }
    this.pager?.forcusIndex(this.page);
    // Redraws the copies so that the highlight follows a changed choice.
    this.ui.list_copies.refresh();
    this.update();
  }

  /**
   * Reads the presenter's current teams for the chosen copy, so call it again when they have
   * changed. A copy for which no teams are stored shows the same hint as an empty list.
   */
  update(): void {
    const teams = (this.chosen && this.presenter.getTeamDatas(this.chosen.id)) ?? [];
    this.ui.txt_noTeam.visible = teams.length === 0;
    this.ui.list_teams.array = teams;
  }

  showInvitations(teams: readonly InvitingTeam[]): void {
    this.ui.txt_noInvitation.visible = teams.length === 0;
    showInPlace(this.ui.list_invitations, teams);
  }

  private get pager(): CtrlListComp<readonly CopyTypeItem[]> | undefined {
    return this.ui.list_copies.getComponent(CtrlListComp<readonly CopyTypeItem[]>);
  }

  private get chosen(): CopyTypeItem | undefined {
    // Undefined when the stored position has no copy, as on the empty page.
    return this.copyPages[this.page]?.[this.cell];
  }

  // ── Copies ──

  private drawPage(page: CopyPage, items: readonly CopyTypeItem[]): void {
    const { cells } = page;
    // The handlers are bound on each draw because they close over `items`, and a page node may be
    // drawn again with other copies. They are set before the array is assigned.
    cellsOf(cells, {
      draw: ({ node: cell, name }, item: CopyTypeItem) => {
        name.text = item.name;
        const { img_copy } = this.ui;
        name.color = item === this.chosen ? ON_AMBER : TextColor.WHITE_BRIGHT;
        // One frame image serves all cells. The chosen cell takes it over; a cell that still holds
        // it but now shows another copy hides it.
        if (item === this.chosen) this.frame(cell);
        else if (img_copy.parent === cell) img_copy.visible = false;
      },
      tap: (_, index) => {
        this.page = this.copyPages.indexOf(items);
        this.cell = index;
        this.ui.list_copies.refresh();
        this.update();
      },
    });
    cells.array = items;
  }

  private frame(cell: DisplayNode): void {
    const { img_copy } = this.ui;
    // Adding the frame here takes it from the cell that held it before. Index 1 puts it directly
    // above the cell's first child.
    cell.addChildAt(img_copy.pos(0, 0), 1);
    img_copy.visible = true;
  }

  // ── Teams ──

  private drawTeam(row: TeamCell, team: JoinableTeam): void {
    // This is the function at the end of the file, which fills the columns shared with
    // invitations, not a call of this method.
    drawTeam(row, team);
    // The position in the list gives the stripes: rows 0, 2, 4 and so on have a background.
    row.bg.visible = this.ui.list_teams.array.indexOf(team) % 2 === 0;
    drawApplied(row, team.isApplyed);
  }

  private async apply(team: JoinableTeam, index: number): Promise<void> {
    const node = this.ui.list_teams.getCell(index);
    // A second application to the same team is stopped here, as is a click whose cell no longer
    // exists.
    if (team.isApplyed || !node) return;
    const row = childrenOf(node);
    // The button changes before the reply arrives; the flag in the team's data is not touched
    // here.
    drawApplied(row, true);
    const isFine = await this.presenter.applyEnterTeam(team.id);
    if (isFine) m.common_tips.showBlackBgTips('申请成功,请耐心等待', row.btn, RISE);
  }

  private drawInvitation(row: InvitationCell, team: InvitingTeam): void {
    drawTeam(row, team);
    row.copy.text = team.copyShortName;
  }

  // ── Refreshing, with a cooldown ──

  private refresh(): void {
    // Compared with undefined because 0 is still part of the cooldown.
    if (this.secondsLeft !== undefined) return;
    void this.presenter.refreshTeamList();
    this.lock(this.lockSeconds);
    timer.loop(1000, this, this.tick);
  }

  /**
   * The countdown shows 0 for one tick before it ends: starting from 2 the label goes (2), (1),
   * (0), and the third tick stops the timer and unlocks the button.
   */
  private tick(): void {
    const { secondsLeft = 0 } = this;
    if (secondsLeft <= 0) timer.clear(this, this.tick);
    this.lock(secondsLeft > 0 ? secondsLeft - 1 : undefined);
  }

  /**
   * Keeps the number, the label and the button's state in step; undefined unlocks and removes the
   * number from the label.
   */
  private lock(seconds: number | undefined): void {
    this.secondsLeft = seconds;
    const isLocked = seconds !== undefined;
    const label = formatText(TeamConst.refreshBtnStr, isLocked ? `(${seconds})` : '');
    set(this.ui.btn_refresh, { label, gray: isLocked, mouseEnabled: !isLocked });
  }
}

function drawTeam(row: AnyTeamCell, { captainNick, captainPower, memberNum, max }: TeamItem): void {
  row.captain.text = captainNick;
  row.power.text = String(captainPower);
  row.count.text = `${memberNum}/${max}`;
}

function drawApplied(row: TeamCell, isApplied: boolean): void {
  const { applyedBtnStr, canApplyBtnStr, applyBtnUnableSkin, applyBtnEnableSkin } = TeamConst;
  set(
    row.btn,
    isApplied
      ? { label: applyedBtnStr, skin: applyBtnUnableSkin }
      : { label: canApplyBtnStr, skin: applyBtnEnableSkin },
  );
}
