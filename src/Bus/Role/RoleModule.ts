/*
 * Gathers the hero helpers behind one module, reached as m.role_m. One HeroTeam holds the heroes
 * and is handed to the other helpers, so a reply handled in HeroRequests shows in the lookups here
 * at once. The members are mostly the helpers' own functions and signals, copied as fields during
 * construction; values that change later are read through getters instead. initModule registers
 * the creation screen and two pushes, while heroes added unasked are listened for only after a
 * call of onCreateRole.
 */
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { onPush } from '#src/framework/network/onPush';
import { HeroMsg } from '#src/proto';
import { ChangeNameUIView } from './ChangeNameUIView';
import { CreateRoleUIView } from './CreateRoleUIView';
import { HeroAttributes } from './HeroAttributes';
import { HeroEquipment } from './HeroEquipment';
import { HeroRequests } from './HeroRequests';
import { HeroTeam } from './HeroTeam';
import { OtherHeroes } from './OtherHeroes';
import { RoleCreation } from './RoleCreation';
import { RoleDetailsUIView } from './RoleDetailsUIView';
import { RoleUnlockTip } from './RoleUnlockTip';

declare global {
  // Merges role_m into the global Modules interface; the key matches _name below.
  interface Modules {
    role_m: RoleModule;
  }
}

/** The player's heroes. Most members delegate to the helper classes in this folder. */
@Injectable(moduleInjector)
export class RoleModule extends Module {
  static override readonly _name = 'role_m';

  /**
   * The field order matters: initializers run from top to bottom, so the team must exist before
   * its helpers, creation before requests, and all of them before the members copied below.
   */
  private readonly team = new HeroTeam();
  private readonly equipment = new HeroEquipment(this.team);
  private readonly attributes = new HeroAttributes(this.team);
  private readonly creation = new RoleCreation(this.team);
  private readonly requests = new HeroRequests(this.team, this.creation);
  private readonly others = new OtherHeroes(this.team);

  /** Listens for the server's pushes about heroes. */
  initModule(): void {
    m.uiMgr.registUI(CreateRoleUIView);
    onPush(HeroMsg.ExpPoolProto, ({ exper_pool }) => m.YMain.set_expPool(exper_pool));
    onPush(HeroMsg.OnlyOneHeroExpProto, ({ hero_info, hero_exp }) => {
      // The hero's level may be absent from this push, while the experience is passed on either
      // way.
      if (hero_info) this.setRoleLv(hero_info.hid, hero_info.grade);
      m.main_m.updateRoleExp(hero_exp);
    });
  }

  // ── The team ──

  readonly onRoleUpGrade = this.team.onRoleUpGrade;
  /**
   * The signal is the team's own object, so listeners added here hear what the team dispatches.
   */
  readonly onRoleAdd = this.team.onRoleAdd;
  readonly roleDataChange = this.team.roleDataChange;
  /**
   * This is the live map and shows later additions, while getRolesArr builds a new array at each
   * call from the same records.
   */
  readonly getRolesMap = this.team.getRolesMap;
  readonly getRolesArr = this.team.getRolesArr;
  readonly getAllHeroids = this.team.getAllHeroids;
  readonly getAllRoleJobId = this.team.getAllRoleJobId;
  readonly getRolesNum = this.team.getRolesNum;
  readonly getLineUp = this.team.getLineUp;
  readonly getLineUpIds = this.team.getLineUpIds;
  /**
   * A position taken by an assistant yields a merged copy, so changes to that record do not reach
   * the team.
   */
  readonly getFighters = this.team.getFighters;
  readonly getRoleById = this.team.getRoleById;
  readonly getRoleByIndex = this.team.getRoleByIndex;
  readonly getRoleIdByHid = this.team.getRoleIdByHid;
  readonly getHidByRoleId = this.team.getHidByRoleId;
  readonly getMinIndexByRoleId = this.team.getMinIndexByRoleId;
  readonly ifHadRoleId = this.team.ifHadRoleId;
  readonly getRoleGrade = this.team.getRoleGrade;
  readonly check = this.team.check;
  readonly lvNum = this.team.lvNum;
  readonly lvLimit = this.team.lvLimit;
  readonly careerLimit = this.team.careerLimit;
  /**
   * Clears the team and builds new records, so data stored by setRoleData is dropped; updateRoles
   * merges instead.
   */
  readonly rolesMapInit = this.team.rolesMapInit;
  readonly setRoleLv = this.team.setRoleLv;
  readonly setCurRoleName = this.team.setCurRoleName;
  readonly setRoleRank = this.team.setRoleRank;
  readonly setRoleData = this.team.setRoleData;

  /** The highest hero level, or 0 without heroes. */
  get tallestLevel(): number {
    // A copied field would keep the 0 from construction, when the team is still empty.
    return this.team.tallestLevel;
  }

  // ── The hero that the role screens show ──

  readonly setCurShowRoleId = this.team.setCurShowRoleId;
  readonly set_Er_CurRoleId = this.team.set_Er_CurRoleId;
  readonly getCurHid = this.team.getCurHid;
  readonly getCurRoleId = this.team.getCurRoleId;
  readonly getCurRoleName = this.team.getCurRoleName;
  readonly getCurRoleNameByHid = this.team.getCurRoleNameByHid;

  // ── Equipment ──

  readonly setRoleSlotForgeLevel = this.equipment.setRoleSlotForgeLevel;
  readonly getRoleEquipByPos = this.equipment.getRoleEquipByPos;
  readonly getEquipingIdByPos = this.equipment.getEquipingIdByPos;
  readonly getRoleEquipBySlot = this.equipment.getRoleEquipBySlot;
  readonly getRoleEqSuperAttrById = this.equipment.getRoleEqSuperAttrById;
  readonly getRoleEqSuperAttrNumById = this.equipment.getRoleEqSuperAttrNumById;
  readonly getRoleEquipById = this.equipment.getRoleEquipById;
  readonly getAllRoleEquips = this.equipment.getAllRoleEquips;
  readonly getRoleIsEquip = this.equipment.getRoleIsEquip;
  /**
   * A second name for the same function as getRoleIsEquip.
   */
  readonly getHasEquipedByItemId = this.equipment.getRoleIsEquip;
  readonly getHeroIdByItemId = this.equipment.getHeroIdByItemId;
  readonly getHasPowerEquipByItemId = this.equipment.getHasPowerEquipByItemId;

  // ── Attributes ──

  readonly onReciveRoleAttrChange = this.attributes.onReciveRoleAttrChange;
  readonly setRolesAttrValues = this.attributes.setRolesAttrValues;
  readonly RolesAttrValues = this.attributes.RolesAttrValues;
  readonly getRolsAttrs = this.attributes.getRolsAttrs;
  readonly getRoleDetails = this.attributes.getRoleDetails;

  // ── Requests ──

  readonly onCreateRole = this.requests.onCreateRole;
  readonly updateRoles = this.requests.updateRoles;
  /**
   * This is the version from HeroRequests, which also requests the equipment data; the team's own
   * addRole only stores the hero and signals it.
   */
  readonly addRole = this.requests.addRole;
  readonly createRole = this.requests.createRole;
  readonly RoleUpateRank = this.requests.RoleUpateRank;
  readonly ChangeRoleName = this.requests.ChangeRoleName;
  readonly requestRoleUnlock = this.requests.requestRoleUnlock;

  // ── Creation ──

  readonly goCreateRole = this.creation.goCreateRole;
  readonly createFirstRole = this.creation.createFirstRole;
  readonly createLater = this.creation.createLater;
  /**
   * Calls back into this module: it asks m.role_m.requestRoleUnlock, whose reply sets the
   * canCreateNextRole that goCreateRole then reads.
   */
  readonly createNextRole = this.creation.createNextRole;
  readonly showCreateRole = this.creation.showCreateRole;
  readonly getIfCreate = this.creation.getIfCreate;

  get createRoleTime(): number {
    // Counted anew at each reading: with two heroes it is 3.
    return this.creation.createRoleTime;
  }

  get canCreateNextRole(): boolean {
    // Starts as false, and requestRoleUnlock sets it again on each reply.
    return this.creation.canCreateNextRole;
  }

  // ── Screens ──

  readonly showChangeName = () => m.uiMgr.showUI(ChangeNameUIView);
  readonly setRoleIdShowdetails = () => m.uiMgr.showUI(RoleDetailsUIView);
  readonly openRoleUnlockTip = () => m.uiMgr.showUI(RoleUnlockTip);

  // ── Heroes of the last inspected player ──

  readonly getOtherRoleEquipProto = this.others.getOtherRoleEquipProto;
  readonly getOtherRoleById = this.others.getOtherRoleById;
  /**
   * Looks up the id of the player's own shown hero among the inspected heroes, so it is undefined
   * unless that id is among them.
   */
  readonly getCurOtherRoleName = this.others.getCurOtherRoleName;
  readonly getOtherRoleEquipById = this.others.getOtherRoleEquipById;
  readonly getRolesOtherMap = this.others.getRolesOtherMap;
}
