import type { AttributeRecord } from '#src/battle/rules/RoleAttrMap';
import type { Id, Pt_AttList, Pt_EquipList, Pt_HeroMsg } from '#src/proto';

/** A hero. Its equipment and combat power are filled in from its equipment panel. */
export interface RoleRecord {
  readonly h_id: Id;
  /** Its class, a row of `cfg_hero`. */
  readonly role_id: number;
  /** Place in the team; the leader has 0. */
  readonly index: number;
  grade: number;
  h_name: string;
  /** Military rank. */
  rank: number;
  h_power?: number;
  attrlist?: readonly Pt_AttList[];
  attMap?: AttributeRecord;
  equips?: readonly Pt_EquipList[];
  /** Number of superior attributes worn. */
  superNum?: number;
}

export const roleRecordOf = (hero: Pt_HeroMsg, rank: number): RoleRecord => ({
  h_id: hero.id,
  role_id: hero.hero_id,
  index: hero.index_id - 1,
  grade: hero.grade,
  h_name: hero.hero_name,
  rank,
});
