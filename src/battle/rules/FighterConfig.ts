import type { Id } from '#src/proto/int64';
import type { Pt_SkillItem } from '#src/proto/messages';
import type { AttributeRecord } from './RoleAttrMap';

/** A skill that a fighter brings. Local fighters name no more than the skill and its level. */
export type SkillEntry = Pick<Pt_SkillItem, 'cfg_skill_id'> & Partial<Pt_SkillItem>;

/** A fighter's attributes and what else its class gives it. */
export interface FighterData extends AttributeRecord {
  skillIds?: number[];
  skill_passive?: number[];
  radius?: number;
  clasName?: string;
  lvl?: number;
  fighter_type?: number;
}

/** All that is needed to build one hero of a team. */
export interface FighterConfig {
  isLeader: boolean;
  heroId: Id;
  heroName?: string;
  /** Picture of the title, for the leader only. */
  title: string;
  /** Row of the hero table; of the monster table where the fighter is a monster. */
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

/** How a player's figure looks, and what it is called. */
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

/** How much a monster presses down fighters of a lower level or power. */
export interface SuppressData {
  lvl: number;
  lvlCoe: number;
  power: number;
  powerCoe: number;
}
