/*
 * Builds a popup with up to three groups of attribute rows once and refills their values for the
 * hero on display. Opening the popup and each later roleDataChange signal run showRoleDetail,
 * which writes the name and power at once and the attribute values when the reply arrives. The
 * field shownHero ties a reply to its hero. Pointer events on a row go through onPress, which
 * highlights the row and shows or hides the description tip.
 */
import { Label, NodeEvent, type NodePointerEvent, set, stage } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import type { Id, Pt_AttList } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RoleDetailsViewUI } from '#src/ui/scenes/login/RoleDetailsViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { AttributeGroup, type AttributeItem, attrClassType } from './AttributeGroup';

const { common2 } = ResConfig.engineUIRes.atlas;
const GROUP = { x: 22, gap: 20 };
const TIP = { width: 350, color: '#1fcfde' };

/** Shows all attributes of the shown hero. Pressing one shows its description. */
export class RoleDetailsUIView extends UIPanel<RoleDetailsViewUI> {
  static readonly _name = 'RoleDetailsUIView';
  static readonly ress = [...RoleDetailsViewUI.ress, 'res/atlas/uiRes/createRole.atlas', common2];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private readonly groups: AttributeGroup[] = [];
  private shownHero: Id | undefined;

  override afterInit(): void {
    this.ui = new RoleDetailsViewUI();
    const { btn_UImask, btn_close, detail_panel } = this.ui;
    for (const node of [btn_UImask, btn_close]) EngineUtil.bindClickEvent(node, this.onHide, this);
    this.RoleDetailInit();
    // The tip is placed once per press and does not follow the list, so scrolling would leave it
    // beside the wrong attribute.
    detail_panel.vScrollBar?.on(NodeEvent.CHANGE, this, this.hideTip);
  }

  override afterShow(): void {
    this.hideTip();
    void this.showRoleDetail();
    this.whileShown(m.role_m.roleDataChange, this.showRoleDetail);
  }

  /**
   * Stacks the groups downwards and skips kinds without rows, so they leave no gap. After a first
   * group 100 high, the next starts at y 120.
   */
  private RoleDetailInit(): void {
    let y = 0;
    for (const kind of [attrClassType.basicAttr, attrClassType.specialAttr, attrClassType.advancedAttr]) {
      const rows = m.st.getRoleAttrByClass(kind);
      if (rows.length === 0) continue;
      const group = new AttributeGroup(kind, rows).pos(GROUP.x, y);
      // The index counts only within one list, so the handler passes the group along with it.
      group.list.mouseHandler = (event: NodePointerEvent, index: number) => this.onPress(group, event, index);
      this.ui.detail_panel.addChild(group);
      this.groups.push(group);
      y += group.height + GROUP.gap;
    }
  }

  private async showRoleDetail(): Promise<void> {
    const hero = m.role_m.getRoleById(m.equip_m.getCurHId() ?? m.role_m.getCurHid());
    if (!hero) return;
    this.ui.r_power.text = String(hero.h_power ?? 0);
    this.ui.r_name.text = hero.h_name;
    // Until the reply comes, the values of the hero shown before must not stand under this one's name.
    if (hero.h_id !== this.shownHero) this.fill(new Map());
    this.shownHero = hero.h_id;
    const values = await m.role_m.getRoleDetails();
    // The player may switch heroes during the wait; a reply for the earlier one is then dropped.
    if (values && hero.h_id === this.shownHero) this.fill(values);
  }

  private fill(values: ReadonlyMap<number, Pt_AttList>): void {
    for (const group of this.groups) group.fill(values);
  }

  private onPress({ list }: AttributeGroup, { kind, touchId }: NodePointerEvent, index: number): void {
    // A finger that rests on an attribute trembles.
    if (kind === NodeEvent.MOVE && stage.pointer.isTapping(touchId)) return;
    const isPressed = kind === NodeEvent.DOWN;
    if (!isPressed && kind !== NodeEvent.UP && kind !== NodeEvent.MOVE && kind !== NodeEvent.OUT) return;
    const cell = list.getCell(index);
    const ground = cell?.getChildByName('bg');
    if (!cell || !ground) return;
    ground.visible = isPressed;
    if (isPressed) this.showTip(cell.localToGlobal({ x: 0, y: 0 }), list.getItem(index));
    else this.hideTip();
  }

  /** Places the tip above the attribute, inside the window. */
  private showTip(at: { x: number; y: number }, item: AttributeItem | undefined): void {
    const { tips, wrap_box } = this.ui;
    const text = tips.getChildAt(1);
    if (!item?.dec || !(text instanceof Label)) return;
    set(text, { width: TIP.width, wordWrap: true, text: item.dec });
    // The label's offset serves as the margin on both sides: at x 10 the tip is 350 + 20 = 370
    // wide. The text height can be read only after the text and its wrapping are set.
    const [width, height] = [TIP.width + 2 * text.x, text.textHeight + 2 * text.y];
    tips.size(width, height);
    tips.graphics.clear();
    tips.graphics.drawRect(0, 0, width, height, TIP.color);
    const { x, y } = wrap_box.globalToLocal(at);
    // In a box 600 wide, a tip of 370 at x 300 moves left to 230. Subtracting the height puts its
    // lower edge on the cell's top.
    tips.pos(Math.min(x, wrap_box.width - width), y - height);
    tips.visible = true;
  }

  private hideTip(): void {
    this.ui.tips.visible = false;
  }
}
