import { type Button, type DisplayNode, Image, Label, List, NodeEvent, type NodePointerEvent } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { QualityColor } from '#src/config/quality';
import type { Id } from '#src/proto';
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

const [REACHED, MISSING, LATER] = ['#62E643', '#E63232', '#B2B2B2'];
const grades = ['', 'B', 'A', 'S', 'SS', 'SSS'];
const [CHOSEN, OTHER] = ['uiRes/EnergyStone/ty_btn_01.png', 'uiRes/make-team/ty_btn_01_bg.png'];
/** Room around the tiers in their box. */
const MARGIN = 42;
const TIER = 112;

interface Entry {
  readonly set: Tables['cfg_energystoneConbination'];
  /** Members that the hero wears. */
  readonly active: readonly number[];
  /** The tier that the server has activated; 0 for none. */
  readonly tier: number;
  readonly combo_lv: string;
  readonly combo_name: string;
  readonly combo_num: string;
  readonly combo_act: string;
}

interface Tier {
  readonly num_1: string;
  readonly color: string;
  readonly attr_list1: readonly { readonly attr_name1: string; readonly attr_num1: string; readonly color: string }[];
}

interface Member {
  readonly itemId: number;
  readonly isWorn: boolean;
}

const colored = (cell: DisplayNode, name: string, color: string): void => {
  const label = cell.getChildByName(name);
  if (label instanceof Label) label.color = color;
};

/** All sets of stones, with what a hero has of them. */
export class EnergyStoneCombinationView extends UIPanel<EnergyStoneCombinationViewUI> {
  static readonly _name = 'EnergyStoneCombinationView';
  static readonly ress = [
    'Scenes/EnergyStone/EnergyStoneCombinationView.scene',
    ...stoneFiles,
    'res/atlas/uiRes/make-team.atlas',
  ];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private entries: readonly Entry[] = [];

  override afterInit(): void {
    this.ui = new EnergyStoneCombinationViewUI();
    const { popView, list, details, tier_list } = this.ui;
    popUpOf(popView, () => this.onHide());
    untypedCellsOf<Entry>(list, { draw: (cell, entry) => this.drawSet(cell, entry) });
    untypedCellsOf<Tier>(tier_list, { draw: drawTier });
    list.combox = details;
    list.judgeFunc = (index) => this.fillDetails(list.getItem(index) as Entry | undefined);
    this.tabs.forEach((tab, index) => {
      tab.clickHandler = () => this.choose(index);
    });
  }

  override onUpdateUI(hid: Id): void {
    const record = m.energystone_m.getEnergyEquipDataByHid(hid);
    const worn = (record?.stone_list ?? []).map(({ item_id }) => item_id);
    this.entries = [...(m.st.table.cfg_energystoneConbination?.rows.values() ?? [])].map((set) => {
      const active = worn.filter((itemId) => set.energystone_id.includes(itemId));
      const reached = record?.combination_info.find(({ combination_id }) => combination_id === set.id);
      return entryOf(set, active, reached?.combination_lvl ?? 0);
    });
    this.choose(0);
  }

  private get tabs(): readonly Button[] {
    const { combo1, combo2, combo3 } = this.ui;
    return [combo1, combo2, combo3];
  }

  private choose(index: number): void {
    this.tabs.forEach((tab, place) => {
      tab.skin = place === index ? CHOSEN : OTHER;
    });
    const { list } = this.ui;
    list.forceSelect(-1);
    list.array = this.entries.filter(({ set }) => set.type === index + 1);
    list.scrollTo(0);
  }

  private drawSet(cell: DisplayNode, entry: Entry): void {
    const { set, active, tier } = entry;
    for (const name of ['combo_lv', 'combo_name']) colored(cell, name, QualityColor[set.rare] ?? QualityColor[0]!);
    colored(cell, 'combo_act', tier > 0 ? REACHED : MISSING);
    const members = cell.getChildByName('list1');
    if (members instanceof List) {
      untypedCellsOf<Member>(members, { draw: drawMember });
      members.array = set.energystone_id.map((itemId) => ({
        itemId,
        isWorn: active.includes(itemId),
        ...stoneIcon(itemId),
      }));
    }
    const isOpen = this.ui.list.getItem(this.ui.list.selectedIndex) === entry;
    const arrow = cell.getChildByName('arrow');
    if (arrow) arrow.scaleY = isOpen ? -1 : 1;
  }

  /** Before the box below a set opens. */
  private fillDetails(entry: Entry | undefined): boolean {
    if (!entry) return true;
    const { tier_list, details } = this.ui;
    const tiers = tiersOf(entry);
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
    const color = place < tier ? REACHED : LATER;
    const rows = attributes.map(([id, value]) => ({ attr_name1: attributeName(id), attr_num1: String(value), color }));
    return { num_1: `【${needed}个激活】`, color, attr_list1: rows };
  });

function drawTier(cell: DisplayNode, { color, attr_list1 }: Tier): void {
  colored(cell, 'num_1', color);
  const list = cell.getChildByName('attr_list1');
  if (!(list instanceof List)) return;
  untypedCellsOf<Tier['attr_list1'][number]>(list, {
    draw: (row, attribute) => {
      for (const name of ['attr_name1', 'attr_num1']) colored(row, name, attribute.color);
    },
  });
  list.array = attr_list1;
}

/** A tap tells of the stone and leaves the set as it is. */
function drawMember(cell: DisplayNode, { itemId, isWorn }: Member): void {
  const icon = cell.getChildByName('icon');
  for (const node of [icon, cell.getChildByName('frame')]) if (node instanceof Image) node.gray = !isWorn;
  icon?.offAllCaller(drawMember);
  icon?.on(NodeEvent.CLICK, drawMember, (event: NodePointerEvent) => {
    event.stopPropagation();
    void openStone({ itemId });
  });
}
