/*
 * Shows the refit state of one hero's eight parts and requests the next level of the chosen one.
 * New data comes in through onUpdateUI, readParts turns it into RefitPart records for the line-up,
 * and draw paints those of the selected hero. The records are snapshots that include what the bag
 * holds, so a bag change has to rebuild them before drawing. Selecting a hero sets hid, then the
 * parts, then the proposed part, because each step reads the one before it.
 */
import { set } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { PARTS, TOP_LEVEL } from '#src/config/refitIds';
import type { Id, Pt_hero_ride_msg } from '#src/proto';
import { showRecords } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RideRenewViewUI } from '#src/ui/scenes/Ride/RideRenewViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { bindCosts, rideFiles, showCosts, showMissing } from './mountCells';
import { canRefit, isAllowed, type RefitPart, refitPartsOf } from './refitParts';
import { RIDE_CONST } from './rideConst';

declare global {
  interface Views {
    RideRenewView: RideRenewView;
  }
}

const { viewKey } = RIDE_CONST;
const [LIT, UNLIT] = ['uiRes/ride/zj_a08.png', 'uiRes/ride/zj_a09.png'];

/**
 * Panels count from 0 but part ids from 1, so part 1 sits in panel_item0. The lines below count
 * from 1 like the parts.
 */
const PANELS = ([0, 1, 2, 3, 4, 5, 6, 7] as const).map((index) => `panel_item${index}` as const);
/** The lines that connect each part to the next. */
const LINES = ([1, 2, 3, 4, 5, 6, 7] as const).map((id) => `img_line${id}` as const);

/** Refits the eight parts of a hero's vehicle. */
export class RideRenewView extends UIPanel<RideRenewViewUI> {
  static readonly _name = viewKey.renewView;
  static readonly ress = [...RideRenewViewUI.ress, ...rideFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private heroRides: readonly Pt_hero_ride_msg[] = [];
  private hid: Id | undefined;
  /**
   * Parts of the selected hero, replaced as a whole by readParts and not changed in place.
   */
  private parts: readonly RefitPart[] = [];
  /** The id of the chosen part. */
  private readonly part = new Choice<number>();

  override afterInit(): void {
    this.ui = new RideRenewViewUI();
    const { list_cost, btn_refit, refitDialog, rule_tips, txt_condition } = this.ui;
    RichTextUtil.setStyle(txt_condition, { width: 306, fontSize: 25, align: 'center' });
    bindCosts(list_cost);
    for (const id of PARTS) {
      const panel = this.panelOf(id);
      // The icon comes from class 1 at level 0 and is set once, so it stays the same whichever
      // hero is selected.
      childrenOf(panel).icon.skin = m.st.getRideRenewItem(1, id, 0)?.part_icon ?? '';
      EngineUtil.bindClickEvent(panel, () => {
        this.part.choose(id);
        this.draw();
      });
    }
    EngineUtil.bindClickEvent(btn_refit, this.refit, this);
    EngineUtil.bindClickEvent(refitDialog, () => void m.ride_m.showRenewAttrDescPop());
    EngineUtil.bindClickEvent(rule_tips, () => showRules(LanguageId.RIDE_RULE, LanguageId.RIDE_RULE_DES_3));
  }

  override afterShow(): void {
    this.part.reset();
    // Starts from what the model already holds, so heroes can be drawn before the request below is
    // answered.
    this.heroRides = m.ride_m.model.getRenewRideInfo();
    this.whileShown(m.bag_m.item_num_change, this.onBagChange);
    void m.ride_m.reqRenewRideInfo();
    void m.common_tab.showETabViewByType(viewKey.tab, viewKey.renewView);
    void this.showHeroes();
  }

  /** `heroRides` is the state of all heroes. */
  override onUpdateUI(heroRides: readonly Pt_hero_ride_msg[] = []): void {
    this.heroRides = heroRides;
    // Keeps the selected hero when data arrives, and falls back to the first one if none was
    // selected yet.
    const hid = this.hid ?? m.role_m.getRoleByIndex(0)?.h_id;
    if (hid !== undefined) this.showHero(hid);
  }

  // ── Heroes ──

  private async showHeroes(): Promise<void> {
    const choose = (hid: Id): void => this.showHero(hid);
    const layout = { top: 0, centerX: 0 };
    await m.common_tab.showRoleListIn(this.ui.main_box, choose, m.ride_m.getRoleDoMap, null, layout);
    // The first hero is selected only after the list has been built, hence the await above.
    m.common_tab.selectRoleByHid(m.role_m.getRoleByIndex(0)?.h_id);
  }

  private showHero(hid: Id): void {
    // Has to be set before readParts, which uses it to decide whose parts to keep.
    this.hid = hid;
    this.readParts();
    // Proposes the first part that can be refitted right now, or the first part if there is none.
    const proposal = this.parts.find(canRefit) ?? this.parts[0];
    this.part.keep(PARTS, proposal?.id, hid);
    this.draw();
  }

  /**
   * Goes through the whole line-up although one hero is drawn, because each hero in the list has a
   * red dot of its own.
   */
  private readParts(): void {
    for (const hero of m.role_m.getLineUp()) {
      const refits = this.heroRides.find(({ hid }) => hid === hero.h_id)?.refit_msg ?? [];
      const parts = refitPartsOf(hero.role_id, refits);
      m.ride_m.setRoleDotMap(hero.h_id, parts.some(canRefit));
      if (hero.h_id === this.hid) this.parts = parts;
    }
    m.ride_m.setCurRefitListItem(this.parts);
    // Comes after the loop, since the list reads its dots through getRoleDoMap and would otherwise
    // show the old ones.
    m.common_tab.refreshRoleList();
  }

  private onBagChange(): void {
    this.readParts();
    this.draw();
  }

  // ── Parts ──

  private panelOf(id: number) {
    return childrenOf(this.ui.main_box)[PANELS[id - 1]!];
  }

  private get chosen(): RefitPart | undefined {
    // Searched anew on each read, so it follows both a new choice and a rebuilt parts array.
    return this.parts.find(({ id }) => id === this.part.key);
  }

  private draw(): void {
    for (const part of this.parts) this.drawPart(part);
    if (this.chosen) this.showPart(this.chosen);
  }

  private drawPart(part: RefitPart): void {
    const { id, curLv, row } = part;
    const { name, select, dot, bg, icon } = childrenOf(this.panelOf(id));
    name.text = `${row?.name ?? ''}\n ${curLv}/${TOP_LEVEL}`;
    select.visible = id === this.part.key;
    dot.visible = canRefit(part);
    // The first part is never grey. The others stay grey until they reach level 1.
    bg.gray = icon.gray = id > 1 && curLv === 0;
    const line = LINES[id - 1];
    if (line) set(childrenOf(this.ui.main_box)[line], { skin: curLv > 0 ? LIT : UNLIT, gray: curLv === 0 });
  }

  private showPart(part: RefitPart): void {
    const { row, next } = part;
    const { list_attr, list_cost, lab_cost, btn_refit, img_dot, label_tipLv_tips, txt_condition } = this.ui;
    showRecords(
      list_attr,
      ['curAttr', 'nextAdd'],
      (row?.attribute ?? []).map(([id, value], index) => {
        // Attributes are paired by position, so both rows must list them in the same order. With
        // 1000 now and 2000 next the gain is 1000, shown as "(+1000)". At the top level there is
        // no next row, the gain is 0 and the text stays empty.
        const gain = (next?.attribute?.[index]?.[1] ?? value) - value;
        return {
          curAttr: `${m.st.getAttrDataById(id)?.display_name ?? ''} + ${value}`,
          nextAdd: gain ? `(+${gain})` : '',
        };
      }),
    );
    showCosts(list_cost, row?.item_cost);
    for (const node of [list_cost, lab_cost, btn_refit]) node.visible = next !== undefined;
    label_tipLv_tips.visible = !next;
    img_dot.visible = canRefit(part);
    txt_condition.visible = next !== undefined && !isAllowed(part);
    txt_condition.innerHTML = RichTextUtil.convertAll(conditionOf(part));
  }

  private refit(): void {
    const part = this.chosen;
    if (!part || this.hid === undefined) return;
    // Material is checked before the other requirements, so a player who lacks both is first shown
    // the missing item. The button stays visible in either case, which is why the checks are
    // repeated here.
    if (!part.bEnoughMaterial) showMissing(part.row?.item_cost);
    else if (isAllowed(part)) void m.ride_m.reqRenewRidePart(this.hid, part.id);
    else Toast.Show(m.st.getLanguage(LanguageId.RIDE_UPGRADE_STATE));
  }
}

/** Returns the text of the part's unmet requirement. */
function conditionOf({ levelBefore, missingRides }: RefitPart): string {
  // The level of the previous part goes first. When both requirements are unmet, the number of
  // missing mounts appears only after that level is reached.
  if (levelBefore) return text(LanguageId.RIDE_ACTIVE_STATE_2, levelBefore);
  return missingRides ? text(LanguageId.RIDE_ACTIVE_STATE_1, missingRides) : '';
}
