import { text } from '#src/Bus/Common/text';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { keepFresh } from '#src/framework/network/keepFresh';
import { askFor } from '#src/framework/network/replies';
import { type Pt_SoulMachineInfo, SoulMachineMsg } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { SoulEquipView } from './SoulEquipView';
import {
  SOUL_EQUIP_FETCH,
  SOUL_EQUIP_MAT_UP,
  SOUL_EQUIP_PAGE,
  SOUL_EQUIP_UPGRADE,
  SoulEquipViewId,
} from './soulEquipEvents';

export { SOUL_EQUIP_FETCH, SOUL_EQUIP_MAT_UP, SOUL_EQUIP_UPGRADE, SoulEquipViewId };

declare global {
  interface Modules {
    soulEquip: SoulEquipControl;
  }
}

type Level = Tables['cfg_soulmachinestrengthen'];

const UPGRADED = 'uiRes/SoulEquip/fclip_upgrade_01.png';

/** Soul machines belong to the player. They are upgraded with materials and strengthen all heroes. */
@Injectable(moduleInjector)
export class SoulEquipControl extends Module {
  static override readonly _name = 'soulEquip';

  /** Records by machine id. */
  private readonly records = new Map<number, Pt_SoulMachineInfo>();
  private isRed = false;
  private readonly redMachines = new Map<number, boolean>();
  /** Red dots of the materials, keyed by "machineId_itemId". */
  private readonly redMaterials = new Map<string, boolean>();

  override afterStart(): void {
    m.uiMgr.registUI(SoulEquipView);
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  }

  onFuncOpen({ view_id }: { readonly view_id: ViewId }): void {
    if (view_id !== SoulEquipViewId) return;
    keepFresh(this.onSoulEquipFetch);
    registerPage();
    m.bag_m.item_num_change.add(this.findRedDots, this);
  }

  readonly showSoulEquipView = (): Promise<void> => m.common_tab.showETabViewByType(SOUL_EQUIP_PAGE, SOUL_EQUIP_PAGE);

  // ── Requests ──

  readonly onSoulEquipFetch = async (): Promise<void> => {
    const reply = await askFor(SoulMachineMsg.CS_SOUL_EQUIP_FETCH, {});
    if (!reply) return;
    for (const record of reply.soul_machine_info) this.keep(record);
    this.findRedDots();
    m.gEventMgr.event(SOUL_EQUIP_FETCH);
  };

  /** `strengthenId` is the row id of the machine's current level. */
  readonly soulEquipUpgrade = async (strengthenId: number, itemIds: readonly number[], num = 1): Promise<void> => {
    const reply = await askFor(SoulMachineMsg.CS_SOUL_EQUIP_UP, {
      strengthen_id: strengthenId,
      item_id: [...itemIds],
      num,
    });
    if (!reply) {
      // The level that was sent may be out of date.
      await this.onSoulEquipFetch();
      return;
    }
    const { soul_machine_info: record } = reply;
    if (!record) return;
    this.keep(record);
    this.findRedDots();
    m.gEventMgr.event(SOUL_EQUIP_UPGRADE);
    if (record.strengthen_id !== strengthenId) D2TweenEffectUtil.showImgDownToUp(UPGRADED);
  };

  private keep(record: Pt_SoulMachineInfo): void {
    const row = m.st.getSoulMachineStrengItem(record.strengthen_id);
    if (row) this.records.set(row.soulmachine_id, record);
  }

  // ── Machines ──

  readonly getSoulEquipCurExpById = (id: number): number => this.records.get(id)?.current_exp ?? 0;
  readonly getSoulEquipDataById = (id: number): Level | undefined =>
    m.st.getSoulMachineStrengItem(this.records.get(id)?.strengthen_id ?? 0);
  readonly getSoulEquipLvById = (id: number): number => this.getSoulEquipDataById(id)?.level ?? 0;

  /** Returns the first later level that improves the given skill or, by default, any skill. */
  readonly getNextSkillItem = (strengthenId: number, skillId = -1): Level | undefined => {
    for (let id = strengthenId + 1; ; id++) {
      const row = m.st.getSoulMachineStrengItem(id);
      const skill = row?.skill_lv?.[0]?.[0];
      if (!row || (skill !== undefined && (skillId === -1 || skill === skillId))) return row;
    }
  };

  // ── Red dots ──

  readonly showSoulEquipViewRed = (): boolean => this.isRed;
  readonly getSoulEquipRedById = (id: number): boolean => this.redMachines.get(id) ?? false;
  readonly getSoulEquipMatRedById = (id: number, itemId: number): boolean =>
    this.redMaterials.get(`${id}_${itemId}`) ?? false;

  private findRedDots(): void {
    for (const [id, { strengthen_id }] of this.records) {
      const canRise = m.st.getSoulMachineStrengItem(strengthen_id + 1) !== undefined;
      const materials = m.st.getSoulMachineItemMatsById(id).map((itemId = 0) => {
        const isRed = canRise && m.bag_m.getBagNumByItemId(itemId) > 0;
        this.redMaterials.set(`${id}_${itemId}`, isRed);
        return isRed;
      });
      this.redMachines.set(id, materials.includes(true));
    }
    this.isRed = [...this.redMachines.values()].includes(true);
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.soulMachines);
    m.gEventMgr.event(SOUL_EQUIP_MAT_UP);
  }
}

function registerPage(): void {
  const rules = [LanguageId.SOUL_EQUIP_UPGRADE_DESC_TITLE, LanguageId.SOUL_EQUIP_UPGRADE_DESC_INFO].map((id) =>
    text(id),
  );
  addPage(SOUL_EQUIP_PAGE, SoulEquipViewId, {
    dot: () => m.soulEquip.showSoulEquipViewRed(),
    viewDesText: text(LanguageId.SOUL_EQUIP_UPGRADE_DESC),
    viewDesTextConfig: { x: 19, y: 1054, sink: 1, params: [rules] },
  });
}
