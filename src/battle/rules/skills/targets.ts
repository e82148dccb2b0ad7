/*
 * Finds whom a skill aims at and whom its area affects. The first search looks up a rule by target
 * type and runs it on the selectable fighters, giving the targets a fighter walks to and attacks.
 * The second runs for a released area skill and combines target limits with a circle or a strip.
 * Both drop entities that cannot be selected before they read fighter data, since the helpers rely
 * on a Fighter component. Neither changes the lists passed in.
 */
import { CampType, EAFCompType, type Entity, type FighterComp, FighterType, port } from '#src/ecs/core';
import { CollisionUtil } from '../CollisionUtil';
import type { Point } from '../facing';
import type { SkillItem } from '../SkillItem';
import { SkillRangeType, SkillTargetType, TargetLimit } from '../skillEnums';

type Entities = readonly Entity[];
type Compare = (a: Entity, b: Entity) => number;

// Safe because `filterCanSelectEntityFunc` only lets entities with a Fighter component through.
const fighterOf = (entity: Entity): FighterComp => entity[EAFCompType.Fighter]!;
/**
 * An entity without a Transform counts as standing at the origin.
 */
const placeOf = (entity: Entity): Point => entity[EAFCompType.Transform] ?? { x: 0, y: 0 };
const enemyCampOf = (camp: number): CampType => (camp === CampType.Own ? CampType.Enemy : CampType.Own);

/**
 * Ranks by share, not by amount: 100 of 400 HP is 0.25 and counts as weaker than 90 of 100 HP,
 * which is 0.9.
 */
const hpShare = (entity: Entity): number => {
  const { now_hp = 0, hp = 1 } = fighterOf(entity).baseData;
  return now_hp / hp;
};
const byHpShare: Compare = (a, b) => hpShare(a) - hpShare(b);
const byMost =
  (name: 'attack' | 'now_hp'): Compare =>
  (a, b) =>
    (fighterOf(b).baseData[name] ?? 0) - (fighterOf(a).baseData[name] ?? 0);
/**
 * Sorts the nearest first.
 */
const byDistanceTo =
  (place: Point): Compare =>
  (a, b) =>
    CollisionUtil.getDisPow(place, placeOf(a)) - CollisionUtil.getDisPow(place, placeOf(b));

// ── Valid targets ──

export function filterCanSelectEntityFunc(entity: Entity): boolean {
  const fighter = entity[EAFCompType.Fighter];
  // An entity without a RoleState can be selected, as nothing marks it as unable to be attacked.
  return !!fighter && !fighter.isDead && !entity[EAFCompType.RoleState]?.unableBeAtk;
}

/** Returns the fighters of a camp, optionally of one class only. */
export function filterTargets(excludedId: number, entities: Entities, camp: number, clas = 0): Entity[] {
  return entities.filter((entity) => {
    const { campType, classType } = fighterOf(entity);
    return entity.id !== excludedId && campType === camp && (!clas || Number(classType) === clas);
  });
}

/**
 * Returns the first `count` fighters of a camp by `compare`. If there are no more than that, they stay in list order.
 */
export function getEntitiesBySortFunc(
  excludedId: number,
  compare: Compare,
  entities: Entities,
  camp: number,
  count: number,
  clas?: number,
): Entity[] {
  const found = filterTargets(excludedId, entities, camp, clas);
  // The filter made a new array, so sorting in place does not reorder the caller's list.
  return found.length > count ? found.sort(compare).slice(0, count) : found;
}

export function getNearEntities(place: Point, from: Entities, camp: number, count: number, clas?: number): Entity[] {
  // No id is excluded, so a caster that looks for near friends finds itself first, at distance 0.
  return getEntitiesBySortFunc(0, byDistanceTo(place), from, camp, count, clas);
}

export function getFarEntities(place: Point, from: Entities, camp: number, count: number, clas?: number): Entity[] {
  const byNearness = byDistanceTo(place);
  // Swapping the arguments reverses the order and puts the farthest first.
  return getEntitiesBySortFunc(0, (a, b) => byNearness(b, a), from, camp, count, clas);
}

export function getLowHpEntities(excludedId: number, from: Entities, camp: number, count: number): Entity[] {
  return getEntitiesBySortFunc(excludedId, byHpShare, from, camp, count);
}

export function getHighAtkNEntities(excludedId: number, from: Entities, camp: number, count: number): Entity[] {
  return getEntitiesBySortFunc(excludedId, byMost('attack'), from, camp, count);
}

// ── The targets of a skill ──

interface Search {
  caster: Entity;
  place: Point;
  own: number;
  enemy: number;
  /**
   * The first target parameter, or 1 if there is none.
   */
  count: number;
  /** The candidates. */
  from: Entities;
  /**
   * The whole parameter list. For ClassPriority it holds class numbers in order of preference, so
   * `count` has no meaning there.
   */
  params: readonly number[];
}

/** Target search for each target type. None of them draws from the seeded generator. */
const searches: Partial<Record<SkillTargetType, (search: Search) => Entity[]>> = {
  [SkillTargetType.ClassPriority]: weakestOfClasses,
  [SkillTargetType.NearNEnemy]: ({ place, from, enemy, count }) => getNearEntities(place, from, enemy, count),
  [SkillTargetType.FarNEnemy]: ({ place, from, enemy, count }) => getFarEntities(place, from, enemy, count),
  [SkillTargetType.LowHpNEnemy]: ({ caster, from, enemy, count }) => getLowHpEntities(caster.id, from, enemy, count),
  [SkillTargetType.NearNFriend]: ({ place, from, own, count }) => getNearEntities(place, from, own, count),
  [SkillTargetType.FarNFriend]: ({ place, from, own, count }) => getFarEntities(place, from, own, count),
  [SkillTargetType.LowHpNFriend]: ({ from, own, count }) => getLowHpEntities(0, from, own, count),
  // Compares with the caster's own camp, so summons of any other camp match.
  [SkillTargetType.CallMonster_Enemy]: ({ from, own }) =>
    from.filter((entity) => isSummon(entity) && fighterOf(entity).campType !== own),
  [SkillTargetType.CallMonster_Friend]: ({ from, own }) =>
    from.filter((entity) => isSummon(entity) && fighterOf(entity).campType === own),
  [SkillTargetType.CallMonster_Owner]: ({ caster, from }) =>
    from.filter((entity) => fighterOf(entity).masterEntityId === caster.id),
  [SkillTargetType.SelfCamp]: ({ from, own }) => filterTargets(0, from, own),
  [SkillTargetType.AllEnemy]: ({ caster, from, enemy }) => filterTargets(caster.id, from, enemy),
  [SkillTargetType.Self]: ({ caster }) => [caster],
  // Draws from Math.random through someOf, which leaves the seeded sequence untouched.
  [SkillTargetType.RandNEnemy]: ({ caster, from, enemy, count }) =>
    someOf(filterTargets(caster.id, from, enemy), count),
  [SkillTargetType.HighAttackFriends]: ({ from, own, count }) => getHighAtkNEntities(0, from, own, count),
  [SkillTargetType.HighAttackEmenies]: ({ from, enemy, count }) => getHighAtkNEntities(0, from, enemy, count),
  [SkillTargetType.HighHpEmenies]: ({ caster, from, enemy, count }) =>
    getEntitiesBySortFunc(caster.id, byMost('now_hp'), from, enemy, count),
  [SkillTargetType.HighHpFriends]: ({ caster, from, own, count }) =>
    getEntitiesBySortFunc(caster.id, byMost('now_hp'), from, own, count),
};

/** Returns a skill's targets, the main target first. */
export function searchSkillTargetV2(caster: Entity, skill: SkillItem, fighters: Entities): Entity[] {
  const own = fighterOf(caster).campType;
  const params = skill.target_param ?? [];
  // A missing target type is looked up as 0. A type without an entry in the table finds no
  // targets.
  const search = searches[(skill.target_type ?? 0) as SkillTargetType];
  return (
    search?.({
      caster,
      place: placeOf(caster),
      own,
      enemy: enemyCampOf(own),
      count: params[0] ?? 1,
      from: fighters.filter(filterCanSelectEntityFunc),
      params,
    }) ?? []
  );
}

/** Returns the weakest fighter of the first listed class that the enemy has. */
function weakestOfClasses({ from, own, params }: Search): Entity[] {
  const enemies = from.filter((entity) => fighterOf(entity).campType !== own);
  for (const clas of params) {
    const found = enemies.filter((entity) => Number(fighterOf(entity).classType) === clas);
    // With parameters [3, 2] and no selectable enemy of class 3, the loop goes on to class 2 and
    // returns its fighter with the lowest HP share.
    if (found.length > 0) return found.sort(byHpShare).slice(0, 1);
  }
  return [];
}

/**
 * The table above reads this constant when a search runs, long after the module has loaded.
 * weakestOfClasses is read while the table is being built, so it has to stay a hoisted function
 * declaration.
 */
const isSummon = (entity: Entity): boolean =>
  fighterOf(entity).fighterType === FighterType.CallMonster || fighterOf(entity).isSummonMonster;

/** Picks `count` distinct entities uniformly at random. */
function someOf(entities: Entity[], count: number): Entity[] {
  if (entities.length <= count) return entities;
  // Splicing shortens the array, so it works on a copy.
  const rest = [...entities];
  // Each pick leaves the array, so it cannot come up again: two picks out of five choose from 5
  // and then from 4.
  return Array.from({ length: count }, () => rest.splice(Math.floor(Math.random() * rest.length), 1)[0]!);
}

// ── The area of a skill ──

/** Returns whether a part of a skill affects a target. Without a limit it affects nobody. */
export function checkTarIsUnLimit(limit: TargetLimit | undefined, isSameCamp: boolean, isSelf: boolean): boolean {
  switch (limit) {
    case TargetLimit.All:
      return true;
    // The caster belongs to its own camp and is included here. OnlyFirend leaves it out.
    case TargetLimit.Friend:
      return isSameCamp;
    case TargetLimit.Enemy:
      return !isSameCamp;
    case TargetLimit.Self:
      return isSelf;
    case TargetLimit.OnlyFirend:
      return isSameCamp && !isSelf;
    default:
      return false;
  }
}

/** Returns the target limits of the skill's damage and heal parts. */
export function getSkillTarTypes({ hurt1_aims, hurt2_aims, hurt3_aims }: SkillItem): TargetLimit[] {
  // Missing and negative limits drop out. If none is left, the area search affects nobody.
  return [hurt1_aims, hurt2_aims, hurt3_aims].filter((limit) => limit !== undefined && limit >= 0) as TargetLimit[];
}

/** Returns the fighters in a released skill's area, nearest to its centre first. */
export function searchTarInSkillRangeV2(
  skill: SkillItem,
  caster: Entity,
  center: Entity | undefined,
  fighters: Entities,
  limits: readonly TargetLimit[],
): Entity[] {
  // Without a centre, or with a range that insideOf cannot use, there is no test and so no
  // targets. Building the test once also logs a bad range once per search, not once per fighter.
  const isInside = center && insideOf(skill, caster, center);
  if (!isInside) return [];
  const own = fighterOf(caster).campType;
  return fighters
    .filter((entity) => {
      // Has to come first, because the next line reads the Fighter component unchecked.
      if (!filterCanSelectEntityFunc(entity)) return false;
      const isSameCamp = fighterOf(entity).campType === own;
      // One matching limit is enough, so a skill that damages enemies and heals friends gathers
      // both.
      return limits.some((limit) => checkTarIsUnLimit(limit, isSameCamp, entity === caster)) && isInside(entity);
    })
    .sort(byDistanceTo(placeOf(center)))
    .slice(0, skill.target_num);
}

function insideOf(skill: SkillItem, caster: Entity, center: Entity): ((entity: Entity) => boolean) | undefined {
  // A circle reads the first value as its radius, a strip reads the two as length and width.
  const [first, width] = skill.range_params ?? [];
  const radiusOf = (entity: Entity) => entity[EAFCompType.Motion]?.collisionRadius ?? 0;
  if (skill.hurt_range_type === SkillRangeType.Circle) {
    if (!isNumber(first)) {
      port.log.e(`技能范围半径为空:${skill.id},${skill.name}`);
      return undefined;
    }
    const place = placeOf(center);
    // Compares squares. With a radius of 2 and a collision radius of 0.5 the bound is 6.25, so a
    // distance of 2.4 (5.76) is inside and 2.6 (6.76) is not.
    return (entity) => CollisionUtil.getDisPow(place, placeOf(entity)) <= (first + radiusOf(entity)) ** 2;
  }
  if (skill.hurt_range_type === SkillRangeType.Rect) {
    if (!isNumber(first) || !isNumber(width)) {
      port.log.e(`技能范围长宽为空:${skill.id},${skill.name}`);
      return undefined;
    }
    const rotation = caster[EAFCompType.Transform]?.rotation ?? 0;
    // The strip starts at the caster and follows its rotation. The centre entity does not shape it
    // and serves just for sorting the result.
    const strip = { start: placeOf(caster), rotation, length: first, width };
    return (entity) => {
      const { x, y } = placeOf(entity);
      return CollisionUtil.checkRectCircleCollision(strip, { x, y, radius: radiusOf(entity) });
    };
  }
  return undefined;
}

/**
 * Rejects undefined and NaN but accepts 0.
 */
const isNumber = (value: number | undefined): value is number => Number.isFinite(value);
