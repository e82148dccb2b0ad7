/*
 * Shows one of two panels: the sum of a hero's extra bonuses, or the bonuses raised by the level
 * just reached. `m.forge_m.popupType` picks the panel whenever the popup is filled, so it must be
 * set before the popup is shown or updated. The sum is worked out from the hero in
 * `m.forge_m.curHid`, while the other panel needs the reply handed to `onUpdateUI`.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { childrenOf, type RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ForgePopupUI } from '#src/ui/scenes/forge/ForgePopupUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { StrongReply } from './EquipStrongModule';
import { ForgePopupType, ForgeView } from './ForgeConst';
import { strongRow } from './StrongParts';
import { sumOfAdditions } from './sumOfAdditions';

declare global {
  interface Views {
    ForgePopup: ForgePopup;
  }
}

const { headicon } = ResConfig.engineUIRes.atlas;

/** Shows the extra bonuses of strengthening, beyond each slot's own attribute. */
export class ForgePopup extends UIPanel<ForgePopupUI> {
  static readonly _name = ForgeView.popup;
  static readonly ress = [...ForgePopupUI.ress, headicon];
  static readonly type = ForgePopupType;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * The last reply handed to `onUpdateUI`. It is null or undefined if the update came without one,
   * as for the total.
   */
  private activeData: StrongReply | null | undefined;

  override afterInit(): void {
    this.ui = new ForgePopupUI();
    const { panel_add, panel_active, _submitBtn, _title, _desc } = this.ui;
    const frames = [childrenOf(panel_add).addView, childrenOf(panel_active).activeView];
    for (const frame of frames) popUpOf(frame, () => this.onHide());
    EngineUtil.bindClickEvent(_submitBtn, this.onHide, this);
    RichTextUtil.setStyle(_title, {
      width: 560,
      height: 81,
      fontSize: 22,
      align: 'left',
      color: '#ffffff',
      leading: 10,
    });
    RichTextUtil.setStyle(_desc, { width: 560, height: 22, fontSize: 22, align: 'center', color: '#ffffff' });
  }

  override afterShow(): void {
    this.fill();
  }

  override onUpdateUI(reply?: StrongReply | null): void {
    this.activeData = reply;
    this.fill();
  }

  private fill(): void {
    const { panel_add, panel_active } = this.ui;
    const isAdd = m.forge_m.popupType === ForgePopupType.add;
    panel_add.visible = isAdd;
    panel_active.visible = !isAdd;
    if (isAdd) this.showAll();
    else this.showActivated();
  }

  private showAll(): void {
    const { _title, _list_forge_attrs, _lab_not_add } = this.ui;
    _title.innerHTML = RichTextUtil.convertAll(m.st.getLanguage(LanguageId.FORGE_RULE_DES_6));
    // Goes by the recorded levels of the slots and does not check whether they hold a piece. An
    // unknown hero gives an empty list and so the notice instead of the sums.
    const slots = m.forge.oneRoleForgeInfo(m.forge_m.curHid)?.pos_strong ?? [];
    const sums = sumOfAdditions(slots.map(({ strong_id }) => strong_id));
    _lab_not_add.visible = sums.length === 0;
    _list_forge_attrs.visible = sums.length > 0;
    _list_forge_attrs.array = sums.map(
      ([id, value]): RecordOf<typeof _list_forge_attrs> => ({
        _forge_attrs_name: nameOf(id),
        _forge_attrs: amountOf(id, value),
      }),
    );
  }

  private showActivated(): void {
    const row = strongRow(this.activeData?.strong_id);
    // Without a reply, or at a level without extra bonuses, the panel keeps its content.
    if (!row?.addition) return;
    const { _desc, _list_active_attrs } = this.ui;
    // A part of 0 counts as missing too, hence `||`. The slot last selected on the page then
    // stands in.
    const part = this.activeData?.pos || m.forge_m.pos;
    // The text is a comma-separated list of names whose positions are the part ids. An id beyond
    // its end gives an empty name.
    const partName = m.st.getLanguage(LanguageId.EQU_PARTS).split(',')[part] ?? '';
    _desc.innerHTML = RichTextUtil.convertAll(text(LanguageId.FORGE_RULE_DES_5, partName, row.lv));
    const before = strongRow(row.id - 1)?.addition;
    // Keeps the bonuses that grew, comparing pairs at the same place in both rows: 10 after 8
    // stays, 5 after 5 is dropped. If the level before had no bonuses at all, the whole list is
    // shown. A pair without a counterpart in an existing list is compared with itself and dropped.
    const raised = row.addition.filter(([, value], place) => !before || value > (before[place]?.[1] ?? value));
    _list_active_attrs.array = raised.map(
      ([id, value]): RecordOf<typeof _list_active_attrs> => ({
        _active_attrs_name: nameOf(id),
        _active_attrs: amountOf(id, value),
      }),
    );
  }
}

/**
 * These constants may stand below the class, because its methods use them only when called, after
 * the module has been evaluated.
 */
const nameOf = (id: Pair[0]): string => `${m.st.getAttrDataById(id)?.display_name ?? ''}:`;
const amountOf = (id: Pair[0], value: number): string =>
  FormatUtil.returnValOfType(value, m.st.getAttrDataById(id)?.display_rule) ?? String(value);
