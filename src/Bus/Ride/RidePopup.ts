/*
 * Draws one of three panels in a shared popup frame. The panel follows m.ride_m.popupType, which
 * has to be set before onUpdateUI runs. The skill and mount panels look up their row by the id
 * they are given, while the refit panel reads the list held by m.ride_m. Hiding the popup after a
 * mount was presented also hides its model and redraws the compose view if that one is shown.
 */
import { Tween } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import type { Pair } from '#src/config/rows/Row';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RidePopupUI } from '#src/ui/scenes/Ride/RidePopupUI';
import { ColorConst } from '#src/ui/text/textColors';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { rideFiles, SIDE_VIEW } from './mountCells';
import { RidePopupType } from './rideConst';

const COMPOSE = 'ComposeUIView';

/** Describes a mount's skill, presents a new mount, or lists what a hero has refitted. */
export class RidePopup extends UIPanel<RidePopupUI> {
  static readonly _name = 'RidePopup';
  static readonly ress = [...RidePopupUI.ress, ...rideFiles];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new RidePopupUI();
    const { bg, btn_close, btn_ok, img_bg, icon_close, maskBg } = this.ui;
    for (const node of [bg, btn_close, btn_ok, img_bg, icon_close, maskBg]) {
      EngineUtil.bindClickEvent(node, this.onHide, this);
    }
    this.ui.engineList.selectEnable = false;
  }

  /** `id` is the skill id or the mount id. */
  override onUpdateUI(id?: number): void {
    const { popupType } = m.ride_m;
    const { panel_skill_des, panel_active, panel_renew } = this.ui;
    panel_skill_des.visible = popupType === RidePopupType.skill;
    panel_active.visible = popupType === RidePopupType.active;
    panel_renew.visible = popupType === RidePopupType.renew;
    // The refit list needs no id, so it is tested first. The other two panels keep their old
    // content without an id, and 0 counts as none.
    if (popupType === RidePopupType.renew) this.showParts();
    else if (id && popupType === RidePopupType.skill) this.showSkill(id);
    else if (id) this.showMount(id);
  }

  override afterHide(): void {
    Tween.clearAll(this.ui.img_rays);
    // The panel chosen by the last onUpdateUI is still marked visible here, which tells whether
    // there is a model to put away.
    if (!this.ui.panel_active.visible) return;
    this.display?.hide();
    m.uiMgr.shownUI(COMPOSE)?.onUpdateUI();
  }

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.hero_show_box.getComponent(UID3ModelShowComp);
  }

  private showSkill(id: number): void {
    const row = m.st.getSkillItem(id);
    const { icon, lab_name, desc, status } = this.ui;
    icon.skin = row?.icon ?? '';
    lab_name.text = row?.name ?? '';
    desc.text = row?.desc ?? '';
    const isActive = m.ride_m.isCurActive();
    status.text = isActive ? '已激活' : '未激活';
    status.color = isActive ? ColorConst.COLOR_GREEN : ColorConst.COLOR_RED;
  }

  private showMount(id: number): void {
    const row = m.st.getRideItem(id);
    // An unknown mount leaves the texts as they were and starts neither the rays nor the model.
    if (!row) return;
    const { txt_name, list_attr, img_rays } = this.ui;
    D2TweenEffectUtil.spinTween(img_rays, 0, 14_000);
    txt_name.text = row.ride_name;
    // The raw value stands in when the formatter returns nothing, so a pair with the value 100
    // then reads " +100".
    showRecords(
      list_attr,
      ['name', 'add'],
      row.ride_attribute.map(([attribute, value]) => ({
        name: `所有角色${nameOf(attribute)}`,
        add: ` +${FormatUtil.returnAttrValItem(attribute, value)?.val ?? value}`,
      })),
    );
    const model = m.st.getModelRes(row.ride_mode_id);
    this.display?.show();
    if (model) this.display?.showModel(model);
    UIModelShowScene.ins().rotateEuler(SIDE_VIEW);
  }

  private showParts(): void {
    // Parts at level 0 or without a row are dropped. If nothing remains, the notice appears and
    // the list is emptied.
    const refitted = m.ride_m.getCurRefitListItem().filter(({ curLv, row }) => curLv > 0 && row);
    this.ui.txt_noParts.visible = refitted.length === 0;
    showRecords(
      this.ui.engineList,
      ['name', 'level', 'list_attr'],
      refitted.map(({ curLv, row }) => ({
        name: row?.name ?? '',
        level: `LV${curLv}`,
        list_attr: (row?.attribute ?? []).map(([id, value]: Pair) => ({ attr: `${nameOf(id)}  + ${value}` })),
      })),
    );
  }
}

/**
 * Declared after the class that uses it, which works because the methods run only once the module
 * has loaded. An unknown attribute gives an empty name.
 */
const nameOf = (attribute: number): string => m.st.getAttrDataById(attribute)?.display_name ?? '';
