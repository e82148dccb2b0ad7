/*
 * Draws the popup for one item and wires its buttons. `showOwn` reads the open item and the place
 * it was opened from through `m.bag_m`, draws each block and ends with `layOut`, which needs the
 * visibility flags set beforehand. Tapping a contained item redraws the same popup through
 * `showInside`, and `close` then leads back to the owned item before it hides anything. A button
 * press goes by its node name to `popUpActions`, whose result decides whether the popup stays. The
 * helpers at the end turn table rows into texts and records, and place labels and blocks.
 */
import { type DisplayNode, Label, set } from '#engine';
import { equipItemTypeStr } from '#src/Bus/Equip/equipParts';
import { TopCoinSkin } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BagPopViewUI } from '#src/ui/scenes/Bag/BagPopViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BagItemType, BagPopType, type BagStack } from './bagTypes';
import { funcBtn } from './funcBtn';
import { countText, drawGoods, emptyGoods, frameOf, type GoodsRecord } from './goodsLook';
import { HeroRow } from './HeroRow';
import { bagButtons } from './ItemActions';
import { popUpActions } from './popUpActions';
import { TimeLeft } from './TimeLeft';

declare global {
  interface Views {
    BagPopUIView: BagPopUIView;
  }
}

const { headicon } = ResConfig.engineUIRes.atlas;

const BASE_COLOR = '#b2adad';
const EXTRA_COLOR = '#5e99db';
const ATTRIBUTE_LINE = 40;
const ACCESS_LINE = 44;

/**
 * Separates stacked blocks in `stackUp`, and also pads the panel below its scrolling content in
 * `layOut`.
 */
const BLOCK_GAP = 26;
const TALLEST_CONTENT = 628;
const BUTTON_PITCH = 81;
const WIDTH = { withButtons: 703, alone: 510 };
const HERO_GAP = 2;

type Item = Tables['cfg_item'];

/** Buttons for each place the popup can be opened from. Other places have none. */
const buttonsOf: Readonly<Partial<Record<BagPopType, (item: Item) => readonly funcBtn[]>>> = {
  [BagPopType.bagPop]: bagButtons,
  [BagPopType.datailsPop]: () => m.bag_m.popBtns,
  [BagPopType.storagePop]: () => [funcBtn.pullOutStorage],
  [BagPopType.MallPop]: () => [funcBtn.buy],
  [BagPopType.GuildPop]: () => [funcBtn.buy],
  [BagPopType.ComposePop]: () => [funcBtn.gain_link],
};

/** Shows an item's details, with the actions available where it is stored. */
export class BagPopUIView extends UIPanel<BagPopViewUI> {
  static readonly _name = 'BagPopUIView';
  static readonly ress = [...BagPopViewUI.ress, headicon];
  override layerType = LayerType.TipsUILayer;

  /**
   * Assigned in `afterInit`. `declare` makes the field type-only, so constructing the view never
   * writes undefined to it.
   */
  declare private heroes: HeroRow;
  private readonly timeLeft = new TimeLeft(
    (text) => {
      this.ui.deadtime.text = text;
    },
    () => this.onExpired(),
  );
  /** True while the popup shows something contained in the item. */
  private isInside = false;

  override afterInit(): void {
    this.ui = new BagPopViewUI();
    const { black, btn_group, hero1, hero2, hero3, hero4, hero5, sel } = this.ui;
    this.heroes = new HeroRow([hero1, hero2, hero3, hero4, hero5]);
    EngineUtil.bindClickEvent(black, this.close, this);
    for (const button of btn_group.children) EngineUtil.bindClickEvent(button, () => this.act(button.name));
    cellsOf(sel, { draw: drawGoods, tap: ({ tab_id }) => this.showInside(tab_id) });
  }

  override afterShow(): void {
    this.showOwn();
  }

  /**
   * Stops the countdown so it can't write to a hidden popup, and clears `isInside` so that the
   * next `close` hides the popup instead of going back.
   */
  override afterHide(): void {
    this.timeLeft.stop();
    this.isInside = false;
  }

  /** Goes back from a contained item to its container, or closes the popup. */
  close(): void {
    // There is only one step back: from an item opened inside another contained item, this also
    // returns to the owned item, because `showOwn` reads the current one again.
    if (this.isInside) this.showOwn();
    else this.onHide();
  }

  // ── The two kinds of content ──

  private showOwn(): void {
    // `id` names the owned stack and `tab_id` the table row. Without an `id` the item is still
    // drawn, but with no countdown and no attributes of its own.
    const { id, tab_id } = m.bag_m.getCurGoodId();
    const item = m.st.GetItemData(tab_id ?? 0);
    if (!item) {
      this.onHide();
      return;
    }
    this.isInside = false;
    const popType = m.bag_m.getCur_bagPopType();
    const stack = id ? m.bag_m.getStackById(id) : undefined;
    this.drawItem(item);
    this.drawAttributes(item, stack);
    this.drawTime(item, stack);
    // The explicit undefined check lets a place with the value 0 still be looked up. A place
    // without an entry ends up with an empty list, which hides the button column.
    this.drawButtons((popType !== undefined && buttonsOf[popType]?.(item)) || []);
    const hasHeroes = popType === BagPopType.bagPop && Boolean(item.choose);
    if (hasHeroes) this.heroes.fill(item.hero);
    this.ui.role_sel.visible = hasHeroes;
    this.layOut();
  }

  /** Shows a contained item. The buttons still act on the container. */
  private showInside(itemId: number | null): void {
    const item = m.st.GetItemData(itemId ?? 0);
    if (!item) return;
    this.isInside = true;
    // The countdown belongs to the container. Left running, its expiry would grey out the
    // contained item now on display.
    this.timeLeft.stop();
    this.drawItem(item);
    this.ui.attr.visible = false;
    this.ui.d_time.visible = false;
    this.grey(false);
    this.drawButtons(m.bag_m.popBtns);
    this.ui.role_sel.visible = false;
    this.layOut();
  }

  // ── Its parts ──

  private drawItem(item: Item): void {
    const { ui } = this;
    const { name, rare, src, des1, contained_items = [], access, price } = item;
    ui.g_frame.skin = frameOf(rare);
    ui.g_skin.skin = src;
    ui.g_name.text = name;
    const equip = item.type === BagItemType.equips ? m.st.getEquipItem(item.id) : undefined;
    ui.type.text = equip ? (equipItemTypeStr[equip.parts] ?? '') : '';
    ui.need_rank.text = demandOf(item, equip);
    // In a gift's description, "#" separates its contents from its flavour text.
    ui.g_desc.text = des1?.replaceAll('#', '\n') || '暂无描述';
    showRecords(ui.sel, ['frame', 'skin', 'num'], contained_items.flatMap(containedRecord));
    ui.sel.visible = contained_items.length > 0;
    ui.link.visible = Boolean(access);
    // Splits at both ASCII and full-width commas, so "a,b，c" gives three lines. Without `access`
    // the empty list removes the previous item's labels.
    writeLines(ui.link_group, access?.split(/[,，]/) ?? [], BASE_COLOR, ACCESS_LINE);
    ui.canSale.visible = Boolean(price);
    ui.cantSale.visible = !price;
    if (!price) return;
    ui.g_coin.skin = TopCoinSkin[price[0]] ?? '';
    ui.g_price.text = String(price[1]);
  }

  private drawAttributes(item: Item, stack: BagStack | undefined): void {
    const { attr, normal_attr, super_attr, jc_box, super_box } = this.ui;
    const equip = item.type === BagItemType.equips ? m.st.getEquipItem(item.id) : undefined;
    const base = (equip?.base_attribute ?? []).flatMap(attributeText);
    const extra = equip ? extraOf(equip, stack) : [];
    attr.visible = base.length + extra.length > 0;
    normal_attr.visible = base.length > 0;
    super_attr.visible = extra.length > 0;
    writeLines(jc_box, base, BASE_COLOR, ATTRIBUTE_LINE);
    writeLines(super_box, extra, EXTRA_COLOR, ATTRIBUTE_LINE);
    stackUp([normal_attr, super_attr]);
  }

  private drawTime({ time }: Item, stack: BagStack | undefined): void {
    // An untimed item gives 0 and a timed one without a stack gives undefined; both hide the time
    // row.
    const end = time ? stack?.valid_time : 0;
    this.timeLeft.stop();
    // Comes before `countTo`, so that an expiry reported by it isn't undone.
    this.grey(false);
    this.ui.d_time.visible = Boolean(end);
    if (end) this.timeLeft.countTo(end);
  }

  private onExpired(): void {
    this.grey(true);
    // The store is re-sorted only while the shown flag is unset, and only for the three places
    // that `refreshBagOrStorage` maps to a store.
    if (!m.bag_m.getHadShowOverTime()) m.bag_m.refreshBagOrStorage();
  }

  private grey(isGrey: boolean): void {
    for (const image of [this.ui.g_frame, this.ui.g_skin]) image.gray = isGrey;
  }

  private drawButtons(actions: readonly funcBtn[]): void {
    const { btn_group } = this.ui;
    const names = actions.map((action) => funcBtn[action]);
    for (const button of btn_group.children) {
      // The order of `actions` decides the position, not the order of the child nodes: the third
      // action sits at 2 * 81 = 162. Buttons that aren't listed get -1 and are hidden.
      const place = names.indexOf(button.name);
      button.visible = place >= 0;
      button.y = place * BUTTON_PITCH;
    }
    btn_group.visible = btn_group.children.some(({ visible }) => visible);
  }

  private layOut(): void {
    const { wrap, h_panel, more_panel, btn_group, role_sel } = this.ui;
    // Blocks of 300 and 400 need 300 + 26 + 400 = 726, so the panel is capped at 628 and the rest
    // scrolls.
    const height = Math.min(TALLEST_CONTENT, stackUp(more_panel.contentBox.children));
    more_panel.height = height;
    more_panel.scrollTo();
    h_panel.height = more_panel.y + height + BLOCK_GAP;
    role_sel.y = h_panel.height + HERO_GAP;
    const total = role_sel.visible ? role_sel.y + role_sel.height : h_panel.height;
    wrap.size(btn_group.visible ? WIDTH.withButtons : WIDTH.alone, total);
  }

  private act(name: string): void {
    const action = popUpActions[name as keyof typeof funcBtn];
    // Calls `onHide` rather than `close`, so a finished action hides the popup even while a
    // contained item is shown. A name without an action does nothing.
    if (action?.(this.heroes.chosen ?? 0)) this.onHide();
  }
}

/**
 * Equipment uses only its own level, even if `userank` is set. For other items `userank` is a hero
 * count and a level: [3, 50] asks for at least 3 heroes at level 50.
 */
function demandOf({ userank }: Item, equip: Tables['cfg_itemequip'] | undefined): string {
  if (equip) return equip.equip_lvl ? `需求等级:${equip.equip_lvl}级` : '';
  return userank?.[1] ? `需求等级:至少${userank[0]}个角色${userank[1]}级` : '';
}

/**
 * Returns a list so that `flatMap` drops ids without a table row.
 */
function containedRecord([itemId, count]: Pair): GoodsRecord[] {
  const item = m.st.GetItemData(itemId);
  if (!item) return [];
  const { rare, src, type } = item;
  const look = { frame: frameOf(rare), skin: src, num: countText(count) };
  return [{ ...emptyGoods, ...look, tab_id: itemId, goodsType: type, rareType: rare }];
}

function attributeText([id, value]: Pair): string[] {
  const attribute = FormatUtil.returnAttrValItem(id, value);
  return attribute ? [`${attribute.name} : ${attribute.val}`] : [];
}

/** Returns the superior attributes: the table's list if every piece has all of them, otherwise this piece's own. */
function extraOf({ high_num = 0, high_attribute = [] }: Tables['cfg_itemequip'], stack?: BagStack): string[] {
  // With `high_num` 3 and three table entries, the table's list is shown even without a stack.
  // With 2 out of 5, only the stack's own values above 0 count, at most two of them, and without a
  // stack there are none.
  if (high_num === 0) return [];
  const own = (stack?.high_arr ?? []).filter(({ attr_val }) => attr_val > 0);
  const pairs =
    high_num >= high_attribute.length ? high_attribute : own.map(({ attr_id, attr_val }): Pair => [attr_id, attr_val]);
  return pairs.slice(0, high_num).flatMap(attributeText);
}

/** Writes one label per line, reusing the labels of the previous item. */
function writeLines(box: DisplayNode, lines: readonly string[], color: string, pitch: number): void {
  // Relies on `destroy` detaching the label, since the loop ends only when `numChildren` falls.
  while (box.numChildren > lines.length) box.children.at(-1)?.destroy();
  for (const [index, text] of lines.entries()) {
    // Treats every existing child as a label, so `box` must not hold other nodes.
    const label = (box.getChildAt(index) as Label | undefined) ?? box.addChild(new Label());
    set(label, { text, color, fontSize: 26, height: pitch, valign: 'middle', y: index * pitch });
  }
}

/** Stacks the visible blocks vertically and returns the bottom y. */
function stackUp(blocks: readonly DisplayNode[]): number {
  // Heights of 100 and 60 with a hidden block between them give y 0 and 126, and the result 186.
  // The first visible block gets no gap, and no visible blocks give 0.
  let end = 0;
  for (const block of blocks.filter(({ visible }) => visible)) {
    block.y = end ? end + BLOCK_GAP : 0;
    end = block.y + block.height;
  }
  return end;
}
