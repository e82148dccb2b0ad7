import { chunk, groupBy } from 'es-toolkit';
import { text } from '#src/Bus/Common/text';
import { PART_WORN } from '#src/config/boosterArmor';
import { LanguageId } from '#src/config/LanguageId';
import type { Id, Pt_ArmorEquip } from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { refreshArmor } from './armorWindow';
import { partRow } from './BoosterArmorConst';
import type { BoosterArmorModel } from './BoosterArmorModel';
import type { PartStock, Selection } from './PartStock';

/** Also redraws the popups, which the player may have opened before the reply. */
function refreshAll(): void {
  refreshArmor();
  for (const popup of ['BoosterArmorPopup', 'BoosterPartSelectTip'] as const) m.uiMgr.shownUI(popup)?.onUpdateUI();
}

function succeed(tip: string): void {
  refreshAll();
  showDone(tip);
}

function showGained(parts: readonly Pt_ArmorEquip[]): Promise<void> {
  const kinds = Object.values(groupBy(parts, ({ config_id }) => config_id));
  return m.common_popUp_m.showGainGoodsV2(kinds.map((same) => ({ base_id: same[0]!.config_id, num: same.length })));
}

/** Turns the player's selection into requests. */
export class PartActions {
  constructor(
    private readonly model: BoosterArmorModel,
    private readonly stock: PartStock,
    private readonly selection: Selection,
  ) {}

  readonly reqAllEquipPart = async (): Promise<void> => {
    if (await this.model.reqAllHerosBoosterArmorInfo()) refreshArmor();
  };

  readonly reqEquipPart = async (): Promise<void> => {
    const { hid, index, partId } = this.selection;
    const close = m.uiMgr.shownUI('BoosterPartSelectTip')?.closer();
    if (!(await this.model.reqEquipBoosterArmor(hid, index, partId))) return;
    close?.();
    succeed('镶嵌成功');
  };

  readonly reqUnEquipPart = async (): Promise<void> => {
    if (await this.model.reqTakeOffBoosterArmor(this.selection.hid, this.selection.index)) succeed('卸载成功');
  };

  /** Composes up to `count` parts. Each takes a request of its own. */
  readonly reqComposePart = async (count = 1): Promise<void> => {
    const close = m.uiMgr.shownUI('BoosterArmorPopup')?.closer();
    const made: Pt_ArmorEquip[] = [];
    for (const materials of this.materialsOrRefuse(count) ?? []) {
      const part = await this.model.reqComposeBoosterArmor(materials);
      if (!part) break;
      made.push(part);
    }
    if (made.length === 0) return;
    close?.();
    succeed('合成成功');
    await showGained(made);
  };

  /**
   * Composes parts of the bag and puts the result into the selected slot, whose part goes back to the bag. It stays on
   * until then, since the line may break off in between.
   */
  readonly reqComposePartByRole = async (): Promise<void> => {
    // The player may select something else while the requests are under way.
    const { hid, index } = this.selection;
    const [materials] = this.materialsOrRefuse() ?? [];
    if (!materials) return;
    // The hero could not wear the result.
    if (this.stock.isCurEquiped(this.selection.configId + 1)) return refuseBy({ result: PART_WORN });
    const made = await this.model.reqComposeBoosterArmor(materials);
    if (!made) return;
    refreshAll();
    if (await this.model.reqEquipBoosterArmor(hid, index, made.armor_id)) refreshAll();
  };

  readonly reqOneKeyInsert = async (): Promise<void> => {
    if (await this.model.reqBoosterArmorOneKeyInstall()) succeed('一键镶嵌成功');
  };

  readonly reqOneKeyCompose = async (): Promise<void> => {
    const made = await this.model.reqBoosterArmorOneKeyCompose();
    if (!made) return;
    succeed('一键合成成功');
    await showGained(made);
  };

  /** Returns the bag parts that each composition of the selected config consumes, or shows why there can be none. */
  private materialsOrRefuse(count = 1): Id[][] | undefined {
    const { configId } = this.selection;
    const row = partRow(configId);
    const parts = this.stock.getPartBagItemsByConfigId(configId);
    if (!row) showRefusal(`找不到当前配置ID${configId}`);
    else if (!row.need_num) showRefusal(text(LanguageId.ARMOR_TIP_7));
    else if (parts.length < row.need_num) showRefusal('合成零件数量不足');
    else {
      const ids = parts.map(({ armor_id }) => armor_id);
      return chunk(ids, row.need_num).slice(0, Math.min(count, Math.floor(ids.length / row.need_num)));
    }
    return undefined;
  }
}
