import type { Id, pt_talent_tree, pt_talentData } from '#src/proto';
import type { NatureModel } from './NatureModel';
import { holdsStone, TalentType } from './NatureNode';

type Grade = Tables['cfg_talentGrade'];

const gradeOf = (talentId: number, level: number): Grade | undefined =>
  m.st.table.cfg_talentGrade.row(100 * talentId + level);

/** The stone type that each talent type accepts. */
const stoneTypes: Readonly<Record<number, number>> = { [TalentType.stone]: 1, [TalentType.resonance]: 2 };

/** Returns whether a class meets a class restriction. */
const isFor = (limit: number | undefined, classId: number | undefined): boolean => !limit || limit === classId;

/** Queries about the heroes' talents and stones. `hid` defaults to the hero on the talent page. */
export class HeroTalents {
  constructor(private readonly model: NatureModel) {}

  // ── Talents ──

  readonly getTalentInfo = (hid?: Id): pt_talentData | undefined => this.model.tree.get(hid || this.model.hid);

  readonly getTalentPoint = (hid?: Id): number => this.getTalentInfo(hid)?.talent_point ?? 0;

  /** Returns the hero's record of a talent, if it is at least at `minLevel`. */
  readonly getTalentTreeInfo = (talentId: number, hid?: Id, minLevel = 0): pt_talent_tree | undefined =>
    this.talentsOf(hid).find(({ talent_id, talent_lv }) => talent_id === talentId && talent_lv >= minLevel);

  /** Returns the total of talent points that the hero has spent. */
  readonly getTalentTotalPoint = (hid?: Id): number =>
    this.talentsOf(hid).reduce((sum, { talent_id, talent_lv }) => {
      for (let level = 1; level <= talent_lv; level++) sum += gradeOf(talent_id, level)?.cost ?? 0;
      return sum;
    }, 0);

  /** Returns the next level that the hero could learn, or undefined at the maximum. */
  readonly nextLevel = (talentId: number, hid?: Id): number | undefined => {
    const level = this.getTalentTreeInfo(talentId, hid)?.talent_lv ?? 0;
    return level < m.st.getTalentMaxLv(talentId) ? level + 1 : undefined;
  };

  /** Returns whether the hero has the points and prerequisite talents for a level. */
  readonly canLearn = (talentId: number, level: number, hid?: Id): boolean => {
    const { cost = 0, front_talent, total_points = 0 } = gradeOf(talentId, level) ?? { cost: Number.POSITIVE_INFINITY };
    if (cost > this.getTalentPoint(hid)) return false;
    if (front_talent && !this.getTalentTreeInfo(front_talent[0], hid, front_talent[1])) return false;
    return level > 1 || total_points <= this.getTalentTotalPoint(hid);
  };

  // ── Conditions and effects ──

  readonly getSkillSelected = (): number[] => this.talentsOf().flatMap(({ trigger_effect }) => trigger_effect || []);

  /** Returns the id of the talent whose condition triggers an effect, or 0. */
  readonly getTriggerCondId = (talentId: number, hid?: Id): number => {
    const talents = m.st.getNatureByCareer(m.role_m.getRoleIdByHid(hid || this.model.hid) ?? 0);
    return [...talents.values()].find(({ strike_talents }) => strike_talents?.includes(talentId))?.talent_id ?? 0;
  };

  /** Returns the condition that was chosen for an effect. */
  readonly getTriggerCond = (talentId: number, hid?: Id): string | undefined => {
    const {
      talent_id = 0,
      talent_lv = 0,
      trigger_type = 0,
    } = this.getTalentTreeInfo(this.getTriggerCondId(talentId, hid)) ?? {};
    return trigger_type ? this.conditionsOf(talent_id, talent_lv)[trigger_type - 1] : undefined;
  };

  /** Returns the conditions that a talent offers at a level. */
  readonly conditionsOf = (talentId: number, level: number): string[] => {
    const { trigger_types = [], trigger_detail = [] } = gradeOf(talentId, level) ?? {};
    return trigger_types.map((_, index) => String([trigger_detail[index]].flat()[0] ?? ''));
  };

  /** Returns the skills that a talent offers as effects, without those already chosen. */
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

  readonly isEqpGem = (itemId: number, hid?: Id): boolean =>
    this.talentsOf(hid).some(({ base_id }) => base_id === itemId);

  readonly getEquipSuitNum = (suitId: number): number =>
    m.st.table.cfg_stoneSuit.row(suitId)?.suit_stones.filter((kind) => this.isEqpGem(kind)).length ?? 0;

  /** Returns the bag's stones that a talent type accepts, as instance ids by item id. */
  readonly getGemInBag = (talentType: number, withoutInlaid = true, hid?: Id): Map<number, Id[]> => {
    const wanted = stoneTypes[talentType];
    const found = new Map<number, Id[]>();
    for (const { base_id, gemstone_id } of this.model.stone_list) {
      if (wanted && m.st.table.cfg_talentStone.row(base_id)?.stone_type !== wanted) continue;
      if (withoutInlaid && this.isEqpGem(base_id, hid)) continue;
      found.set(base_id, [...(found.get(base_id) ?? []), ...gemstone_id]);
    }
    return found;
  };

  readonly getGemNumInBag = (itemId: number): number =>
    this.model.stone_list.reduce(
      (sum, { base_id, gemstone_id }) => sum + (base_id === itemId ? gemstone_id.length : 0),
      0,
    );

  /** Returns the bag's stones that fit a talent type and class, without the kinds that the hero has already. */
  readonly fittingGems = (
    talentType: number,
    classId: number | undefined,
    hid?: Id,
  ): (readonly [kind: number, ids: Id[]])[] =>
    [...this.getGemInBag(talentType, true, hid)].filter(([kind]) =>
      isFor(m.st.table.cfg_talentStone.row(kind)?.career_limit, classId),
    );

  /** Returns whether a hero's talent has an empty slot and the bag holds a stone for it. */
  readonly lacksGem = (talent: Tables['cfg_talent'], hid?: Id): boolean => {
    const { talent_id, talent_type, inlaid = 0 } = talent;
    if (!holdsStone(talent)) return false;
    const record = this.getTalentTreeInfo(talent_id, hid, inlaid);
    if (!record || record.base_id) return false;
    return this.fittingGems(talent_type, m.role_m.getRoleIdByHid(hid || this.model.hid), hid).length > 0;
  };

  private talentsOf(hid?: Id): readonly pt_talent_tree[] {
    return this.getTalentInfo(hid)?.talent_tree_info ?? [];
  }
}
