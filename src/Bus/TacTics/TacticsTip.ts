/*
 * Shows the skill and the cost of a breakthrough and sends the upgrade once the player confirms.
 * `updateData` stores the two rows, and the cost list, the skill popup and the confirm handler
 * read them from there. While the popup is open, a change of item counts redraws the costs.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TacticsTipUI } from '#src/ui/scenes/tactics/TacticsTipUI';
import { HtmlUtil } from '#src/ui/text/HtmlUtil';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { lockText, openMissing, openTacticSkill, showCost } from './tacticLook';

type ItemCell = CellOf<TacticsTipUI['list_item']>;

type Tactic = Tables['cfg_tactics'];

/** The level of a breakthrough, and the one before it. */
export interface Breakthrough {
  readonly row: Tactic;
  readonly current: Tactic;
}

/** Asks for confirmation before a tactic's breakthrough. */
export class TacticsTip extends UIPanel<TacticsTipUI> {
  static readonly _name = 'TacticsTip';
  static readonly ress = TacticsTipUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private data: Breakthrough | undefined;

  override afterInit(): void {
    this.ui = new TacticsTipUI();
    const { main_box, list_item, img_head, btn_ok, btn_no, btn_close } = this.ui;
    popUpOf(main_box, () => this.onHide());
    cellsOf(list_item, { draw: drawCost, tap: ([itemId]) => void GameUtil.openItemsTip(itemId) });
    for (const button of [btn_no, btn_close]) EngineUtil.bindClickEvent(button, this.onHide, this);
    EngineUtil.bindClickEvent(btn_ok, this.confirm, this);
    // The handler reads `data` when tapped, so it follows later updates; before the first update
    // it does nothing.
    EngineUtil.bindClickEvent(img_head, () => {
      const { row } = this.data ?? {};
      if (row) openTacticSkill(row, { lockState: lockText(row), descParams: [row.all_skill_lv, 0] });
    });
  }

  override onLanguage(): void {
    const { txt_tipTitle, txt_unlockHead, txt_costHead, btn_no, btn_ok } = this.ui;
    txt_tipTitle.text = m.st.getLanguage(LanguageId.TACTICS_TIPS_TITLE_INFO);
    txt_unlockHead.text = m.st.getLanguage(LanguageId.TACTICS_TIPS_UNLOCK_TITLE);
    txt_costHead.text = m.st.getLanguage(LanguageId.TACTICS_TIPS_COST_TITLE);
    btn_no.label = m.st.getLanguage(LanguageId.TACTICS_TIPS_CANCLE);
    btn_ok.label = m.st.getLanguage(LanguageId.TACTICS_TIPS_COMFIRM);
  }

  override afterShow(): void {
    this.whileShown(m.bag_m.item_num_change, this.showCosts);
  }

  override onUpdateUI(data: Breakthrough): void {
    this.updateData(data);
  }

  updateData(data: Breakthrough): void {
    // Must be stored first, because `showCosts` takes the row from here.
    this.data = data;
    this.showCosts();
    this.showSkill(data);
  }

  /**
   * An arrow property, so that `whileShown` can call it with `this` intact. Without data or costs
   * the list is empty.
   */
  private readonly showCosts = (): void => {
    const { stuff = [] } = this.data?.row ?? {};
    const { list_item } = this.ui;
    EngineUtil.resetListWidth(stuff.length, list_item);
    list_item.array = stuff;
  };

  /** Shows the breakthrough's skill, if it has one. */
  private showSkill({ row, current }: Breakthrough): void {
    const { img_skillIcon, txt_name, img_lock, html_info } = this.ui;
    // Id 0 stands for a row without a skill. If no skill is found, the icon, name and description
    // are left empty.
    const [id = 0] = row.all_skill ?? [];
    const skill = m.st.getSkillItem(id);
    const level = row.all_skill_lv ? `LV.${row.all_skill_lv}` : '';
    img_skillIcon.skin = skill?.icon ?? '';
    txt_name.text = skill ? `${skill.name}${level}` : '';
    // Gray and locked if the breakthrough brings a skill that the current row does not have as its
    // first. From skill 5 to 6 it is gray; with the same skill, or none in both rows, it is not.
    img_skillIcon.gray = img_lock.visible = id !== (current.all_skill?.[0] ?? 0);
    html_info.style.width = 500;
    const text = skill ? RichTextUtil.convertAll(RichTextUtil.convertSkillDesByLv(skill.desc, row.all_skill_lv)) : '';
    HtmlUtil.setUBBText(html_info, text);
  }

  private confirm(): void {
    if (!this.data) return;
    const { row, current } = this.data;
    // Checked at confirmation, as the item counts can change while the popup is open.
    if (!m.tacTics.cache.getStuffItemIsEnoughByItem(row)) {
      openMissing(row.stuff);
      return;
    }
    // For a locked tactic both ids are equal, which `upgradeReq` sends as an unlock. The popup
    // closes without waiting for the reply.
    m.tacTics.proxy.upgradeReq(current.id, row.id);
    this.onHide();
  }
}

function drawCost(cell: ItemCell, cost: Pair): void {
  cell.icon.gray = !showCost(cost, cell.icon, cell.num);
  // An item without data gets the frame of rarity 1.
  cell.frame.skin = rareFrameSrc[m.st.GetItemData(cost[0])?.rare ?? 1] ?? '';
}
