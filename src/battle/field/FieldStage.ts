import { type FighterResData, getMonsterResData } from '#src/ecs/fighters/fighterResources';
import { buildMonsterData, getAFKMonsterDatas, type MonsterData } from '../rules/monsterData';

const none: FighterResData = { skill_ress: [], model_ress: [] };

/** Kinds of waves. */
const Wave = { normal: 1, elite: 2, boss: 3 } as const;

/** The stage in whose field the heroes fight: its monsters, and at which place of the way the fight is. */
export class FieldStage {
  id = 0;
  /** One for each place. */
  private normals: readonly MonsterData[] = [];
  private elite: MonsterData | undefined;
  private boss: MonsterData | undefined;
  /** Files of the field's monsters. */
  fieldRes = none;
  /** And of those of the stage's own fight, which comes after it. */
  private challengeRes = none;
  private place = 0;

  get row() {
    return m.st.table.cfg_instanceplot?.row(this.id);
  }

  /** Number of the place where the heroes fight. Others than the stage has are not taken. */
  get index(): number {
    return this.place;
  }
  set index(place: number) {
    if (place < this.length) this.place = place;
  }
  get length(): number {
    return this.normals.length;
  }

  restart(): void {
    this.place = 0;
  }
  /** After the last place comes the first. */
  advance(): void {
    this.place = this.length > 0 ? (this.place + 1) % this.length : 0;
  }

  set(id: number): void {
    if (id === this.id) return;
    this.id = id;
    const { row } = this;
    if (!row) {
      ELog.e(`配表中副本数据不存在:${id}`);
      return;
    }
    const { normalMonsterBDatas, eliteMonsterBData, bossMonsterBData } = getAFKMonsterDatas(row);
    this.normals = normalMonsterBDatas;
    this.elite = eliteMonsterBData;
    this.boss = bossMonsterBData;
    if (this.place >= this.length) this.restart();
    this.fieldRes = getMonsterResData([...normalMonsterBDatas, eliteMonsterBData, bossMonsterBData].filter(isThere));
    ELog.i('挂机怪物初始化数据');
    this.challengeRes = getMonsterResData((row.boss ?? []).map((pair) => buildMonsterData(pair)).filter(isThere));
  }

  /** Whom a wave of the kind brings at the current place. */
  monsterOf(kind: number): MonsterData | undefined {
    if (kind === Wave.normal) return this.normals[this.place];
    if (kind === Wave.elite) return this.elite;
    if (kind === Wave.boss) return this.boss;
    ELog.e(`怪物类型有误:${kind},当前挂机副本id:${this.id}`);
    return undefined;
  }

  /** Adds the files of all monsters of the stage. */
  withResources(skills: readonly string[] = [], models: readonly string[] = []): FighterResData {
    const { fieldRes, challengeRes } = this;
    return {
      skill_ress: [...skills, ...fieldRes.skill_ress, ...challengeRes.skill_ress],
      model_ress: [...models, ...fieldRes.model_ress, ...challengeRes.model_ress],
    };
  }
}

const isThere = (data: MonsterData | undefined): data is MonsterData => data !== undefined;
