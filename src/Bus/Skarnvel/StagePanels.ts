/*
 * Fills the panels that lie over the cards and reports the player's choices through the callbacks
 * given to the constructor; it sends no requests itself. The `show` methods load a list from the
 * stage record, a reply or the config and then make the box visible, while `hide` closes all boxes
 * along with the mask. The state kept between calls is the card whose wishes are on offer and the
 * index of the picked one. Both must be set before the wish cells are drawn, because the cells
 * look up their content from them.
 */
import { range } from 'es-toolkit';
import { type DisplayNode, type Image, type Label, set } from '#engine';
import { BagItemType } from '#src/Bus/Bag/bagTypes';
import { itemLook } from '#src/Bus/Common/itemLook';
import { WishKind, wishOf } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_buff_list, Pt_friends_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { SkarnvelViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { openItem, pairsOf, picture } from './skarnvelTypes';

const COMPANIONS = 4;
const PERCENT = 100;

interface PanelActions {
  /** Called with the number of the picked wish, counted from 1. */
  readonly wish: (number: number) => void;
  readonly askHelp: (friend: Pt_friends_list) => void;
  readonly onHelpClosed: () => void;
}

/** Sets up a list to show [item, count] pairs in goods cells. */
export function asGoodsList(list: CellList<{ frame: Image; skin: Image; chip: Image; num: Label }>): void {
  cellsOf(list, {
    draw: (cell, [item, count]: Pair) => {
      const { frame, icon, num } = itemLook(item, count);
      cell.frame.skin = frame;
      cell.skin.skin = icon;
      // An empty amount stays empty, so no lone "x" appears beside the item.
      cell.num.text = num && `x${num}`;
      cell.chip.visible = m.st.GetItemData(item)?.type === BagItemType.chips;
    },
    tap: ([item]) => openItem(item),
  });
}

function drawBuff(cell: CellOf<SkarnvelViewUI['buff_list']>, { choice_id, select_buff }: Pt_buff_list): void {
  const wish = wishOf(m.skarnvel_m.getChoiceItem(choice_id), select_buff);
  if (!wish) return;
  cell.icon.skin = wish.icon ? picture(wish.icon) : '';
  cell.name.text = m.st.getLanguage(wish.name);
  cell.buff_des.text = m.st.getLanguage(wish.description);
  // `rate` counts hundredths of a percent: 1500 is shown as 15%.
  cell.value.text = `${wish.rate / PERCENT}%`;
}

function drawFriend(cell: CellOf<SkarnvelViewUI['help_list']>, friend: Pt_friends_list): void {
  // The first hero of the list gets the large head picture, and the others go to the row of
  // companions.
  const [leader = '', ...others] = friend.hero_list.map((id) => m.st.GetHeroHeadRes(id));
  cell.name.text = friend.friend_name;
  cell.fight_value.text = `战斗力：${FormatUtil.numTranfer(friend.combat_power)}`;
  cell.head.skin = leader;
  // The row has four slots whatever the team size. A friend with three heroes fills two of them
  // and the other two show the lock; heroes beyond the fifth are not shown.
  cell.heroes.array = range(COMPANIONS).map((slot) => ({ icon: others[slot] ?? 'uiRes/common2/ty_icon_lock.png' }));
}

/** The panels over the cards: wishes to pick from, the run's goods, the wishes taken and the friends who can help. */
export class StagePanels {
  /**
   * Index in the list, counted from 0, with -1 for no pick. Wish numbers count from 1, hence the
   * `+ 1` wherever the two meet.
   */
  private buff_select_index = -1;
  /**
   * The card whose wishes are on offer. `showWishes` sets it and `wishAt` reads it.
   */
  private wishCard = 0;

  constructor(
    private readonly ui: SkarnvelViewUI,
    { wish, askHelp, onHelpClosed }: PanelActions,
  ) {
    asGoodsList(ui.award_list);
    cellsOf(ui.buff_list, { draw: drawBuff });
    cellsOf(ui.help_list, { draw: drawFriend, buttons: { btn_help: askHelp } });
    cellsOf(ui.wish_list, {
      draw: (cell, number: number) => this.drawWish(cell, number),
      tap: (_, index) => this.pickWish(index),
    });
    // Without a pick, confirming only shows a hint and the panel stays open. Otherwise index 0 is
    // reported as wish 1.
    EngineUtil.bindClickEvent(ui.wish_confirm, () =>
      this.buff_select_index < 0 ? showRefusal('请选择许愿') : wish(this.buff_select_index + 1),
    );
    for (const button of [ui.award_close, ui.buff_close]) EngineUtil.bindClickEvent(button, this.hide, this);
    EngineUtil.bindClickEvent(ui.help_close, onHelpClosed);
  }

  hide(): void {
    const { wish_box, award_box, buff_box, help_box, UImask } = this.ui;
    for (const node of [wish_box, award_box, buff_box, help_box, UImask]) node.visible = false;
  }

  showGoods(): void {
    const goods = pairsOf(m.skarnvel_m.stage?.goods_list);
    this.ui.award_list.array = goods;
    this.ui.no_award_tip.visible = goods.length === 0;
    this.open(this.ui.award_box);
  }

  showBuffs(buffs: readonly Pt_buff_list[]): void {
    this.ui.buff_list.array = buffs;
    this.ui.no_buff_tip.visible = buffs.length === 0;
    this.open(this.ui.buff_box);
  }

  showFriends(): void {
    // With no stage loaded the list is empty and the count is 0.
    const { help_list = [], leave_help_times = 0 } = m.skarnvel_m.stage ?? {};
    this.ui.help_list.array = help_list;
    this.ui.help_num.text = `助战次数：${leave_help_times}`;
    // Set directly and not through `open`, so this box does not bring up the mask.
    this.ui.help_box.visible = true;
  }

  showWishes(cardId: number): void {
    this.wishCard = cardId;
    // The list entries are the wish numbers themselves; each cell finds its wish by number through
    // `wishAt`.
    this.ui.wish_list.array = [1, 2, 3];
    // Has to follow the assignment of `wishCard`, since the lookup uses it. The -1 drops a pick
    // left over from an earlier card.
    this.pickWish(-1);
    this.open(this.ui.wish_box);
  }

  private open(panel: DisplayNode): void {
    panel.visible = true;
    this.ui.UImask.visible = true;
  }

  private wishAt(number: number) {
    return wishOf(m.skarnvel_m.getChoiceItem(this.wishCard), number);
  }

  private pickWish(index: number): void {
    const wish = this.wishAt(index + 1);
    this.buff_select_index = index;
    this.ui.wish_result.text = wish ? m.st.getLanguage(wish.description) : '';
    // The background of a cell depends on the picked index, so the whole list is redrawn: one cell
    // gains the highlight and the earlier one loses it.
    this.ui.wish_list.refresh();
  }

  private drawWish(cell: CellOf<SkarnvelViewUI['wish_list']>, number: number): void {
    const wish = this.wishAt(number);
    if (!wish) return;
    const isSkill = wish.kind === WishKind.skill;
    // The picked cell ends in 6 and the others in 7. With index 0 picked, the cell of wish 1 gets
    // `lab_expedition_06.png`.
    cell.expedition.skin = picture(`lab_expedition_0${number === this.buff_select_index + 1 ? 6 : 7}.png`);
    cell.name.text = m.st.getLanguage(wish.name);
    cell.skill_frame.visible = isSkill;
    cell.icon.visible = !isSkill;
    // A skill's picture comes from the skill table. If the row or its icon is absent, or the wish
    // is no skill, the picture is cleared.
    set(cell.skill, { visible: isSkill, skin: (isSkill && m.st.table.cfg_skillV2.row(wish.id)?.icon) || '' });
    if (wish.icon) cell.icon.skin = picture(wish.icon);
    else if (!isSkill) ELog.e('许愿属性图标没有配置', this.wishCard);
  }
}
