/*
 * Finds the heroes who can improve a talent and refreshes the places that show it. The result goes
 * into the model's `dotHeros` first, because the talent page and the module's `showNatureDot` read
 * it from there. Only then are the tabs, the hero selector, the page and the main button updated.
 */
import { MainButton } from '#src/config/buttonIds';
import type { Id } from '#src/proto';
import type { HeroTalents } from './HeroTalents';
import type { NatureModel } from './NatureModel';
import { NATURE_WINDOW, NaturePage } from './natureWindow';

/** Number of heroes in the selector. */
const SHOWN = 5;

/** Computes which heroes get a talent red dot. */
export class TalentDots {
  constructor(
    private readonly model: NatureModel,
    private readonly talents: HeroTalents,
  ) {}

  readonly update = (): void => {
    // Heroes after the first five are not checked and get no dot.
    const heroes = m.role_m.getRolesArr().slice(0, SHOWN);
    this.model.dotHeros = heroes.filter((hero) => this.hasRedDot(hero)).map(({ h_id }) => h_id);
    m.common_tab.refreshETabViewBtns(NATURE_WINDOW);
    if (m.uiMgr.isShowing(NaturePage.talents)) {
      m.common_tab.refreshRoleList();
      m.uiMgr.updateUI(NaturePage.talents, false);
    }
    m.main_m.updateBtnById(MainButton.talents);
  };

  private hasRedDot({ h_id, role_id }: { readonly h_id: Id; readonly role_id: number }): boolean {
    return [...m.st.getNatureByCareer(role_id).values()].some((talent) => {
      // The hero's id is passed explicitly, since the model's `hid` is the hero on the talent page
      // and not the one being checked. One talent that lacks a stone or can be learnt is enough,
      // and `some` stops there.
      if (this.talents.lacksGem(talent, h_id)) return true;
      const next = this.talents.nextLevel(talent.talent_id, h_id);
      return next !== undefined && this.talents.canLearn(talent.talent_id, next, h_id);
    });
  }
}
