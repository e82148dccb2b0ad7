import type { Id, pt_talent_tree, pt_talentData } from '#src/proto';
import type { NatureModel } from './NatureModel';
import { holdsStone, TalentType } from './NatureNode';

type Grade = Tables['cfg_talentGrade'];

const gradeOf = (talentId: number, level: number): Grade | undefined =>
  m.st.table.cfg_talentGrade?.row(100 * talentId + level);

/** Kind of stone that a talent of this type takes. */
const stoneTypes: Readonly<Record<number, number>> = { [TalentType.stone]: 1, [TalentType.resonance]: 2 };

/** Whether heroes of the class may use something that is limited to a class. */
const isFor = (limit: number | undefined, classId: number | undefined): boolean => !limit || limit === classId;

/** Looks through the heroes' talents and stones. Without a hero each question is about the one on the talent page. */
export class HeroTalents {
  constructor(private readonly model: NatureModel) {}

  // ── Talents ──

  readonly getTalentInfo = (hid?: Id): pt_talentData | undefined => this.model.tree.get(hid || this.model.hid);

  readonly getTalentPoint = (hid?: Id): number => this.getTalentInfo(hid)?.talent_point ?? 0;

  /** What the hero has made of a talent, if it has reached the level. */
  readonly getTalentTreeInfo = (talentId: number, hid?: Id, minLevel = 0): pt_talent_tree | undefined =>
    this.talentsOf(hid).find(({ talent_id, talent_lv }) => talent_id === talentId && talent_lv >= minLevel);

  /** All points that the hero has spent. */
  readonly getTalentTotalPoint = (hid?: Id): number =>
    this.talentsOf(hid).reduce((sum, { talent_id, talent_lv }) => {
      for (let level = 1; level <= talent_lv; level++) sum += gradeOf(talent_id, level)?.cost ?? 0;
      return sum;
    }, 0);

  /** The level that the hero could learn next; nothing at the highest one. */
  readonly nextLevel = (talentId: number, hid?: Id): number | undefined => {
    const level = this.getTalentTreeInfo(talentId, hid)?.talent_lv ?? 0;
    return level < m.st.getTalentMaxLv(talentId) ? level + 1 : undefined;
  };

  /** Whether the hero has the points and the talents that a level asks for. */
  readonly canLearn = (talentId: number, level: number, hid?: Id): boolean => {
    const { cost = 0, front_talent, total_points = 0 } = gradeOf(talentId, level) ?? { cost: Number.POSITIVE_INFINITY };
    if (cost > this.getTalentPoint(hid)) return false;
    if (front_talent && !this.getTalentTreeInfo(front_talent[0], hid, front_talent[1])) return false;
    return level > 1 || total_points <= this.getTalentTotalPoint(hid);
  };

  // ── Conditions and effects ──

  readonly getSkillSelected = (): number[] => this.talentsOf().flatMap(({ trigger_effect }) => trigger_effect || []);

  /** The talent whose condition sets off an effect; 0 for none. */
  readonly getTriggerCondId = (talentId: number, hid?: Id): number => {
    const talents = m.st.getNatureByCareer(m.role_m.getRoleIdByHid(hid || this.model.hid) ?? 0);
    return [...talents.values()].find(({ strike_talents }) => strike_talents?.includes(talentId))?.talent_id ?? 0;
  };

  /** The condition that was chosen for an effect. */
  readonly getTriggerCond = (talentId: number, hid?: Id): string | undefined => {
    const {
      talent_id = 0,
      talent_lv = 0,
      trigger_type = 0,
    } = this.getTalentTreeInfo(this.getTriggerCondId(talentId, hid)) ?? {};
    return trigger_type ? this.conditionsOf(talent_id, talent_lv)[trigger_type - 1] : undefined;
  };

  /** The conditions that a talent offers at a level. */
  readonly conditionsOf = (talentId: number, level: number): string[] => {
    const { trigger_types = [], trigger_detail = [] } = gradeOf(talentId, level) ?? {};
    return trigger_types.map((_, index) => String([trigger_detail[index]].flat()[0] ?? ''));
  };

  /** The skills that a talent offers as effects and that the hero hasn't chosen yet. */
  readonly effectsOf = (talentId: number): number[] => {
    const chosen = this.getSkillSelected();
    const { talent_lv = 0 } = this.getTalentTreeInfo(talentId) ?? {};
    return (gradeOf(talentId, talent_lv)?.skill_id ?? []).filter((skill) => !chosen.includes(skill));
  };

  // ── Stones ──

  readonly getTalentGem = (talentId: number, hid?: Id): Tables['cfg_item'] | undefined => {
    const talent = this.getTalentTreeInfo(talentId, hid);
    return talent?.gemstone_id ? m.st.GetItemData(talent.base_id) : undefined;
  };

  readonly isEqpGem = (itemId: number): boolean => this.talentsOf().some(({ base_id }) => base_id === itemId);

  readonly getEquipSuitNum = (suitId: number): number =>
    m.st.table.cfg_stoneSuit?.row(suitId)?.suit_stones.filter(this.isEqpGem).length ?? 0;

  /** Stones of the bag that a type of talent takes: kind → instances. */
  readonly getGemInBag = (talentType: number, withoutInlaid = true): Map<number, Id[]> => {
    const wanted = stoneTypes[talentType];
    const found = new Map<number, Id[]>();
    for (const { base_id, gemstone_id } of this.model.stone_list) {
      if (wanted && m.st.table.cfg_talentStone?.row(base_id)?.stone_type !== wanted) continue;
      if (withoutInlaid && this.isEqpGem(base_id)) continue;
      found.set(base_id, [...(found.get(base_id) ?? []), ...gemstone_id]);
    }
    return found;
  };

  readonly getGemNumInBag = (itemId: number): number =>
    this.model.stone_list.reduce(
      (sum, { base_id, gemstone_id }) => sum + (base_id === itemId ? gemstone_id.length : 0),
      0,
    );

  /** The stones of the bag that fit a talent of a class. */
  readonly fittingGems = (talentType: number, classId: number | undefined): (readonly [kind: number, ids: Id[]])[] =>
    [...this.getGemInBag(talentType)].filter(([kind]) =>
      isFor(m.st.table.cfg_talentStone?.row(kind)?.career_limit, classId),
    );

  /** Whether a hero's talent has an empty slot and the bag a stone for it. */
  readonly lacksGem = (talent: Tables['cfg_talent'], hid?: Id): boolean => {
    const { talent_id, talent_type, inlaid = 0 } = talent;
    if (!holdsStone(talent)) return false;
    const record = this.getTalentTreeInfo(talent_id, hid, inlaid);
    if (!record || record.base_id) return false;
    return this.fittingGems(talent_type, m.role_m.getRoleIdByHid(hid || this.model.hid)).length > 0;
  };

  private talentsOf(hid?: Id): readonly pt_talent_tree[] {
    return this.getTalentInfo(hid)?.talent_tree_info ?? [];
  }
}
