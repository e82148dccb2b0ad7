/*
 * Presents the outcome of a match from the cached result, plays the matching effect and closes
 * itself after a countdown. Everything is set up in afterShow, so the result must be in the cache
 * before the screen is shown. The confirm button and the end of the countdown both lead to onHide.
 */
import { ArenaUtil } from '#src/Bus/Arena/ArenaUtil';
import { text } from '#src/Bus/Common/text';
import { ResultPanel } from '#src/battle/screens/ResultPanel';
import { escapeMarkup } from '#src/config/placeholders';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPResultUI } from '#src/ui/scenes/groupPVP/GroupPVPResultUI';
import { RichTextAlignType } from '#src/ui/text/RichTextUtil';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { LabelType } from '#src/ui/view/UIPanel';
import { GroupPVPText } from '../groupPVPTypes';
import { confirmText, placeText, showPoints } from './looks';

/** Row of `cfg_general`: seconds until the screen is confirmed automatically. */
const CLOSING_TIME = 67;
const DEFAULT_SECONDS = 10;
/** Effect kinds of `EffectUtil`. */
const [VICTORY, DEFEAT] = [1, 2];

/** Shows the result of a match and the points gained. */
export class GroupPVPResult extends ResultPanel<GroupPVPResultUI> {
  static readonly _name = 'GroupPVPResult';
  static readonly ress = GroupPVPResultUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GroupPVPResultUI();
    EngineUtil.bindClickEvent(this.ui.vicbtn_confirm, this.onHide, this);
    EngineUtil.bindClickEvent(this.ui.vicbtn_stat, this.showStatistics, this);
  }

  override afterShow(): void {
    const { ui } = this;
    const { warResult } = m.groupPvp.cache;
    // Without a result nothing is filled in and no countdown starts, so the screen stays until it
    // is closed by hand.
    if (!warResult) return;
    const { success, nickname, rank, rank_score, rank_id, get_score } = warResult;
    // Any value other than 1 counts as a defeat.
    const isWon = success === 1;
    const kind = isWon ? VICTORY : DEFEAT;
    ui.box_vic.visible = isWon;
    ui.box_def.visible = !isWon;
    EffectUtil.tweenScale(ui.box_res, isWon ? ui.bg_vic : ui.bg_def, kind);
    // Must name the same box and kind as the effect started above, so both use the one constant.
    this.undoAtHide(() => EffectUtil.remoreEff(ui.box_res, kind));
    // The nickname is escaped because the text is parsed as markup; a bracket in it could
    // otherwise be read as a tag.
    const winner = `[t=color:#00ff00]${escapeMarkup(nickname)}${text(GroupPVPText.teamOf)}[/t]`;
    const words = text(isWon ? GroupPVPText.victory : GroupPVPText.defeat, winner);
    ArenaUtil.showRich(ui.txt_res, words, { width: 560, align: RichTextAlignType.center });
    showPoints(ui, ui.txt_name, rank, rank_score);
    ui.txt_rank.text = placeText(rank_id);
    ui.txt_point.text = String(get_score);
    // A configured value of 0 also falls back to 10 seconds, since `||` is used here.
    this.countDownWhileShown(m.st.generalCfg(CLOSING_TIME) || DEFAULT_SECONDS, (left) => {
      if (left > 0) ui.vicbtn_confirm.label = confirmText(left);
      else this.onHide();
    });
  }

  override afterHide(): void {
    ArenaUtil.hideIconEff(this.ui.loading_icon);
    super.afterHide();
  }
}
