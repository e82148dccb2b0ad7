/*
 * Turns one hero's record into ten slots and draws them on the hole nodes, for the pages that
 * extend it. Showing the page clears the selection, picks the first hero and then loads the hero
 * selector, whose choices come back through selectRole. Subclasses extend selectRole to settle the
 * selected hole and redraw. Slots, nodes and the selection share one index from 0, while the
 * record's hole_id starts at 1.
 */
import { type Box, type DisplayNode, type List, set } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { HOLES } from '#src/config/energyStones';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Id, Pt_role_energy_stone } from '#src/proto';
import type { ChildrenOf } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import type { EnergyStoneInsertViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneInsertViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { levelOf, stoneRow } from './StoneRedDots';
import { refreshDots } from './stonePages';

const { common1, common2, headicon } = ResConfig.engineUIRes.atlas;
export const stoneFiles = [common1, common2, headicon, 'res/atlas/uiRes/EnergyStone.atlas'];
export const holeFiles = [...stoneFiles, 'uiRes/imgs/img_energy_core.png'];

/** A hole as the pages show it. */
export interface HoleSlot {
  readonly id: Id;
  readonly item_id: number;
  readonly strong_lv: number;
  readonly unlock: boolean;
}

/**
 * One shared object stands for all locked holes, so slots are replaced and not modified.
 */
const LOCKED: HoleSlot = { id: 0, item_id: 0, strong_lv: 0, unlock: false };

type Hole = EnergyStoneInsertViewUI['box1'];

type HolesUI = DisplayNode &
  Readonly<Record<`box${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10}`, Hole>> & {
    readonly role_parent: Box;
    readonly help: DisplayNode;
    readonly list: List;
  };

/** Base page that shows one hero's ten holes, below a hero selector. */
export abstract class HolePage<UI extends HolesUI> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The displayed hero. */
  hero_id: Id = 0;
  /** The selected hole, counted from 0. */
  protected readonly hole = new Choice<number>();
  energy_hole_list: readonly HoleSlot[] = [];
  protected abstract readonly rules: number;

  /** Returns whether a hero's portrait shows a red dot. */
  protected abstract hasRedDot(hid: Id): boolean;
  /**
   * Not called in this class; EnergyStoneUnlockView calls it at the end of its selectRole, when
   * the slots are ready.
   */
  abstract refreshView(): void;
  /** Called when a hole is tapped. */
  abstract onSelect(index: number): void;

  /** The selected hole, counted from 0; -1 for none. */
  get select_index(): number {
    return this.hole.key ?? -1;
  }

  protected wireHoles(): void {
    this.holes.forEach((hole, index) => {
      EngineUtil.bindClickEvent(hole, () => this.onSelect(index));
    });
    EngineUtil.bindClickEvent(this.ui.help, () => showRules(LanguageId.DUN_RULE, this.rules));
  }

  override afterShow(): void {
    // Must come before showHeroes, which selects a hero before its first await and would otherwise
    // meet the choice from the last showing.
    this.hole.reset();
    void this.showHeroes();
  }

  override onUpdateUI(): void {
    this.refresh();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  /** Redraws the page and all red dots after the hero's holes change. */
  refresh(): void {
    // Selecting the same hero again rebuilds the slots from the current record and runs the
    // subclass's redraw.
    this.selectRole(this.hero_id);
    m.common_tab.refreshRoleList();
    refreshDots();
  }

  selectRole(hid: Id): void {
    // Set first, because the record getter looks the hero up by this field.
    this.hero_id = hid;
    // The record lists only open holes, so each slot starts locked. Entries with hole_id 2 and 3
    // fill indexes 1 and 2; without a record all ten stay locked.
    const slots = Array.from({ length: HOLES }, () => LOCKED);
    for (const { hole_id, id, item_id, strong_lv } of this.record?.stone_list ?? []) {
      slots[hole_id - 1] = { id, item_id, strong_lv, unlock: true };
    }
    this.energy_hole_list = slots;
  }

  protected get record(): Pt_role_energy_stone | null {
    return m.energystone_m.getEnergyEquipDataByHid(this.hero_id);
  }

  /** The hole nodes in hole order. The first is the one in the middle. */
  protected get holes(): readonly Hole[] {
    const { box1, box2, box3, box4, box5, box6, box7, box8, box9, box10 } = this.ui;
    // Puts box10 at index 0, so box1 is index 1 (hole 2) and box9 is index 9 (hole 10). Taps,
    // drawing and marking all rely on this order.
    return [box10, box1, box2, box3, box4, box5, box6, box7, box8, box9];
  }

  protected drawHoles(hasDot: (slot: HoleSlot, index: number) => boolean = () => false): void {
    this.energy_hole_list.forEach((slot, index) => {
      const hole = childrenOf(this.holes[index]!);
      drawHole(hole, slot);
      hole.red_dot.visible = hasDot(slot, index);
    });
    this.markHole();
  }

  protected markHole(): void {
    this.holes.forEach((hole, index) => {
      // With no selection the key equals no index, so the mark is hidden on all holes.
      childrenOf(hole).img_select.visible = index === this.hole.key;
    });
  }

  private async showHeroes(): Promise<void> {
    const choose = (hid: Id): void => this.selectRole(hid);
    const hasRedDot = (hid: Id): boolean => this.hasRedDot(hid);
    const leader = m.role_m.getRoleByIndex(0);
    if (!leader) return;
    // Fills the page before the selector has loaded; the selector is set to the same hero after
    // the await.
    choose(leader.h_id);
    await m.common_tab.showRoleListIn(this.ui.role_parent, choose, hasRedDot, null, null, { x: 0, y: 0 });
    m.common_tab.selectRoleByHid(leader.h_id);
  }
}

function drawHole(hole: ChildrenOf<Hole>, slot: HoleSlot): void {
  const hasStone = slot.item_id > 0;
  // Needs both a stone row and an item picture; without either, the add or lock icon is shown
  // instead.
  const picture = stoneRow(slot.item_id) && m.st.GetItemData(slot.item_id)?.src;
  set(hole.stone_icon, { visible: Boolean(picture), skin: picture ?? '' });
  hole.stone_islock.visible = !picture;
  hole.stone_islock.skin = `uiRes/common2/ty_icon_${slot.unlock ? 'add' : 'lock'}.png`;
  for (const node of [hole.stone_bg, hole.stone_lv]) node.visible = hasStone;
  // A stone with strong_lv 0 reads +1.
  hole.stone_lv.text = `+${levelOf(slot)}`;
}
