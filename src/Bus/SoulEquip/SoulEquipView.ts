import { Hold } from '#src/Bus/Common/Hold';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { SoulEquipViewUI } from '#src/ui/scenes/SoulEquip/SoulEquipViewUI';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { SoulAttribute } from './SoulEquipAttrItem';
import type { SoulMaterial } from './SoulEquipMatItem';
import { SOUL_EQUIP_FETCH, SOUL_EQUIP_MAT_UP, SOUL_EQUIP_PAGE, SOUL_EQUIP_UPGRADE } from './soulEquipEvents';

declare global {
  interface Views {
    SoulEquipView: SoulEquipView;
  }
}

const ROW_HEIGHT = 35;

/** The soul machine page. Holding the button keeps feeding materials to the selected machine. */
export class SoulEquipView extends UIPanel<SoulEquipViewUI> {
  static readonly _name = SOUL_EQUIP_PAGE;
  static readonly ress = SoulEquipViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  declare private hold: Hold;
  private machines: readonly Tables['cfg_soulmachine'][] = [];
  private materials: readonly SoulMaterial[] = [];
  private machineIndex = 0;
  private materialIndex = 0;

  override afterInit(): void {
    this.ui = new SoulEquipViewUI();
    this.hold = Hold.of(
      this.ui.btn_sure,
      () => this.press(),
      () => [this.machine?.id, this.materials[this.materialIndex]?.itemId],
    );
    const { list_soulEquip, list_attr, list_mat } = this.ui;
    cellsOf(list_soulEquip, {
      draw: ({ node }, _, index) => {
        const row = this.machines[index];
        if (row) node.setData(row, index, this.selectMachine, this, this.machineIndex);
      },
    });
    cellsOf(list_mat, {
      draw: ({ node }, _, index) => {
        const material = this.materials[index];
        if (material) node.setData(material, index, this.materialIndex);
      },
    });
    cellsOf(list_attr, { draw: ({ node }, attribute: SoulAttribute) => node.setData(attribute) });
  }

  override afterShow(): void {
    this.materialIndex = 0;
    this.upView();
    this.whileShown(SOUL_EQUIP_FETCH, this.upView);
    this.whileShown(SOUL_EQUIP_MAT_UP, this.onMaterials);
    this.whileShown(SOUL_EQUIP_UPGRADE, this.onUpgraded);
  }

  override afterHide(): void {
    this.hold.release();
    this.machineIndex = 0;
  }

  private get machine(): Tables['cfg_soulmachine'] | undefined {
    return this.machines[this.machineIndex];
  }

  // ── Display ──

  upView(): void {
    this.drawMachines();
    const { machine } = this;
    if (!machine) return;
    const cells = [this.ui.view_skillItem1, this.ui.view_skillItem2];
    for (const [index, skillId] of (machine.skill ?? []).entries()) cells[index]?.setData(machine, skillId);
    this.ui.txt_soulEquipName.text = machine.name;
    this.ui.img_soulEquip.skin = machine.path ?? '';
    this.drawLevel(machine.id);
    this.drawMaterials();
  }

  private onMaterials(): void {
    this.drawMachines();
    this.drawMaterials();
  }

  private drawMachines(): void {
    this.machines = m.st.getSoulMachines();
    this.ui.list_soulEquip.array = this.machines.map(({ id }) => ({ id }));
  }

  /** Draws nothing until the server has sent the levels. */
  private drawLevel(machineId: number): void {
    const { pro_sign, txt_progressBar, list_attr, txt_nextSkillInfo, list_mat, btn_sure, txt_max } = this.ui;
    const row = m.soulEquip.getSoulEquipDataById(machineId);
    const next = row && m.st.getSoulMachineStrengItem(row.id + 1);
    const exp = m.soulEquip.getSoulEquipCurExpById(machineId);
    pro_sign.value = row?.exp ? exp / row.exp : 0;
    txt_progressBar.text = !row ? '' : next ? `${exp}/${row.exp}` : '已满级';
    const isHighest = row !== undefined && !next;
    for (const node of [list_mat, btn_sure]) node.visible = !isHighest;
    txt_max.visible = isHighest;
    const attributes = (row?.attributes ?? []).map(([id, value], index): SoulAttribute => {
      const { display_name = '', display_rule } = m.st.getAttrDataById(id) ?? {};
      const format = (amount?: number): string => FormatUtil.returnValOfType(amount, display_rule) ?? '';
      return { head: display_name, current: format(value), next: next ? format(next.attributes[index]?.[1]) : 'Max' };
    });
    list_attr.height = attributes.length * (ROW_HEIGHT + list_attr.spaceY);
    list_attr.array = attributes;
    const raised = row && m.soulEquip.getNextSkillItem(row.id);
    const [skillId, level] = raised?.skill_lv?.[0] ?? [];
    const name = skillId && m.st.getSkillItem(skillId)?.skill_name;
    txt_nextSkillInfo.text = raised ? `+${raised.level}可激活${name}LV.${level}` : '';
  }

  private drawMaterials(): void {
    const { machine } = this;
    if (!machine) return;
    this.materials = m.st.getSoulMachineItemMatsById(machine.id).map((itemId = 0) => ({
      machineId: machine.id,
      itemId,
      click: this.selectMaterial,
      icon: m.st.GetItemData(itemId)?.src ?? '',
      num: `x${m.bag_m.getBagNumByItemId(itemId)}`,
    }));
    this.ui.list_mat.array = this.materials.map(({ itemId }) => ({ itemId }));
    this.drawDot();
  }

  private drawDot(): void {
    const material = this.materials[this.materialIndex];
    this.ui.img_dot.visible =
      material !== undefined && m.soulEquip.getSoulEquipMatRedById(material.machineId, material.itemId);
  }

  // ── Choosing ──

  private selectMachine(index: number): void {
    this.machineIndex = index;
    this.upView();
  }

  private readonly selectMaterial = (index: number, itemId: number): void => {
    if (index === this.materialIndex) {
      void GameUtil.openItemsTip(itemId);
      return;
    }
    this.materialIndex = index;
    this.ui.list_mat.refresh();
    this.drawDot();
  };

  // ── Upgrading ──

  private press(): void {
    const material = this.materials[this.materialIndex];
    const row = this.machine && m.soulEquip.getSoulEquipDataById(this.machine.id);
    if (!material || !row) return;
    if (m.bag_m.getBagNumByItemId(material.itemId) < 1) {
      Toast.Show(m.st.getLanguage(LanguageId.COM_LACKMATERIAL));
      return;
    }
    void m.soulEquip.soulEquipUpgrade(row.id, [material.itemId], 1);
  }

  private onUpgraded(): void {
    this.upView();
    this.hold.again();
  }
}
