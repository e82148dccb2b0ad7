/*
 * Shows one panel at a time for the stage that `popupType` names, and drives the steps from the
 * search for an opponent to the start of the fight. `open` hides all panels and starts the chosen
 * one, both when the popup appears and when it is refreshed. A search runs until an enemy arrives,
 * the countdown ends or the popup is hidden; a found enemy leads to the "VS" panel and the request
 * for the report. The clash, the result and the settings are handled by helpers that share this
 * popup's `ui`.
 */
import { Tween, timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { DateUtil } from '#src/framework/time/DateUtil';
import { childrenOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { ArenaPopupUI } from '#src/ui/scenes/Arena/ArenaPopupUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ArenaSettings } from './ArenaSettings';
import { ArenaPanel } from './arenaTypes';
import { Clash } from './Clash';
import { MatchResult } from './MatchResult';
import { OUTLINE, rivalPicture, showInfo } from './rivalLook';

declare global {
  interface Views {
    ArenaPopup: ArenaPopup;
  }
}

/** Row of `cfg_general`: the search timeout in seconds. */
const SEARCH_TIME = 35;
/** Path of the magnifying glass. */
const searchPath = [
  [262, 326],
  [322, 256],
  [322, 356],
] as const;
const { headicon } = ResConfig.engineUIRes.atlas;

/** The popup around a fight: the search, the "VS" animation and the result. `popupType` selects the panel. */
export class ArenaPopup extends UIPanel<ArenaPopupUI> {
  static readonly _name = 'ArenaPopup';
  static readonly type = ArenaPanel;
  static readonly ress = [...ArenaPopupUI.ress, headicon];
  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private clash!: Clash;
  private result!: MatchResult;
  private settings!: ArenaSettings;
  /** Friendly duels and fights resumed after a reconnect start without a search. */
  private hasSearched = false;

  /**
   * The UI has to exist first, because each helper receives it along with a way to close the
   * popup.
   */
  override afterInit(): void {
    this.ui = new ArenaPopupUI();
    this.clash = new Clash(this.ui, () => this.onHide());
    this.result = new MatchResult(this.ui, () => this.onHide());
    this.settings = new ArenaSettings(this.ui, () => this.onHide());
  }

  override onLanguage(): void {
    childrenOf(this.ui.box_fighter).lab_searchFighter.text = m.st.getLanguage(LanguageId.ARENA_MATCH_TIP);
  }

  override afterShow(): void {
    this.open();
    this.whileShown(RECONNECTED_EVENT, this.searchAgain);
  }

  override onUpdateUI(): void {
    if (this.isShow()) this.open();
  }

  /**
   * How far the fight had come is read from the panel still visible, so code that closes the popup
   * on purpose must hide its panel first, as `cancelMatching` does.
   */
  override afterHide(): void {
    const { panel_matching, panel_vs, panel_victory } = this.ui;
    this.stopSearch();
    this.clash.stop();
    this.result.stop();
    // Hiding the fight's overlay is what takes the player back.
    if (panel_victory.visible) m.uiMgr.hideUI('ArenaBattle');
    // Something else hid the popup before the fight was on screen.
    const isCutShort = (panel_matching.visible || panel_vs.visible) && !m.uiMgr.isShowing('ArenaBattle');
    if (!isCutShort) return;
    m.arena_m.dropMatch();
    this.clash.callOff();
  }

  private open(): void {
    const { ui } = this;
    ui.visible = true;
    // The mask and the fighter box are left out here, since they may have to stay on screen when
    // the search turns into the "VS" panel; `DoTween` decides that.
    for (const panel of [ui.panel_matching, ui.panel_vs, ui.panel_victory, ui.panel_vip]) panel.visible = false;
    switch (m.arena_m.popupType) {
      case ArenaPanel.matching:
        // On a slow line the popup may arrive after the player has begun something else.
        if (isHeldByCopy()) this.onHide();
        else this.search();
        break;
      case ArenaPanel.vs:
        this.DoTween();
        break;
      case ArenaPanel.victory:
        this.result.show(false);
        break;
      case ArenaPanel.victoryFriend:
        this.result.show(true);
        break;
      case ArenaPanel.vip:
        ui.panel_vip.visible = true;
        this.settings.show();
    }
  }

  // ── The search ──

  private search(): void {
    const { panel_matching, box_fighter } = this.ui;
    panel_matching.visible = true;
    // A reconnect can start a search while the last one is still animating. Without this, two
    // sweeps would move the same glass.
    this.stopSearch();
    this.hasSearched = true;
    this.showSearching(true);
    // Replaces the picture of an earlier opponent until `onEnemy` sets the new one.
    childrenOf(box_fighter).img_fighterBg.skin = OUTLINE;
    this.sweep(0);
    // The timeout starts with the reply and not with the request, so a slow line does not eat into
    // the search time.
    void m.arena_m.send_StartMatch({
      onReply: () => this.autoCancelMatch(),
      onEnemy: () => this.onEnemy(),
      onNotLoaded: () => this.cancelMatching(),
    });
  }

  /** The server ends a search together with its connection. */
  private searchAgain(): void {
    const { panel_matching, panel_vs } = this.ui;
    // There is nothing to repeat if no search is on screen or the fight has already begun.
    if (!panel_matching.visible || panel_vs.visible || m.arena_m.isBattleing) return;
    // The login may also bring back a fight that was begun on another device.
    if (m.YMain.isReconnect) this.cancelMatching();
    else this.search();
  }

  /**
   * The same box serves both stages: either the glass, the icon and the hint are visible, or the
   * opponent's details.
   */
  private showSearching(isSearching: boolean): void {
    const { box_fighter, maskBg } = this.ui;
    box_fighter.visible = true;
    maskBg.visible = true;
    const { img_search, img_headIcon, lab_searchFighter, box_fighterInfo } = childrenOf(box_fighter);
    for (const node of [img_search, img_headIcon, lab_searchFighter]) node.visible = isSearching;
    box_fighterInfo.visible = !isSearching;
  }

  /**
   * Each step takes a second and its end starts the next. The remainder keeps the endless count
   * within the path: step 4 gives 4 % 3 = 1, the point (322, 256). The chain ends when
   * `stopSearch` clears the tween.
   */
  private sweep(step: number): void {
    const glass = childrenOf(this.ui.box_fighter).img_search;
    const [x, y] = searchPath[step % searchPath.length]!;
    Tween.to(glass, { x, y }, 1000, null, () => this.sweep(step + 1));
  }

  private stopSearch(): void {
    Tween.clearAll(childrenOf(this.ui.box_fighter).img_search);
    timer.clearAll(this);
  }

  /**
   * A missing or zero timeout means that no countdown runs and the search is not cancelled from
   * here.
   */
  autoCancelMatch(): void {
    const seconds = m.st.generalCfg(SEARCH_TIME);
    if (!seconds) return;
    this.countdown(seconds, (left) => {
      if (left > 0) return;
      // Not awaited: the popup closes at once, and the notice follows when the server confirms.
      void m.arena_m.send_CancelMatch();
      this.cancelMatching();
    });
  }

  /**
   * With `panel_matching` hidden before the popup closes, `afterHide` does not see a search cut
   * short and sends no second cancellation through `dropMatch`.
   */
  cancelMatching(): void {
    this.ui._enterTime.visible = false;
    this.ui.box_fighter.visible = false;
    this.ui.panel_matching.visible = false;
    this.onHide();
  }

  private onEnemy(): void {
    // Must come before the delay below, because it clears all timers of this popup.
    this.stopSearch();
    this.showSearching(false);
    const { enemyDatas } = m.arena_m.arenaItem;
    const { box_fighter } = this.ui;
    childrenOf(box_fighter).img_fighterBg.skin = rivalPicture(enemyDatas);
    showInfo(box_fighter, enemyDatas.role_name, enemyDatas.win_num, enemyDatas.play_num);
    // Leaves the opponent visible for a second. If the popup is hidden in that time, `afterHide`
    // clears this timer and no report is requested.
    timer.once(1000, this, () => {
      void m.arena_m.showPopup(ArenaPanel.vs);
      void m.arena_m.requestFight();
    });
  }

  // ── The fight ──

  DoTween(): void {
    this.clash.show();
    const { maskBg, box_fighter } = this.ui;
    // The flag is used up here: after a search the opponent's box stays, and a friendly duel that
    // follows starts without it.
    maskBg.visible = this.hasSearched;
    box_fighter.visible = this.hasSearched;
    this.hasSearched = false;
  }

  countdown(seconds: number, callback: (left: number) => void): void {
    DateUtil.countdown(this, seconds, callback);
  }
  countdownMs(ms: number, callback: (left: number) => void): void {
    DateUtil.countdownMs(this, ms, callback);
  }
}
