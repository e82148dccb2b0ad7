/*
 * Builds the tip for one talent by queueing components on a `DetailsView` and finally asking it
 * for the layout. The hero's record gives the level, and the level picks two grade rows: the one
 * to show and the next one. Helpers turn these rows and the record into texts, lines and an icon;
 * they only read tables and the managers under `m`, so everything that touches the panel stays in
 * `talentDetails`. The talent's type decides which boxes appear and how they are titled.
 */
import { rareFrameSrc, rareTalentBgSrc } from '#src/config/quality';
import type { pt_talent_tree } from '#src/proto';
import { attributeParse, attributeValue } from './attributeLines';
import { GREY, type Lines, type TextLine } from './DetailNodes';
import type { DetailsView } from './DetailsView';

type Talent = Tables['cfg_talent'];
type Grade = Tables['cfg_talentGrade'];

const GREEN = '#42E643';
const RED = '#E64343';
const WRAP = 400;

/** Values of `talent_type`: the talent offers a choice of trigger or effect, or holds a stone. */
const TRIGGER = 1;
const EFFECT = 2;
const RESONANCE = 4;
/**
 * Any type above 2 counts, not just `RESONANCE`. A type 3 therefore gets the stone boxes too, and
 * its locked text comes from the fallback because `lockedTexts` has no entry for it.
 */
const holdsStone = (type: number): boolean => type > EFFECT;

const lockedTexts: Readonly<Record<number, string>> = {
  [TRIGGER]: '解锁天赋触发条件选择',
  [EFFECT]: '解锁天赋触发效果选择',
  [RESONANCE]: '解锁共鸣石镶嵌孔',
};
const chosenTitles: Readonly<Record<number, string>> = { [TRIGGER]: '触发条件', [EFFECT]: '触发效果' };

/**
 * The key joins talent and level: talent 12 at level 3 is row 1203. Levels must stay below 100, or
 * the key runs into the next talent's rows.
 */
const gradeOf = (talentId: number, level: number): Grade | undefined =>
  m.st.table.cfg_talentGrade.row(100 * talentId + level);
const talentOf = (id: number): Talent | undefined => m.st.table.cfg_talent.row(id);
/**
 * `gemstone_id` only tells whether a stone is inlaid; the row itself is found by `base_id`.
 */
const stoneOf = (tree?: pt_talent_tree | null) =>
  tree?.gemstone_id ? m.st.table.cfg_talentStone.row(tree.base_id) : undefined;
const green = (text: string): TextLine => ({ text, color: GREEN });
const red = (text: string): TextLine => ({ text, color: RED });

/** Fills the panel with a talent's details. `tree` is the hero's record of that talent. */
export async function talentDetails(panel: DetailsView, talent: Talent, tree?: pt_talent_tree | null) {
  const { talent_id, talent_type, quality = 1, frame = 1, inlaid = 0 } = talent;
  const level = tree?.talent_lv ?? 0;
  // An unlearned talent has level 0 and shows the row of level 1, so `grade` and `next` are then
  // the same row.
  const grade = gradeOf(talent_id, Math.max(1, level));
  // Undefined when the table has no row for the next level; the requirement and the increases then
  // drop out.
  const next = gradeOf(talent_id, level + 1);
  panel.compsQueue(
    panel.comp_Head({
      frame: rareTalentBgSrc[frame] ?? '',
      band: (rareFrameSrc[quality] ?? '').replace('.png', '_bg.png'),
      frameSize: [110, 110],
      icon: iconOf(talent, tree),
      name: talent.talent_name,
      nameColor: '#ffffff',
      condition: `等级：${level}/${m.st.getTalentMaxLv(talent_id)}`,
    }),
  );
  const note = (text: string, color: string): void => {
    panel.clipQueue(panel.comp_RichText(`[color='${color}']${text}[-]`), undefined, true).x = 14;
  };
  const box = (title: string, lines: Lines, wrap?: number): void => {
    panel.clipQueue(panel.comp_TextBox(title, lines, wrap), undefined, true);
  };

  const requirement = next && requirementOf(next);
  // An empty text means that nothing is unmet, so no note is added.
  if (requirement) note(requirement, RED);
  if (holdsStone(talent_type)) note(`当前镶嵌：${stoneOf(tree)?.stone_name ?? '未镶嵌'}`, GREY);
  // With `inlaid` 0 the choice is open even before the talent is learned.
  const isOpen = level >= inlaid;
  if (!isOpen) note(`达到${inlaid}级${lockedTexts[talent_type] ?? '解锁天赋石镶嵌孔'}`, RED);
  if (talent_type === EFFECT) {
    const condition = m.nature_m.getTriggerCond(talent_id);
    box('触发条件', [condition ? green(condition) : red('未选择')]);
  }
  const choice = isOpen ? choiceOf(talent, grade, tree) : [red('未解锁')];
  box(chosenTitles[talent_type] ?? '镶嵌效果', choice, holdsStone(talent_type) ? undefined : WRAP);
  if (talent_type === TRIGGER) {
    box(
      '对应天赋',
      (talent.strike_talents ?? []).map((id) => talentOf(id)?.talent_name ?? ''),
    );
  }
  if (holdsStone(talent_type)) {
    // A closed slot, an empty slot and a stone without a set all end in an empty list, and so in
    // the same red line.
    const suit = isOpen ? suitLines(tree) : [];
    box('套装效果', suit.length > 0 ? suit : [red('未镶嵌')], WRAP);
  }
  if (grade?.attributes) panel.clipQueue(panel.comp_TextBox('天赋属性', gainLines(grade, next, level)));
  return panel.buildView();
}

function iconOf({ icon, talent_type }: Talent, tree?: pt_talent_tree | null): string {
  // The chosen skill's icon replaces the talent's own, which remains the fallback if the skill has
  // none.
  if (talent_type === EFFECT && tree?.trigger_effect) return m.st.getSkillItem(tree.trigger_effect)?.icon ?? icon;
  if (holdsStone(talent_type) && tree?.gemstone_id) return m.st.GetItemData(tree.base_id)?.src ?? icon;
  return icon;
}

/** Returns the text of the unmet requirements for the next level. */
function requirementOf({ front_talent, total_points = 0, level }: Grade): string {
  const missing: string[] = [];
  if (front_talent) {
    const [id, needed] = front_talent;
    const isLearned = m.nature_m.getTalentTreeInfo(id, undefined, needed);
    if (!isLearned) missing.push(`${talentOf(id)?.talent_name ?? ''}达到${needed}级`);
  }
  const isFirst = level === 1;
  // The point total matters only for learning the talent. Later levels depend on the front talent
  // alone.
  if (isFirst && total_points > m.nature_m.getTalentTotalPoint()) {
    missing.push(`加点总数达到${total_points}`);
  }
  // The ending is added once, after the last requirement: two unmet ones read as two lines, and
  // the second ends with the words for learning or upgrading.
  return missing.length > 0 ? missing.join('<br/>') + (isFirst ? '开启学习' : '开启升级') : '';
}

/** Returns the lines for the chosen trigger or effect, or for the inlaid stone's bonus. */
function choiceOf({ talent_type }: Talent, grade?: Grade, tree?: pt_talent_tree | null): Lines {
  if (talent_type === TRIGGER) {
    // `trigger_type` counts from 1. Unset, it gives index -1, which reads as undefined and leads
    // to the placeholder text.
    const detail = grade?.trigger_detail?.[(tree?.trigger_type ?? 0) - 1];
    return [green(String((Array.isArray(detail) ? detail[0] : detail) ?? '可选择'))];
  }
  if (talent_type === EFFECT) return [green(m.st.getSkillItem(tree?.trigger_effect ?? 0)?.desc ?? '可选择')];
  const stone = stoneOf(tree);
  return stone ? attributeParse(stone.attributes) : [green('可镶嵌')];
}

/** Returns the lines for the inlaid stone's set. Reached tiers are green. */
function suitLines(tree?: pt_talent_tree | null): TextLine[] {
  const suit = tree?.gemstone_id ? m.st.getTalentSuit(tree.base_id) : undefined;
  if (!suit) return [];
  const count = m.nature_m.getEquipSuitNum(suit.suit_id);
  const line = (size: number, effect: string): TextLine => ({
    text: `${size}件套效果：${effect}`,
    color: count >= size ? GREEN : GREY,
  });
  // In this kind of set the position gives the tier: entry 0 needs 2 pieces, entry 1 needs 4,
  // entry 2 needs 6. Other sets name the skill of each size in its own column.
  if (suit.suit_type === 2) {
    const details: readonly unknown[] = Array.isArray(suit.suit_detail) ? suit.suit_detail : [];
    return details.map((detail, index) => line(2 * (index + 1), String(Array.isArray(detail) ? detail[0] : detail)));
  }
  return ([2, 4, 6, 8] as const).flatMap((size) => {
    const skill = suit[`set_${size}pieces`];
    return skill ? [line(size, m.st.getSkillItem(Number(skill))?.desc ?? '')] : [];
  });
}

/** Returns the talent's attributes with their increase at the next level. */
function gainLines(grade: Grade, next: Grade | undefined, level: number): TextLine[] {
  // At level 0 `grade` holds values the hero doesn't have yet, so the current ones start empty. If
  // level 1 gives 100, the line shows 0 with an increase of 100.
  const current = new Map(level > 0 ? grade.attributes : []);
  const coming = new Map(next?.attributes);
  return (grade.attributes ?? []).flatMap(([id]) => {
    const name = m.st.getAttrDataById(id)?.display_name;
    if (!name) return [];
    const now = current.get(id) ?? 0;
    // Without a next value the current one stands in, which makes the increase 0 and hides it.
    const more = (coming.get(id) ?? now) - now;
    return [
      {
        text: `${name}: ${level > 0 ? attributeValue(id, now) : 0}`,
        ...(more > 0 && { more: `+${attributeValue(id, more)}` }),
      },
    ];
  });
}
