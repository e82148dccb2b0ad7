import { type DisplayNode, Ease, Tween, timer } from '#engine';
import { BattleDataStat } from '../../battle/screens/BattleDataStat';
import { LanguageId } from '../../config/LanguageId';
import { escapeMarkup } from '../../config/placeholders';
import { ResConfig } from '../../config/ResConfig';
import { DateUtil } from '../../framework/time/DateUtil';
import { showNode, showSkin, showText } from '../../ui/children';
import { UEConst } from '../../ui/effects/UEConst';
import { LayerType } from '../../ui/layers/LayerType';
import { ArenaPopupUI } from '../../ui/scenes/Arena/ArenaPopupUI';
import { RichTextAlignType, RichTextUtil } from '../../ui/text/RichTextUtil';
import { LabelType, UIPanel } from '../../ui/view/UIPanel';
import { VictoryPopWinComp } from '../Common/VictoryPopWinComp';
import { MainViewState } from '../MainView/mainTypes';
import { ArenaSettings } from './ArenaSettings';
import { ArenaUtil } from './ArenaUtil';
import { ArenaPanel, ArenaResult, type EnemyDatas } from './arenaTypes';

/** Rows of `cfg_general`: seconds until the search and the result end by themselves. */
const SEARCH_TIME = 35;
const RESULT_TIME = 67;
const DEFAULT_SECONDS = 10;
const OUTLINE = 'uiRes/arena/img_arena_outline.png';
const GREEN = '#62E643';
const BAR_WIDTH = 274;
/** Way of the magnifying glass. */
const searchPath = [
  [262, 326],
  [322, 256],
  [322, 356],
] as const;
const SIDE_X = 15;

/** Milliseconds of the clash, from its start. */
const clash = { in: 300, arena: 1100, out: 1800, end: 2100 };

const looks: Readonly<Record<number, { readonly kind: number; readonly bg: string; readonly text: number }>> = {
  [ArenaResult.won]: { kind: 1, bg: 'win', text: LanguageId.ARENA_RESULT_VIC },
  [ArenaResult.draw]: { kind: 3, bg: 'draw', text: LanguageId.ARENA_RESULT_DRAW },
};
const defeat = { kind: 2, bg: 'lose', text: LanguageId.ARENA_RESULT_FAIL };

/** Everything around a fight: the search, the clash of both sides, and the result. */
export class ArenaPopup extends UIPanel<ArenaPopupUI> {
  static readonly _name = 'ArenaPopup';
  static readonly type = ArenaPanel;
  static readonly ress = [
    'Scenes/Arena/ArenaPopup.scene',
    'res/atlas/uiRes/arena.atlas',
    'res/atlas/uiRes/battleWin.atlas',
    ResConfig.engineUIRes.atlas.common1,
    ResConfig.engineUIRes.atlas.common2,
    ResConfig.engineUIRes.atlas.headicon,
  ];
  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private settings!: ArenaSettings;

  override afterInit(): void {
    this.ui = new ArenaPopupUI();
    this.settings = new ArenaSettings(this.ui, () => this.onHide());
    const { frame } = this;
    frame.title = this.ui._result;
    frame.submitCb = () => this.showStatistics();
    frame.cancelCb = () => this.handler_VictoryConfirm();
  }

  override onLanguage(): void {
    showText(this.ui.box_fighter, 'lab_searchFighter', m.st.getLanguage(LanguageId.ARENA_MATCH_TIP));
  }

  override afterShow(): void {
    this.open();
  }

  override onUpdateUI(): void {
    if (this.isShow()) this.open();
  }

  override afterHide(): void {
    this.stopSearch();
    for (const node of this.clashing) Tween.clearAll(node);
  }

  private get frame(): VictoryPopWinComp {
    return this.ui.victoryPopWin.getComponent(VictoryPopWinComp)!;
  }

  private open(): void {
    const { ui } = this;
    ui.visible = true;
    for (const panel of [ui.panel_matching, ui.panel_vs, ui.panel_victory, ui.panel_vip]) panel.visible = false;
    switch (m.arena_m.popupType) {
      case ArenaPanel.matching:
        this.search();
        break;
      case ArenaPanel.vs:
        this.showSides();
        break;
      case ArenaPanel.victory:
      case ArenaPanel.victoryFriend:
        this.showResult(m.arena_m.popupType === ArenaPanel.victoryFriend);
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
    box_fighter.visible = true;
    timer.clearAll(this);
    this.showSearching(true);
    showSkin(box_fighter, 'img_fighterBg', OUTLINE);
    this.sweep(0);
    this.autoCancelMatch();
    m.arena_m.send_StartMatch(() => this.onEnemy());
  }

  private showSearching(isSearching: boolean): void {
    const { box_fighter } = this.ui;
    for (const name of ['img_search', 'img_headIcon', 'lab_searchFighter']) showNode(box_fighter, name, isSearching);
    showNode(box_fighter, 'box_fighterInfo', !isSearching);
  }

  private sweep(step: number): void {
    const glass = this.ui.box_fighter.getChildByName('img_search');
    const [x, y] = searchPath[step % searchPath.length]!;
    if (glass) Tween.to(glass, { x, y }, 1000, null, () => this.sweep(step + 1));
  }

  private stopSearch(): void {
    Tween.clearAll(this.ui.box_fighter.getChildByName('img_search'));
    timer.clearAll(this);
  }

  autoCancelMatch(): void {
    const seconds = m.st.generalCfg(SEARCH_TIME);
    if (!seconds) return;
    this.countdown(seconds, (left) => {
      if (left > 0) return;
      m.arena_m.send_CancelMatch();
      this.cancelMatching();
    });
  }

  cancelMatching(): void {
    this.stopSearch();
    this.ui._enterTime.visible = false;
    this.ui.box_fighter.visible = false;
    this.onHide();
  }

  private onEnemy(): void {
    this.stopSearch();
    this.showSearching(false);
    const { enemyDatas } = m.arena_m.arenaItem;
    const { box_fighter } = this.ui;
    showSkin(box_fighter, 'img_fighterBg', pictureOf(enemyDatas));
    showInfo(box_fighter, enemyDatas.role_name, oddsOf(enemyDatas.win_num, enemyDatas.play_num));
    timer.once(1000, this, () => {
      void m.arena_m.showPopup(ArenaPanel.vs);
      m.arena_m.requestFight();
    });
  }

  // ── The clash ──

  private get clashing(): readonly DisplayNode[] {
    const { mask1, mask2, box_self, box_rival, img_vs } = this.ui;
    return [mask1, mask2, box_self, box_rival, img_vs];
  }

  private showSides(): void {
    const { panel_matching, panel_vs, box_fighter, maskBg, box_self, box_rival } = this.ui;
    const { enemyDatas, challengeDatas } = m.arena_m.arenaItem;
    const { race_time, race_vic_time } = challengeDatas.race_data;
    panel_matching.visible = true;
    // After a match the search is still there; a friend's fight begins without one.
    box_fighter.visible = maskBg.visible = box_fighter.getChildByName('box_fighterInfo')?.visible ?? false;
    panel_vs.visible = true;
    showSide(box_self, ArenaUtil.getHeroConfig(m.YMain.headiconId));
    showInfo(box_self.children[0]!, m.YMain.nickName, oddsOf(race_vic_time, race_time));
    showSide(box_rival, pictureOf(enemyDatas));
    showInfo(box_rival.children[0]!, enemyDatas.role_name, oddsOf(enemyDatas.win_num, enemyDatas.play_num));
    this.DoTween();
  }

  /** Both sides rush in, the arena appears behind them, and they part again. */
  DoTween(): void {
    const { mask1, mask2, box_self, box_rival } = this.ui;
    timer.clearAll(this);
    const ways = [
      { node: mask1, from: -mask1.width, to: 0 },
      { node: mask2, from: 750, to: 375 },
      { node: box_self, from: -box_self.width, to: 0 },
      { node: box_rival, from: 750, to: SIDE_X },
    ];
    for (const { node, from, to } of ways) {
      Tween.clearAll(node);
      node.x = from;
      Tween.to(node, { x: to }, clash.in, null, () =>
        Tween.to(node, { x: from }, clash.end - clash.out, null, null, clash.out - clash.in),
      );
    }
    this.showVersus();
    timer.once(clash.in, this, () => {
      m.uiMgr.hideUI('ArenaMain');
      m.main_m?.hideMainView();
      m.common_tab.hideETabView();
      this.ui.panel_matching.visible = false;
    });
    timer.once(clash.arena, this, () => void m.uiMgr.showUI('ArenaBattle'));
    timer.once(clash.end, this, () => {
      this.ui.panel_vs.visible = false;
      void m.main_m?.showMainView(MainViewState.UN_SHOW_ALL);
      this.onHide();
    });
  }

  private showVersus(): void {
    const { img_vs, vs_lightning, vs_explore } = this.ui;
    Tween.clearAll(img_vs);
    img_vs.visible = false;
    timer.once(clash.in, this, () => {
      Object.assign(img_vs, { visible: true, alpha: 0.3, scaleX: 10, scaleY: 10 });
      Tween.to(img_vs, { alpha: 1, scaleX: 1, scaleY: 1 }, 500, Ease.circIn, () => {
        const middle = { x: 0, y: 0 };
        m.ueMgr.show(UEConst.UE_ARENA_VS_LIGHTNING, vs_lightning, middle);
        m.ueMgr.show(UEConst.UE_ARENA_VS_EXPLORE, vs_explore, middle);
        Tween.to(img_vs, { alpha: 0 }, 100, null, null, 200);
      });
    });
  }

  // ── The result ──

  private showResult(isFriend: boolean): void {
    const { ui, frame } = this;
    const { rewardDatas, enemyDatas } = m.arena_m.arenaItem;
    const { kind, bg, text } = looks[rewardDatas.is_win] ?? defeat;
    timer.clearAll(this);
    ui.panel_victory.visible = true;
    const words = m.st.getLanguage(text, GREEN, escapeMarkup(enemyDatas.role_name));
    RichTextUtil.setStyle(ui._des, { width: 416, fontSize: 26, align: RichTextAlignType.center });
    ui._des.innerHTML = RichTextUtil.parseBBCode(words);
    frame.enableClickMaskClose(false);
    frame.updateBg(`uiRes/battleWin/ty_flat_${bg}.png`);
    frame.tweenScale(kind);
    const isDraw = rewardDatas.is_win === ArenaResult.draw;
    ui._result.visible = isDraw;
    if (isDraw) frame.updateTitle('uiRes/battleWin/fclip_draw_01.png');
    frame.setSubmitText(m.st.getLanguage(LanguageId.EXACT_DATA));
    ui.box_loading.visible = ui.rank_box.visible = !isFriend;
    if (!isFriend) this.showGains();
    const seconds = isFriend ? DEFAULT_SECONDS : m.st.generalCfg(RESULT_TIME) || DEFAULT_SECONDS;
    this.countdown(seconds, (left) => {
      frame.setCancelText(`${m.st.getLanguage(LanguageId.COM_CONFIRM)}(${left}秒)`);
      if (left === 0) this.handler_VictoryConfirm();
    });
  }

  private showGains(): void {
    const { ui } = this;
    const { rewardDatas, challengeDatas } = m.arena_m.arenaItem;
    const { config_id, total_score, level_score, rank_id, change_rank, add_score } = rewardDatas;
    ArenaUtil.showBadge(ui.loading_icon, config_id);
    const name = m.st.table.cfg_arenamatching?.row(config_id)?.name ?? '';
    ui.loading_name.text = name.replaceAll(/\[[^\]]*\]/g, '');
    ui._rank.text = rank_id ? String(rank_id) : m.st.getLanguage(LanguageId.NOT_ON_RANK);
    ui._arrow.skin = change_rank ? `uiRes/headicon/ty_arrow_${change_rank > 0 ? 'up' : 'down'}.png` : '';
    ui._change.text = change_rank ? String(Math.abs(change_rank)) : '';
    ui._award.text = String(add_score);
    ui.loading_img.width = 0;
    const share = total_score ? Math.min(1, total_score / level_score) : 0;
    Tween.to(ui.loading_img, { width: share * BAR_WIDTH }, 1000, Ease.circOut);
    this.countdownMs(1000, (left) => {
      ui.loading_progress.text = `${Math.floor(total_score * (1 - left / 1000))}/${level_score}`;
    });
    Object.assign(challengeDatas.arena_data, { rank: config_id, rank_score: total_score });
  }

  private showStatistics(): void {
    timer.clearAll(this);
    this.ui.visible = false;
    void BattleDataStat.show(() => this.handler_VictoryConfirm());
  }

  /** The way back begins with the fight's own screen. */
  handler_VictoryConfirm(): void {
    timer.clearAll(this);
    this.frame.removeAllEff();
    ArenaUtil.hideIconEff(this.ui.loading_icon);
    m.uiMgr.hideUI('ArenaBattle');
    this.onHide();
  }

  countdown(seconds: number, callback: (left: number) => void): void {
    DateUtil.countdown(this, seconds, callback);
  }
  countdownMs(ms: number, callback: (left: number) => void): void {
    DateUtil.countdownMs(this, ms, callback);
  }
}

const pictureOf = ({ role_hero_data: [leader] }: EnemyDatas): string =>
  ArenaUtil.getHeroConfig(leader?.class_id ?? 0) || OUTLINE;

const oddsOf = (wins: number, fights: number): string =>
  m.st.getLanguage(LanguageId.ARENA_ODDS, `${wins && fights ? Math.floor((100 * wins) / fights) : 0}%`);

function showSide(side: DisplayNode, picture: string): void {
  const figure = side.children[0];
  if (!figure) return;
  showSkin(figure, 'img_searchIcon', picture || OUTLINE);
  showNode(figure, 'lab_searchInfo', false);
}

function showInfo(parent: DisplayNode, name: string, odds: string): void {
  const info = parent.getChildByName('box_fighterInfo');
  if (!info) return;
  showText(info, 'lab_fighterName', name);
  showText(info, 'lab_fighterOdds', odds);
}
