/*
 * Shows one outfit's level, skills and attributes beside those of its next level, and upgrades it
 * while the button is held. The rules provide the outfit kind, the selection, the texts and the
 * request, so the same class serves both panels. The constructor binds the nodes once; draw then
 * reads the current hero and outfit again and refreshes the whole panel. It has to be called after
 * a change of selection or level, as nothing here observes the data.
 */
import type { DisplayNode } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { text } from '#src/Bus/Common/text';
import type { Pair } from '#src/config/rows/Row';
import { type ChildrenOf, childrenOf, type NodeWith } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { FashionPopupUI } from '#src/ui/scenes/Fashion/FashionPopupUI';
import type { NextSkillEntry, OutfitRow, Outfits, SkillEntry } from './Outfits';
import { bindCosts, drawSkill, frameOf, type SkillCell, type SkillLook, showSkillTip } from './outfitCells';
import { bindSteps, type StepLists } from './steps';

/**
 * Both panels are read through the same child names, so a node renamed in one must be renamed in
 * the other.
 */
type Panel = FashionPopupUI['panel_upgrade' | 'panel_upgrade_FootPrint'];

/**
 * Functions instead of values, because the panel is built once while the selection changes.
 */
interface UpgradeRules {
  readonly outfits: () => Outfits<OutfitRow>;
  readonly chosenId: () => number;
  /** Language ids. */
  readonly texts: { readonly upgrade: number; readonly full: number; readonly level: number; readonly next: number };
  readonly upgrade: () => unknown;
}

/** Each skill pushes the nodes below it down by this much. */
const SKILL_HEIGHT = 100;
/** Layout when there is no skill. */
const place = { lists: 283, arrow: 320, group: 425, window: 758, frame: 534 };
/** X positions of a skill: beside its next level, and alone. */
const skillX = { left: 116, right: 456, middle: 286 };
/**
 * Name suffixes of the two skill rows, as in `_curSkill` and `_curSkill2`. Further skills are not
 * shown.
 */
const slots = ['', '2'] as const;

/** Upgrades a fashion or a footprint, comparing its current bonus with the next level's. */
export class UpgradePanel {
  private readonly steps: StepLists;
  private readonly nodes: ChildrenOf<Panel>;
  /** The skill that each of the skill boxes shows. */
  private readonly shownSkills = new Map<DisplayNode, SkillLook>();

  constructor(
    panel: Panel,
    private readonly rules: UpgradeRules,
  ) {
    this.nodes = childrenOf(panel);
    const { _arrow_upgrade, _costList2, _btn_upgrade, _curSkill, _curSkill2, _nextSkill, _nextSkill2 } = this.nodes;
    this.steps = bindSteps(this.nodes, _arrow_upgrade);
    bindCosts(_costList2);
    for (const box of [_curSkill, _curSkill2, _nextSkill, _nextSkill2]) {
      EngineUtil.bindClickEvent(box, () => {
        // Looked up on click, since the same box shows different skills over time.
        const skill = this.shownSkills.get(box);
        if (skill) showSkillTip(skill);
      });
    }
    // The cost is read on each call, so holding the button stops sending upgrades once the top
    // level is reached.
    _btn_upgrade.getComponent(ButtonLongPress)?.holdTo(
      () => this.cost && rules.upgrade(),
      () => [m.fashion_m.getCurHid(), rules.chosenId()],
    );
  }

  /** Undefined at the top level. */
  private get cost(): readonly Pair[] | undefined {
    return this.rules.outfits().upgradeCost(m.fashion_m.getCurHid(), this.rules.chosenId());
  }

  draw(): void {
    const { chosenId, texts } = this.rules;
    const outfits = this.rules.outfits();
    const hid = m.fashion_m.getCurHid();
    const id = chosenId();
    const { cost } = this;
    // Also true for an outfit that is not owned, which has no level row and so no cost.
    const isFull = !cost;
    const skills = outfits.skills(hid, id) ?? [];
    const next = isFull ? [] : (outfits.nextSkills(hid, id) ?? []);
    // Goes through both slots even if there are fewer skills, so that boxes left from the previous
    // outfit are hidden.
    for (const [i, slot] of slots.entries()) this.drawSkills(slot, skills[i], next[i]);
    this.arrange(Math.min(skills.length, slots.length));
    this.drawHead(id);

    this.steps.show(outfits.steps(hid, id) ?? [], !isFull);
    this.nodes._costList2.array = cost ?? [];
    const [following] = outfits.nextLevel(hid, id) ?? [];
    // The level comes from the row id: row 3005 gives 5.
    const desc = following ? text(texts.next, following[0].lv) : '';
    this.nodes.desc.text = isFull ? '' : desc;
    this.nodes._label_full.visible = isFull;
    const button = this.nodes._btn_upgrade;
    button.gray = isFull;
    childrenOf(button).label.text = m.st.getLanguage(isFull ? texts.full : texts.upgrade);
    childrenOf(button).upgradeRedDot.visible = outfits.isUpgradable(hid, id);
  }

  private drawHead(id: number): void {
    const outfits = this.rules.outfits();
    const row = outfits.row(id);
    // Shows level 0 for an outfit that is not owned.
    const level = outfits.owned(m.fashion_m.getCurHid(), id)?.lvl ?? 0;
    this.nodes.quality.skin = frameOf(row?.activation_cost?.[0]?.[0]);
    this.nodes.icon.skin = row?.icon ?? '';
    this.nodes.name.text = row?.name ?? '';
    this.nodes.level.text = text(this.rules.texts.level, level);
  }

  private drawSkills(
    slot: (typeof slots)[number],
    now: SkillEntry | undefined,
    next: NextSkillEntry | undefined,
  ): void {
    const current = this.nodes[`_curSkill${slot}`];
    const following = this.nodes[`_nextSkill${slot}`];
    current.visible = now !== undefined;
    following.visible = next !== undefined;
    this.nodes[`_skillArrow${slot}`].visible = next !== undefined;
    // The current skill moves to the middle when it has no next level to stand beside.
    current.x = next ? skillX.left : skillX.middle;
    following.x = skillX.right;
    if (now) this.fill(current, { id: now[0], lv: now[1], skin: now[2] });
    if (!next) return;
    const [{ id, lv, icon }] = next;
    this.fill(following, { id, lv, skin: icon });
    childrenOf(following).num.text = text(this.rules.texts.level, lv);
  }

  private arrange(skills: number): void {
    // Two skills add 200: the lists move from 283 to 483, the arrow from 320 to 520 and the bottom
    // group from 425 to 625, while the frame grows from 534 to 734 and the window from 758 to 958.
    const more = skills * SKILL_HEIGHT;
    this.steps.place(place.lists + more, place.arrow + more);
    this.nodes._group_buttom.y = place.group + more;
    this.nodes.frame.height = place.frame + more;
    this.nodes.scalePopView.getComponent(PopUpWindowComp)?.setHeight(place.window + more);
  }

  /**
   * Draws and records the skill together, so that a click shows the tip of the skill on display.
   */
  private fill(box: NodeWith<SkillCell>, skill: SkillLook): void {
    drawSkill(childrenOf(box), skill);
    this.shownSkills.set(box, skill);
  }
}
