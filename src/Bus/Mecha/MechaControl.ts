import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { ViewIdConst } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { Id, Pt_EquipList, Sc_10060010 } from '#src/proto';
import { MechaConst } from './MechaConst';
import { MechaMainView } from './MechaMainView';
import { MechaModel } from './MechaModel';

declare global {
  interface Modules {
    mecha: MechaControl;
  }
}

const ROLE_BUTTON = 101;

/** Mechas are pieces of equipment that heroes wear and refine. */
@Injectable(moduleInjector)
export class MechaControl extends Module {
  static override readonly _name = 'mecha';

  readonly model = new MechaModel();
  /** What each hero wears. */
  private readonly meChaMap = new Map<Id, Pt_EquipList | undefined>();
  private bShowRedDot = false;
  private mainView: MechaMainView | undefined;

  override afterStart(): void {
    this.onMechaOpen();
    onceOpened(ViewIdConst.UI_MECHA, this.onFuncOpen, this);
  }

  onFuncOpen(): void {
    this.getAllMechaItems(this.checkHasMecha);
    m.bag_m.item_num_change.add(this.checkHasMecha, this);
    m.role_m.roleDataChange.add(this.onHeroChange, this);
  }

  // ── The page ──

  readonly onMechaOpen = (): void => m.uiMgr.registUI(MechaMainView);
  readonly showPanel = (_hid?: Id) => m.uiMgr.showUI(MechaMainView);
  readonly showMechaMainView = this.showPanel;
  readonly hidePanel = (): void => m.uiMgr.hideUI(MechaMainView);
  readonly registMainView = (view: MechaMainView): void => {
    this.mainView = view;
  };

  /** A mecha was taken off. */
  readonly refreshMainView = (): void => {
    if (m.uiMgr.isShowing(MechaMainView._name)) this.mainView?.chooseRole(this.shownHero);
  };

  /** The server has told what a hero wears. */
  readonly onCheckMeachWearStatus = (): void => {
    if (!m.uiMgr.isShowing(MechaMainView._name)) return;
    this.getAllMechaItems(() => {
      this.refreshMainView();
      this.checkHasMecha();
    });
  };

  // ── What the heroes wear ──

  readonly getMeChaMap = (): ReadonlyMap<Id, Pt_EquipList | undefined> => this.meChaMap;

  readonly getCurMechaItem = (hid: Id): Pt_EquipList | undefined =>
    m.role_m.getRoleEquipById(hid)?.findLast(({ pos }) => pos === MechaConst.MECHA_TAG);

  /** Those of the bag that can still be worn. */
  readonly getAvailableMecha = (): readonly Id[] => m.bag_m.getBagEquips(MechaConst.MECHA_TAG);

  /** `done` is called for every hero that the server tells of. */
  readonly getAllMechaItems = (done?: () => void): void =>
    m.equip_m.getUpdatedNewEquipData(() => {
      this.readWorn();
      done?.();
    });

  readonly onRefined = (mechaId: Id, reply: Sc_10060010): void => {
    const { refine_attr, skill_list } = reply;
    const [hid, worn] = [...this.meChaMap].find(([, mecha]) => mecha?.id === mechaId) ?? [];
    if (hid !== undefined && worn) {
      this.meChaMap.set(hid, { ...worn, refine_attr, skill_list });
      // The hero's own record follows, for the tips of its equipment.
      m.equip_m.model.getRoleEquipProto2(hid, (panel) => m.role_m.setRoleData(hid, panel));
    }
    this.mainView?.upDateOuterMechaAttr(reply);
    this.refreshAllViewRedDot();
  };

  private get shownHero(): Id | undefined {
    return m.equip_m.getCurHId() ?? m.role_m.getRoleByIndex(0)?.h_id;
  }

  private readWorn(): void {
    this.meChaMap.clear();
    for (const { h_id } of m.role_m.getLineUp()) this.meChaMap.set(h_id, this.getCurMechaItem(h_id));
  }

  private onHeroChange(): void {
    this.readWorn();
    this.checkHasMecha();
  }

  // ── Refining ──

  /** Whether every attribute has reached its limit. A new mecha lists none yet. */
  readonly getRefinePercent = ({ item_id, refine_attr }: Pt_EquipList): boolean => {
    const limits = m.st.getItemEquipRefineData(item_id)?.refine_limit ?? [];
    const values = new Map(refine_attr.map(({ attr_id, attr_val }) => [attr_id, attr_val]));
    return limits.length > 0 && limits.every(([id, limit]) => (values.get(id) ?? 0) >= limit);
  };

  /** Whether the bag holds what one refining costs. */
  readonly isNowCanUp = (hid: Id | undefined = m.equip_m.getCurHId()): boolean => {
    const worn = hid === undefined ? undefined : this.meChaMap.get(hid);
    const [id, count] = (worn && m.st.getItemEquipRefineData(worn.item_id)?.item[0]) ?? [];
    return Boolean(id && count && m.bag_m.getNumByTabId(id) >= count);
  };

  // ── Red dots ──

  readonly showMechaDot = (): boolean => this.bShowRedDot;
  readonly setShowMechaDot = (isShown: boolean): void => {
    this.bShowRedDot = isShown;
  };

  readonly checkHasMecha = (): void => {
    const available = this.getAvailableMecha();
    this.setShowMechaDot(m.role_m.getLineUp().some(({ h_id }) => this.checkHasMechaByHid(h_id, available)));
    this.refreshAllViewRedDot();
  };

  /** A better mecha in the bag, or a refining that can be paid. */
  readonly checkHasMechaByHid = (hid: Id, available = this.getAvailableMecha()): boolean => {
    const worn = this.meChaMap.get(hid);
    const rareOf = (itemId = 0): number => m.st.getEquipItem(itemId)?.rare ?? 0;
    const isBetter = (id: Id): boolean => !worn || rareOf(m.bag_m.getBagItemById(id)?.base_id) > rareOf(worn.item_id);
    if (available.some(isBetter)) return true;
    return worn !== undefined && !this.getRefinePercent(worn) && this.isNowCanUp(hid);
  };

  readonly refreshAllViewRedDot = (): void => {
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(ROLE_BUTTON);
  };
}
