import type { DisplayNode, Label, List } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { formatText } from '#src/config/placeholders';
import { showNode, showSkin, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { NextSkillEntry, OutfitRow, Outfits, SkillEntry } from './Outfits';
import { bindCosts, drawSkill, frameOf, showSkillTip } from './outfitCells';
import { bindSteps, type StepLists } from './steps';

interface UpgradeRules {
  readonly outfits: () => Outfits<OutfitRow>;
  readonly chosenId: () => number;
  /** Texts by their ids. */
  readonly texts: { readonly upgrade: number; readonly full: number; readonly level: number; readonly next: number };
  readonly upgrade: () => unknown;
}

/** Every skill moves what stands below it down. */
const SKILL_HEIGHT = 100;
/** With no skill. */
const place = { lists: 283, arrow: 320, group: 425, window: 758, frame: 534 };
/** Of a skill beside its next level, and alone. */
const skillX = { left: 116, right: 456, middle: 286 };
const slots = ['', '2'] as const;

/** Raises a fashion or a footprint: what it gives now, and what with the next level. */
export class UpgradePanel {
  private readonly steps: StepLists;
  private readonly costs: List;

  constructor(
    private readonly panel: DisplayNode,
    private readonly rules: UpgradeRules,
  ) {
    this.steps = bindSteps(panel, '_arrow_upgrade');
    this.costs = this.node<List>('_costList2');
    bindCosts(this.costs);
    const press = this.node('_btn_upgrade').getComponent(ButtonLongPress);
    if (press) press.longPressHandler = () => void rules.upgrade();
  }

  draw(): void {
    const { chosenId, texts } = this.rules;
    const outfits = this.rules.outfits();
    const hid = m.fashion_m.getCurHid();
    const id = chosenId();
    const cost = outfits.upgradeCost(hid, id);
    const isFull = !cost;
    const skills = outfits.skills(hid, id) ?? [];
    const next = isFull ? [] : (outfits.nextSkills(hid, id) ?? []);
    for (const [i, slot] of slots.entries()) this.drawSkills(slot, skills[i], next[i]);
    this.arrange(Math.min(skills.length, slots.length));
    this.drawHead(id);

    this.steps.show(outfits.steps(hid, id) ?? [], !isFull);
    this.costs.array = cost ?? [];
    const [following] = outfits.nextLevel(hid, id) ?? [];
    const desc = following ? formatText(m.st.getLanguage(texts.next), following[0].lv) : '';
    showText(this.node('desc').parent!, 'desc', isFull ? '' : desc);
    this.node('_label_full').visible = isFull;
    const button = this.node('_btn_upgrade');
    button.gray = isFull;
    showText(button, 'label', m.st.getLanguage(isFull ? texts.full : texts.upgrade));
    showNode(button, 'upgradeRedDot', outfits.isUpgradable(hid, id));
  }

  private node<T extends DisplayNode = DisplayNode>(name: string): T {
    const found = this.panel.findDeep<T>(name);
    if (!found) throw new Error(`the panel has no "${name}"`);
    return found;
  }

  private drawHead(id: number): void {
    const outfits = this.rules.outfits();
    const row = outfits.row(id);
    const level = outfits.owned(m.fashion_m.getCurHid(), id)?.lvl ?? 0;
    const head = this.node('quality').parent!;
    showSkin(head, 'quality', frameOf(row?.activation_cost?.[0]?.[0]));
    showSkin(head, 'icon', row?.icon ?? '');
    showText(head, 'name', row?.name ?? '');
    showText(head, 'level', formatText(m.st.getLanguage(this.rules.texts.level), level));
  }

  private drawSkills(
    slot: (typeof slots)[number],
    now: SkillEntry | undefined,
    next: NextSkillEntry | undefined,
  ): void {
    const current = this.node(`_curSkill${slot}`);
    const following = this.node(`_nextSkill${slot}`);
    current.visible = now !== undefined;
    following.visible = next !== undefined;
    this.node(`_skillArrow${slot}`).visible = next !== undefined;
    current.x = next ? skillX.left : skillX.middle;
    following.x = skillX.right;
    if (now) fill(current, { id: now[0], lv: now[1], skin: now[2] });
    if (!next) return;
    const [{ id, lv, icon }] = next;
    fill(following, { id, lv, skin: icon });
    const label = following.getChildByName('num') as Label;
    label.text = formatText(m.st.getLanguage(this.rules.texts.level), lv);
  }

  private arrange(skills: number): void {
    const more = skills * SKILL_HEIGHT;
    this.steps.place(place.lists + more, place.arrow + more);
    this.node('_group_buttom').y = place.group + more;
    this.node('frame').height = place.frame + more;
    this.node('scalePopView')
      .getComponent(PopUpWindowComp)
      ?.setHeight(place.window + more);
  }
}

function fill(node: DisplayNode, skill: { readonly id: number; readonly lv: number; readonly skin: string }): void {
  drawSkill(node, skill);
  EngineUtil.bindClickEvent(node, () => showSkillTip(skill));
}
