/*
 * Draws a season's ranking and the player's own standing from data that a subclass supplies. The
 * subclass creates the UI, loads the data and exposes it through getters, which `draw` reads after
 * `load` has resolved to true. `afterInit` sets up the UI and the menu that the later hooks rely
 * on. A tap on a row opens the action menu for that player, unless it is the player himself.
 */
import { text } from '#src/Bus/Common/text';
import { PODIUM, podiumBadge } from '#src/Bus/Rank/boardLook';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Pt_rank_item } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import type { ArenaSeasonLastViewUI } from '#src/ui/scenes/Arena/ArenaSeasonLastViewUI';
import type { ArenaSeasonViewUI } from '#src/ui/scenes/Arena/ArenaSeasonViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { ArenaLookUpAwardUIView } from './ArenaLookUpAwardUIView';
import { ArenaUtil } from './ArenaUtil';
import { drawBoardRow } from './boardRow';
import { RivalMenu } from './RivalMenu';

type RankCell = CellOf<ArenaSeasonViewUI['rank_list'] | ArenaSeasonLastViewUI['rank_list']>;

const { headicon, common1, common2 } = ResConfig.engineUIRes.atlas;

export const seasonFiles = ['res/atlas/uiRes/arena.atlas', headicon, common1, common2];

/** Timestamps in seconds; 0 if not set. */
export interface SeasonDates {
  readonly begin: number;
  readonly end: number;
}

/** The player's place in a season: 0 if he has none. */
export interface OwnStanding {
  readonly place: number;
  readonly tier: number;
  readonly score: number;
}

/** A season's ranking, with the player's own rank below it. */
export abstract class SeasonPage extends UIPanel<ArenaSeasonViewUI | ArenaSeasonLastViewUI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  private menu!: RivalMenu;

  /**
   * Language id of the rules text.
   */
  protected abstract readonly rule: number;
  protected abstract make(): ArenaSeasonViewUI | ArenaSeasonLastViewUI;
  /**
   * Resolves to false if there is nothing to draw; the page then keeps what it showed before.
   */
  protected abstract load(): Promise<boolean>;
  protected abstract get board(): readonly Pt_rank_item[];
  protected abstract get dates(): SeasonDates;
  /** Undefined if the player was not ranked. */
  protected abstract get own(): OwnStanding | undefined;

  override afterInit(): void {
    this.ui = this.make();
    const { rank_list, btn_getReward } = this.ui;
    this.menu = new RivalMenu(this.ui);
    cellsOf(rank_list, {
      // `index` counts from 0, places from 1.
      draw: (cell, rival: Pt_rank_item, index) => drawRow(cell, rival, index + 1),
      tap: (rival) => this.press(rival),
    });
    EngineUtil.bindClickEvent(btn_getReward, () => void m.uiMgr.showUI(ArenaLookUpAwardUIView));
  }

  override onLanguage(): void {
    this.ui.lab_rule.text = m.st.getLanguage(this.rule);
  }

  override afterShow(): void {
    // The menu may still be open from the last time the page was shown.
    this.menu.hide();
    void this.onUpdateUI();
  }

  override async onUpdateUI(): Promise<void> {
    if (await this.load()) this.draw();
  }

  override afterHide(): void {
    ArenaUtil.hideIconEff(this.ui.rank_list);
    ArenaUtil.hideIconEff(this.ui.img_myRanking);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  private draw(): void {
    const { board, dates } = this;
    const { rateDate, nullTip, rank_list } = this.ui;
    const none = m.st.getLanguage(LanguageId.ARENA_SEASON_NUN);
    // Both dates are needed for a range; if either is 0, the placeholder is shown.
    if (dates.begin && dates.end) {
      const [begin, end] = [dates.begin, dates.end].map((date) => DateUtil.getTimeStampDate1(date, DateUtil.STYLE_7));
      rateDate.text = text(LanguageId.ARENA_RANK_DATE, begin!, end!);
    } else {
      rateDate.text = none;
    }
    // With an empty board the player counts as unranked, whatever `own` holds.
    this.showOwn(board.length > 0 ? this.own : undefined, none);
    nullTip.visible = board.length === 0;
    rank_list.array = [...board];
  }

  private showOwn(own: OwnStanding | undefined, none: string): void {
    const { lab_myRank, img_myRank, lab_myRanking, img_myRanking, lab_myScore } = this.ui;
    const place = own?.place ?? 0;
    // Place 0 means no place, so it must not count as part of the podium. A podium place shows a
    // badge instead of the number.
    const isOnPodium = place > 0 && place <= PODIUM;
    img_myRank.visible = isOnPodium;
    if (isOnPodium) img_myRank.skin = podiumBadge(place);
    lab_myRank.visible = !isOnPodium;
    lab_myRank.text = place > 0 ? String(place) : none;
    // Depends on `own` and not on the place: a player with a standing but place 0 still sees his
    // tier and score, next to the placeholder for the rank.
    img_myRanking.visible = own !== undefined;
    lab_myRanking.visible = !own;
    lab_myRanking.text = none;
    if (own) ArenaUtil.showBadge(img_myRanking, own.tier);
    lab_myScore.text = own ? String(own.score) : none;
  }

  private press(rival: Pt_rank_item): void {
    if (rival.role_id === m.YMain.plyId) showRefusal(m.st.getLanguage(LanguageId.ARENA_SEASON_SELF));
    else this.menu.show(rival.role_id);
  }
}

function drawRow(cell: RankCell, rival: Pt_rank_item, place: number): void {
  // The place comes from the row's position in the list, not from `role_rank_id`; `role_rank` is
  // the tier that selects the badge.
  drawBoardRow(cell, rival, place);
  ArenaUtil.showBadge(cell.rank_icon, rival.role_rank);
}
