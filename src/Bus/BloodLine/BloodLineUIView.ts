/*
 * Draws the bloodline page: the list, the selected bloodline's attributes and skill, and the cost
 * of its next step. The module pushes items in through updateBloodList and updateUpCostShow, while
 * taps and the held upgrade button call the module back. The selection is stored as an index and
 * resolved against the list component's current array, so the index and that array have to change
 * together. Setting curSelectIndex redraws both the list and the details. The manager must be
 * handed over by initBloodLineView before an upgrade or a cost tap.
 */
import { timer } from '#engine';
import { expectReply } from '#src/Bus/Common/askToOpen';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { BloodLineViewUI } from '#src/ui/scenes/BloodLine/BloodLineViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { BLOOD_PAGE } from './BloodLineConst';
import { type BloodAttItem, type BloodCostItem, type BloodLineItem, isAtTop } from './BloodLineItem';
import type { BloodLineModule } from './BloodLineModule';

declare global {
  interface Views {
    BloodLineUIView: BloodLineUIView;
  }
}

type BloodItemCell = CellOf<BloodLineViewUI['bloodItemList']>;
type AttCell = CellOf<BloodLineViewUI['attList']>;
type CostCell = CellOf<BloodLineViewUI['costList']>;

const EFFECT_PLACE = { x: 75, y: 75 };
/**
 * Colours of the skill's level prefix in its three states. AWAKE is also the fallback for a rarity
 * without a quality colour.
 */
const [ASLEEP, IMPROVING, AWAKE] = ['#FD3F3F', '#E5E5E5', '#FFFFFF'];
/** X position of the current attributes in their row. */
const FIRST_COLUMN = 20;
/** X position of the skill when shown alone, with its description, and with its next level. */
const skillPlaces = { alone: 329, described: 80, improving: 200 };

/** Shows the player's bloodlines and the next step of the selected one. */
export class BloodLineUIView extends UIPanel<BloodLineViewUI> {
  static readonly _name = BLOOD_PAGE;
  static readonly ress = [
    ...BloodLineViewUI.ress,
    'res/atlas/uiRes/bloodLine.atlas',
    'res/atlas/uiRes/equipbuild.atlas',
    'uiRes/imgs/img_bloodline.png',
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Starts at -1, which matches no row, until the module's first draw chooses one.
   */
  private _curSelectIndex = -1;
  /** True if the last upgrade of the current press succeeded. */
  private isDown = false;
  /** Fallback to display when a skill's level is unknown. */
  private readonly _maxSkillLv = 7;
  /**
   * Assigned by initBloodLineView, so it is unset while afterInit runs. The handlers there read it
   * when they fire, not when they are bound.
   */
  declare private _bps: BloodLineModule;

  override afterInit(): void {
    this.ui = new BloodLineViewUI();
    const { bloodItemList, attList, costList, descL, next_tip, helpBtn, skillBox, next_skillBox } = this.ui;
    const centered = { family: 'Microsoft YaHei', align: 'center', valign: 'middle' } as const;
    RichTextUtil.setStyle(descL, { ...centered, width: 472, height: 138, fontSize: 22, color: '#E5E5E5' });
    RichTextUtil.setStyle(next_tip, { ...centered, width: 440, height: 60, fontSize: 26, color: '#2ce309' });
    cellsOf(bloodItemList, {
      draw: (cell, item: BloodLineItem) => this.drawBloodline(cell, item),
      tap: (_, index) => {
        this.curSelectIndex = index;
      },
    });
    cellsOf(attList, { draw: drawAttribute });
    cellsOf(costList, {
      draw: drawCost,
      tap: ({ id }) => void this._bps.openCostItemDetailDialog(id),
    });
    EngineUtil.bindClickEvent(skillBox, () => this.showSkillTip(this.selected));
    EngineUtil.bindClickEvent(next_skillBox, () => this.showSkillTip(this.selected?.nextBloodLineItem));
    // The second callback returns bloodCfg and not the item: each upgrade puts a new item in the
    // list, while bloodCfg is what identifies the same bloodline from one level to the next.
    this.press?.holdTo(
      () => this.upGradeClick(),
      () => this.selected?.bloodCfg,
    );
    EngineUtil.bindClickEvent(helpBtn, () => showRules(LanguageId.BLOOD_RULE, LanguageId.BLOOD_RULE_DES_1));
  }

  override onLanguage(): void {
    const { txt_needMatHead, maxCostShow, maxLvShow, txt_ruleHead } = this.ui;
    txt_needMatHead.text = m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL_COST_HEAD);
    maxCostShow.text = m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL_COST_HEAD);
    maxLvShow.text = m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL_FULL_1);
    txt_ruleHead.text = m.st.getLanguage(LanguageId.BLOOD_UP_RULE_HEAD);
  }

  override afterShow(): void {
    m.ueMgr.show(UEConst.UE_BLOODLINE_BG, this.ui.selectBloodItem, EFFECT_PLACE);
  }

  override afterHide(): void {
    // Ends a press that is still held, so that hiding the page also stops the upgrades it drives.
    this.press?.buttonUp();
    for (const id of [UEConst.UE_BLOODLINE_BG, UEConst.UE_BLOODLINE_UPGRADE]) m.ueMgr.hide(id, this.ui.selectBloodItem);
  }

  // ── Updates from the manager ──

  initBloodLineView(_data: undefined, manager: BloodLineModule): void {
    this._bps = manager;
  }

  /** The selected bloodline stays selected, wherever the sorting has moved it. */
  updateBloodList(items: readonly BloodLineItem[]): void {
    // Read before the array is replaced below, since the getter looks the index up in the list's
    // current contents.
    const { selected } = this;
    const place = items.findIndex(({ bloodCfg }) => bloodCfg === selected?.bloodCfg);
    // Writes the field and not the setter, which would redraw from the old array. For example, a
    // bloodline at index 1 that a new sort puts first gets index 0 here, and the new array then
    // draws its frame there. With no match the index stays as it was.
    if (place >= 0) this._curSelectIndex = place;
    this.ui.bloodItemList.array = [...items];
  }

  playEff(): void {
    m.ueMgr.show(UEConst.UE_BLOODLINE_UPGRADE, this.ui.selectBloodItem, EFFECT_PLACE);
  }

  // ── The selected bloodline ──

  get curSelectIndex(): number {
    return this._curSelectIndex;
  }
  set curSelectIndex(index: number) {
    this._curSelectIndex = index;
    // Redraws the cells so that the selection frame moves to the new row.
    this.ui.bloodItemList.refresh();
    this.updateCurBloodInfoShow();
  }

  /**
   * Redraws everything about the selected bloodline except the list itself. Call it after the list
   * holds the current item, or it shows the level from before the upgrade.
   */
  updateCurBloodInfoShow(): void {
    const item = this.selected;
    if (!item) {
      ELog.w('数据为空:', this._curSelectIndex);
      return;
    }
    const { upBtn, upLabel, costList, maxLvShow, maxCostShow, txt_now, attList } = this.ui;
    const isTop = isAtTop(item);
    // Without next values the current ones are in the middle.
    txt_now.x = isTop ? attList.x + (attList.width - txt_now.width) / 2 : attList.x + FIRST_COLUMN;
    // At the top level there is nothing left to pay for, so the button and costs give way to the
    // two labels for the highest level.
    for (const node of [upBtn, costList]) node.visible = !isTop;
    for (const node of [maxLvShow, maxCostShow]) node.visible = isTop;
    upLabel.text = text(item.isUpRank ? LanguageId.BLOOD_UP_LABEL_TEXT_1 : LanguageId.BLOOD_UP_LABEL_TEXT_2);
    if (!isTop) this.updateUpCostShow(item);
    this.drawHead(item);
    // The attribute rows are filled in a later timer call, after the rest of this method has run.
    timer.callLater(this, () => {
      attList.array = [...item.attItems];
    });
    this.drawSkill(item, isTop);
  }

  updateUpCostShow(item: BloodLineItem): void {
    const { costList, upBtn } = this.ui;
    // The width follows the number of costs, so it is reset whenever the costs are replaced.
    EngineUtil.resetListWidth(item.upgradeCost.length, costList);
    costList.array = [...item.upgradeCost];
    upBtn.gray = !item.isCanUp;
  }

  private get selected(): BloodLineItem | undefined {
    // Undefined if the index matches no row, which callers have to handle.
    return this.ui.bloodItemList.getItem(this._curSelectIndex) as BloodLineItem | undefined;
  }

  private drawHead({ bloodCfg, bloodLvCfg: { rare, rank, lv } }: BloodLineItem): void {
    const { selectBloodItem, bloodName, bloodDesc, bloodLv, dotL } = this.ui;
    childrenOf(selectBloodItem).frame.skin = rareFrameSrc[rare] ?? '';
    childrenOf(selectBloodItem).icon.skin = bloodCfg.blood_icon;
    bloodName.text = bloodCfg.blood_name;
    bloodDesc.text = bloodCfg.blood_detail ?? '';
    // A bloodline that grows by ranks alone has no lv, so its label ends after the rank. Level 0
    // is finite and is still shown.
    const level = Number.isFinite(lv) ? `${lv}${m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL)}` : '';
    bloodLv.text = `${rank}${m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL_RANK)}${level}`;
    for (const label of [bloodName, dotL, bloodLv]) label.color = QualityColor[rare] ?? AWAKE;
  }

  private drawBloodline(cell: BloodItemCell, item: BloodLineItem): void {
    const { rank, rare } = item.bloodLvCfg;
    cell.icon.skin = item.bloodCfg.blood_icon;
    cell.frame.skin = rareFrameSrc[rare] ?? '';
    // Rank 0 marks a bloodline that has not been raised to its first rank yet.
    for (const image of [cell.icon, cell.frame]) image.gray = rank === 0;
    cell.redDot.visible = item.isCanUp;
    cell.maxL.visible = isAtTop(item);
    // Compares object identity, which works because the getter returns an element of the same
    // array the cells are drawn from.
    cell.selectFrame.visible = item === this.selected;
  }

  // ── Its skill ──

  private drawSkill(item: BloodLineItem, isTop: boolean): void {
    const { skillBox, skillDescBox, next_skillBox, skill_Arrow, attr_Arrow, descL, next_tip } = this.ui;
    const { bloodSkillCfg: skill, nextBloodLineItem: next } = item;
    const level = skillLevel(item);
    const [shown, coming] = [childrenOf(skillBox), childrenOf(next_skillBox)];
    shown.name.text = skill?.name ?? '';
    shown.icon.skin = skill?.icon ?? '';
    shown.lv.text = String(level);
    // A skill that has no level yet is described as it would be at level 1.
    const description = RichTextUtil.convertSkillDesByLv(skill?.desc, level || 1);
    descL.innerHTML = RichTextUtil.parseBBCode(RichTextUtil.convertAll(description));
    next_tip.visible = !isTop;
    if (next) {
      const text = m.st.getLanguage(LanguageId.BLOOD_UP_TIP);
      next_tip.innerHTML = formatText(text, next.bloodLvCfg.rank, next.bloodSkillCfg?.name ?? '', skillLevel(next));
    }

    // Chooses one of three layouts. Without skill_lv the skill is asleep and stands beside its
    // description. With a level above 0 and a next row that has a skill, the current and next
    // levels stand side by side. Otherwise, as at the top, the skill stands alone.
    const isAsleep = !item.bloodLvCfg.skill_lv;
    const isImproving = !isAsleep && !isTop && Boolean(next?.bloodSkillCfg) && level > 0;
    skillDescBox.visible = isAsleep;
    attr_Arrow.visible = isAsleep || isImproving;
    skill_Arrow.visible = isImproving;
    next_skillBox.visible = isImproving;
    shown.lv.visible = !isAsleep;
    shown.lv_pre.text = isAsleep ? m.st.getLanguage(LanguageId.COMPOSE_NOT_ACTIVE) : 'Lv.';
    shown.lv_pre.color = isAsleep ? ASLEEP : isImproving ? IMPROVING : AWAKE;
    skillBox.x = isAsleep ? skillPlaces.described : isImproving ? skillPlaces.improving : skillPlaces.alone;
    // isImproving already implies a next row; testing next again lets the compiler narrow its
    // type.
    if (isImproving && next) {
      coming.name.text = next.bloodSkillCfg?.name ?? '';
      coming.icon.skin = next.bloodSkillCfg?.icon ?? '';
      coming.lv.text = `Lv.${skillLevel(next)}`;
    }
  }

  private showSkillTip(item: BloodLineItem | undefined): void {
    const skill = item?.bloodSkillCfg;
    if (!skill) return;
    // An asleep skill is shown at level 1. If skill_lv exists but yields 0, the fallback of 7 is
    // used.
    const level = item.bloodLvCfg.skill_lv ? skillLevel(item) || this._maxSkillLv : 1;
    void GameUtil.openSkillTip(skill.id, true, { descParams: [level, 1] });
  }

  // ── Upgrading, for as long as the button is held ──

  private get press(): ButtonLongPress | undefined {
    // Undefined if the button has no such component, hence the optional calls elsewhere.
    return this.ui.upBtn.getComponent(ButtonLongPress);
  }

  /**
   * One step of a held press. A success leaves the press running; a failure ends it and may open
   * the details of the item that is short.
   */
  private async upGradeClick(): Promise<void> {
    const item = this.selected;
    const cost = item?.upgradeCost[0];
    // Without a cost, as when the list is empty, no request is sent.
    if (!item || !cost) return;
    // Taken before the request, so that after the wait it can tell whether the player still
    // expects a dialog.
    const isAwaited = expectReply();
    this.isDown = await this._bps.upBloodRankAndLv(item.lvId, cost.id);
    if (this.isDown) return;
    this.press?.buttonUp();
    // Finds the first cost that is not covered, such as 120 held of 500 needed. If the upgrade
    // failed although all costs are covered, no dialog opens.
    const missing = item.upgradeCost.find(({ now, total }) => now < total);
    if (missing && isAwaited()) void this._bps.openCostItemDetailDialog(missing.id);
  }
}

/**
 * The level is the second element of skill_lv; 0 stands for no level.
 */
const skillLevel = ({ bloodLvCfg }: BloodLineItem): number => bloodLvCfg.skill_lv?.[1] ?? 0;

function drawAttribute(cell: AttCell, { name, nowAtt, nextAtt, isFull }: BloodAttItem): void {
  cell.nowAttL.text = `${name}：+ ${nowAtt}`;
  cell.nextAttNum.text = isFull ? 'Max' : nextAtt;
  for (const node of [cell.char2, cell.nextAttNum]) node.visible = !isFull;
  // Uses the label's width, so the text must be set first. In a cell 400 wide, a label 100 wide is
  // placed at 150.
  cell.nowAttL.x = isFull ? (cell.node.width - cell.nowAttL.width) / 2 : FIRST_COLUMN;
}

function drawCost(cell: CostCell, { icon, rareFrame, now, total }: BloodCostItem): void {
  cell.icon.skin = icon;
  cell.frame.skin = rareFrame;
  // Shows held and needed amounts, such as 120/500, and passes both numbers on for the colour.
  FormatUtil.changeColorBySize(cell.num, now, total, `${now}/${total}`);
}
