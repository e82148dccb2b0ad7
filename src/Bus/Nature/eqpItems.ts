/*
 * Fills the rows of the list in which a player picks a stone, a trigger condition or a trigger
 * skill for a talent. A row remembers the choice from its latest update, and its button sends that
 * choice for the model's current hero and selected talent. The three row classes share closeAfter,
 * which waits for the answer and, on success, closes the choices and refreshes the talent page if
 * it is shown.
 */
import { set } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id, pt_talent_tree } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { eqpItemTriggerEffUI } from '#src/ui/scenes/Nature/eqpItemTriggerEffUI';
import { eqpItemTriggerUI } from '#src/ui/scenes/Nature/eqpItemTriggerUI';
import { eqpItemUI } from '#src/ui/scenes/Nature/eqpItemUI';
import { StoneChange } from './NatureModel';
import { NaturePage } from './natureWindow';

/** A stone in the bag that fits the talent. */
export interface NatureEqpGem {
  readonly base_id: number;
  readonly stoneId: Id;
  readonly opt: StoneChange;
}

/** A condition, counted from 1. */
export interface NatureCondition {
  readonly number: number;
  readonly text: string;
}

/** Returns the hero and the talent that a choice applies to. */
const target = (): readonly [hid: Id, talentId: number] => {
  // Read at the moment of the click, so the rows need not store the hero or talent. Without a
  // selected talent the id is 0.
  const { hid, selectTree } = m.nature_m.model;
  return [hid, selectTree?.nature.talent_id ?? 0];
};

/** The player may have opened the choices for another talent meanwhile. */
async function closeAfter(change: Promise<boolean>): Promise<void> {
  const close = m.uiMgr.shownUI('NatureEqp')?.closer();
  // A refused change leaves the choices open, so the player can pick again.
  if (!(await change)) return;
  close?.();
  m.uiMgr.shownUI(NaturePage.talents)?.onUpdateUI();
}

/** A list row for a stone, either the inlaid one or one from the bag. */
export class NatureEquipItem extends eqpItemUI {
  private stone: pt_talent_tree | NatureEqpGem | undefined;

  protected override createChildren(): void {
    super.createChildren();
    EngineUtil.bindClickEvent(this.btn_do, this.onDo, this);
    EngineUtil.bindClickEvent(this.img_icon, () => this.stone && GameUtil.openItemsTip(this.stone.base_id));
  }

  updateData(stone: pt_talent_tree | NatureEqpGem): void {
    this.stone = stone;
    const item = m.st.GetItemData(stone.base_id);
    this.img_icon.skin = item?.src ?? '';
    this.img_frame.skin = rareFrameSrc[item?.rare ?? 0] ?? '';
    this.txt_name.text = item?.name ?? '';
    // The key 'opt' tells a bag stone from the talent record of the inlaid stone. onDo makes the
    // same distinction to choose between mount and unmount.
    const isInBag = 'opt' in stone;
    const change = isInBag && stone.opt === StoneChange.inlay ? '镶  嵌' : '替  换';
    this.btn_do.label = isInBag ? change : '卸  下';
    this.txt_pos.text = isInBag ? '背包中' : '装备中';
    // The inlaid stone gets an empty text, which also clears the count of a bag stone shown in
    // this row before.
    this.txt_num.text = isInBag ? String(m.nature_m.getGemNumInBag(stone.base_id)) : '';
  }

  private onDo(): void {
    const { stone } = this;
    if (!stone) return;
    const { model } = m.nature_m;
    const isInBag = 'opt' in stone;
    void closeAfter(
      isInBag ? model.mount(...target(), stone.stoneId, stone.opt) : model.unmount(...target(), stone.gemstone_id),
    );
  }
}

/** A list row for a trigger condition. */
export class NatureTriggerItem extends eqpItemTriggerUI {
  private condition = 0;

  protected override createChildren(): void {
    super.createChildren();
    // The condition is read on the click, so this one binding still fits after updateData has
    // given the row another condition.
    EngineUtil.bindClickEvent(this.btn_do, () =>
      closeAfter(m.nature_m.model.setTriggerType(...target(), this.condition)),
    );
  }

  updateData({ number, text }: NatureCondition): void {
    this.condition = number;
    this.txt_name.text = `条件${number}`;
    this.txt_desc.text = text;
  }
}

/** A list row for a skill that a talent can trigger. */
export class NatureTriggerEffItem extends eqpItemTriggerEffUI {
  private skillId = 0;

  protected override createChildren(): void {
    super.createChildren();
    EngineUtil.bindClickEvent(this.btn_do, () => closeAfter(m.nature_m.model.setTriggerEff(...target(), this.skillId)));
    EngineUtil.bindClickEvent(this.img_icon, () => GameUtil.openSkillTip(this.skillId));
  }

  updateData(skillId: number): void {
    this.skillId = skillId;
    // For a skill without a table row, the defaults blank the texts and icon that the row showed
    // before.
    const { name = '', desc = '', icon = '' } = m.st.getSkillItem(skillId) ?? {};
    set(this.txt_name, { text: name });
    set(this.txt_desc, { text: desc });
    set(this.img_icon, { skin: icon });
  }
}
