/*
 * Fills a popup with the details of the piece currently selected in `m.equip_m` and acts on it
 * through buttons. On each showing the item and equipment rows are looked up first, and without
 * both the popup closes again. Otherwise the part is stored, attribute boxes are stacked, the
 * buttons are chosen by mode and part, and the heights are fitted last because they depend on
 * both. Hiding returns the boxes to a pool that the next showing draws from.
 */
import { Box, type Button, type DisplayNode, Image, Label, set } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipPopViewUI } from '#src/ui/scenes/equip/EquipPopViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { EquipPartId, equipFuncBtn, equipItemTypeStr } from './equipParts';

declare global {
  interface Views {
    EquipPopUIView: EquipPopUIView;
  }
}

const { frame } = ResConfig.engineUIRes.atlas;
const { MECHA_PARTID } = EquipPartId;
const MECHA_PAGE = 'MechaMainView';

const TITLE = { color: '#F9AB47', font: 'SimHei', fontSize: 26 };
const LINE = { font: 'SimHei', fontSize: 26, wordWrap: true };
const [PLAIN, SUPERIOR] = ['#b2adad', '#5e99db'];
const LINE_HEIGHT = 39;
const lay = { titleY: 26, linesX: 14, belowTitle: 20, bottom: 20, button: 81 };

const { none, wear, unwear, refine, forge, access } = equipFuncBtn;

/** Returns the buttons for a piece in the given popup mode. */
function buttonsFor(mode: equipFuncBtn, part: number): readonly equipFuncBtn[] {
  if (mode === none) return [];
  if (mode === access) return [access];
  // The mode `unwear` yields the wear button, not the unwear button, so a mode must not be read as
  // the button it shows.
  if (mode === unwear) return [wear];
  if (part !== MECHA_PARTID) return [wear, forge, unwear];
  // While the mecha page is showing, refine and forge are left out, as both would leave for
  // another page.
  return m.uiMgr.isShowing(MECHA_PAGE) ? [wear, unwear] : [refine, wear, forge, unwear];
}

/** Shows the details of a piece of equipment, with buttons for the current hero. */
export class EquipPopUIView extends UIPanel<EquipPopViewUI> {
  static readonly _name = 'EquipPopUIView';
  static readonly ress = [...EquipPopViewUI.ress, frame];
  override layerType = LayerType.TipsUILayer;

  /**
   * Part of the displayed piece. It is set in `afterShow` and read by `worn`, `wear` and the
   * unwear button.
   */
  private part = 0;
  /** Boxes and lines pooled for reuse by the next piece. */
  private readonly boxPool: AttributeBox[] = [];
  /**
   * Boxes on display, from top to bottom. Their summed heights give the next box its position and
   * the panel its content height.
   */
  private boxes: AttributeBox[] = [];

  override afterInit(): void {
    this.ui = new EquipPopViewUI();
    const { black, more_panel } = this.ui;
    more_panel.vScrollBarSkin = '';
    EngineUtil.bindClickEvent(black, this.onHide, this);
    for (const [button, run] of [
      [this.ui.wear_btn, this.wear],
      [this.ui.unwear_btn, () => m.equip_m.unWear(this.part)],
      [this.ui.forge_btn, () => this.leaveFor(() => m.forge.showPanel())],
      [this.ui.refine_btn, () => this.leaveFor(() => m.mecha.showMechaMainView(m.equip_m.getCurEq_id() ?? 0))],
      [this.ui.access_btn, this.showWays],
    ] as const) {
      // The action runs before the popup hides, so it still finds the state of the displayed
      // piece.
      const act = (): void => {
        run.call(this);
        this.onHide();
      };
      EngineUtil.bindClickEvent(button, act);
    }
  }

  override afterShow(): void {
    const itemId = m.equip_m.getCurEqTab_id();
    const item = itemId ? m.st.GetItemData(itemId) : undefined;
    const equip = itemId ? m.st.getEquipItem(itemId) : undefined;
    if (!item || !equip) {
      ELog.w('无装备', itemId);
      this.onHide();
      return;
    }
    // Must come before `fillBoxes` and `showButtons`, since both use `worn`, which looks up the
    // hero's slot by this part.
    this.part = equip.parts;
    const { g_skin, g_frame, g_name, type, need_rank } = this.ui;
    g_skin.skin = item.src;
    // A rarity of 0 or a missing one falls back to the frame of rarity 1.
    g_frame.skin = rareFrameSrc[item.rare || 1]!;
    g_name.text = item.name || '暂无描述';
    type.text = equipItemTypeStr[equip.parts] ?? '';
    need_rank.text = text(LanguageId.EQU_EQUIPNOTICE, equip.equip_lvl ?? 0);
    this.fillBoxes(item, equip);
    this.showButtons();
    this.fit();
  }

  override afterHide(): void {
    // The boxes leave the panel before they are pooled. Without this the next piece would be drawn
    // over the old boxes.
    for (const { box } of this.boxes) box.removeSelf();
    this.boxPool.push(...this.boxes);
    this.boxes = [];
  }

  /**
   * The piece that the current hero wears in the displayed part. It may differ from the displayed
   * piece, so callers compare ids where that matters.
   */
  private get worn() {
    return m.role_m.getRoleEquipBySlot(m.equip_m.curHid, this.part);
  }

  private fillBoxes(item: Tables['cfg_item'], equip: Tables['cfg_itemequip']): void {
    const { worn } = this;
    const id = m.equip_m.getCurEq_id();
    // The strengthening shown belongs to the piece worn in this part, whichever piece is
    // displayed. With nothing worn there, the box is left out.
    const strong = worn ? m.st.table.cfg_itemequipstrengthen.row(worn.strg_num)?.attribute : undefined;
    // If the displayed piece is the worn one and has extra attributes, they come from the hero's
    // record. Otherwise the bag's record is used, and a piece found in neither gives an empty
    // list. Both sources are brought to the same pairs of id and value.
    const superior: readonly Pair[] =
      worn?.id === id && worn?.att_list.length
        ? worn.att_list.map(({ att_id, att_value }) => [att_id, att_value])
        : (id && m.bag_m.getBagItemById(id)?.high_arr.map(({ attr_id, attr_val }): Pair => [attr_id, attr_val])) || [];
    this.addBox(LanguageId.EQU_ATT_BASE, attributeLines(equip.base_attribute));
    this.addBox(LanguageId.EQU_ATT_STRONG, attributeLines(strong));
    this.addBox(LanguageId.EQU_ATT_PROFECT, attributeLines(superior), SUPERIOR);
    this.addBox(LanguageId.EQU_SKILL, skillLines(equip.equip_skill));
    this.addBox(LanguageId.EQU_ACESS, item.access?.split(/[,，]/) ?? []);
  }

  private addBox(title: number, lines: readonly string[], color = PLAIN): void {
    // A section without lines takes no box from the pool and leaves no gap in the stack.
    if (lines.length === 0) return;
    const { more_panel } = this.ui;
    const made = this.boxPool.pop() ?? new AttributeBox(more_panel.width);
    made.fill(m.st.getLanguage(title), lines, color);
    // Computed before the box joins `boxes`, so it counts only those above. After boxes of 170 and
    // 131, the third starts at 301.
    made.box.y = this.boxes.reduce((sum, { box }) => sum + box.height, 0);
    more_panel.addChild(made.box);
    this.boxes.push(made);
  }

  private showButtons(): void {
    const { btn_group, wear_btn, unwear_btn, refine_btn, forge_btn, access_btn } = this.ui;
    const buttons = new Map<equipFuncBtn, Button>([
      [wear, wear_btn],
      [unwear, unwear_btn],
      [refine, refine_btn],
      [forge, forge_btn],
      [access, access_btn],
    ]);
    // `none` is a harmless filler here, as `buttonsFor` never returns it. Only a module that is
    // absent removes its button.
    const missing = [m.forge ? none : forge, m.mecha ? none : refine];
    const shown = buttonsFor(m.equip_m.getCurEq_ifWearType(), this.part).filter((kind) => !missing.includes(kind));
    wear_btn.label = this.worn ? '替换' : '穿戴';
    for (const [kind, button] of buttons) {
      button.visible = shown.includes(kind);
      // The place in `shown` sets the height: three buttons sit at 0, 81 and 162 in a group 243
      // high. A hidden button gets index -1 and lands at -81, which doesn't matter while it is
      // invisible.
      button.pos(1, shown.indexOf(kind) * lay.button);
    }
    btn_group.visible = shown.length > 0;
    btn_group.height = shown.length * lay.button;
  }

  /** Fits the popup's height to its text, as far as the screen allows. */
  private fit(): void {
    const { more_panel, h_panel, bg, wrap, btn_group } = this.ui;
    const content = this.boxes.reduce((sum, { box }) => sum + box.height, 0);
    // The panel grows with its boxes up to 760. Content of 900 leaves the panel at 760, and the
    // heights below follow from that.
    more_panel.height = Math.min(content, 760);
    h_panel.height = more_panel.y + more_panel.height + lay.bottom;
    bg.height = h_panel.height;
    // Aligns the bottom of the button group with the bottom of the popup, so `showButtons` must
    // have set the group's height already.
    btn_group.y = h_panel.height - btn_group.height;
    wrap.size(bg.width + (btn_group.visible ? btn_group.width : 0), h_panel.height);
  }

  /** If the piece is already worn, offers replacements instead. */
  private wear(): void {
    const id = m.equip_m.getCurEq_id();
    if (id && this.worn?.id === id) {
      void m.equip_m.ShowSelEquip(this.part, m.equip_m.getCurEq_ifWearType());
      return;
    }
    m.equip_m.wearInEquip(id);
    m.equip_m.hideSelEquip();
  }

  private leaveFor(open: () => unknown): void {
    // The equipment page is closed before the other page opens.
    m.uiMgr.hideUI('EquipUIView');
    open();
  }

  private showWays(): void {
    // If the item is unknown, the fallbacks give an empty list of ways and no id instead of an
    // error.
    const { id, acquire = [] } = m.st.GetItemData(m.equip_m.getCurEqTab_id() ?? 0) ?? {};
    m.common_popUp_m.showGainLinkUI(m.funcOpen.cache.filterOpenViewIds(acquire), null, id);
  }
}

/** A title with lines below it. */
class AttributeBox {
  readonly box = new Box();
  private readonly title = set(new Label(), TITLE);
  private readonly lines: Label[] = [];

  constructor(private readonly width: number) {
    const divider = set(new Image(), { skin: 'uiRes/common1/line.png', width });
    this.title.pos(0, lay.titleY);
    this.box.addChild(divider);
    this.box.addChild(this.title);
  }

  fill(title: string, texts: readonly string[], color: string): void {
    const { box, lines, width } = this;
    this.title.text = title;
    // The first line starts at 26 + 26 + 20 = 72, below the title.
    const top = lay.titleY + TITLE.fontSize + lay.belowTitle;
    for (const line of lines) line.removeSelf();
    let y = top;
    for (const [index, text] of texts.entries()) {
      // Labels are kept by index and created only when a piece has more lines than any before it
      // in this box. Surplus labels stay detached in `lines` for later use.
      const line = lines[index] ?? set(new Label(), { ...LINE, width: width - lay.linesX });
      lines[index] = line;
      set(line, { text, color });
      line.pos(lay.linesX, y);
      box.addChild(line as DisplayNode);
      // A line of text takes at least 39. Text that wraps to a height of 52 takes 52 + 39 - 26 =
      // 65, which keeps the same gap of 13 below it.
      y += Math.max(LINE_HEIGHT, line.textHeight + LINE_HEIGHT - LINE.fontSize);
    }
    box.size(width, y + lay.bottom);
  }
}

const attributeLines = (attributes: readonly Pair[] = []): string[] =>
  attributes.flatMap(([id, value]) => {
    const attribute = value ? FormatUtil.returnAttrValItem(id, value) : undefined;
    return attribute ? [`${attribute.name}: ${attribute.val}`] : [];
  });

const skillLines = (skills: readonly number[] = []): string[] =>
  skills.flatMap((id) => {
    const skill = m.st.getSkillItem(id);
    return skill ? [`${skill.name}: ${skill.desc ?? ''}`] : [];
  });
