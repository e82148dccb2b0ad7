/*
 * Shows the general and elite suits of the selected hero and lets the player switch between the
 * two. Showing the page builds the strip of hero heads and selects one; that choice stores the
 * hero in SuitControl and runs initData, which hands the hero's parts to the two data beans and
 * redraws both sub views. The selected hero and suit kind live in SuitControl, so they outlast a
 * single drawing of the page. Dot events from outside set the two button dots, and their last
 * values also feed the dot on the hero's head.
 */
import { showRules } from '#src/Bus/Common/showRules';
import { TAB_FORGE_NAME } from '#src/Bus/Forge/ForgeConst';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { EventName } from '#src/framework/events/EventName';
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CellAttrBoxUI } from '#src/ui/scenes/equipbuild/CellAttrBoxUI';
import { EquipBuildMainViewUI } from '#src/ui/scenes/equipbuild/EquipBuildMainViewUI';
import { SuitPartSubViewUI } from '#src/ui/scenes/equipbuild/SuitPartSubViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EquipBuildConst } from './EquipBuildConst';
import { SuitControl } from './SuitControl';
import { EliteSuitData, GeneralSuitData } from './SuitData';
import { SuitSubView } from './SuitSubView';
import { SuitType } from './suitSteps';

declare global {
  interface Views {
    EquipBuildMainView: EquipBuildMainView;
  }
}

const { headicon, common1, common2, equips } = ResConfig.engineUIRes.atlas;
const { SUIT_BUTTON_SELECT, SUIT_BUTTON_UNSELECT, MAIN_VIEW_BG_SKIN } = EquipBuildConst;
const { SUIT_GENERAL_BUTTON_ROD_DOT, SUIT_ELITE_BUTTON_ROD_DOT } = EventName;
const STRIP = { centerX: 0, top: 104 };

/** The suits of a hero: a general ladder and an elite one. */
export class EquipBuildMainView extends UIPanel<EquipBuildMainViewUI> {
  static readonly _name = 'EquipBuildMainView';
  static readonly ress = [
    ...EquipBuildMainViewUI.ress,
    ...SuitPartSubViewUI.ress,
    ...CellAttrBoxUI.ress,
    MAIN_VIEW_BG_SKIN,
    'res/atlas/uiRes/equipbuild.atlas',
    headicon,
    common1,
    common2,
    equips,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  /**
   * Last states received for the two buttons. They are kept because showHeads needs them combined,
   * outside the events that deliver them.
   */
  private bGeneralDot = false;
  private bEliteDot = false;
  /**
   * Both sub views are created in afterInit and must not be used before it. The declare keyword
   * emits no field, so no initialiser can overwrite them.
   */
  declare private general: SuitSubView;
  declare private elite: SuitSubView;

  override afterInit(): void {
    this.ui = new EquipBuildMainViewUI();
    const { btn_equip, btn_add, rule_tips, general_view, elite_view } = this.ui;
    // Both ladders exist from the start, and switching merely changes which container is visible.
    // This is why initData can redraw both, whichever one is showing.
    this.general = new SuitSubView(SuitType.GeneralSuit);
    this.elite = new SuitSubView(SuitType.EliteSuit);
    general_view.addChild(this.general.ui);
    elite_view.addChild(this.elite.ui);
    EngineUtil.bindClickEvent(btn_equip, () => this.chooseKind(SuitType.GeneralSuit));
    EngineUtil.bindClickEvent(btn_add, () => this.chooseKind(SuitType.EliteSuit));
    EngineUtil.bindClickEvent(rule_tips, () => showRules(LanguageId.FORGE_RULE, LanguageId.FORGE_RULE_DES_2));
    // Bound for the life of the view and not just while it is shown, so the dots stay current on a
    // hidden page. onDestroyUI must remove them with the same method and caller.
    m.gEventMgr.on(SUIT_GENERAL_BUTTON_ROD_DOT, this.refreshGeneralBtnRedDot, this);
    m.gEventMgr.on(SUIT_ELITE_BUTTON_ROD_DOT, this.refreshEliteButnRedDot, this);
    SuitControl.getControl().initMainView(this);
  }

  override afterShow(): void {
    void m.common_tab.showETabViewByType(TAB_FORGE_NAME, EquipBuildMainView._name);
    void this.showHeads();
  }

  /**
   * Without this the event manager would keep calling a destroyed view, whose dots are gone.
   */
  override onDestroyUI(): void {
    m.gEventMgr.off(SUIT_GENERAL_BUTTON_ROD_DOT, this.refreshGeneralBtnRedDot, this);
    m.gEventMgr.off(SUIT_ELITE_BUTTON_ROD_DOT, this.refreshEliteButnRedDot, this);
    super.onDestroyUI();
  }

  /** Draws the selected hero's suits from the server's last data. */
  initData(): void {
    const control = SuitControl.getControl();
    control.updateHeroDots();
    // The parts must be in the beans before the sub views are redrawn. If the control has no entry
    // for the hero, the beans keep what they held and the redraw uses that.
    const suits = control.findSuitPartsByHeroId(control.SelectJobUid);
    if (suits) {
      EliteSuitData.getBean().HttpData = suits.elite_parts;
      GeneralSuitData.getBean().HttpData = suits.parts;
    }
    this.elite.onUpdateOnce();
    this.general.onUpdateOnce();
    // Applies the stored kind again, so a player who looks at elite suits stays there when
    // choosing another hero.
    this.chooseKind(control.CurSuitType);
    m.common_tab.refreshRoleList();
  }

  refreshGeneralBtnRedDot(isShown: boolean): void {
    this.bGeneralDot = isShown;
    this.ui.dot1.visible = isShown;
  }
  refreshEliteButnRedDot(isShown: boolean): void {
    this.bEliteDot = isShown;
    this.ui.dot2.visible = isShown;
  }

  /**
   * Builds the strip of heads and then picks a hero.
   */
  private async showHeads(): Promise<void> {
    const { SelectJobUid } = SuitControl.getControl();
    // Carries the button dots over to the hero selected last, before the strip asks for the dot of
    // each head. Either suit kind is enough to set it. On a first opening without a selected hero
    // there is nothing to carry over.
    if (SelectJobUid) m.equipbuild_m.setRoleDotForUid(SelectJobUid, this.bGeneralDot || this.bEliteDot);
    const hasRedDot = (hid: Id): boolean => m.equipbuild_m.getRoleDotByUid(hid);
    // Selecting a head needs the finished strip, hence the wait.
    await m.common_tab.showRoleListIn(this.ui.main_box, (hid) => this.chooseHero(hid), hasRedDot, null, STRIP);
    const heroes = m.role_m.getLineUp();
    // Prefers the first hero in the line-up with a dot: if the second of three has one, the second
    // is selected. Without dots it is the first hero, and an empty line-up passes undefined.
    m.common_tab.selectRoleByHid((heroes.find(({ h_id }) => hasRedDot(h_id)) ?? heroes[0])?.h_id);
  }

  private chooseHero(hid: Id): void {
    const hero = m.role_m.getRoleById(hid);
    // An unknown id leaves the former hero selected and drawn.
    if (!hero) return;
    // Must be set before initData, which reads the hero back from the control.
    SuitControl.getControl().SelectJobUid = hid;
    this.ui.job_name.text = `-${hero.h_name}-`;
    this.initData();
  }

  private chooseKind(kind: SuitType): void {
    const { btn_equip, btn_add, general_view, elite_view } = this.ui;
    const isElite = kind === SuitType.EliteSuit;
    // Stored for initData, which would otherwise fall back to the former kind on its next run.
    SuitControl.getControl().CurSuitType = kind;
    btn_equip.skin = isElite ? SUIT_BUTTON_UNSELECT : SUIT_BUTTON_SELECT;
    btn_add.skin = isElite ? SUIT_BUTTON_SELECT : SUIT_BUTTON_UNSELECT;
    general_view.visible = !isElite;
    elite_view.visible = isElite;
  }
}
