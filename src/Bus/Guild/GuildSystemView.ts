/*
 * Shows the guild's name, level and funds, opens its buildings and marks them with red dots.
 * `checkSystem` and `refreshInfo` both ask the static checks of the building views, some of which
 * send a request and answer false until their data is there. When it arrives, a method such as
 * `showSkillDot` runs that check again and updates the single dot through `showDot`. The tab
 * buttons are refreshed along with the dots.
 */
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildMsg } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildSystemViewUI } from '#src/ui/scenes/Guild/GuildSystemViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildCampsiteView } from './camp/GuildCampsiteView';
import { GuildBoxView } from './GuildBoxView';
import { GuildHallView } from './GuildHallView';
import { GuildMissionView } from './GuildMissionView';
import { GuildSkillView } from './GuildSkillView';
import { GuildStoreView } from './GuildStoreView';
import { GuildPage, guildAtlas, guildFunctions } from './guildConst';

/**
 * Adds this view's type to the global `Views` interface, which TypeScript merges with its other
 * declarations.
 */
declare global {
  interface Views {
    GuildSystemView: GuildSystemView;
  }
}

/** The guild overview, with links to its buildings. */
export class GuildSystemView extends UIPanel<GuildSystemViewUI> {
  static readonly _name = GuildPage.system;
  static readonly ress = [...GuildSystemViewUI.ress, guildAtlas];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  static checkBoxDot(): boolean {
    if (!m.YMain.isOpen(guildFunctions.box)) return false;
    // The array runs both checks before `some` looks at the results. With `||`, a true first check
    // would skip the second one and any fetch it might start.
    return [GuildBoxView.checkBoxDot(), GuildBoxView.checkAchiDot()].some(Boolean);
  }

  /** Whether something can be done in any building. */
  static checkSystem(): boolean {
    const { guild_m } = m;
    // The research and shop checks read the guild's level and funds from the summary, so it is
    // fetched before they run.
    if (!guild_m.guildSystemInfo) {
      guild_m.fetchForDot(GuildMsg.summary, {}, (summary) => {
        guild_m.guildSystemInfo = summary;
        // Runs for its effects, not its result: with the summary stored, the building checks can
        // now fetch their own data.
        GuildSystemView.checkSystem();
      });
      return false;
    }
    // Run every check without short-circuiting, because each may have to fetch its data first.
    const dots = [
      GuildSystemView.checkBoxDot(),
      GuildHallView.checkHallDot(),
      GuildSkillView.checkDot(),
      GuildStoreView.checkStoreDot(),
      GuildMissionView.checkMissDot(),
    ];
    return dots.some(Boolean);
  }

  override afterInit(): void {
    this.ui = new GuildSystemViewUI();
    const { guild_hall, guild_research, guild_store, guild_box, guild_task, guild_activity } = this.ui;
    const { model } = m.guild_m;
    EngineUtil.bindClickEvent(guild_hall, () => void model.requestHallInfo());
    EngineUtil.bindClickEvent(guild_research, () => void model.requestGuildSkill());
    EngineUtil.bindClickEvent(guild_store, () => void model.requestGuildShop());
    EngineUtil.bindClickEvent(guild_box, () => void model.requestGuildBox());
    EngineUtil.bindClickEvent(guild_task, () => void model.requestMission());
    // Opens its view directly, while the other links ask the model for data.
    EngineUtil.bindClickEvent(guild_activity, () => void m.uiMgr.showUI(GuildCampsiteView));
  }

  override afterShow(): void {
    this.refreshInfo();
  }

  override onClickMask(): void {
    // Closes the whole shared tab view, not just this page.
    m.common_tab.hideETabView();
  }

  refreshInfo(): void {
    const { guildSystemInfo } = m.guild_m;
    // Without a summary the texts and dots stay as they are, and no building check runs.
    if (!guildSystemInfo) return;
    const { guild_name, guild_lv, guild_rating, guild_funds } = this.ui;
    guild_name.text = guildSystemInfo.faction_name;
    guild_lv.text = `Lv.${guildSystemInfo.faction_lv}`;
    guild_rating.text = '普通';
    guild_funds.text = FormatUtil.numTranfer(guildSystemInfo.funds);
    const { ui } = this;
    ui.box_dot.visible = GuildSystemView.checkBoxDot();
    ui.hall_dot.visible = GuildHallView.checkHallDot();
    ui.skill_dot.visible = GuildSkillView.checkDot();
    ui.store_dot.visible = GuildStoreView.checkStoreDot();
    ui.task_dot.visible = GuildMissionView.checkMissDot();
    m.common_tab.refreshETabViewBtns();
  }

  showHallDot(): void {
    this.showDot('hall_dot', GuildHallView.checkHallDot());
  }
  showSkillDot(): void {
    this.showDot('skill_dot', GuildSkillView.checkDot());
  }
  showStoreDot(): void {
    this.showDot('store_dot', GuildStoreView.checkStoreDot());
  }
  showBoxDot(): void {
    this.showDot('box_dot', GuildSystemView.checkBoxDot());
  }
  showMissDot(): void {
    this.showDot('task_dot', GuildMissionView.checkMissDot());
  }

  /**
   * The union allows only these five dots, so `this.ui[name]` stays type-checked.
   */
  private showDot(name: 'hall_dot' | 'skill_dot' | 'store_dot' | 'box_dot' | 'task_dot', isShown: boolean): void {
    this.ui[name].visible = isShown;
    // A reply that comes late must reach the tab buttons as well as the building's dot.
    m.common_tab.refreshETabViewBtns();
  }
}
