/*
 * Draws the mecha panel as a component on a node of the mecha page: the worn mecha with its
 * degree, attributes, skills, cost and model, or an empty state with hints on getting one.
 * updateUI picks between the two and stores the mecha, which the later partial updates and the
 * click handlers read. A refine reply goes through updateAttr, which redraws the refined parts and
 * leaves the model and cost alone. Both states end by sending MECHA_REFINE_REACH_MAX, from which
 * the page sets its button, so whatever the page reads back has to be up to date by then.
 */
import { findLastIndex, type HtmlText, Script } from '#engine';
import { type CostCell, costCell } from '#src/Bus/Common/costCells';
import { hover } from '#src/Bus/Common/hover';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { equipFuncBtn } from '#src/Bus/Equip/equipParts';
import { LanguageId } from '#src/config/LanguageId';
import { refineDegree, shareOfLimit } from '#src/config/refining';
import type { Pair } from '#src/config/rows/Row';
import { PROP_SHOP_VIEW_ID } from '#src/config/viewIds';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_EquipList, Sc_10060010 } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { OuterMechaViewUI } from '#src/ui/scenes/mecha/OuterMechaViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst, TextColor } from '#src/ui/text/textColors';
import { MechaConst, RefineColor } from './MechaConst';

const { COLOR_GREEN, COLOR_RED, COLOR_ORANGE, COLOR_WHITE } = ColorConst;
const PERFECT = 100;
/** The refine degree at which each colour band starts. */
const bands = [0, 16, 30, 60];
const SIZE = 22;
const link = (words: string): string => `前往${RichTextUtil.parseBBCode(`[t=color:#2ce309][a=fjjj]${words}[/a][/t]`)}`;
const colored = (words: string | number, color: string): string => RichTextUtil.HtmlDivFont(words, color, false, SIZE);

/** `needed` is the refine degree that activates the skill, if it is not active yet. */
function skillText(id: number, needed?: number): string {
  // An unknown skill id gives empty brackets instead of an error. A `needed` of 0 counts as
  // active, like a missing one.
  const { skill_name = '', desc = '' } = m.st.getSkillItem(id) ?? {};
  if (!needed) return colored(`【${skill_name}】`, COLOR_ORANGE) + colored(desc, COLOR_WHITE);
  return colored(`【${skill_name}】${desc}`, TextColor.GRAY_LIGHT) + colored(`（精炼度${needed}%激活）`, COLOR_ORANGE);
}

/**
 * One attribute row: `name` carries the attribute with its total value, `random` the HTML for the
 * next roll's range or the note that it is perfect. An empty `random` hides that part of the cell.
 */
interface Gain {
  readonly name: string;
  readonly random: string;
}

/** Shows a hero's mecha with its refined attributes, or where to get one. */
export class OuterMechaView extends Script {
  private ui!: OuterMechaViewUI;
  private mecha: Pt_EquipList | undefined;
  /**
   * The model last passed to the stage, or '' for none. It spares a reload when the next mecha has
   * the same model, and showModel does nothing while it is empty.
   */
  private shownModel = '';

  override onAwake(): void {
    this.ui = new OuterMechaViewUI();
    this.owner.addChild(this.ui);
    const { progress, shop, gather, list_desc, list_skill, list_cost } = this.ui;
    const style = { width: 440, height: 98, fontSize: SIZE, color: TextColor.WHITE_BRIGHT } as const;
    RichTextUtil.setStyle(progress, { ...style, align: 'center', valign: 'middle' });
    for (const text of [shop, gather]) {
      RichTextUtil.setStyle(text, { ...style, width: 300, height: 64, align: 'center', valign: 'middle' });
    }
    shop.innerHTML = link('道具商店');
    gather.innerHTML = link('合成');
    cellsOf(list_desc, {
      draw: (cell, item: Gain) => {
        cell.name.text = item.name;
        this.drawHtml(cell.random, item.random, 292);
      },
    });
    cellsOf(list_skill, { draw: ({ html }, { text }: { readonly text: string }) => this.drawHtml(html, text, 630) });
    cellsOf(list_cost, {
      draw: (cell, cost: CostCell) => this.drawCost(cell, cost),
      buttons: { icon: ({ id }) => GameUtil.openItemsTip(id) },
    });
  }

  override onEnable(): void {
    const { add, model, box_shop, box_gather } = this.ui;
    for (const node of [add, model]) EngineUtil.bindClickEvent(node, this.wearMecha, this);
    EngineUtil.bindClickEvent(box_shop, this.goShopping, this);
    EngineUtil.bindClickEvent(box_gather, this.goComposing, this);
    this.display?.show({ hasGlow: false });
  }

  /**
   * Mirrors onEnable: the removals name the same node, method and caller as the bindings, so a
   * change to one list needs the same change in the other.
   */
  override onDisable(): void {
    const { add, model, box_shop, box_gather } = this.ui;
    for (const node of [add, model]) EngineUtil.removeClickEvent(node, this.wearMecha, this);
    EngineUtil.removeClickEvent(box_shop, this.goShopping, this);
    EngineUtil.removeClickEvent(box_gather, this.goComposing, this);
    this.display?.hide();
    // Without this reset, showing the same mecha after the panel is enabled again would count as
    // already done, and the hidden model would not be loaded.
    this.shownModel = '';
  }

  updateUI(mecha?: Pt_EquipList): void {
    // Stored before drawing, because updateCostMaterial takes the mecha from this field and not
    // from a parameter.
    this.mecha = mecha;
    this.ui.box_null.visible = !mecha;
    this.ui.box_normal.visible = mecha !== undefined;
    if (mecha) this.showNormalMechaView(mecha);
    else this.showNullMechaView();
  }

  updateAttr({ refine_attr, skill_list }: Pick<Sc_10060010, 'refine_attr' | 'skill_list'>): void {
    if (!this.mecha) return;
    // Builds a copy, so the record given to updateUI stays as it was. An empty skill_list in the
    // reply keeps the skills known so far.
    this.mecha = { ...this.mecha, refine_attr, ...(skill_list.length > 0 && { skill_list }) };
    this.showRefined(this.mecha);
  }

  /** Whether the mecha is fully refined, and no better one can be composed from it. */
  get isHighest(): boolean {
    // The label's visibility doubles as the stored state. showRefined sets it; the empty state
    // leaves it alone but reports `false`, and then the page doesn't read it.
    return this.ui.maxLv.visible;
  }

  /**
   * Also called by the page when item numbers in the bag change. Without a mecha or a refine row
   * the list becomes empty.
   */
  updateCostMaterial(): void {
    const costs = this.mecha && m.st.getItemEquipRefineData(this.mecha.item_id)?.item;
    this.ui.list_cost.array = (costs ?? []).map((cost) => costCell(cost));
  }

  // ── With a mecha ──

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.model.getComponent(UID3ModelShowComp);
  }

  private showNormalMechaView(mecha: Pt_EquipList): void {
    const row = m.st.getEquipItem(mecha.item_id);
    this.ui.lab_name.text = row?.name ?? '';
    this.showRefined(mecha);
    this.updateCostMaterial();
    const model = (row?.mode && m.st.getModelRes(row.mode)) || '';
    // Choosing another hero whose mecha has the same model ends here and leaves the stage as it
    // is.
    if (model === this.shownModel) return;
    this.shownModel = model;
    this.showModel();
  }

  /**
   * Public because the page calls it again after the celebration popup has closed. It shows the
   * display first, then loads the remembered model.
   */
  showModel(): void {
    if (!this.shownModel) return;
    this.display?.show({ hasGlow: false });
    this.display?.showModel(this.shownModel, null, hover);
  }

  /**
   * Redraws everything that depends on refinement. The order matters at the end: maxLv is set
   * first, then the cost list reads it through isHighest, and the message goes out last because
   * the page's handler reads it too.
   */
  private showRefined({ item_id, refine_attr, skill_list }: Pt_EquipList): void {
    const row = m.st.getItemEquipRefineData(item_id);
    const refined = refine_attr.map(({ attr_id, attr_val }) => [attr_id, attr_val] as const);
    const degree = this.getRefinePercent(refined, row?.refine_limit);
    this.setPercentColorText(degree);
    this.updateBaseDesc(item_id, refined, degree >= PERFECT);
    const recipes = [...m.st.table.cfg_compound.rows.values()];
    // A recipe that takes this item as an ingredient means something better can be made from it,
    // so a perfect mecha is then not the highest and its cost list stays visible.
    const isMaterial = recipes.some(({ equipments }) => equipments?.some(([kind]) => kind === item_id));
    this.ui.maxLv.visible = degree >= PERFECT && !isMaterial;
    this.ui.list_cost.visible = !this.isHighest;
    // Skills the mecha has are shown as active. With none, the activation pairs of the refine row
    // are shown as locked: [100, 9] gives skill 9 in grey with the note that it needs 100%. If
    // there is no activation entry either, the heading and list are hidden.
    const skills =
      skill_list.length > 0
        ? skill_list.map((id) => skillText(id))
        : row?.activation?.map(([needed, id = 0]) => skillText(id, needed));
    this.ui.lab_skill.visible = this.ui.list_skill.visible = skills !== undefined;
    this.ui.list_skill.array = (skills ?? []).map((text) => ({ text }));
    MsgCenter.sendMsg(EventName.MECHA_REFINE_REACH_MAX, degree >= PERFECT);
  }

  private getRefinePercent(refined: readonly Pair[], limits: readonly Pair[] = []): number {
    const most = new Map(limits);
    for (const [id, value] of refined) {
      // A share of zero or none only writes a warning; the degree is still computed from all the
      // pairs.
      if (!shareOfLimit(value, most.get(id))) ELog.w('.......精炼：机甲属性双端不一致，请检查配表，属性Id....', id);
    }
    return refineDegree(refined, limits);
  }

  private setPercentColorText(degree: number): void {
    // Finds the last band that starts at or below the degree: 15 gives band 0, 16 gives 1, 59
    // gives 2 and 99 gives 3. The first band starts at 0, so a degree from 0 up has a band, and
    // RefineColor needs an entry for each one. From 100 on, green replaces the band's colour.
    const band = findLastIndex(bands, (from) => degree >= from);
    const color = degree >= PERFECT ? COLOR_GREEN : RefineColor[band]!;
    this.ui.progress.innerHTML = `精炼度:${colored(`${degree}%`, color)}`;
  }

  /**
   * Rows follow the item's base attributes, so a refined attribute without a base value gets no
   * row. The name shows base plus gain, such as 40 + 100 = 140.
   */
  private updateBaseDesc(itemId: number, refined: readonly Pair[], isPerfect: boolean): void {
    const { refine = [], refine_limit = [] } = m.st.getItemEquipRefineData(itemId) ?? {};
    const [gains, limits] = [new Map(refined), new Map(refine_limit)];
    const base = m.st.getEquipItem(itemId)?.base_attribute ?? [];
    showRecords(
      this.ui.list_desc,
      ['name', 'random'],
      base.map(([id, value]): Gain => {
        const { display_name = '', display_rule } = m.st.getAttrDataById(id) ?? {};
        const format = (amount = 0): string => FormatUtil.returnValOfType(amount, display_rule) ?? '';
        const gain = gains.get(id) ?? 0;
        const name = `${display_name} +${format(value + gain)}`;
        // An attribute at its own limit reads as perfect even while the whole mecha is not: with
        // 100 of 100 and 50 of 100, the first row is perfect and the second still shows its range.
        if (isPerfect || shareOfLimit(gain, limits.get(id)) >= PERFECT) {
          return { name, random: colored('已精炼至完美', COLOR_GREEN) };
        }
        // A range is [attribute, lowest, highest], so [1, 1, 9] announces a roll from 1 to 9. An
        // attribute without one is logged and gets an empty text.
        const range = refine.find(([attribute]) => attribute === id);
        if (!range) ELog.d('...... renderDescItem 配表未定义属性 id .....', id);
        return {
          name,
          random: range ? `随机 ${colored(` +${format(range[1])}~${format(range[2])}`, COLOR_GREEN)}` : '',
        };
      }),
    );
  }

  private drawHtml(html: HtmlText, text: string, width: number): void {
    RichTextUtil.setStyle(html, { width, fontSize: SIZE, color: COLOR_WHITE, leading: 5, valign: 'middle' });
    html.innerHTML = text;
    // Set both ways, so a cell drawn again with text after an empty one reappears.
    html.visible = text !== '';
  }

  private drawCost(cell: CellOf<OuterMechaViewUI['list_cost']>, item: CostCell): void {
    const { frame, isEnough } = item;
    cell.icon.skin = item.icon;
    cell.num.text = item.num;
    cell.rare.skin = frame;
    cell.num.color = isEnough ? COLOR_GREEN : COLOR_RED;
  }

  // ── Without a mecha ──

  private showNullMechaView(): void {
    // A bag item without an equipment row counts as level 0, so it still counts as available.
    const levels = m.mecha
      .getAvailableMecha()
      .map((id) => m.st.getEquipItem(m.bag_m.getBagItemById(id)?.base_id)?.equip_lvl ?? 0);
    const hasAny = levels.length > 0;
    if (hasAny) m.mecha.setShowMechaDot(true);
    this.ui.lab_name.text = '尚未穿戴机甲';
    this.ui.red.visible = hasAny;
    // The lowest requirement decides, since one wearable mecha is enough: a minimum of 99 against
    // grade 50 shows the hint for level 99. For an empty list this is Infinity, which the !hasAny
    // branch below keeps from being used.
    const needed = Math.min(...levels);
    const hid = m.equip_m.getCurHId();
    const level = (hid && m.role_m.getRoleById(hid)?.grade) || 0;
    if (!hasAny) this.ui.desc.text = m.st.getLanguage(LanguageId.PERSON_OUT_MECHA);
    else if (needed > level) this.ui.desc.text = `背包中的外骨骼装甲需要英雄${needed}级`;
    else this.ui.desc.text = '背包中有外骨骼装甲，点击加号穿戴';
    // Brings back the page's button and its refine label after a perfect mecha was shown.
    MsgCenter.sendMsg(EventName.MECHA_REFINE_REACH_MAX, false);
  }

  /**
   * Opens the shop at the first mecha in table order whose ways to acquire it include the prop
   * shop, or with undefined if there is none.
   */
  private goShopping(): void {
    const isSold = (id: number) => m.st.GetItemData(id)?.acquire?.includes(PROP_SHOP_VIEW_ID);
    const mechas = [...m.st.table.cfg_itemequip.rows.values()].filter(({ parts }) => parts === MechaConst.MECHA_TAG);
    m.mecha.hidePanel();
    void m.shop.showPropShopView(mechas.find(({ id }) => isSold(id))?.id);
  }

  private goComposing(): void {
    m.mecha.goComposing();
  }

  // ── Wearing ──

  wearMecha(): void {
    // Opens the selection of equipment for the mecha slot. It is the direct result of a click
    // without a mecha, and the action behind the replace button with one.
    const choose = (): void => void m.equip_m.ShowSelEquip(MechaConst.MECHA_TAG, equipFuncBtn.unwear);
    const hid = m.equip_m.getCurHId();
    if (this.mecha && hid !== undefined) void this.showWorn(this.mecha, hid, choose);
    else choose();
  }

  /**
   * The item and hero are those of the moment of the click, so the buttons still act on that hero
   * if another is chosen while the detail panel loads.
   */
  private async showWorn(
    { item_id }: Pt_EquipList,
    hid: NonNullable<ReturnType<typeof m.equip_m.getCurHId>>,
    choose: () => void,
  ): Promise<void> {
    const panel = await (await m.tip_m.showDetail()).equip(item_id, hid);
    // Closes the detail panel before acting, so the selection does not open with the panel still
    // up.
    const closeAnd = (act: () => void) => (): void => {
      m.tip_m.hideDetail();
      act();
    };
    panel?.comp_BtnArray([
      ['替换', closeAnd(choose)],
      ['卸下', closeAnd(() => m.equip_m.unWear(MechaConst.MECHA_TAG, hid))],
    ]);
  }
}
