/*
 * Fills the popup's victory panel with the outcome of a fight and closes it when a countdown ends.
 * `show` reads the reward and opponent data from the arena model, picks a look for the outcome,
 * and then branches: a friendly duel shows the two players, any other fight goes on to
 * `showGains`. Both countdowns are tied to this object, so `stop` can end them together, and it
 * has to run before new ones start. Pressing the submit button ends the countdown and hands the
 * `close` callback to the statistics screen.
 */
import type { Image, Label } from '#engine';
import { Ease, set, Tween, timer } from '#engine';
import { text } from '#src/Bus/Common/text';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { BattleDataStat } from '#src/battle/screens/BattleDataStat';
import { LanguageId } from '#src/config/LanguageId';
import { escapeMarkup } from '#src/config/placeholders';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import type { ArenaPopupUI } from '#src/ui/scenes/Arena/ArenaPopupUI';
import { RichTextAlignType, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ArenaUtil } from './ArenaUtil';
import { ArenaResult } from './arenaTypes';
import { OUTLINE, rivalPicture } from './rivalLook';

/** Row of `cfg_general`: seconds until the result closes. */
const CLOSING_TIME = 67;
/**
 * Used for friendly duels, and also when the config row yields 0 or nothing.
 */
const DEFAULT_SECONDS = 10;
const GREEN = '#62E643';

/**
 * Keyed by `is_win`. `kind` selects the frame's scale animation, `bg` completes the name of the
 * background file.
 */
const looks: Readonly<Record<number, { readonly kind: number; readonly bg: string; readonly text: number }>> = {
  [ArenaResult.won]: { kind: 1, bg: 'win', text: LanguageId.ARENA_RESULT_VIC },
  [ArenaResult.draw]: { kind: 3, bg: 'draw', text: LanguageId.ARENA_RESULT_DRAW },
};
/**
 * The fallback for each outcome without an entry in `looks`, so an unknown `is_win` also shows as
 * a defeat.
 */
const defeat = { kind: 2, bg: 'lose', text: LanguageId.ARENA_RESULT_FAIL };

/** Shows the outcome and rewards of a fight, then closes automatically. */
export class MatchResult {
  private readonly frame: VictoryPopWinComp;

  constructor(
    private readonly ui: ArenaPopupUI,
    private readonly close: () => void,
  ) {
    this.frame = ui.victoryPopWin.getComponent(VictoryPopWinComp)!;
    this.frame.title = ui._result;
    this.frame.submitCb = () => this.showStatistics();
    this.frame.cancelCb = close;
  }

  /** A friendly duel gives no score or rewards. */
  show(isFriend: boolean): void {
    const { ui, frame } = this;
    const { rewardDatas, enemyDatas } = m.arena_m.arenaItem;
    const { kind, bg, text: line } = looks[rewardDatas.is_win] ?? defeat;
    // Must come before `showGains` and the closing countdown, since it would clear the timers that
    // they start.
    this.stop();
    ui.panel_victory.visible = true;
    // The name is escaped because the finished sentence is parsed as BBCode below; brackets in a
    // player's name would otherwise act as markup.
    const words = text(line, GREEN, escapeMarkup(enemyDatas.role_name));
    RichTextUtil.setStyle(ui._des, { width: 416, fontSize: 26, align: RichTextAlignType.center });
    ui._des.innerHTML = RichTextUtil.parseBBCode(words);
    frame.enableClickMaskClose(false);
    frame.updateBg(`uiRes/battleWin/ty_flat_${bg}.png`);
    frame.updateTitle('uiRes/battleWin/fclip_draw_01.png');
    frame.tweenScale(kind);
    ui._result.visible = rewardDatas.is_win === ArenaResult.draw;
    frame.setSubmitText(m.st.getLanguage(LanguageId.EXACT_DATA));
    ui.box_loading.visible = ui.rank_box.visible = !isFriend;
    ui.friend_box.visible = isFriend;
    if (isFriend) {
      showDuelist(ui.own_figure, m.YMain.nickName, ArenaUtil.getHeroConfig(m.YMain.headiconId));
      showDuelist(ui.rival_figure, enemyDatas.role_name, rivalPicture(enemyDatas));
    } else {
      this.showGains();
    }
    const seconds = isFriend ? DEFAULT_SECONDS : m.st.generalCfg(CLOSING_TIME) || DEFAULT_SECONDS;
    DateUtil.countdown(this, seconds, (left) => {
      frame.setCancelText(`${m.st.getLanguage(LanguageId.COM_CONFIRM)}(${left}秒)`);
      // Runs the same callback as the cancel button, once no seconds are left.
      if (left === 0) this.close();
    });
  }

  stop(): void {
    timer.clearAll(this);
    this.frame.removeAllEff();
    ArenaUtil.hideIconEff(this.ui.loading_icon);
  }

  private showGains(): void {
    const { ui } = this;
    const { rewardDatas, challengeDatas } = m.arena_m.arenaItem;
    const { config_id, total_score, level_score, rank_id, change_rank, add_score } = rewardDatas;
    ArenaUtil.showBadge(ui.loading_icon, config_id);
    const name = m.st.table.cfg_arenamatching.row(config_id)?.name ?? '';
    // Drops bracketed tags, as this label gets plain text: "[b]Gold[-]" becomes "Gold".
    ui.loading_name.text = name.replaceAll(/\[[^\]]*\]/g, '');
    ui._rank.text = rank_id ? String(rank_id) : m.st.getLanguage(LanguageId.NOT_ON_RANK);
    // The sign picks the arrow and the label shows the size: -3 gives a down arrow and "3". With
    // 0, both stay empty.
    ui._arrow.skin = change_rank ? `uiRes/headicon/ty_arrow_${change_rank > 0 ? 'up' : 'down'}.png` : '';
    ui._change.text = change_rank ? String(Math.abs(change_rank)) : '';
    ui._award.text = String(add_score);
    ui.loading_img.fill = 0;
    // A score of 0 skips the division. Otherwise 150 of 200 fills 0.75 of the bar, and 250 of 200
    // is capped at 1.
    const share = total_score ? Math.min(1, total_score / level_score) : 0;
    Tween.to(ui.loading_img, { fill: share }, 1000, Ease.circOut);
    DateUtil.countdownMs(this, 1000, (left) => {
      // `left` falls from 1000 to 0, so the number climbs to the total: with a total of 150 and
      // 500 ms left it reads 75.
      ui.loading_progress.text = `${Math.floor(total_score * (1 - left / 1000))}/${level_score}`;
    });
    // Writes the new tier and score back into the shared model, so that its readers need not wait
    // for another request.
    set(challengeDatas.arena_data, { rank: config_id, rank_score: total_score });
  }

  private showStatistics(): void {
    // Without this the countdown would go on behind the statistics and close the popup under them.
    timer.clearAll(this);
    this.ui.visible = false;
    void BattleDataStat.show(this.close);
  }
}

function showDuelist(box: NodeWith<{ name: Label; figure: Image }>, name: string, picture: string): void {
  childrenOf(box).name.text = name;
  childrenOf(box).figure.skin = picture || OUTLINE;
}
