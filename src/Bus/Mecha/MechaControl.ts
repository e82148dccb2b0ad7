import { ComposeType, composeViewIds } from '#src/Bus/Compose/ComposeConst';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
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

/** Mechas are pieces of equipment that heroes wear and refine. */
@Injectable(moduleInjector)
export class MechaControl extends Module {
  static override readonly _name = 'mecha';

  readonly model = new MechaModel();
  /** The mecha that each hero wears, by hero id. */
  private readonly meChaMap = new Map<Id, Pt_EquipList | undefined>();
  private bShowRedDot = false;
  private mainView: MechaMainView | undefined;

  override afterStart(): void {
    this.onMechaOpen();
    onceOpened(ViewIdConst.UI_MECHA, this.onFuncOpen, this);
  }

  onFuncOpen(): void {
    void this.getAllMechaItems().then(this.checkHasMecha);
    m.bag_m.item_num_change.add(this.checkHasMecha, this);
    m.role_m.roleDataChange.add(this.onHeroChange, this);
  }

  // ── The page ──

  readonly onMechaOpen = (): void => m.uiMgr.registUI(MechaMainView);
  readonly showPanel = (_hid?: Id) => m.uiMgr.showUI(MechaMainView);
  readonly showMechaMainView = this.showPanel;
  readonly hidePanel = (): void => m.uiMgr.hideUI(MechaMainView);

  /** Opens the page on which mechas are composed, or says when it opens. */
  readonly goComposing = (): void => {
    if (!m.funcOpen.isOpenOrExplain(composeViewIds[ComposeType.WING]!)) return;
    this.hidePanel();
    void m.compose_m.showComposeUIView(0, 0, ComposeType.WING);
  };
  readonly registMainView = (view: MechaMainView): void => {
    this.mainView = view;
  };

  /** Redraws the page after a mecha was taken off. */
  readonly refreshMainView = (): void => {
    if (m.uiMgr.isShowing(MechaMainView._name)) this.mainView?.chooseRole(this.shownHero);
  };

  /** Called when the server has reported a hero's equipment. */
  readonly onCheckMeachWearStatus = async (): Promise<void> => {
    if (!m.uiMgr.isShowing(MechaMainView._name)) return;
    await this.getAllMechaItems();
    this.refreshMainView();
    this.checkHasMecha();
  };

  // ── Equipment ──

  readonly getMeChaMap = (): ReadonlyMap<Id, Pt_EquipList | undefined> => this.meChaMap;

  readonly getCurMechaItem = (hid: Id): Pt_EquipList | undefined =>
    m.role_m
      .getRoleEquipById(hid)
      ?.filter(({ pos }) => pos === MechaConst.MECHA_TAG)
      .at(-1);

  /** Returns the mechas in the bag that are available to wear. */
  readonly getAvailableMecha = (): readonly Id[] => m.bag_m.getBagEquips(MechaConst.MECHA_TAG);

  readonly getAllMechaItems = async (): Promise<void> => {
    await m.equip_m.getUpdatedNewEquipData();
    this.readWorn();
  };

  readonly onRefined = (mechaId: Id, reply: Sc_10060010): void => {
    const { refine_attr, skill_list } = reply;
    const [hid, worn] = [...this.meChaMap].find(([, mecha]) => mecha?.id === mechaId) ?? [];
    if (hid !== undefined && worn) {
      this.meChaMap.set(hid, { ...worn, refine_attr, skill_list });
      // Refresh the hero's own record too, which its equipment tips read.
      void this.refetch(hid);
    }
    this.mainView?.upDateOuterMechaAttr(mechaId, reply);
    this.refreshAllViewRedDot();
  };

  private async refetch(hid: Id): Promise<void> {
    const panel = await m.equip_m.model.getRoleEquipProto2(hid);
    if (panel) m.role_m.setRoleData(hid, panel);
  }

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

  /** Returns whether every attribute has reached its limit. A new mecha has no refined attributes yet. */
  readonly getRefinePercent = ({ item_id, refine_attr }: Pt_EquipList): boolean => {
    const limits = m.st.getItemEquipRefineData(item_id)?.refine_limit ?? [];
    const values = new Map(refine_attr.map(({ attr_id, attr_val }) => [attr_id, attr_val]));
    return limits.length > 0 && limits.every(([id, limit]) => (values.get(id) ?? 0) >= limit);
  };

  /** Returns whether the bag holds the cost of one refinement. */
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

  /** Returns whether the bag holds a better mecha for the hero, whatever level it needs, or the cost of a refinement. */
  readonly checkHasMechaByHid = (hid: Id, available = this.getAvailableMecha()): boolean => {
    const worn = this.meChaMap.get(hid);
    if (!worn) return available.length > 0;
    const rareOf = (itemId?: number): number => m.st.getEquipItem(itemId)?.rare ?? 0;
    const hasBetter = available.some((id) => rareOf(m.bag_m.getBagItemById(id)?.base_id) > rareOf(worn.item_id));
    return hasBetter || (!this.getRefinePercent(worn) && this.isNowCanUp(hid));
  };

  readonly refreshAllViewRedDot = (): void => {
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.roles);
  };
}
