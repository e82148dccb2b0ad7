import type { Id } from '#src/proto/int64';
import type { Pt_SkillItem } from '#src/proto/messages';
import type { AttributeRecord } from './RoleAttrMap';

/** A fighter's skill. Locally built fighters give only the skill id and level. */
export type SkillEntry = Pick<Pt_SkillItem, 'cfg_skill_id'> & Partial<Pt_SkillItem>;

/** A fighter's attributes plus the other data from its class. */
export interface FighterData extends AttributeRecord {
  skillIds?: number[];
  skill_passive?: number[];
  radius?: number;
  clasName?: string;
  lvl?: number;
  fighter_type?: number;
}

/** Everything needed to build one hero of a team. */
export interface FighterConfig {
  isLeader: boolean;
  heroId: Id;
  heroName?: string;
  /** Title image, for the leader only. */
  title: string;
  /** Row of the hero table, or of the monster table for a monster. */
  clasId: number;
  attObj?: FighterData;
  lvl: number;
  /** 1 own side, 2 other side. */
  campType: number;
  skill_items: SkillEntry[];
  p_skill_items: SkillEntry[];
  move_speed?: number;
  fightPower: number;
  /** Row of the hero's gene effect, empty for none. */
  geneUnlockId?: Id | string;
  wingId?: string;
  petId?: Id;
  uid?: Id;
  fashionId?: number;
  fashionColor?: number;
  rank: number;
  footId?: number;
  orgName?: string;
}

/** The appearance and names of a player's character. */
export type PlayerLook = Pick<
  FighterConfig,
  | 'heroId'
  | 'clasId'
  | 'geneUnlockId'
  | 'wingId'
  | 'rank'
  | 'footId'
  | 'heroName'
  | 'lvl'
  | 'title'
  | 'orgName'
  | 'uid'
  | 'fashionId'
  | 'fashionColor'
  | 'move_speed'
>;

/** Parameters of a monster's advantage over fighters of a lower level or power. */
export interface SuppressData {
  lvl: number;
  lvlCoe: number;
  power: number;
  powerCoe: number;
}
