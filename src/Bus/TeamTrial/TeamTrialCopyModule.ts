/*
 * Handles what happens around a trial run: it registers the views, puts the enter page into the
 * tab window, keeps the challenge count fresh, sells extra challenges and starts solo or team
 * entries. Both entry paths ask the model to use a challenge first, and a successful answer leads
 * to enter(), which clears the city screens and hands over to the run. The model is shared: the
 * run changes it during play, and the views read it through this module. Server updates reach the
 * run because initModule sets it as the model's listener.
 */
import { confirmOffer } from '#src/Bus/Common/challengeOffer';
import { coverWhile } from '#src/Bus/Common/coverWhile';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { text } from '#src/Bus/Common/text';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { TRIAL_ENTER_TYPE } from '#src/config/teamTrial';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { addPage } from '#src/ui/tab/addPage';
import { showRefusal } from '#src/ui/tips/refusals';
import { TeamTrialCopyModel } from './TeamTrialCopyModel';
import { TeamTrialEnterUIView } from './TeamTrialEnterUIView';
import { TeamTrialInfoUIView } from './TeamTrialInfoUIView';
import { TeamTrialPopUIView } from './TeamTrialPopUIView';
import { TrialConst } from './TrialConst';
import { TrialRun } from './TrialRun';

declare global {
  interface Modules {
    teamtrial_m: TeamTrialCopyModule;
  }
}

const WINDOW = 'TeamTrial';

/**
 * The team trial: layers of passes against the clock, alone or as a team. This class handles the entry, `TrialRun` the
 * run itself.
 */
@Injectable(moduleInjector)
export class TeamTrialCopyModule extends Module {
  static override readonly _name = 'teamtrial_m';

  readonly model = new TeamTrialCopyModel();
  /**
   * Field order matters here: the run takes the model in its constructor, and the fields further
   * down copy functions out of the run, so both must be initialized before them.
   */
  private readonly run = new TrialRun(this.model);

  override afterStart(): void {
    for (const view of [TeamTrialEnterUIView, TeamTrialInfoUIView, TeamTrialPopUIView]) m.uiMgr.registUI(view);
  }

  readonly initModule = (): void => {
    // The listener has to be in place before a layer is entered, since progress, deaths and the
    // end of the layer are handled by the run.
    this.model.setListener(this.run);
    m.YMain.closeAtReconnect(this.run);
    whenOpen(TrialConst.viewId, this.onOpened, this);
  };

  private onOpened(): void {
    addPage(TeamTrialEnterUIView, TrialConst.viewId, {
      window: WINDOW,
      uiKey: 'TeamTrialEnter',
      coins: [TopCoinType.diamond, TopCoinType.gold_coin],
    });
    m.team_m.onEnterCopy.add(this.teamEnter, this);
    keepFresh(this.onCheckTeamTrailRedDot, this);
  }

  // ── The enter page ──

  readonly showRedDot = (): boolean => (this.model.challengeCountData?.challenge_num ?? 0) > 0;

  readonly showTrialEnterView = async (): Promise<void> => {
    if (!m.funcOpen.isOpenOrExplain(TrialConst.viewId)) return;
    await m.common_tab.showETabViewByType(WINDOW);
    // The page opens before the counts arrive. If they cannot be loaded it is closed again, unless
    // the player has left this window during the request.
    const hasCounts = await this.onCheckTeamTrailRedDot();
    if (!hasCounts && m.common_tab.isShowETabViewByType(WINDOW)) m.common_tab.hideETabView();
  };

  private async onCheckTeamTrailRedDot(): Promise<boolean> {
    const hasCounts = await this.model.reqStateInfo();
    // Redraws even after a failed request, so the page and the main button match whatever the
    // model holds now.
    this.updateEnterView();
    return hasCounts;
  }

  private updateEnterView(): void {
    // The page may not exist yet, as the refresh also runs in the background; the main button is
    // updated either way.
    m.uiMgr.getUI(TeamTrialEnterUIView)?.updateEnterCount();
    m.main_m.updateBtnById(TrialConst.btnId);
  }

  /** The server decides whether the diamonds are enough. */
  readonly openBuyCountDialog = (done?: () => void): void => {
    const { buy_total = 0, buy_num = 0, buy_cost = 0 } = this.model.challengeCountData ?? {};
    // Without loaded counts all three values are 0, so 0 >= 0 refuses the purchase. With buy_total
    // 3 and buy_num 1 the dialog opens and offers 2 more.
    if (buy_num >= buy_total) {
      showRefusal(text(LanguageId.COM_LACKBUYNUM));
      return;
    }
    // The color is a hint and blocks nothing: at a cost of 50, a player with 30 diamonds sees red
    // but can still confirm.
    const color = m.YMain.Diamond >= buy_cost ? "[color='#62E643']" : "[color='#F71e1e']";
    confirmOffer(formatText(TrialConst.str.buyChallengeNumTipsStr, color, buy_cost, buy_total - buy_num), async () => {
      await this.model.reqBuyChallenge();
      this.updateEnterView();
      done?.();
    });
  };

  readonly openMakeTeamDialog = (): void => void m.team_m.showTeamView(ECopy.TeamTrial);

  // ── Entry ──

  readonly singleEnter = async (): Promise<void> => {
    // The held check comes first, so a player who is held by a copy does not spend a challenge on
    // an entry that cannot happen.
    if (!isHeldByCopy() && (await this.model.reqUseCountEnter(TRIAL_ENTER_TYPE.SIGLE))) await this.enter();
  };

  async teamEnter(copy: number): Promise<void> {
    // The event carries the id of the copy being entered, so entries into other copies must be
    // ignored here.
    if (copy !== ECopy.TeamTrial || isHeldByCopy()) return;
    if (await coverWhile('正在进入副本...', () => this.model.reqUseCountEnter(TRIAL_ENTER_TYPE.TEAM)))
      await this.enter();
  }

  private async enter(): Promise<void> {
    m.common_tab.hideETabView();
    m.maincity_m.hide();
    // Not awaited: the used challenge should show up in the count, but loading the map need not
    // wait for it.
    void this.onCheckTeamTrailRedDot();
    await this.run.enterLayer();
  }

  // ── Inside ──

  readonly gotoEntrance = this.run.auto.gotoEntrance;
  /**
   * These are arrow functions bound to the run, so views can call or pass them on without losing
   * their this.
   */
  readonly exitFight = this.run.exitFight;
  readonly exitTrial = this.run.exitTrial;
  readonly showAutoManageView = (): void => m.uiMgr.getUI(TeamTrialPopUIView)?.showAutoManagePop();

  get isBossFight(): boolean | undefined {
    // Undefined while the model has no current pass, which callers must tell apart from false.
    return this.model.curPassInfo?.isBoss;
  }

  readonly showPassDetail = (passId: number): void => {
    const pass = this.model.passInfoMap.get(passId);
    if (pass) void m.common_popUp_m.showBossInfoDialog(pass.monsterId);
  };
}
