/*
 * Builds a skill's tip as a header and a description on the shared panel. One local function
 * queues both for a given skill, so the tactics page can show the following skill below by calling
 * it again with that skill's own parameters.
 */
import { set } from '#engine';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import type { DetailsView } from './DetailsView';
import type { SkillContext } from './detailTypes';
import { TACTICS } from './headBoxes';

const place = { x: 25, width: 380 };

/** Fills the panel with a skill's details. In the tactics it also shows the next skill. */
export async function skillDetails(
  panel: DetailsView,
  skillId: number,
  byLevel = false,
  context?: SkillContext | null,
): Promise<DetailsView | undefined> {
  const queue = (id: number, params: SkillContext['descParams'], isNext: boolean): boolean => {
    const skill = m.st.getSkillItem(id);
    // Returning before anything is queued lets the caller tell an unknown id from a shown skill.
    if (!skill) return false;
    panel.compsQueue(panel.comp_HeadBoxBySkillId(id, context, isNext));
    const [level, star] = params ?? [];
    const text = byLevel ? RichTextUtil.convertSkillDesByLv(skill.desc, level, star) : (skill.desc ?? '');
    set(panel.compsQueue(panel.comp_RichText(text, 8)), place);
    return true;
  };
  if (!queue(skillId, context?.descParams, false)) return undefined;
  const { _name, nextSkillId, descParamsNext } = context ?? {};
  // The result is ignored: if the next skill is unknown, the tip still shows the first.
  if (_name === TACTICS && nextSkillId) queue(nextSkillId, descParamsNext, true);
  return panel.buildView();
}
