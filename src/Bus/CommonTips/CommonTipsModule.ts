import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { catchTapsOn } from '#src/ui/layers/strayTaps';
import { BLACK_BG_TIPS } from './BlackBgTips';
import { FloatingTips } from './FloatingTips';
import { HelpPopUpView } from './HelpPopUpView';
import { PowerTips } from './PowerTips';
import { TipsDialogUIViewV2 } from './TipsDialogUIViewV2';
import type { TipsDialogConfig } from './tipsTypes';

declare global {
  interface Modules {
    common_tips: CommonTipsModule;
  }
}

/** Tips, dialogs and help popups shared by all features. */
@Injectable(moduleInjector)
export class CommonTipsModule extends Module {
  static override readonly _name = 'common_tips';

  private readonly floating = new FloatingTips();
  private dialog: TipsDialogUIViewV2 | undefined;
  private opening: Promise<TipsDialogUIViewV2 | undefined> | undefined;

  readonly showBlackBgTips = this.floating.showBlackBgTips;
  readonly showNoBgTips = this.floating.showNoBgTips;

  getPreloadUrls(): string[] {
    return [BLACK_BG_TIPS];
  }

  /**
   * Shows the confirm dialog. It replaces any open one, whose callbacks then never run, but waits for the end of one that
   * needs an answer.
   */
  async showTipsDialog(config: TipsDialogConfig): Promise<void> {
    if (this.dialog) {
      // A finger may be on the buttons of the dialog that this one replaces.
      if (this.dialog.isShow()) catchTapsOn(this.dialog.ui);
      this.dialog.onShow();
    } else {
      this.opening = m.uiMgr.showUI(TipsDialogUIViewV2);
      this.dialog = await this.opening;
    }
    if (this.dialog) this.dialog.onUpdateUI(config);
    // Without its files, a question that the player has to answer would keep the game waiting for ever.
    else if (config.needsAnswer) offerRetry(() => void this.showTipsDialog(config));
  }

  /** Closes the dialog if it still shows this config, even if that needs an answer. */
  async closeTipsDialog(config: TipsDialogConfig): Promise<void> {
    // The first dialog may not have opened yet.
    if (!this.dialog) await this.opening;
    this.dialog?.close(config);
  }

  hideTipsDialog(): void {
    this.dialog?.withdraw();
  }

  /** Shows a title and the rules below it. With no texts, the previous ones are shown again. */
  async showHelp(texts: readonly string[] = []): Promise<void> {
    const view = await m.uiMgr.showUI(HelpPopUpView);
    if (texts.length > 0) view?.onUpdateUI(texts);
  }

  /** Shows an increase in fight power. */
  async showPowerAdd(value: number): Promise<void> {
    (await m.uiMgr.showUI(PowerTips))?.onUpdateUI(value);
  }
}
