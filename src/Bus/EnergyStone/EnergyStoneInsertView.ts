/*
 * Draws a hero's holes with the total of their bonuses, and decides what a tap on a hole offers.
 * selectRole settles the hero first and then redraws, and refreshView rebuilds the totals from the
 * hero's record. checkStoneSubclass serves both the red dots and the selection window, so a dot on
 * an open, empty hole means that the window has a stone to offer. Hole indexes count from 0 here,
 * while hole ids in requests count from 1.
 */
import { holeKind } from '#src/config/energyStones';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { sumById } from '#src/config/sumById';
import type { Id, Pt_energy_stone } from '#src/proto';
import type { RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { EnergyStoneInsertViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneInsertViewUI';
import { EnergyStoneModel } from './EnergyStoneModel';
import { HolePage, holeFiles } from './HolePage';
import { levelOf, stoneRow, strengthenRow } from './StoneRedDots';
import { attributeName, openStone } from './stoneLook';
import { openStonePage, StonePage } from './stonePages';

declare global {
  interface Views {
    EnergyStoneInsertView: EnergyStoneInsertView;
  }
}

/** Shows the stones that a hero wears and their bonuses. */
export class EnergyStoneInsertView extends HolePage<EnergyStoneInsertViewUI> {
  static readonly _name = StonePage.insert;
  static readonly ress = [...EnergyStoneInsertViewUI.ress, ...holeFiles];
  static instance: EnergyStoneInsertView | undefined;
  protected readonly rules = LanguageId.ENERGY_INSERT_RULE;

  override afterInit(): void {
    EnergyStoneInsertView.instance = this;
    this.ui = new EnergyStoneInsertViewUI();
    this.wireHoles();
    const showSets = () => m.uiMgr.showAndUpdateUI('EnergyStoneCombinationView', this.hero_id);
    EngineUtil.bindClickEvent(this.ui.all_reward, showSets);
  }

  protected hasRedDot(hid: Id): boolean {
    return m.energystone_m.redDotInsert(hid);
  }

  override selectRole(hid: Id): void {
    super.selectRole(hid);
    // The page marks a hole only once the player has tapped it.
    this.hole.keep([...this.energy_hole_list.keys()], undefined, hid);
    this.refreshView();
  }

  refreshView(): void {
    // A hole gets a dot when it is unlocked, empty and has at least one fitting stone in the bag.
    this.drawHoles(({ id, unlock }, index) => unlock && !id && this.checkStoneSubclass(index).length > 0);
    const sums = [...sumById(this.attributes)];
    this.ui.list.array = sums.map(
      ([id, value]): RecordOf<typeof this.ui.list> => ({
        attr_name: `${attributeName(id)}：`,
        attr_num: String(value),
      }),
    );
    this.ui.no_stone.visible = sums.length === 0;
    // The rating adds the values together whatever attribute they belong to: 120 of one and 30 of
    // another give 150.
    this.ui.rating.text = String(sums.reduce((total, [, value]) => total + value, 0));
  }

  /** Set bonuses first, then the attributes of each stone and its level. */
  private get attributes(): Pair[] {
    // A hero without a record has no bonuses, which leaves the list empty and shows the no_stone
    // hint.
    const { combination_info = [], stone_list = [] } = this.record ?? {};
    const ofSets = combination_info.flatMap(({ combination_id, combination_lvl }) => {
      const set = m.energystone_m.getESCombinationById(combination_id);
      // The tier picks the column, so tier 2 reads attribute_2. The cast only satisfies the type
      // checker: a tier without a column, or an unknown set, adds nothing.
      return set?.[`attribute_${combination_lvl as 1 | 2 | 3 | 4}`] ?? [];
    });
    const ofStones = stone_list.flatMap((stone) => {
      const row = stoneRow(stone.item_id);
      // A stone gives its own attributes plus those of its strengthening level. Empty holes have
      // no row and are skipped.
      return row ? [...row.energystone_attribute, ...(strengthenRow(levelOf(stone))?.attribute ?? [])] : [];
    });
    return [...ofSets, ...ofStones];
  }

  /** Returns the bag stones that fit a hole. A hero can never wear two of the same subclass. */
  checkStoneSubclass(index: number): Pt_energy_stone[] {
    const kind = holeKind(index + 1);
    const worn = this.energy_hole_list.flatMap(({ item_id }) => stoneRow(item_id) ?? []);
    // Only worn stones of the same part count. A subclass worn in a hole of another kind does not
    // rule out a stone here.
    const taken = new Set(worn.filter(({ part }) => part === kind).map(({ subclass }) => subclass));
    return (m.energystone_m.bagData?.stone_list ?? []).filter(({ item_id }) => {
      const row = stoneRow(item_id);
      return row?.part === kind && !taken.has(row.subclass);
    });
  }

  onSelect(index: number): void {
    const slot = this.energy_hole_list[index];
    // A locked hole only leads to the unlock page. It returns before the choice is stored, so the
    // marked hole stays as it was.
    if (!slot?.unlock) {
      m.common_tips.showTipsDialog({
        content: '是否前往解锁界面',
        sureBtn: { btnName: '前往解锁', cb: () => openStonePage(StonePage.unlock) },
        cancelBtn: {},
      });
      return;
    }
    this.hole.choose(index);
    this.markHole();
    // Wrapped in a function so that the fitting stones are looked up when the player asks for
    // them, from the bag as it is then.
    const choose = () => m.uiMgr.showAndUpdateUI('EnergyStoneSelectView', this.checkStoneSubclass(index));
    if (!slot.id) {
      void choose();
      return;
    }
    // Fixed now, so the button that takes the stone out acts on the hero for whom the window was
    // opened, even if the page has moved on to another.
    const { hero_id } = this;
    const ofSet = m.energystone_m.getEnergyCombinBySelect(slot.item_id, hero_id).length;
    void openStone({ itemId: slot.item_id, level: levelOf(slot), ofSet }, [
      ['替 换', choose],
      ['强 化', () => openStonePage(StonePage.intensify)],
      ['卸 下', () => EnergyStoneModel.reqRemove(hero_id, index + 1)],
    ]);
  }
}
