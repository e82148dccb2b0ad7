import { coverWhile } from '#src/Bus/Common/coverWhile';
import { isHeldByCopy, isInCopy } from '#src/Bus/Common/isHeldByCopy';
import { GROUP_SIZE, groupPVPCopyId } from '#src/config/groupPvp';
import { isFine, showFailure } from '#src/framework/network/replies';
import type { Sc_10350022 } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { TeamModel } from './TeamModel';
import type { TeamPages } from './TeamPages';

/** There is no countdown until the server has sent one. */
const UNKNOWN = -1;

const showTip = (text: string): void => D2TweenEffectUtil.showTipsDownToUp(text, 22);

/** Asks each member to confirm before the team enters its copy. */
export class ReadyCheck {
  /** Whether the player has refused and the server has not replied yet. It may have passed the check meanwhile. */
  private isRefusing = false;

  constructor(
    private readonly model: TeamModel,
    private readonly pages: TeamPages,
    /** Called when all members are ready. */
    private readonly enter: (copyType: number) => void,
  ) {}

  readonly startEnterCopy = async (copyType: number): Promise<void> => {
    if (isHeldByCopy()) return;
    if (copyType === groupPVPCopyId) {
      if (m.groupPvp.cache.leftTime <= 0) {
        showTip('活动未开启');
        return;
      }
      if (this.model.memberLen !== GROUP_SIZE) {
        showTip('队伍人数需要三人');
        return;
      }
    }
    if (!(await this.model.reqStartSureEnter())) return;
    this.showPage();
    this.draw(UNKNOWN);
    this.pages.window?.updateSurePopViewBtns(true);
  };

  readonly dealyReady = async (agrees: boolean): Promise<void> => {
    // The team's fight would begin on top of the one that the player is in.
    if (agrees && isHeldByCopy()) return;
    const waitText = `请求${agrees ? '同意' : '拒绝'}...`;
    this.isRefusing = !agrees;
    const isFine = await coverWhile(waitText, () => this.model.reqDealReady(agrees));
    this.isRefusing = false;
    if (agrees && isFine) this.pages.window?.updateSurePopViewBtns(true);
    else await this.closePage();
  };

  readonly onReadyState = async (secondsLeft: number): Promise<void> => {
    if (!this.pages.window?.isInSureViewState()) {
      await this.pages.open();
      this.showPage();
      this.pages.window?.updateSurePopViewBtns(false);
    }
    this.draw(secondsLeft);
  };

  readonly onReadyResult = (push: Sc_10350022): void => {
    const { model, pages } = this;
    model.clearSure();
    if (isFine(push)) {
      const copyType = model.curCopyTypeItem?.id;
      // A group match has already begun, whoever refuses now.
      if (copyType && (!this.isRefusing || copyType === groupPVPCopyId)) this.enter(copyType);
      pages.hideTeamView();
      return;
    }
    showFailure(push);
    if (pages.window?.isInSureViewState()) void this.closePage();
  };

  /** Goes back to the members, or to the fight over which the page has opened. */
  private async closePage(): Promise<void> {
    if (isInCopy()) this.pages.hideTeamView();
    else await this.pages.showTeam();
  }

  private showPage(): void {
    this.pages.window?.showSureEnterStateView(this.model.curCopyTypeItem?.name ?? '');
  }

  private draw(secondsLeft: number): void {
    this.pages.window?.updateSureMemberList(secondsLeft, this.model.sureMembers);
  }
}
