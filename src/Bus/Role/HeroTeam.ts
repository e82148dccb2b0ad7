import { sortBy } from 'es-toolkit';
import { Signal, set } from '#engine';
import { ERecortRoleType, Record } from '#src/framework/platform/Record';
import type { Id, Pt_HeroMsg, Pt_RoleInfo, Sc_10020002, Sc_10020009 } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import { strengthOf } from './panel';
import { type RoleRecord, roleRecordOf } from './RoleRecord';

const LINE_UP = 5;

/** The player's heroes, and the one that the role screens show. Before the login there are none. */
export class HeroTeam {
  readonly onRoleUpGrade = new Signal<[hid: Id]>();
  readonly onRoleAdd = new Signal<[hids: readonly Id[]]>();
  /** Emitted without a hero id when the fighters' positions have changed. */
  readonly roleDataChange = new Signal<[hid?: Id]>();

  curHid: Id | undefined;
  curRoleId: number | undefined;

  /** The heroes from the login in team order, followed by those added later. */
  private readonly heroes = new Map<Id, RoleRecord>();

  // ── Lookups ──

  readonly getRolesMap = (): ReadonlyMap<Id, RoleRecord> => this.heroes;
  readonly getRolesArr = (): readonly RoleRecord[] => [...this.heroes.values()];
  readonly getAllHeroids = (): readonly Id[] => [...this.heroes.keys()];
  readonly getAllRoleJobId = (): readonly number[] => this.getRolesArr().map(({ role_id }) => role_id);
  readonly getRolesNum = (): number => this.heroes.size;

  /** Returns the heroes with their own levels and gear. Heroes from the sixth on only assist. */
  readonly getLineUp = (): readonly RoleRecord[] => this.getRolesArr().slice(0, LINE_UP);
  readonly getLineUpIds = (): readonly Id[] => this.getAllHeroids().slice(0, LINE_UP);
  /** The heroes who fight, by position. An assistant has the level of the hero that it replaces. */
  readonly getFighters = (): readonly RoleRecord[] => {
    const fighters = m.assister_m.fighterList;
    return this.getLineUp().map((own, position) => {
      const fighter = this.getRoleById(fighters?.[position]) ?? own;
      return fighter === own ? own : { ...fighter, grade: own.grade, index: own.index };
    });
  };

  readonly getRoleById = (hid: Id | undefined): RoleRecord | undefined =>
    hid === undefined ? undefined : this.heroes.get(hid);
  /** Index 0 is the leader. */
  readonly getRoleByIndex = (place: number): RoleRecord | undefined => this.getRolesArr()[place];
  readonly getRoleIdByHid = (hid: Id): number | undefined => this.heroes.get(hid)?.role_id;
  readonly getRoleGrade = (hid: Id): number | undefined => this.heroes.get(hid)?.grade;

  /** Returns the last match if several heroes have the class. */
  readonly getHidByRoleId = (classId: number): Id | undefined => this.ofClass(classId).at(-1)?.h_id;
  /** Despite the name, this returns the highest index if several heroes have the class. */
  readonly getMinIndexByRoleId = (classId: number): number | undefined => {
    const places = this.ofClass(classId).map(({ index }) => index);
    return places.length > 0 ? Math.max(...places) : undefined;
  };
  readonly ifHadRoleId = (classId: number): boolean => this.ofClass(classId).length > 0;

  // ── Conditions ──

  get tallestLevel(): number {
    return Math.max(0, ...this.getRolesArr().map(({ grade }) => grade));
  }
  /** Returns whether at least `count` heroes are above `level`. */
  readonly check = (count: number, level: number): boolean => this.lvLimit(level + 1, count);
  /** Returns how many heroes have reached `level`. */
  readonly lvNum = (level: number): number => this.getRolesArr().filter(({ grade }) => grade >= level).length;
  readonly lvLimit = (level: number, count: number): boolean => this.lvNum(level) >= count;
  /** Returns whether the team meets a class requirement. */
  readonly careerLimit = (classId?: number): boolean => !classId || this.ifHadRoleId(classId);

  // ── The shown hero ──

  readonly setCurShowRoleId = (hid: Id, classId: number): void => {
    this.curHid = hid;
    this.curRoleId = classId;
  };
  /** Sets the shown hero here and in the equipment screens. */
  readonly set_Er_CurRoleId = (hid: Id, classId: number): void => {
    this.setCurShowRoleId(hid, classId);
    m.equip_m.setCurShowHeroId(hid, classId);
  };
  /** Returns the shown hero's id for a request. If there is none, it shows an error tip. */
  shownOrRefuse(): Id | undefined {
    if (this.curHid === undefined) showRefusal('参数错误！');
    return this.curHid;
  }
  readonly getCurHid = (): Id | undefined => this.curHid;
  readonly getCurRoleId = (): number | undefined => this.curRoleId;
  readonly getCurRoleName = (): string | undefined => this.getRoleById(this.curHid)?.h_name;
  readonly getCurRoleNameByHid = (hid: Id): string | undefined => this.heroes.get(hid)?.h_name;

  // ── Changes ──

  /** Replaces all heroes with those from the login. */
  readonly rolesMapInit = ({ hero_list, military_lv }: Pick<Pt_RoleInfo, 'hero_list' | 'military_lv'>): void => {
    this.heroes.clear();
    for (const hero of sortBy(hero_list, ['index_id'])) this.hold(hero, military_lv);
    this.roleDataChange.dispatch(this.getRoleByIndex(0)?.h_id);
  };

  readonly addRole = ({ hero_msg, military_lv }: Pick<Sc_10020009, 'hero_msg' | 'military_lv'>): void => {
    // After a reconnect the new hero arrives before the reply to its creation.
    if (!hero_msg || this.heroes.has(hero_msg.id)) return;
    this.hold(hero_msg, military_lv);
    this.onRoleAdd.dispatch([hero_msg.id]);
    this.roleDataChange.dispatch(hero_msg.id);
  };

  readonly setRoleLv = (hid: Id, level: number): void => {
    const hero = this.heroes.get(hid);
    if (!hero) return;
    if (level > hero.grade) {
      hero.grade = level;
      this.onRoleUpGrade.dispatch(hid);
      if (hero.index === 0) Record.inst.recordRole(ERecortRoleType.uplv);
    }
    this.roleDataChange.dispatch(hid);
  };

  readonly setCurRoleName = (hid: Id, name: string): void => this.change(hid, { h_name: name });

  /** All heroes have the player's military rank. */
  readonly setRoleRank = (): void => {
    const rank = m.military.cache.rank;
    if (rank === undefined) return;
    for (const hero of this.getRolesArr()) if (hero.rank !== rank) this.change(hero.h_id, { rank });
  };

  /** Stores a hero's equipment panel. */
  readonly setRoleData = (hid: Id | undefined, panel: Sc_10020002 | undefined): void => {
    if (hid !== undefined && panel) this.change(hid, strengthOf(panel));
  };

  private change(hid: Id, fields: Partial<RoleRecord>): void {
    const hero = this.heroes.get(hid);
    if (!hero) return;
    set(hero, fields);
    this.roleDataChange.dispatch(hid);
  }

  private hold(hero: Pt_HeroMsg, rank: number): void {
    this.heroes.set(hero.id, roleRecordOf(hero, rank));
  }

  private ofClass(classId: number): readonly RoleRecord[] {
    return this.getRolesArr().filter(({ role_id }) => role_id === classId);
  }
}
