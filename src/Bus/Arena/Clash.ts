import { type DisplayNode, Ease, set, Tween, timer } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { childrenOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import type { ArenaPopupUI } from '#src/ui/scenes/Arena/ArenaPopupUI';
import { ArenaUtil } from './ArenaUtil';
import { OUTLINE, rivalPicture, showInfo } from './rivalLook';

/** Milliseconds from the start. */
const moments = { in: 300, arena: 1100, out: 1800, end: 2100 };
/** Where the sides meet, and where they come from. */
const middle = 375;
const right = 750;
const SIDE_X = 15;

/** Both sides rush in, the arena appears behind them, and they part again. */
export class Clash {
  constructor(
    private readonly ui: ArenaPopupUI,
    private readonly close: () => void,
  ) {}

  show(): void {
    const { panel_matching, panel_vs, box_self, box_rival } = this.ui;
    const { enemyDatas, challengeDatas } = m.arena_m.arenaItem;
    const { race_time, race_vic_time } = challengeDatas.race_data;
    // The search stays until the sides cover it.
    panel_matching.visible = true;
    panel_vs.visible = true;
    showSide(box_self, ArenaUtil.getHeroConfig(m.YMain.headiconId) || OUTLINE);
    showInfo(box_self, m.YMain.nickName, race_vic_time, race_time);
    showSide(box_rival, rivalPicture(enemyDatas));
    showInfo(box_rival, enemyDatas.role_name, enemyDatas.win_num, enemyDatas.play_num);
    this.play();
  }

  stop(): void {
    const { mask1, mask2, box_self, box_rival, img_vs } = this.ui;
    timer.clearAll(this);
    for (const node of [mask1, mask2, box_self, box_rival, img_vs]) Tween.clearAll(node);
  }

  play(): void {
    this.stop();
    const { mask1, mask2, box_self, box_rival, panel_matching, panel_vs } = this.ui;
    this.pass(mask1, -mask1.width, 0);
    this.pass(mask2, right, middle);
    this.pass(box_self, -box_self.width, 0);
    this.pass(box_rival, right, SIDE_X);
    this.ui.img_vs.visible = false;
    timer.once(moments.in, this, () => {
      m.uiMgr.hideUI('ArenaMain');
      m.main_m.hideMainView();
      m.common_tab.hideETabView();
      panel_matching.visible = false;
      this.strike();
    });
    timer.once(moments.arena, this, () => void m.uiMgr.showUI('ArenaBattle'));
    timer.once(moments.end, this, () => {
      panel_vs.visible = false;
      void m.main_m.showMainView(MainViewState.UN_SHOW_ALL);
      this.close();
    });
  }

  /** In and out again. */
  private pass(node: DisplayNode, from: number, to: number): void {
    node.x = from;
    Tween.to(node, { x: to }, moments.in, null, () =>
      Tween.to(node, { x: from }, moments.end - moments.out, null, null, moments.out - moments.in),
    );
  }

  /** The sign between them comes down with thunder. */
  private strike(): void {
    const { img_vs, vs_lightning, vs_explore } = this.ui;
    set(img_vs, { visible: true, alpha: 0.3, scaleX: 10, scaleY: 10 });
    Tween.to(img_vs, { alpha: 1, scaleX: 1, scaleY: 1 }, 500, Ease.circIn, () => {
      m.ueMgr.show(UEConst.UE_ARENA_VS_LIGHTNING, vs_lightning, { x: 0, y: 0 });
      m.ueMgr.show(UEConst.UE_ARENA_VS_EXPLORE, vs_explore, { x: 0, y: 0 });
      Tween.to(img_vs, { alpha: 0 }, 100, null, null, 200);
    });
  }
}

function showSide(side: ArenaPopupUI['box_self'], picture: string): void {
  const figure = childrenOf(side);
  figure.img_searchIcon.skin = picture;
  figure.lab_searchInfo.visible = false;
}
