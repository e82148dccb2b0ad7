import { type DisplayNode, type EaseFn, Tween, type View } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import type { OtherEquipViewUI } from '#src/ui/scenes/equip/OtherEquipViewUI';
import { besideDesign } from '#src/ui/view/ScreenConst';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EquipPartId } from './equipParts';
import { type Slot, slotsOf } from './slots';

const { atlas } = ResConfig.engineUIRes;
/** Slots on each side of the hero. */
const SIDE = 6;
/** Off-screen x positions that the two slot groups slide in from. */
const outside = { left: -375, right: 720 };
const ENTRANCE_MS = 500;
const OVERSHOOT = 0.50158;
const arrive: EaseFn = (elapsed, start, change, duration) => {
  const left = elapsed / duration - 1;
  return start + change * (left * left * ((OVERSHOOT + 1) * left + OVERSHOOT) + 1);
};
/** Scale of the weapon slots, which are slightly larger. */
const LARGE = 1.1;
/** Centres the other slots above them. */
const INSET = 5;
const STRIP = { centerX: 0, top: 104 };

/** Attribute ids by the name of the label that shows them. */
const attributes = { att_attack: 11011, att_defence: 11014, att_speed: 11022, att_life: 11003 } as const;

export const heroEquipFiles = [
  'uiRes/imgs/img_equip_bg.png',
  atlas.headicon,
  atlas.equips,
  atlas.common1,
  atlas.common2,
];

/** The slot cell nodes that both pages share. */
export type SlotCell = CellOf<OtherEquipViewUI['left_list']>;

type HeroStage = View & Omit<OtherEquipViewUI, keyof View>;

/** Shows a hero between its equipment slots. A strip of portraits selects the hero. */
export abstract class HeroEquipView<UI extends HeroStage> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The two slot groups and their positions. */
  private sides: readonly { box: DisplayNode; x: number; from: number }[] = [];
  /** The hero whose model is displayed. */
  private modelOf: Id | undefined;
  /** The hero whose slots were filled last, and their contents. */
  private filledFor: Id | undefined;
  private slots: readonly Slot[] = [];

  /** True if the strip shows another player's heroes. */
  protected abstract readonly isOther: boolean;
  protected abstract heroOf(hid: Id): RoleRecord | undefined;
  protected abstract hasRedDot(hid: Id): boolean;
  protected abstract firstHero(): Id | undefined;
  /** Refreshes the hero's equipment, then calls `draw`. */
  protected abstract fetch(draw: () => void): void;
  protected abstract onSlot(slot: Slot): void;

  protected initStage(): void {
    const { left_list, right_list, left_box, right_box } = this.ui;
    this.sides = [
      { box: left_box, x: left_box.x, from: outside.left },
      { box: right_box, x: right_box.x, from: outside.right },
    ];
    for (const list of [left_list, right_list]) {
      cellsOf(list, {
        draw: (cell, slot: Slot) => this.drawSlot(cell, slot),
        tap: (slot) => this.onSlot(slot),
      });
    }
  }

  override afterShow(): void {
    this.model?.show();
    this.modelOf = undefined;
    this.enter();
    void this.showHeads();
  }

  override onHide(): void {
    if (this.isShow()) this.model?.hide();
    super.onHide();
  }

  /** Draws the current hero from the stored records. */
  redraw(): void {
    const { curHid } = m.equip_m;
    if (curHid) this.draw(curHid);
  }

  /** Fetches and redraws the current hero. */
  protected refresh(): void {
    const { curHid } = m.equip_m;
    if (curHid) this.fetch(() => this.draw(curHid));
  }

  protected onChoose(hero: RoleRecord): void {
    m.equip_m.setCurShowHeroId(hero.h_id, hero.role_id);
    this.showModel(hero);
    this.refresh();
  }

  protected drawSlot({ node }: SlotCell, { type, first }: Slot): void {
    const isWeapon = type === EquipPartId.MAIN_WEAPON_PARTID || type === EquipPartId.SECOND_WEAPON_PARTID;
    node.scale(isWeapon ? LARGE : 1);
    node.x = isWeapon ? 0 : INSET;
    if (first) m.ueMgr.show(UEConst.UE_ANI_EQUIP, node);
  }

  private get model(): UID3ModelShowComp | undefined {
    return this.ui.hero_texture.getComponent(UID3ModelShowComp);
  }

  private enter(): void {
    for (const { box, x, from } of this.sides) {
      Tween.clearAll(box);
      box.x = x;
      Tween.from(box, { x: from + Math.sign(from) * besideDesign() }, ENTRANCE_MS, arrive);
    }
  }

  private async showHeads(): Promise<void> {
    const choose = (hid: Id): void => {
      const hero = this.heroOf(hid);
      if (hero) this.onChoose(hero);
    };
    await m.common_tab.showRoleListIn(
      this.ui.main_box,
      choose,
      (hid) => this.hasRedDot(hid),
      null,
      STRIP,
      null,
      this.isOther,
    );
    const first = this.firstHero();
    if (first) m.common_tab.selectRoleByHid(first);
    else m.common_tab.selectRoleByDot();
  }

  private showModel({ h_id, role_id }: RoleRecord): void {
    if (this.modelOf === h_id) return;
    const url = m.st.GetHeroModelRes(role_id);
    if (!url) {
      ELog.w('没有英雄模型', role_id);
      return;
    }
    this.modelOf = h_id;
    this.model?.showModel(url, '', () => {
      const effect = m.gene_m.getGeneInjectionEffectID(h_id);
      if (effect) this.model?.showGeneEffect(effect);
    });
  }

  /** Ignores a reply for a hero who is no longer selected. */
  private draw(hid: Id): void {
    const hero = this.heroOf(hid);
    if (!hero || hid !== m.equip_m.curHid) return;
    const { ui } = this;
    ui.hero_name.text = hero.h_name;
    ui.hero_power.text = String(hero.h_power ?? 0);
    for (const [name, id] of Object.entries(attributes)) {
      const value = hero.attrlist?.find(({ att_id }) => att_id === id)?.att_value ?? 0;
      const label = ui[name as keyof typeof attributes];
      label.text = FormatUtil.returnValOfType(value, m.st.getAttrValType(id)) ?? '';
    }
    this.slots = slotsOf(hero.equips, this.filledFor === hid ? this.slots : []);
    this.filledFor = hid;
    showRecords(ui.left_list, ['frame', 'skin', 'add', 'hint', 'strg_num'], this.slots.slice(0, SIDE));
    showRecords(ui.right_list, ['frame', 'skin', 'add', 'hint', 'strg_num'], this.slots.slice(SIDE));
  }
}
