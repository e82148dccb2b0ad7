/*
 * Stores entities, their components and the systems, and maintains lists of entities by their
 * enabled components. Adding, removing, enabling or disabling a component updates the entity's
 * `type` strings, then rechecks the kinds registered under that component and reports entries and
 * exits through signals. The signals are static, so all worlds share their listeners. initWorld
 * must come before startUpdate and stop, because both use the processer, which in turn calls back
 * into the world for ticks and frames.
 */
import { Signal } from '#engine';
import type { Point } from '#src/battle/rules/facing';
import { type Comp, type CompType, type EAFCompType, NODE } from './Component';
import { DefaultProcesser } from './DefaultProcesser';
import type { Entity, EntityComps } from './Entity';
import { EntityKindUtil } from './EntityKindUtil';
import type { Processer } from './Processer';
import { port } from './port';
import type { System, SystemClass } from './System';

/** Stand points of one camp. */
export interface CampPositions {
  front: Point[];
}

/**
 * The world of all entities on the 3D maps. It stores the entities and keeps a live list of the matches for each
 * queried kind. A `Processer` drives it and triggers the tick and frame signals.
 */
export class ECSWorld {
  static readonly onEntityAdded = new Signal<[entity: Entity]>();
  /**
   * The payload is a single tuple, so listeners take one argument and destructure it. The same
   * holds for the two kind signals.
   */
  static readonly onEntityDestroy = new Signal<[[entity: Entity, type: string[]]]>();
  static readonly onEntityAddToKind = new Signal<[[entity: Entity, key: string]]>();
  static readonly onEntityRemoveFromKind = new Signal<[[entity: Entity, key: string]]>();
  /** Fired on every tick with its duration in seconds. */
  static readonly onTickUpdate = new Signal<[seconds: number]>();
  /** Fired on every frame with the seconds since the last one. */
  static readonly onFrameUpdate = new Signal<[seconds: number]>();

  /** The running world. */
  static current: ECSWorld;

  readonly entities = new Map<number, Entity>();
  readonly kinds = new Map<string, Entity[]>();
  /** Component type → keys of the kinds that depend on it. */
  readonly compKindMap = new Map<CompType, string[]>();
  readonly systemMap = new Map<string, System<never>>();
  positionMap?: Partial<Record<number, CampPositions>>;

  /**
   * The last id given out. It is incremented before use, so 0 never denotes an entity, and
   * FighterComp can use 0 for "no summoner".
   */
  private onlyId = 0;
  private isStarted = false;
  private _processer!: Processer;

  initWorld(processer: Processer = new DefaultProcesser()): void {
    ECSWorld.current = this;
    this._processer = processer;
    processer.init(this);
  }

  get processer(): Processer {
    return this._processer;
  }

  getEntityId(): number {
    return ++this.onlyId;
  }

  createEmptyEntity(): Entity {
    return { id: this.getEntityId(), type: [] };
  }

  /**
   * Attaches the components before storing the entity, so its onEntityAddToKind events precede
   * onEntityAdded, and getEntityById does not find it yet in those listeners. Missing components
   * are logged and skipped. An empty list returns undefined but has already used up an id.
   */
  addEntityToWorld(comps: readonly (Comp | null | undefined)[] | undefined): Entity | undefined {
    const entity = this.createEmptyEntity();
    if (!comps?.length) {
      port.log.w('组件数组为空或者个数为0');
      return undefined;
    }
    for (const comp of comps) {
      if (!comp) port.log.w('comp is null');
      else if (comp.type === undefined) port.log.e('comp type is null');
      else this.addComp(entity, comp);
    }
    this.entities.set(entity.id, entity);
    ECSWorld.onEntityAdded.dispatch(entity);
    return entity;
  }

  getEntityById(id: number): Entity | undefined {
    return this.entities.get(id);
  }

  getAllEntities(): ReadonlyMap<number, Entity> {
    return this.entities;
  }

  getEntityCount(): number {
    return this.entities.size;
  }

  /**
   * Refuses a second component of the same type, even if the present one is disabled, because
   * compOf ignores the enabled flag.
   */
  addComp(entity: Entity | undefined, comp: Comp | undefined): boolean {
    if (!entity) {
      port.log.i('entity ：is null ');
      return false;
    }
    if (!comp || compOf(entity, comp.type)) {
      port.log.w('entity:%o  comp:%o', entity, comp);
      return false;
    }
    // Matching reads `type`, so the id must be there before joinKinds runs. The component is also
    // stored and linked by then, so listeners can use it.
    entity.type.push(`${comp.type}`);
    setComp(entity, comp.type, comp);
    comp.entityId = entity.id;
    this.joinKinds(entity, comp.type);
    return true;
  }

  /**
   * Returns false only without an entity; a component that is already absent counts as removed.
   */
  removeComp(entity: Entity | undefined, type: CompType): boolean {
    if (!entity) {
      port.log.i('entity is null ');
      return false;
    }
    if (!compOf(entity, type)) {
      port.log.w('comp:%o not in this entity :%o', type, entity);
      return true;
    }
    // The component is cleared last, so listeners of onEntityRemoveFromKind can still read it from
    // the entity.
    this.leaveKinds(entity, type);
    setComp(entity, type, undefined);
    return true;
  }

  /** A disabled component stays on the entity, but kind queries ignore it. */
  disableComp(entity: Entity | undefined, type: CompType): boolean {
    if (!entity) {
      port.log.i('entity is null ');
      return false;
    }
    const comp = compOf(entity, type);
    if (!comp) {
      port.log.w('comp is not in entity');
      return false;
    }
    // The flag changes before the kinds do, so getComp already returns null for this component in
    // the listeners.
    comp.enabled = false;
    this.leaveKinds(entity, type);
    return true;
  }

  enableComp(entity: Entity | undefined, type: CompType): boolean {
    if (!entity) {
      port.log.i('entity is null');
      return false;
    }
    const comp = compOf(entity, type);
    if (!comp || comp.enabled) return false;
    comp.enabled = true;
    EntityKindUtil.addEleToArr(entity.type, `${type}`);
    this.joinKinds(entity, type);
    return true;
  }

  /** Returns the component, or null if it is missing or disabled. */
  getComp<Type extends keyof EntityComps>(entity: Entity | undefined, type: Type): NonNullable<Entity[Type]> | null {
    if (!entity) {
      port.log.i('entity is null ');
      return null;
    }
    return getComp(entity, type) ?? null;
  }

  isEnableComp(entity: Entity | undefined, type: CompType): boolean {
    return !!entity && !!compOf(entity, type)?.enabled;
  }

  /**
   * Takes the entity out of the kind lists directly instead of removing its components, so `type`
   * is still complete when onEntityDestroy passes it on. Listeners can read all components,
   * including the node, which is released only afterwards.
   */
  destroyEntity(entity: Entity | undefined): void {
    if (!entity) {
      port.log.e('entity is null ');
      return;
    }
    this.entities.delete(entity.id);
    for (const [key, list] of this.kinds) {
      if (EntityKindUtil.removeEleFromArr(list, entity)) ECSWorld.onEntityRemoveFromKind.dispatch([entity, key]);
    }
    ECSWorld.onEntityDestroy.dispatch([entity, entity.type]);
    entity[NODE] = undefined;
  }

  /** Returns the live list that the world keeps up to date, so a system needs to fetch it only once. */
  getKindByType(key: string): Entity[] {
    let list = this.kinds.get(key);
    if (!list) {
      list = [];
      this.kinds.set(key, list);
      const { all, any } = EntityKindUtil.parse(key);
      // A type may stand in both lists, as 5 does in "15,5;5,8,6;". The set registers the key once
      // each for 15, 5, 8 and 6, so a change to 5 checks this kind once.
      for (const text of new Set([...all, ...any])) this.getKindKeysWithCompType(toCompType(text)).push(key);
    }
    // This scan runs on every call, not just the first. Entities already listed are skipped, and
    // those added here fire no onEntityAddToKind.
    for (const entity of this.entities.values()) {
      if (EntityKindUtil.matchTypeV3(entity.type, key)) EntityKindUtil.addEleToArr(list, entity);
    }
    return list;
  }

  /**
   * Stores a new list before returning it, because getKindByType registers a kind by pushing its
   * key to the returned array.
   */
  getKindKeysWithCompType(type: CompType): string[] {
    let keys = this.compKindMap.get(type);
    if (!keys) {
      keys = [];
      this.compKindMap.set(type, keys);
    }
    return keys;
  }

  /**
   * Calls onRegister before the system is stored, so getSys cannot find it yet, and then enables
   * it. A system added after startWorld has run gets no onStart.
   */
  addSys<Args extends unknown[], Instance extends System<Args>>(
    sysClass: SystemClass<Args, Instance>,
    ...args: Args
  ): Instance {
    const system = new sysClass(this);
    system.onRegister?.(...args);
    this.systemMap.set(sysClass._name, system);
    this.enableSys(sysClass);
    return system;
  }

  enableSys(sysClass: { readonly _name: string } | undefined): void {
    const system = this.systemOf(sysClass);
    if (!system) return;
    system.enable = true;
    system.onEnable?.();
  }

  /**
   * Clears the flag after the hook, whereas enableSys sets it before, so `enable` is true inside
   * both onEnable and onDisable.
   */
  disableSys(sysClass: { readonly _name: string } | undefined): void {
    const system = this.systemOf(sysClass);
    if (!system) return;
    system.onDisable?.();
    system.enable = false;
  }

  getSys(name: string): System<never> | undefined {
    return this.systemMap.get(name);
  }

  /**
   * The entry is deleted after onDes, so the system can still be looked up during its own
   * clean-up. Returns whether a system of that name was present; onDisable is not called.
   */
  destroySys(name: string | undefined): boolean {
    if (!name) {
      port.log.w('system is null');
      return false;
    }
    const system = this.systemMap.get(name);
    system?.onDes?.();
    return this.systemMap.delete(name);
  }

  destroyAllSys(): void {
    // Copying the names keeps systems that an onDes hook might add out of this loop.
    for (const name of [...this.systemMap.keys()]) this.destroySys(name);
  }

  startWorld(): void {
    if (this.isStarted) return;
    this.isStarted = true;
    for (const system of this.systemMap.values()) system.onStart?.();
  }

  startUpdate(): void {
    this.processer.onStart();
  }

  /** Runs one fixed step of the world. */
  tick(seconds: number): void {
    ECSWorld.onTickUpdate.dispatch(seconds);
  }

  /** Runs once per displayed frame, after that frame's ticks. */
  frame(seconds: number): void {
    ECSWorld.onFrameUpdate.dispatch(seconds);
  }

  /** Destroys all entities and systems and removes the entity listeners. Tick and frame listeners stay. */
  stop(): void {
    // Entities go first, while the systems and listeners still exist and can react to each
    // removal. The copy fixes the set of entities to destroy before any listener runs.
    for (const entity of [...this.entities.values()]) this.destroyEntity(entity);
    this.entities.clear();
    this.processer.onStop();
    this.destroyAllSys();
    ECSWorld.onEntityDestroy.removeAll();
    ECSWorld.onEntityAdded.removeAll();
    ECSWorld.onEntityAddToKind.removeAll();
    ECSWorld.onEntityRemoveFromKind.removeAll();
  }

  /**
   * Logs a missing class, but returns undefined silently for a class that has no registered
   * system.
   */
  private systemOf(sysClass: { readonly _name: string } | undefined): System<never> | undefined {
    if (!sysClass) port.log.w('sysClass is null');
    return sysClass && this.systemMap.get(sysClass._name);
  }

  /**
   * Expects `type` to contain the new id already. An entity can match before the change: with 15
   * and 5 it is in "15,5;5,8,6;", so adding 8 leaves the list alone and fires no event.
   */
  private joinKinds(entity: Entity, type: CompType): void {
    for (const key of this.getKindKeysWithCompType(type)) {
      if (!EntityKindUtil.matchTypeV3(entity.type, key)) continue;
      if (EntityKindUtil.addEleToArr(this.kinds.get(key), entity)) ECSWorld.onEntityAddToKind.dispatch([entity, key]);
    }
  }

  /**
   * Removes the id first and then tests what is left. In the kind ";5,6;" an entity with 5 and 6
   * stays when it loses 6, and leaves when it loses 5 as well.
   */
  private leaveKinds(entity: Entity, type: CompType): void {
    EntityKindUtil.removeEleFromArr(entity.type, `${type}`);
    if (entity.type.length === 0) port.log.i('entityOrType is null');
    for (const key of this.getKindKeysWithCompType(type)) {
      if (EntityKindUtil.matchTypeV3(entity.type, key)) continue;
      if (EntityKindUtil.removeEleFromArr(this.kinds.get(key), entity)) {
        ECSWorld.onEntityRemoveFromKind.dispatch([entity, key]);
      }
    }
  }
}

/** Returns the component, or undefined if it is missing or disabled. */
export function getComp<Type extends keyof EntityComps>(entity: Entity, type: Type): Entity[Type] {
  return entity[type]?.enabled ? entity[type] : undefined;
}

/**
 * Views an entity as a plain record, because `Entity` gives each id its own component type and a
 * type known only at run time cannot be assigned there.
 */
type CompFields = Partial<Record<CompType, Comp>>;

function compOf(entity: Entity, type: CompType): Comp | undefined {
  return (entity as CompFields)[type];
}

function setComp(entity: Entity, type: CompType, comp: Comp | undefined): void {
  (entity as CompFields)[type] = comp;
}

/**
 * Kind keys hold ids as text, while compKindMap uses the numeric ids. A Map treats "5" and 5 as
 * different keys, so the text has to be converted before the lookup.
 */
function toCompType(text: string): CompType {
  return text === NODE ? NODE : (Number(text) as EAFCompType);
}
