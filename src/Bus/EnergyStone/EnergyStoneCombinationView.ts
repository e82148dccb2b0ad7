/*
 * Shows the stone sets under three tabs, with the members a hero wears and the bonuses of each
 * tier. onUpdateUI needs the hero's id and turns the table rows into entries, which choose then
 * filters by tab. Opening a set runs fillDetails, which derives the tiers from the entry. The
 * entries are a snapshot, so a change in the worn stones shows up only after another onUpdateUI.
 */
import type { Button, NodePointerEvent } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { QualityColor } from '#src/config/quality';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf, RecordOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { EnergyStoneCombinationViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneCombinationViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { stoneFiles } from './HolePage';
import { attributeName, openStone, stoneIcon } from './stoneLook';

declare global {
  interface Views {
    EnergyStoneCombinationView: EnergyStoneCombinationView;
  }
}

type Cell = CellOf<EnergyStoneCombinationViewUI['list']>;

type TierCell = CellOf<EnergyStoneCombinationViewUI['tier_list']>;

const [REACHED, MISSING, LATER] = ['#62E643', '#E63232', '#B2B2B2'];
/**
 * Indexed by the rarity of the set: 3 gives 'S'. Rarity 0 and values beyond the list give an empty
 * text.
 */
const grades = ['', 'B', 'A', 'S', 'SS', 'SSS'];
const [CHOSEN, OTHER] = ['uiRes/EnergyStone/ty_btn_01.png', 'uiRes/make-team/ty_btn_01_bg.png'];
/** Margin around the tiers in their box. */
const MARGIN = 42;
/**
 * Height of one tier without the gap that follows it.
 */
const TIER = 112;

interface Entry
  extends RecordOf<EnergyStoneCombinationViewUI['list'], 'combo_lv' | 'combo_name' | 'combo_num' | 'combo_act'> {
  readonly set: Tables['cfg_energystoneConbination'];
  /** Members of the set that the hero wears. */
  readonly active: readonly number[];
  /** The tier that the server has activated; 0 for none. */
  readonly tier: number;
}

interface Tier extends RecordOf<EnergyStoneCombinationViewUI['tier_list'], 'num_1'> {
  readonly color: string;
  readonly attr_list1: readonly { readonly attr_name1: string; readonly attr_num1: string; readonly color: string }[];
}

interface Member {
  readonly itemId: number;
  readonly isWorn: boolean;
}

/** Lists all stone sets and the hero's progress in each. */
export class EnergyStoneCombinationView extends UIPanel<EnergyStoneCombinationViewUI> {
  static readonly _name = 'EnergyStoneCombinationView';
  static readonly ress = [...EnergyStoneCombinationViewUI.ress, ...stoneFiles];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private entries: readonly Entry[] = [];

  override afterInit(): void {
    this.ui = new EnergyStoneCombinationViewUI();
    const { popView, list, details, tier_list } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(list, { draw: (cell, entry: Entry) => this.drawSet(cell, entry) });
    cellsOf(tier_list, { draw: drawTier });
    list.combox = details;
    list.judgeFunc = (index) => this.fillDetails(list.getItem(index) as Entry | undefined);
    this.tabs.forEach((tab, index) => {
      tab.clickHandler = () => this.choose(index);
    });
  }

  override onUpdateUI(hid: Id): void {
    const record = m.energystone_m.getEnergyEquipDataByHid(hid);
    const worn = (record?.stone_list ?? []).map(({ item_id }) => item_id);
    this.entries = [...m.st.table.cfg_energystoneConbination.rows.values()].map((set) => {
      const active = worn.filter((itemId) => set.energystone_id.includes(itemId));
      // The tier comes from the server's record and is not worked out from the worn members. A
      // hero without a record, or a set missing from it, counts as tier 0.
      const reached = record?.combination_info.find(({ combination_id }) => combination_id === set.id);
      return entryOf(set, active, reached?.combination_lvl ?? 0);
    });
    // Each update returns to the first tab, which also closes an open set.
    this.choose(0);
  }

  private get tabs(): readonly Button[] {
    const { combo1, combo2, combo3 } = this.ui;
    return [combo1, combo2, combo3];
  }

  /**
   * Tabs count from 0 and set types from 1, so tab 0 lists the sets of type 1.
   */
  private choose(index: number): void {
    this.tabs.forEach((tab, place) => {
      tab.skin = place === index ? CHOSEN : OTHER;
    });
    const { list } = this.ui;
    // The selection is cleared before the new array goes in. drawSet compares each row with the
    // selected index, so an index left over from the previous tab would mark an unrelated set as
    // open.
    list.forceSelect(-1);
    list.array = this.entries.filter(({ set }) => set.type === index + 1);
    list.scrollTo(0);
  }

  private drawSet(cell: Cell, entry: Entry): void {
    const { set, active, tier } = entry;
    for (const label of [cell.combo_lv, cell.combo_name]) label.color = QualityColor[set.rare] ?? QualityColor[0]!;
    cell.combo_act.color = tier > 0 ? REACHED : MISSING;

    // Every set row has its own inner list, so the drawing and tap handlers are attached here,
    // before the array is filled.
    cellsOf(cell.list1, { draw: drawMember, buttons: { icon: showMember } });
    cell.list1.array = set.energystone_id.map((itemId) => ({
      itemId,
      isWorn: active.includes(itemId),
      ...stoneIcon(itemId),
    }));

    // Compares by identity, which works because choose filters the entries without copying them.
    const isOpen = this.ui.list.getItem(this.ui.list.selectedIndex) === entry;
    cell.arrow.scaleY = isOpen ? -1 : 1;
  }

  /** Fills the details box before it opens below a set. */
  private fillDetails(entry: Entry | undefined): boolean {
    // With nothing selected there is no entry, and the box keeps its previous content.
    if (!entry) return true;
    const { tier_list, details } = this.ui;
    const tiers = tiersOf(entry);
    // Each tier takes its height plus a gap, and the gap after the last one is taken off. With 3
    // tiers and a gap of 8 this is 3 * 120 - 8 = 352, which makes the details box 352 + 42 = 394
    // high.
    tier_list.height = tiers.length * (TIER + tier_list.spaceY) - tier_list.spaceY;
    tier_list.array = tiers;
    details.height = tier_list.height + MARGIN;
    return true;
  }
}

function entryOf(set: Entry['set'], active: readonly number[], tier: number): Entry {
  return {
    set,
    active,
    tier,
    combo_lv: grades[set.rare] ?? '',
    combo_name: set.name,
    combo_num: `${active.length}/${set.energystone_id.length}`,
    combo_act: tier > 0 ? '(已激活)' : '(未激活)',
  };
}

const tiersOf = ({ set, tier }: Entry): Tier[] =>
  m.energystone_m.getESCombinAllAttr(set.id).map(([needed, attributes], place) => {
    // Places count from 0 while the tier is a count, so tier 2 colours places 0 and 1 as reached
    // and leaves the later ones grey.
    const color = place < tier ? REACHED : LATER;
    const rows = attributes.map(([id, value]) => ({ attr_name1: attributeName(id), attr_num1: String(value), color }));
    return { num_1: `【${needed}个激活】`, color, attr_list1: rows };
  });

function drawTier(cell: TierCell, { color, attr_list1 }: Tier): void {
  cell.num_1.color = color;
  // The attributes form a list inside the tier's cell, so they need a draw handler of their own.
  // Their colour travels in the attribute record because that handler does not see the tier.
  cellsOf(cell.attr_list1, {
    draw: (row, attribute: Tier['attr_list1'][number]) => {
      for (const label of [row.attr_name1, row.attr_num1]) label.color = attribute.color;
    },
  });
  cell.attr_list1.array = attr_list1;
}

/** Greys out a set member that the hero does not wear. */
function drawMember({ icon, frame }: CellOf<Cell['list1']>, { isWorn }: Member): void {
  for (const image of [icon, frame]) image.gray = !isWorn;
}

function showMember({ itemId }: Member, _index: number, event: NodePointerEvent): void {
  // Keeps the tap from reaching the set row around the icon, which would react to it as well.
  event.stopPropagation();
  void openStone({ itemId });
}
