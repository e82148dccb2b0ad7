/*
 * Presents one drone with its state, attributes and skill, and offers activation while it is
 * inactive. `showDetails` rewrites these parts from the record it is given, so nothing from an
 * earlier drone remains in them. A tap on the button goes to the module, which acts on its own
 * current drone and not on one held here.
 */
import { set } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { AssassinMainViewUI } from '#src/ui/scenes/Assassin/AssassinMainViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst } from '#src/ui/text/textColors';
import type { AssassinItem } from './AssassinItem';
import { drawAttribute, showActivationCost } from './droneCells';
import { ShowcasePage } from './ShowcasePage';

declare global {
  interface Views {
    AssassinMainUIView: AssassinMainUIView;
  }
}

/** Indexed by the drone's state. */
const stateLooks = [
  { words: LanguageId.ASSASSIN_NOT_ACTIVE, color: ColorConst.COLOR_RED },
  { words: LanguageId.ASSASSIN_HAS_ACTIVE, color: ColorConst.COLOR_GREEN },
  { words: LanguageId.ASSASSIN_HAS_EQUIP, color: '#FFA500' },
] as const;

/** Shows each drone's attributes and skill, and activates it. */
export class AssassinMainUIView extends ShowcasePage<AssassinMainViewUI> {
  static readonly _name = 'AssassinMainUIView';
  /**
   * The second atlas covers `uiRes/equipbuild`, the folder of the picture that the module shows
   * after an activation.
   */
  static readonly ress = [...AssassinMainViewUI.ress, 'res/atlas/uiRes/equipbuild.atlas'];

  override afterInit(): void {
    this.ui = new AssassinMainViewUI();
    const { list_attr, txt_skill, btn_active } = this.ui;
    this.initShowcase({ rules: LanguageId.ASSASSIN_RULE_DES_1, hasDots: true });
    cellsOf(list_attr, { draw: drawAttribute });
    RichTextUtil.setStyle(txt_skill, { width: 440, height: 98, fontSize: 26, leading: 6, color: '#c3d0de' });
    EngineUtil.bindClickEvent(btn_active, () => void m.assassin_m.activeAssassin());
  }

  override onLanguage(): void {
    this.ui.txt_skillLabel.text = text(LanguageId.ASSASSIN_SKILL_LABEL);
  }

  protected showDetails(drone: AssassinItem): void {
    const { txt_state, txt_attrLabel, list_attr, txt_skill, list_cost, btn_active } = this.ui;
    const { words, color } = stateLooks[drone.activaty_state] ?? stateLooks[0];
    set(txt_state, { text: text(words), color });

    // An inactive drone previews the attributes of its last step, and the label changes to match.
    // An active one shows those of the step it has reached.
    const shownStep = drone.isActive ? drone.step : drone.AssassinSmallItems.at(-1)?.AssassinCfg;
    txt_attrLabel.text = text(drone.isActive ? LanguageId.ASSASSIN_ATTR_LABEL : LanguageId.ASSASSIN_ATTR_FULL_LABEL);
    list_attr.array = shownStep?.attributes ?? [];

    const { desc } = m.st.getSkillItem(drone.AssassinAllCfg.skill) ?? {};
    // The skill level is 0 while the server has no record of the drone, so the text is then worded
    // for level 1.
    txt_skill.innerHTML = desc
      ? RichTextUtil.parseBBCode(RichTextUtil.convertSkillDesByLv(desc, drone.skill_lv || 1))
      : '';

    list_cost.visible = btn_active.visible = !drone.isActive;
    // Readiness was worked out when the record was built; a bag change rebuilds the records and so
    // updates the dot.
    childrenOf(btn_active).dot.visible = drone.isCanActiveAssassin;
    showActivationCost(list_cost, drone);
  }
}
