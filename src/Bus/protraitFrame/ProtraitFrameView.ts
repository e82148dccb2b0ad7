/*
 * Shows the bubbles and frames in two tabs, with a preview of the chosen one and a button that
 * activates or equips it. The state of the screen is just the chosen type and id; taps change
 * these and call `redraw`, which reads the rest from the cache. The button sends its request
 * through the proxy, which updates the cache before the view draws again.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { protraitFrameViewUI } from '#src/ui/scenes/protraitFrame/protraitFrameViewUI';
import { skinWithCaption } from '#src/ui/text/skinWithCaption';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ChatFashionType } from './chatFashionTypes';

const { frame } = ResConfig.engineUIRes.atlas;
const tabs = [
  { type: ChatFashionType.ChatBg, title: '气泡' },
  { type: ChatFashionType.HeadFrame, title: '头像框' },
] as const;
const TAB = { on: 'uiRes/protraitFrame/btn_blue_small_2.png', off: 'uiRes/protraitFrame/btn_blue_small_3.png' };
/**
 * The space is part of the path: 'blue' gives `uiRes/common2/ty_btn _blue_mid.png`.
 */
const button = (name: string): string => `uiRes/common2/ty_btn _${name}_mid.png`;

/** Lets the player choose a chat bubble and a portrait frame. */
export class ProtraitFrameView extends UIPanel<protraitFrameViewUI> {
  static readonly _name = 'ProtraitFrameView';
  static readonly ress = [...protraitFrameViewUI.ress, 'res/atlas/uiRes/social.atlas', frame];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private type: ChatFashionType = ChatFashionType.ChatBg;
  /**
   * No row is chosen until `afterShow` selects the first bubble.
   */
  private id = 0;

  override afterInit(): void {
    this.ui = new protraitFrameViewUI();
    const { popView, parentList, childBoxList1, childBoxList2, list1_attrs, _list2_attrs, activeBtn } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(parentList, {
      draw: (cell, tab: (typeof tabs)[number]) => this.drawTab(cell, tab),
      tap: ({ type }) => this.chooseType(type),
    });
    // Both lists share one drawer, which reads `this.type`. That works because `redraw` fills just
    // the list of the current type.
    for (const list of [childBoxList1, childBoxList2]) {
      cellsOf(list, {
        draw: (cell, row: Tables['cfg_chatFashion']) => this.drawRow(cell, row),
        tap: ({ id }) => this.choose(id),
      });
    }
    for (const list of [list1_attrs, _list2_attrs]) cellsOf(list, { draw: drawAttribute });
    EngineUtil.bindClickEvent(activeBtn, this.act, this);
  }

  override afterShow(): void {
    // Costs are paid with bag items, so a changed count can alter the red dots and the colour of
    // the button.
    this.whileShown(m.bag_m.item_num_change, this.redraw);
    this.chooseType(ChatFashionType.ChatBg);
  }

  private get row(): Tables['cfg_chatFashion'] | undefined {
    return m.protraitFrame.cache.getOppoChatFashionCfg().get(this.id);
  }
  private get isActivated(): boolean {
    return m.protraitFrame.cache.activatedOf(this.type).includes(this.id);
  }

  /** Switches the type and selects its first item. */
  private chooseType(type: ChatFashionType): void {
    this.type = type;
    // Ids carry the type in their hundreds, so the first bubble is 101 and the first frame is 201.
    this.choose(100 * type + 1);
  }

  private choose(id: number): void {
    this.id = id;
    this.redraw();
  }

  private redraw(): void {
    const { group_1, group_2, parentList, childBoxList1, childBoxList2 } = this.ui;
    const isBubble = this.type === ChatFashionType.ChatBg;
    group_1.visible = isBubble;
    group_2.visible = !isBubble;
    // The tabs themselves stay the same, but their highlight and red dots depend on the current
    // state, so they are assigned anew.
    parentList.array = tabs;
    const list = isBubble ? childBoxList1 : childBoxList2;
    list.array = m.protraitFrame.cache.rowsOfType(this.type);
    this.drawChosen();
  }

  private drawTab(cell: CellOf<protraitFrameViewUI['parentList']>, { type, title }: (typeof tabs)[number]): void {
    cell.title.text = title;
    const isChosen = type === this.type;
    skinWithCaption(cell.titleBg, cell.title, isChosen ? TAB.on : TAB.off, isChosen);
    // The dot belongs to the tab's own type, so it can also show on the tab that is not open.
    cell.smallRedDot.visible = m.protraitFrame.cache.getActiveDotByType(type);
  }

  private drawRow(cell: CellOf<protraitFrameViewUI['childBoxList1']>, row: Tables['cfg_chatFashion']): void {
    const { cache } = m.protraitFrame;
    const isActivated = cache.activatedOf(this.type).includes(row.id);
    cell.itemIcon.skin = row.ui_path ?? '';
    cell.slotSort.visible = cache.usedOf(this.type) === row.id;
    cell.selectFrame.visible = row.id === this.id;
    cell.lock.visible = !isActivated;
    cell.itemMask.visible = !isActivated;
    cell.itemRedDot.visible = cache.canActivate(row);
  }

  /**
   * Fills the preview of the current type. Without a row the texts, attributes and picture are
   * emptied, so nothing of the previous choice remains.
   */
  private drawChosen(): void {
    const { ui, row, isActivated } = this;
    const isBubble = this.type === ChatFashionType.ChatBg;
    const preview = isBubble ? ui.selectBox1 : ui.selectBox2;
    const title = isBubble ? ui.label_title1 : ui.label_title2;
    const attributes = isBubble ? ui.list1_attrs : ui._list2_attrs;
    const way = isBubble ? ui.txt_getWay1 : ui.txt_getWay2;
    childrenOf(preview).itemIcon.skin = row?.ui_path ?? '';
    childrenOf(preview).head.skin = m.st.GetHeroHeadRes(m.role_m.getRoleByIndex(0)?.role_id) ?? '';
    title.text = row?.name ?? '';
    attributes.array = row?.attributes ?? [];
    way.text = String(row?.get_path ?? '');

    const canActivate = m.protraitFrame.cache.canActivate(row);
    ui.activeRedDot.visible = canActivate;
    // Activated is tested first, as `canActivate` is false for such a row too and would make it
    // gray. Yellow means that the cost can be paid now.
    const color = isActivated ? 'blue' : canActivate ? 'yellow' : 'gray';
    skinWithCaption(ui.activeBtn, ui.activeLabel, button(color), color === 'yellow');
    ui.activeLabel.text = isActivated ? '保 存' : '激 活';
  }

  /**
   * The id is read before any waiting, so the request is for the item chosen at the click even if
   * the player taps another one meanwhile.
   */
  private async act(): Promise<void> {
    const { id, row } = this;
    const { proxy, cache } = m.protraitFrame;
    if (this.isActivated) {
      if (await proxy.saveUseReq(id)) this.redraw();
    } else if (cache.canActivate(row)) {
      // Resolves about a second after the activation, once the item has also been equipped. It
      // gives false if the player has asked for another item of that type in between.
      if (await proxy.activeExteriorReq(id)) this.redraw();
    } else {
      showRefusal(m.st.getLanguage(LanguageId.RIDE_ITEM_LACK));
      const item = m.protraitFrame.getCostId(id);
      // A row without a cost gives id 0, so the refusal appears without an item tip.
      if (item && m.st.GetItemData(item)) void GameUtil.openItemsTip(item);
    }
  }
}

/**
 * Writes the name and value of one attribute; an id without a row leaves the name empty.
 */
function drawAttribute(cell: CellOf<protraitFrameViewUI['list1_attrs']>, [id, value]: Pair): void {
  const row = m.st.getAttrDataById(id);
  cell._fashion_attrs_name.text = row ? `${row.display_name}: ` : '';
  cell._fashion_attrs.text = FormatUtil.returnValOfType(value, row?.display_rule) ?? '';
}
