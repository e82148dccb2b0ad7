import { tell } from '#src/framework/network/replies';
import { SceneMsg } from '#src/proto';
import type { MainModule } from './MainModule';
import { BtnLocalType, MainViewState } from './mainTypes';
import { hideQuickUse, showQuickUse } from './quickUse';

const { MAIN_CITY, FIELD, UN_SHOW_ALL } = MainViewState;
const { rightActivityFunc, leftBaseFunc, leftTopBtn } = BtnLocalType;

/** Switches the main screen between city, field and no scene, and shows what belongs to each state. */
export class MainStates {
  /** Undefined before the first state change. */
  curViewState: MainViewState | undefined;
  /** True if neither the city nor the field is shown: there is no scene behind the screen, or it is the guild camp. */
  noField = false;
  /** Whether a tap on a hero's portrait opens its equipment. */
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

/** Reports to the server whether the player is on a screen where a team can reach them. */
function requestTeamScene(map_type: boolean): void {
  tell(SceneMsg.reportScreen, { map_type });
}
