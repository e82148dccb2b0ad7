import { type DisplayNode, Label, timer } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { showNode, showSkin, showText } from '#src/ui/children';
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

const { common1, headicon } = ResConfig.engineUIRes.atlas;
const EFFECT_PLACE = { x: 75, y: 75 };
const [ASLEEP, IMPROVING, AWAKE] = ['#FD3F3F', '#E5E5E5', '#FFFFFF'];
/** Where the skill stands alone, beside its description, and beside its next level. */
const skillPlaces = { alone: 329, described: 80, improving: 200 };

/** The bloodlines of the player, and the next step of the chosen one. */
export class BloodLineUIView extends UIPanel<BloodLineViewUI> {
  static readonly _name = BLOOD_PAGE;
  static readonly ress = [
    'Scenes/BloodLine/BloodLineView.scene',
    'res/atlas/uiRes/bloodLine.atlas',
    'res/atlas/uiRes/equipbuild.atlas',
    'uiRes/imgs/img_bloodline.png',
    common1,
    headicon,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private _curSelectIndex = -1;
  /** The last upgrade of this press went well. */
  private isDown = false;
  /** Shown of a skill whose level isn't known. */
  private readonly _maxSkillLv = 7;
  declare private _bps: BloodLineModule;

  override afterInit(): void {
    this.ui = new BloodLineViewUI();
    const { bloodItemList, attList, costList, descL, next_tip, helpBtn, skillBox, next_skillBox } = this.ui;
    const centered = { family: 'Microsoft YaHei', align: 'center', valign: 'middle' } as const;
    RichTextUtil.setStyle(descL, { ...centered, width: 472, height: 138, fontSize: 22, color: '#E5E5E5' });
    RichTextUtil.setStyle(next_tip, { ...centered, width: 440, height: 60, fontSize: 26, color: '#2ce309' });
    untypedCellsOf<BloodLineItem>(bloodItemList, {
      draw: (cell, item) => this.drawBloodline(cell, item),
      tap: (_, index) => {
        this.curSelectIndex = index;
      },
    });
    untypedCellsOf<BloodAttItem>(attList, { draw: drawAttribute });
    untypedCellsOf<BloodCostItem>(costList, {
      draw: drawCost,
      tap: ({ id }) => void this._bps.openCostItemDetailDialog(id),
    });
    EngineUtil.bindClickEvent(skillBox, () => this.tellSkill(this.selected));
    EngineUtil.bindClickEvent(next_skillBox, () => this.tellSkill(this.selected?.nextBloodLineItem));
    if (this.press) this.press.longPressHandler = () => void this.upGradeClick();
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
    this.press?.onPointerEnd();
    for (const id of [UEConst.UE_BLOODLINE_BG, UEConst.UE_BLOODLINE_UPGRADE]) m.ueMgr.hide(id, this.ui.selectBloodItem);
  }

  // ── What the manager tells ──

  initBloodLineView(_data: undefined, manager: BloodLineModule): void {
    this._bps = manager;
  }

  updateBloodList(items: readonly BloodLineItem[]): void {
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
    this.ui.bloodItemList.refresh();
    this.updateCurBloodInfoShow();
  }

  updateCurBloodInfoShow(): void {
    const item = this.selected;
    if (!item) {
      ELog.w('数据为空:', this._curSelectIndex);
      return;
    }
    const { upBtn, upLabel, costList, maxLvShow, maxCostShow, attList } = this.ui;
    const isTop = isAtTop(item);
    for (const node of [upBtn, costList]) node.visible = !isTop;
    for (const node of [maxLvShow, maxCostShow]) node.visible = isTop;
    upLabel.text = m.st.getLanguage(
      item.isUpRank ? LanguageId.BLOOD_UP_LABEL_TEXT_1 : LanguageId.BLOOD_UP_LABEL_TEXT_2,
    );
    if (!isTop) this.updateUpCostShow(item);
    this.drawHead(item);
    timer.callLater(this, () => {
      attList.array = [...item.attItems];
    });
    this.drawSkill(item, isTop);
  }

  updateUpCostShow(item: BloodLineItem): void {
    const { costList, upBtn } = this.ui;
    EngineUtil.resetListWidth(item.upgradeCost.length, costList);
    costList.array = [...item.upgradeCost];
    upBtn.gray = !item.isCanUp;
  }

  private get selected(): BloodLineItem | undefined {
    return this.ui.bloodItemList.getItem(this._curSelectIndex) as BloodLineItem | undefined;
  }

  private drawHead({ bloodCfg, bloodLvCfg: { rare, rank, lv } }: BloodLineItem): void {
    const { selectBloodItem, bloodName, bloodDesc, bloodLv, dotL } = this.ui;
    showSkin(selectBloodItem, 'frame', rareFrameSrc[rare] ?? '');
    showSkin(selectBloodItem, 'icon', bloodCfg.blood_icon);
    bloodName.text = bloodCfg.blood_name;
    bloodDesc.text = bloodCfg.blood_detail ?? '';
    const level = Number.isFinite(lv) ? `${lv}${m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL)}` : '';
    bloodLv.text = `${rank}${m.st.getLanguage(LanguageId.BLOOD_UP_LEVEL_RANK)}${level}`;
    for (const label of [bloodName, dotL, bloodLv]) label.color = QualityColor[rare] ?? AWAKE;
  }

  private drawBloodline(cell: DisplayNode, item: BloodLineItem): void {
    const { rank, rare } = item.bloodLvCfg;
    showSkin(cell, 'icon', item.bloodCfg.blood_icon);
    showSkin(cell, 'frame', rareFrameSrc[rare] ?? '');
    for (const name of ['icon', 'frame']) {
      const image = cell.getChildByName(name);
      if (image) image.gray = rank === 0;
    }
    showNode(cell, 'redDot', item.isCanUp);
    showNode(cell, 'maxL', isAtTop(item));
    showNode(cell, 'selectFrame', item === this.selected);
  }

  // ── Its skill ──

  private drawSkill(item: BloodLineItem, isTop: boolean): void {
    const { skillBox, skillDescBox, next_skillBox, skill_Arrow, attr_Arrow, descL, next_tip } = this.ui;
    const { bloodSkillCfg: skill, nextBloodLineItem: next } = item;
    const level = skillLevel(item);
    showText(skillBox, 'name', skill?.name ?? '');
    showSkin(skillBox, 'icon', skill?.icon ?? '');
    showText(skillBox, 'lv', String(level));
    const description = RichTextUtil.convertSkillDesByLv(skill?.desc, level || 1);
    descL.innerHTML = RichTextUtil.parseBBCode(RichTextUtil.convertAll(description));
    next_tip.visible = !isTop;
    if (next) {
      const text = m.st.getLanguage(LanguageId.BLOOD_UP_TIP);
      next_tip.innerHTML = formatText(text, next.bloodLvCfg.rank, next.bloodSkillCfg?.name ?? '', skillLevel(next));
    }

    const isAsleep = !item.bloodLvCfg.skill_lv;
    const isImproving = !isAsleep && !isTop && Boolean(next?.bloodSkillCfg) && level > 0;
    skillDescBox.visible = isAsleep;
    attr_Arrow.visible = isAsleep || isImproving;
    skill_Arrow.visible = isImproving;
    next_skillBox.visible = isImproving;
    showNode(skillBox, 'lv', !isAsleep);
    showText(skillBox, 'lv_pre', isAsleep ? m.st.getLanguage(LanguageId.COMPOSE_NOT_ACTIVE) : 'Lv.');
    const prefix = skillBox.getChildByName('lv_pre');
    if (prefix instanceof Label) prefix.color = isAsleep ? ASLEEP : isImproving ? IMPROVING : AWAKE;
    skillBox.x = isAsleep ? skillPlaces.described : isImproving ? skillPlaces.improving : skillPlaces.alone;
    if (isImproving && next) {
      showText(next_skillBox, 'name', next.bloodSkillCfg?.name ?? '');
      showSkin(next_skillBox, 'icon', next.bloodSkillCfg?.icon ?? '');
      showText(next_skillBox, 'lv', `Lv.${skillLevel(next)}`);
    }
  }

  private tellSkill(item: BloodLineItem | undefined): void {
    const skill = item?.bloodSkillCfg;
    if (!skill) return;
    const level = item.bloodLvCfg.skill_lv ? skillLevel(item) || this._maxSkillLv : 1;
    void GameUtil.openSkillTip(skill.id, true, { descParams: [level, 1] });
  }

  // ── Upgrading, for as long as the button is held ──

  private get press(): ButtonLongPress | undefined {
    return this.ui.upBtn.getComponent(ButtonLongPress);
  }

  private async upGradeClick(): Promise<void> {
    const item = this.selected;
    const cost = item?.upgradeCost[0];
    if (!item || !cost) return;
    this.isDown = await this._bps.upBloodRankAndLv(item.lvId, cost.id);
    if (this.isDown) return;
    this.press?.onPointerEnd();
    void this._bps.openCostItemDetailDialog(cost.id);
  }
}

const skillLevel = ({ bloodLvCfg }: BloodLineItem): number => bloodLvCfg.skill_lv?.[1] ?? 0;

function drawAttribute(cell: DisplayNode, { name, nowAtt, nextAtt, isFull }: BloodAttItem): void {
  showText(cell, 'nowAttL', `${name}：+ ${nowAtt}`);
  showText(cell, 'nextAttNum', isFull ? 'Max' : nextAtt);
  for (const child of ['char2', 'nextAttNum']) showNode(cell, child, !isFull);
  const label = cell.getChildByName('nowAttL');
  if (label) label.x = isFull ? (cell.width - label.width) / 2 : 20;
}

function drawCost(cell: DisplayNode, { icon, rareFrame, now, total }: BloodCostItem): void {
  showSkin(cell, 'icon', icon);
  showSkin(cell, 'frame', rareFrame);
  const num = cell.getChildByName('num');
  if (num instanceof Label) FormatUtil.changeColorBySize(num, now, total, `${now}/${total}`);
}
