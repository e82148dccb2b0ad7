/*
 * Turns the state of a role and its hero into requests for the model and whatever is attached to
 * it. Flags named `needUpdate` mark what has changed: a flagged update returns at once unless its
 * flag is set, clears it, and then replaces the old request with one from the config tables.
 * Effects and extra models are kept under keys, which the hero data holds for gene effects and the
 * wing so that the next update can remove them. A mount change also triggers the footprint update,
 * since footprints depend on riding.
 */
import type { PlayerLook } from '#src/battle/rules/FighterConfig';
import type { BoundEffect } from '#src/config/rows/genes';
import {
  attach,
  type BindEffect,
  bindEffectsOf,
  detach,
  detachAll,
  EAFCompType,
  type ECSWorld,
  type Entity,
  type ExtModel,
  extModelsOf,
  type FootShow,
  getBaseComp,
  type HeroInfo,
  ModelShow,
  type MountShow,
  type PetShow,
  RoleStateComp,
} from './core';

/**
 * An entity's model and its attachments: effects, wing, mount, pet and footprint. These methods do not touch the model.
 * They leave requests on the entity's components, which the render system carries out.
 */
export class ModelShowComp extends ModelShow {
  /**
   * The returned key identifies this one attachment, so two equal effects get two keys and can be
   * removed separately.
   */
  static addBindEfShow(world: ECSWorld, entity: Entity, effect: BindEffect): string {
    return attach(world, entity, bindEffectsOf, effect, effect.efName);
  }

  static removeBindEfShow(entity: Entity, keys: readonly string[]): void {
    detach(entity, bindEffectsOf, keys);
  }

  /**
   * With `keep`, effects already on the model are taken off but queued again under their old keys,
   * ready for a new model.
   */
  static removeAllBindEfShow(entity: Entity, keep = false): void {
    detachAll(entity, bindEffectsOf, keep);
  }

  static addExtModelShow(world: ECSWorld, entity: Entity, model: ExtModel): string {
    return attach(world, entity, extModelsOf, model, model.modelUrl);
  }

  static removeExtModelShow(entity: Entity, keys: readonly string[]): void {
    detach(entity, extModelsOf, keys);
  }

  static removeAllExtModelShow(entity: Entity, keep = false): void {
    detachAll(entity, extModelsOf, keep);
  }

  static updatePetShowComp(world: ECSWorld, entity: Entity): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    // `needUpdatePet` is left set when pets may not be shown, so the pet is handled once that is
    // allowed.
    if (!info?.canShowPet || !info.heroInfo || !info.needUpdatePet) return;
    info.needUpdatePet = false;
    const pet = entity[EAFCompType.PetShowComp] ?? addPetShow(world, entity);
    // Asks to drop a pet that follows now, even when another one is about to take its place.
    if (pet.isFollowed || !info.petId) pet.needUnFollow = true;
    pet.needFollow = false;
    // Some pets have no model.
    const modelId = info.petId && m.st.getEquipItem(info.petId)?.mode;
    const model = modelId ? m.st.getModelData(modelId) : undefined;
    if (!model) return;
    pet.petModelRes = m.st.getModelRes(model.id)!;
    pet.followOffset = model.xyz;
    pet.needFollow = true;
  }

  static updateMountShowComp(world: ECSWorld, entity: Entity): void {
    const info = entity[EAFCompType.RoleInfoComp]?.info;
    if (!info?.heroInfo || !info.needUpdateMount) return;
    info.needUpdateMount = false;
    const mount = entity[EAFCompType.MountShowComp] ?? addMountShow(world, entity);
    // A change of mount can leave both requests, unride for the old one and ride for the new.
    if (mount.isRided || !info.mountId) mount.needUnRide = true;
    mount.needRide = false;
    const row = info.mountId ? m.st.getRideItem(info.mountId) : undefined;
    const modelRes = row && m.st.getModelRes(row.ride_mode_id);
    if (modelRes) {
      mount.mountModelRes = modelRes;
      [mount.rideMountIdleAnim, mount.rideMountRunAnim] = row.ride ?? ['rideidle', 'riderun'];
      mount.needRide = true;
    }
    // Has to come after the ride flags are set, because `updateFootEfShow` reads them to tell
    // whether the entity is riding.
    info.heroInfo.needUpdateFootEfShow = true;
    ModelShowComp.updateFootEfShow(world, entity, info.heroInfo);
  }

  static updateGeneUnlockEfShow(world: ECSWorld, entity: Entity, hero: HeroInfo | undefined): void {
    if (!hero?.needUpdateGeneUnlockEfShow) return;
    hero.needUpdateGeneUnlockEfShow = false;
    // The old effects go first, because the key list is overwritten below and without their keys
    // they could not be removed singly.
    ModelShowComp.removeBindEfShow(entity, hero.geneUnlockEfKeys ?? []);
    const effects = hero.geneUnlockId ? ModelShowComp.getGeneUnlockEfCfgs(hero.geneUnlockId) : [];
    hero.geneUnlockEfKeys = effects.map((effect) => ModelShowComp.addBindEfShow(world, entity, effect));
  }

  static updateWingModelShow(world: ECSWorld, entity: Entity, hero: HeroInfo | undefined): void {
    if (!hero?.needUpdateWingModelShow) return;
    hero.needUpdateWingModelShow = false;
    if (hero.wingModelCacheKey) ModelShowComp.removeExtModelShow(entity, [hero.wingModelCacheKey]);
    const wing = hero.wingId ? ModelShowComp.getEquipExtModelCfg(hero.wingId) : undefined;
    hero.wingModelCacheKey = wing && ModelShowComp.addExtModelShow(world, entity, wing);
  }

  /** Riders leave no footprints. */
  static updateFootEfShow(world: ECSWorld, entity: Entity, hero: HeroInfo | undefined): void {
    if (!hero?.needUpdateFootEfShow) return;
    hero.needUpdateFootEfShow = false;
    const mount = entity[EAFCompType.MountShowComp];
    // A requested mount counts as riding before it is there, and a mount about to be left no
    // longer counts. During a change from one mount to another `needRide` keeps the result true.
    const isRiding = !!mount && (mount.needRide || (mount.isRided && !mount.needUnRide));
    const effect = hero.footId && !isRiding ? footEffectOf(hero.footId) : undefined;
    const foot = entity[EAFCompType.FootShowComp];
    if (!effect) {
      if (foot) world.removeComp(entity, EAFCompType.FootShowComp);
      return;
    }
    const modelRes = m.yd3Mgr.getEffectUrl(effect);
    if (foot) {
      foot.modelRes = modelRes;
    } else {
      const fresh: FootShow = { ...getBaseComp(EAFCompType.FootShowComp), modelRes };
      world.addComp(entity, fresh);
    }
  }

  /** Returns the effects of a gene row. `id` is the row's id or a hero's id. */
  static getGeneUnlockEfCfgs(id: HeroInfo['geneUnlockId'], withUnlockEffects = false): BindEffect[] {
    const own = geneRow(id);
    // An id without a row of its own is taken for a hero's id and translated to a row id.
    const row = own ?? geneRow(m.gene_m.getGeneInjectionEffectID(id!));
    if (!row) {
      ELog.w(`解锁id数据不存在${id}`);
      return [];
    }
    // A copy, so that adding the unlock effect doesn't change the config row.
    const effects = [...(row.special_ef ?? [])];
    if (own && withUnlockEffects && row.unlock_ef) effects.push(row.unlock_ef);
    return effects.map(toBindEffect).filter((effect) => effect !== undefined);
  }

  static getEquipExtModelCfg(id: HeroInfo['wingId']): ExtModel | undefined {
    const equip = m.st.getEquipItem(id);
    if (!equip) {
      ELog.w(`【获取装备模型挂件显示】装备数据为空:${id}`);
      return undefined;
    }
    const model = m.st.getModelData(equip.mode);
    if (!model) return undefined;
    const { bindNodeType, bindeNodeName: nodeName = '', xyz } = model;
    return { modelUrl: m.st.getModelRes(model.id)!, isBNode: bindNodeType ? 1 : 0, nodeName, xyz };
  }

  disable(): void {
    const world = m.ecsCtrl.world;
    const entity = world?.getEntityById(this.entityId);
    // Hides the whole entity, not just this component.
    if (entity) RoleStateComp.unableShowEntity(world!, [entity]);
  }

  /** Uses the model of the hero's fashion, or otherwise that of its class. */
  static updateModel(entity: Entity, { fashionId, fashionColor, clasId }: PlayerLook): void {
    const comp = entity[EAFCompType.ModelShowComp];
    const modelId = m.st.getFashionModelId(fashionId, fashionColor, clasId) ?? m.st.GetHeroData(clasId)?.model_id;
    // An unchanged model is skipped while the entity has a node; without a node the same model is
    // requested again.
    if (!comp || modelId === undefined || (comp.modelId === modelId && entity.node)) return;
    comp.modelId = modelId;
    comp.modelRes = m.st.getModelRes(modelId);
    comp.modelUpdate = true;
    m.ecsCtrl.world.enableComp(entity, EAFCompType.ModelShowComp);
  }
}

/**
 * All request flags start false, so the new component asks for nothing until the caller sets them.
 */
function addPetShow(world: ECSWorld, entity: Entity): PetShow {
  const pet: PetShow = {
    ...getBaseComp(EAFCompType.PetShowComp),
    needFollow: false,
    needUnFollow: false,
    isFollowed: false,
    petModelRes: '',
  };
  world.addComp(entity, pet);
  return pet;
}

function addMountShow(world: ECSWorld, entity: Entity): MountShow {
  const mount: MountShow = {
    ...getBaseComp(EAFCompType.MountShowComp),
    needRide: false,
    needUnRide: false,
    isRided: false,
    mountModelRes: '',
    rideMountIdleAnim: '',
    rideMountRunAnim: '',
  };
  world.addComp(entity, mount);
  return mount;
}

function footEffectOf(footId: number): string | undefined {
  const row = m.st.table.cfg_footEffect.row(footId);
  if (!row) ELog.w(`足迹id配置不存在${footId}`);
  // Takes the name from the first entry: `[[0, 'fx_step']]` gives `fx_step`. An unknown id gives
  // undefined, which makes `updateFootEfShow` remove the footprint.
  return row?.effect[0]?.[1];
}

const geneRow = (id: HeroInfo['geneUnlockId']) => m.st.table.cfg_geneinjection.row(id);

function toBindEffect([isBNode, nodeName, efName]: BoundEffect): BindEffect | undefined {
  // An incomplete entry is logged and then dropped by the caller's filter, so the remaining
  // effects are still shown.
  if (nodeName && efName) return { nodeName, efName, isBNode: Number(isBNode) };
  ELog.e(`绑点特效节点名或者特效名为空: nodeName:${nodeName},efName:${efName}`);
  return undefined;
}
