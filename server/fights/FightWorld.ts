/*
 * Turns the heroes, monsters and summons of the protocol into entities of one fight. addFighter
 * and addSummon each translate their message into a Figure, and add builds the fighter, its HUD
 * info and the remaining components from that. Battle calls these methods while it computes a
 * fight, and a replay can call them with the same messages to get matching units.
 */
import { attList2AttObj, getHeroFighterDataV3 } from '#src/battle/rules/attributes';
import { getReportedCallerConfig } from '#src/battle/rules/callers';
import type { FighterData, SkillEntry, SuppressData } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import { rowOf } from '#src/battle/rules/fightTables';
import { getMonsterDataNoFighterData } from '#src/battle/rules/monsterData';
import {
  AnimComp,
  type Comp,
  EAFCompType,
  ECSWorld,
  type Entity,
  FighterComp,
  FighterType,
  getBaseComp,
  getMotionComp,
  MotionCtrlComp,
  NODE,
  ROLE_STATE,
  ROLE_TYPE,
  RoleInfoComp,
  RoleStateComp,
  TransformComp,
} from '#src/ecs/core';
import type { Pt_pet, Pt_WarHeroAtt } from '#src/proto';

const NEVER_REVIVES = -1;

interface Figure {
  type: FighterType;
  camp: number;
  /** Row of the hero table. */
  classId: number;
  classType: string;
  data: FighterData;
  active: readonly SkillEntry[];
  passive: readonly SkillEntry[];
  fightPower: number;
  suppressData?: SuppressData;
}

/** The entities of one fight. They are never rendered and are isolated from other worlds. */
export class FightWorld extends ECSWorld {
  constructor(private readonly mapId: number) {
    super();
    // The world created last becomes the current one, so creating a second world replaces the
    // first here.
    ECSWorld.current = this;
  }

  /** Adds a hero or a monster. Their table ids never overlap. */
  addFighter(hero: Pt_WarHeroAtt, position: Point): Entity | undefined {
    const { hero_id, att_list } = hero.heroatt;
    const heroRow = rowOf('cfg_hero', hero_id);
    const monster = heroRow ? undefined : getMonsterDataNoFighterData(hero_id);
    // An id found in neither table yields no entity. Battle then skips that hero, and its place
    // stays unused.
    if (!heroRow && !monster) return undefined;
    const attributes = attList2AttObj(att_list);
    // Fills in a missing HP value only. A transmitted 0 stays 0, which is how Battle recognises a
    // hero who was dead before the fight.
    attributes.now_hp ??= attributes.hp;
    // A monster brings its own class id, since hero_id is then no row of the hero table.
    const classId = monster?.clasId ?? hero_id;
    return this.add(position, {
      type: monster ? FighterType.Monster : FighterType.Player,
      camp: hero.camp_type,
      classId,
      classType: `${monster?.clasType ?? heroRow?.type}`,
      data: getHeroFighterDataV3(classId, hero.hero_lvl, attributes, true, monster?.mType),
      active: hero.skill_items,
      passive: hero.p_skill_items,
      fightPower: monster ? 0 : Number(hero.fightPower),
      suppressData: monster?.suppressData,
    });
  }

  addSummon(pet: Pt_pet, master: Entity): Entity {
    // Reads the summon's values from the message and not from the master's skill, so a fight and
    // its replay build it from the same data.
    const config = getReportedCallerConfig(pet, pet.camp_type);
    const summon = this.add(
      { x: pet.px, y: pet.py },
      {
        type: FighterType.Player,
        camp: config.campType,
        classId: config.clasId,
        classType: `${rowOf('cfg_hero', config.clasId)?.type}`,
        data: getHeroFighterDataV3(config.clasId, config.lvl, config.attObj ?? {}),
        active: config.skill_items,
        passive: config.p_skill_items,
        fightPower: config.fightPower,
      },
    );
    const fighter = summon[EAFCompType.Fighter]!;
    // The duration is in milliseconds: Battle writes a pet_duration of 5 as 5000.
    fighter.summonInfo(master.id, pet.duration_time);
    fighter.skillState.isPet = true;
    return summon;
  }

  private add(position: Point, { type, camp, classId, classType, data, active, passive, ...more }: Figure): Entity {
    const skills = FighterComp.getSkillState(active, passive);
    const { fightPower, suppressData } = more;
    const fighter = new FighterComp(
      type,
      camp,
      NEVER_REVIVES,
      data,
      classType,
      skills,
      fightPower,
      position,
      suppressData,
    );
    // Created after the fighter, which the HUD info needs. Report reads fighterUIInfo of its units
    // without a check, so a unit lacking it would make the report fail.
    const info = new RoleInfoComp(ROLE_TYPE.HERO, { clasId: classId });
    // The report reads each hit's display from the HUD queue.
    info.initFighterUIInfo(fighter);
    const comps: Comp[] = [
      new TransformComp(position, 1, 0),
      new AnimComp('idle'),
      new RoleStateComp(ROLE_STATE.FIGHT),
      info,
      getMotionComp(data.move_speed ?? 0, data.radius ?? 0),
      new MotionCtrlComp(position, this.mapId),
      fighter,
      // Only visible entities can walk.
      getBaseComp(NODE),
    ];
    const entity = this.createEmptyEntity();
    for (const comp of comps) this.addComp(entity, comp);
    this.entities.set(entity.id, entity);
    return entity;
  }
}
