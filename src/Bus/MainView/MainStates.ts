import { SceneMsg } from '#src/proto';
import type { MainModule } from './MainModule';
import { BtnLocalType, MainViewState } from './mainTypes';
import { hideQuickUse, showQuickUse } from './quickUse';

const { MAIN_CITY, FIELD, UN_SHOW_ALL } = MainViewState;
const { rightActivityFunc, leftBaseFunc, leftTopBtn } = BtnLocalType;

/** Switches the main screen between the city, the field and nothing, with what each brings along. */
export class MainStates {
  /** Nothing before the first change. */
  curViewState: MainViewState | undefined;
  /** Neither city nor field with their functions show: nothing stands behind the screen, or the guild camp. */
  noField = false;
  /** A click on a hero's head opens its equipment. */
  enableOpenEquip = false;

  constructor(private readonly main: MainModule) {}

  readonly showMainView = async (state: MainViewState, noField = false): Promise<void> => {
    if (state === this.curViewState && !this.noField) return;
    if (state === UN_SHOW_ALL) {
      this.main.hideMainView();
      return;
    }
    const screen = await this.main.showScreen();
    const isMainScene = state === MAIN_CITY || state === FIELD;
    this.curViewState = state;
    this.noField = noField || !isMainScene;
    if (this.main.screen) {
      for (const place of [rightActivityFunc, leftBaseFunc, leftTopBtn]) this.main.updateBtnByLocal(place, true);
    } else if (screen) {
      this.main.initScreen(screen);
    }
    this.main.screen?.changeShowByState(state, noField);
    if (isMainScene) this.enterMainScene();
    else this.leaveMainScene();
  };

  /** The guild camp has no tasks. */
  private enterMainScene(): void {
    showQuickUse();
    this.enableOpenEquip = true;
    this.main.screen?.updateLeftBtn();
    if (this.noField) this.main.hideMainTaskGuide();
    else this.main.showMainTaskGuide();
    requestTeamScene(true);
    m.gene_m.showNewGene();
    m.active_m.showTimeLimitByAllTypes();
    this.main.isShowHandIncome();
  }

  private leaveMainScene(): void {
    hideQuickUse();
    this.enableOpenEquip = false;
    this.main.hideMainTaskGuide();
    requestTeamScene(false);
  }
}

/** Tells the server whether the player is where a team can reach it. */
function requestTeamScene(map_type: boolean): void {
  m.netMgr.tagLogReq(SceneMsg.reportScreen, { map_type }, null, '请求退出组队场景');
}
