import { set } from '#engine';
import type { PlayerLook } from '#src/battle/rules/FighterConfig';
import type { Id } from '#src/proto/int64';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';
import type { FighterComp } from './FighterComp';
import { FighterUIType, type HurtEffectType } from './fighterEnums';
import { port } from './port';

export enum ROLE_TYPE {
  NONE,
  /** The leader, other players and the leader's own fighter. */
  PLAYER,
  HERO,
  MONSTER,
  NPC,
}

/** A hero's appearance. A `needUpdate…` flag requests a rebuild of that part and is cleared afterwards. */
export interface HeroInfo {
  heroId?: Id;
  clasId?: number;
  clasName?: string;
  nickName?: string;
  lvl?: number;
  rank?: number;
  geneUnlockId?: Id | string;
  needUpdateGeneUnlockEfShow?: boolean;
  geneUnlockEfKeys?: string[];
  wingId?: string;
  needUpdateWingModelShow?: boolean;
  wingModelCacheKey?: string;
  footId?: number;
  needUpdateFootEfShow?: boolean;
}

/**
 * The data that an entity's HUD and model show. Heroes and monsters use the inherited fields; players have a
 * `heroInfo`.
 */
export interface RoleInfo extends HeroInfo {
  title?: string;
  /** A player's guild, or an NPC's role. */
  orgName?: string;

  uid?: Id;
  inSafeArea?: boolean;
  heroInfo?: HeroInfo;
  mountId?: Id;
  needUpdateMount?: boolean;
  petId?: Id;
  canShowPet?: boolean;
  needUpdatePet?: boolean;

  isNPC?: boolean;
  npcId?: number;
  dialog?: string[];
  /** Seconds between two lines. */
  dialog_interval?: number;
  /** Makes the NPC speak. It is set once the NPC has a HUD. */
  showDialog?: () => void;

  /** State of a map boss: 1 alive, 2 defeated. `countdownTime` is the seconds until it respawns. */
  state?: number;
  countdownTime?: number;
  copy_id?: number;
  now_hp?: number;
  maxHp?: number;
}

/** A change of HP to show. Damage is negative. */
export interface HurtInfo {
  hurt: number;
  hurtShield?: number;
  hurtEffectType?: keyof typeof HurtEffectType;
  /** Milliseconds until it shows. */
  delayTime?: number;
  /** Id of the fighter who has dealt or healed it. */
  attackerId?: number;
}

export interface HudValues {
  now_ui_hp: number;
  maxHp: number;
  nowMp: number;
  maxMp: number;
}

/** The displayed values of a fighter's bars. They lag behind the real values by the queued hits. */
export interface FighterUIInfo extends HudValues {
  campType: number;
  hurtQueue: HurtInfo[];
  nowHurtInfos: HurtInfo[];
  showType: FighterUIType;
  needInit: boolean;
  needUpdate: boolean;
}

/** The component with the data that an entity's HUD and model show. */
export class RoleInfoComp extends BaseComp {
  /** Set when names and titles must be redrawn. */
  needUpdate = true;
  /** 1 normal, 2 elite, 3 boss, 4 NPC. Undefined for non-monsters. */
  readonly monsterType?: number;
  readonly clasId?: number;

  constructor(
    public roleType: ROLE_TYPE,
    public info: RoleInfo,
    public fighterUIInfo?: FighterUIInfo,
  ) {
    super(EAFCompType.RoleInfoComp);
    if (info.heroId !== undefined) this.monsterType = port.getMonsterType(info.heroId);
    if (roleType === ROLE_TYPE.PLAYER) this.clasId = info.heroInfo?.clasId;
    if (roleType === ROLE_TYPE.HERO || roleType === ROLE_TYPE.MONSTER) this.clasId = info.clasId;
  }

  initFighterUIInfo(fighter: FighterComp, showType = FighterUIType.NORMAL, campType = fighter.campType): void {
    const { now_hp = 0, hp = 0, now_power = 0, power = 0 } = fighter.baseData;
    this.fighterUIInfo = {
      now_ui_hp: now_hp,
      maxHp: hp,
      nowMp: now_power,
      maxMp: power,
      campType,
      hurtQueue: [],
      nowHurtInfos: [],
      showType,
      needInit: true,
      needUpdate: true,
    };
  }

  static initEntityFighterUIInfo(entity: Entity, showType?: FighterUIType, campType?: number): void {
    const fighter = entity[EAFCompType.Fighter];
    if (fighter) entity[EAFCompType.RoleInfoComp]?.initFighterUIInfo(fighter, showType, campType);
  }

  static setFighterUIInfo(entity: Entity, fighterUIInfo: FighterUIInfo): void {
    const comp = entity[EAFCompType.RoleInfoComp];
    if (comp) comp.fighterUIInfo = fighterUIInfo;
  }

  static updateUIInfo(entity: Entity): void {
    const shown = uiInfoOf(entity);
    if (shown) shown.needUpdate = true;
  }

  static getHeroInfo(entity: Entity): HeroInfo | undefined {
    const comp = entity[EAFCompType.RoleInfoComp];
    if (comp?.roleType === ROLE_TYPE.PLAYER) return comp.info.heroInfo;
    return comp?.roleType === ROLE_TYPE.HERO ? comp.info : undefined;
  }

  static updateHp(entity: Entity, hp: number, maxHp: number): void {
    const shown = uiInfoOf(entity);
    if (!shown || !Number.isFinite(hp) || !Number.isFinite(maxHp)) return;
    shown.now_ui_hp = hp;
    shown.maxHp = maxHp;
  }

  static updateMp(entity: Entity, power: number): void {
    const shown = uiInfoOf(entity);
    if (!shown || !Number.isFinite(power)) return;
    shown.nowMp = power;
    shown.needUpdate = true;
  }

  static getNowUIHp(entity: Entity): number | undefined {
    return uiInfoOf(entity)?.now_ui_hp;
  }

  static setFighterUIShowType(entity: Entity, showType: FighterUIType): void {
    const shown = uiInfoOf(entity);
    if (!shown) return;
    shown.showType = showType;
    shown.needUpdate = true;
  }

  static showEntityHud(entity: Entity): void {
    const shown = uiInfoOf(entity);
    const view = entity[EAFCompType.RoleHUDComp]?.uiCtrl;
    if (!shown || !view) return;
    if (shown.showType === FighterUIType.UN_SHOW || shown.showType === FighterUIType.ON_HURT_SHOW) view.hideHud();
    else view.showHud();
  }

  /** Queues hits for display. If `hits` is a list, it is emptied. */
  static setHurtInfos(entity: Entity, _source: number | string | undefined, hits?: HurtInfo | HurtInfo[]): void {
    const shown = uiInfoOf(entity);
    if (!shown || !hits || entity.lock) return;
    const arrived = Array.isArray(hits) ? hits.splice(0) : [hits];
    shown.hurtQueue.push(...arrived.filter((hit) => hit.hurt || hit.hurtEffectType));
  }

  /** Sets the bar to the fighter's HP as it was before the queued hits. */
  static setUIHp(entity: Entity, hp: number, maxHp: number): void {
    const shown = uiInfoOf(entity);
    if (!shown) return;
    shown.now_ui_hp = shown.hurtQueue.reduce((rest, { hurt }) => rest - hurt, hp);
    shown.maxHp = maxHp;
    shown.needUpdate = true;
  }

  static resetFighterUIInfo(entity: Entity, values: HudValues, showType?: FighterUIType): void {
    const shown = uiInfoOf(entity);
    if (!shown) return;
    const { now_ui_hp, maxHp, nowMp, maxMp } = values;
    set(shown, { now_ui_hp, maxHp, nowMp, maxMp, needUpdate: true });
    shown.hurtQueue.length = 0;
    shown.nowHurtInfos.length = 0;
    if (showType !== undefined) {
      shown.showType = showType;
      shown.needInit = true;
    }
    RoleInfoComp.showEntityHud(entity);
  }

  /** Updates names and appearance from a new config. */
  static updateShowInfo(entity: Entity, config: PlayerLook): void {
    const comp = entity[EAFCompType.RoleInfoComp];
    const hero = RoleInfoComp.getHeroInfo(entity);
    if (!comp || !hero) return;
    const { heroName: nickName, lvl, rank, title, orgName } = config;
    set(comp.info, { nickName, lvl, rank });
    if (comp.roleType === ROLE_TYPE.PLAYER) set(comp.info, { title, orgName });

    if (config.geneUnlockId !== undefined && config.geneUnlockId !== hero.geneUnlockId) {
      hero.geneUnlockId = config.geneUnlockId;
      hero.needUpdateGeneUnlockEfShow = true;
    }
    if (config.wingId !== undefined && config.wingId !== hero.wingId) {
      hero.wingId = config.wingId;
      hero.needUpdateWingModelShow = true;
    }
    if (config.footId !== hero.footId) {
      hero.footId = config.footId;
      hero.needUpdateFootEfShow = true;
    }
    comp.needUpdate = true;
  }

  /** Requests the model's attachments again, because hiding removed them. */
  static refreshLooks(entity: Entity): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    const hero = RoleInfoComp.getHeroInfo(entity);
    if (!info || !hero) return;
    hero.needUpdateGeneUnlockEfShow = true;
    hero.needUpdateWingModelShow = true;
    hero.needUpdateFootEfShow = true;
    if (info.mountId) info.needUpdateMount = true;
    if (info.petId) info.needUpdatePet = true;
  }

  static updateRide(entity: Entity, mountId: Id | undefined): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    if (!info || info.mountId === mountId) return;
    info.mountId = mountId;
    info.needUpdateMount = true;
  }

  static updatePet(entity: Entity, petId: Id | undefined, canShowPet = true): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    if (!info || (info.petId === petId && info.canShowPet === canShowPet)) return;
    info.petId = petId;
    info.canShowPet = canShowPet;
    info.needUpdatePet = true;
  }
}

function uiInfoOf(entity: Entity): FighterUIInfo | undefined {
  return entity[EAFCompType.RoleInfoComp]?.fighterUIInfo;
}
