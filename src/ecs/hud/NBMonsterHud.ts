/*
 * Builds the HUD of an elite monster on the shared bars of its base class and hides the name, so
 * that only the bars remain.
 */
import { NBMonsterHudViewUI } from '#src/ui/scenes/HudViews/NBMonsterHudViewUI';
import { BaseRoleHud } from './BaseRoleHud';

declare global {
  interface Views {
    NBMonsterHud: NBMonsterHud;
  }
}

/** The bars of an elite monster. */
export class NBMonsterHud extends BaseRoleHud<NBMonsterHudViewUI> {
  static readonly _name = 'NBMonsterHud';
  static readonly ress = NBMonsterHudViewUI.ress;

  override afterInit(): void {
    this.ui = new NBMonsterHudViewUI();
    this.openBars();
    this.ui.fName.visible = false;
  }
}
