import { openScene } from '#src/Bus/Common/openScene';
import { tell } from '#src/framework/network/replies';
import { SceneMsg } from '#src/proto';
import type { MainModule } from './MainModule';
import type { MainScreen } from './MainScreen';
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

  /** Counts the changes, so that a late one does not undo what came after it. */
  private changes = 0;

  constructor(private readonly main: MainModule) {}

  /** Notes the state only once the screen is there. If that is hidden, showing the current state brings it back. */
  readonly showMainView = async (state: MainViewState, noField = false): Promise<void> => {
    const isSame = state === this.curViewState && !this.noField;
    if (isSame && (this.main.isScreenShown || m.story_m.playing)) return;
    const change = ++this.changes;
    if (state === UN_SHOW_ALL) {
      this.main.hideMainView();
      return;
    }
    const isMainScene = state === MAIN_CITY || state === FIELD;
    const screen = isMainScene ? await this.openForSure(change) : await this.main.showScreen();
    if (isSame || (isMainScene && (!screen || change !== this.changes))) return;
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

  /**
   * Call it with what hides the screen for a change of place that may fail. The returned function then shows the screen
   * again as it was, unless something else has changed it meanwhile, such as a fight.
   */
  readonly setAside = async (hide: () => unknown): Promise<() => Promise<void>> => {
    const { curViewState: state, noField } = this;
    const hiding = hide();
    const { changes } = this;
    await hiding;
    return async () => {
      if (state !== undefined && changes === this.changes) await this.showMainView(state, noField);
    };
  };

  /** The city and the field have no other menu, so the player is asked to try again until its files have arrived. */
  private async openForSure(change: number): Promise<MainScreen | undefined> {
    let screen: MainScreen | undefined;
    const isOutdated = (): boolean => change !== this.changes;
    await openScene(async () => {
      if (isOutdated()) return true;
      screen = await this.main.showScreen();
      return Boolean(screen) || isOutdated() || !this.main.hasScreenFailed;
    });
    return screen;
  }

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
