import { timer } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { childrenOf } from '#src/ui/children';
import type { ArenaPopupUI } from '#src/ui/scenes/Arena/ArenaPopupUI';
import { ArenaUtil } from './ArenaUtil';
import { CLASH_MS, ClashAnimation } from './ClashAnimation';
import { OUTLINE, rivalPicture, showInfo } from './rivalLook';

/** Milliseconds from the start until the arena appears behind the sides. */
const ARENA_AT = 1100;

/** Both sides rush in, the arena appears behind them, and they part again. */
export class Clash {
  private readonly animation: ClashAnimation;
  /** Brings the main screen back. */
  private goBack: Promise<() => Promise<void>> | undefined;

  constructor(
    private readonly ui: ArenaPopupUI,
    private readonly close: () => void,
  ) {
    this.animation = new ClashAnimation(ui);
  }

  show(): void {
    const { panel_matching, panel_vs, box_self, box_rival } = this.ui;
    const { enemyDatas, challengeDatas } = m.arena_m.arenaItem;
    const { race_time, race_vic_time } = challengeDatas.race_data;
    // The search panel stays visible until the two sides cover it.
    panel_matching.visible = true;
    panel_vs.visible = true;
    showSide(box_self, ArenaUtil.getHeroConfig(m.YMain.headiconId) || OUTLINE);
    showInfo(box_self, m.YMain.nickName, race_vic_time, race_time);
    showSide(box_rival, rivalPicture(enemyDatas));
    showInfo(box_rival, enemyDatas.role_name, enemyDatas.win_num, enemyDatas.play_num);
    this.play();
  }

  stop(): void {
    timer.clearAll(this);
    this.animation.stop();
  }

  /** Call it if the fight will not follow. */
  callOff(): void {
    void this.goBack?.then((goBack) => goBack());
    this.goBack = undefined;
  }

  play(): void {
    this.stop();
    this.goBack = undefined;
    const { panel_matching, panel_vs } = this.ui;
    this.animation.play();
    timer.once(CLASH_MS.in, this, () => {
      m.uiMgr.hideUI('ArenaMain');
      this.goBack = m.main_m.setAside(() => m.main_m.hideMainView());
      m.common_tab.hideETabView();
      panel_matching.visible = false;
    });
    timer.once(ARENA_AT, this, () => void m.arena_m.openArena());
    timer.once(CLASH_MS.end, this, () => {
      panel_vs.visible = false;
      void m.main_m.showMainView(MainViewState.UN_SHOW_ALL);
      this.close();
    });
  }
}

function showSide(side: ArenaPopupUI['box_self'], picture: string): void {
  const figure = childrenOf(side);
  figure.img_searchIcon.skin = picture;
  figure.lab_searchInfo.visible = false;
}
