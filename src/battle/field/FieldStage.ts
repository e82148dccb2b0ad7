import { type FighterResData, getMonsterResData } from '#src/ecs/fighters/fighterResources';
import { buildMonsterData, getAFKMonsterDatas, type MonsterData } from '../rules/monsterData';

const none: FighterResData = { skill_ress: [], model_ress: [] };

const Wave = { normal: 1, elite: 2, boss: 3 } as const;

/** The stage whose field the heroes fight in: its monsters and the current wave point. */
export class FieldStage {
  id = 0;
  /** One monster per wave point. */
  private normals: readonly MonsterData[] = [];
  private elite: MonsterData | undefined;
  private boss: MonsterData | undefined;
  /** Resources of the field's monsters. */
  fieldRes = none;
  /** Resources of the monsters in the stage fight, which follows the field. */
  private challengeRes = none;
  private place = 0;

  get row() {
    return m.st.table.cfg_instanceplot.row(this.id);
  }

  /** Index of the current wave point. The setter ignores an index past the end. */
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
  /** Moves to the next wave point, wrapping around after the last. */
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

  /** Returns the monster for a wave of this kind at the current point. */
  monsterOf(kind: number): MonsterData | undefined {
    if (kind === Wave.normal) return this.normals[this.place];
    if (kind === Wave.elite) return this.elite;
    if (kind === Wave.boss) return this.boss;
    ELog.e(`怪物类型有误:${kind},当前挂机副本id:${this.id}`);
    return undefined;
  }

  /** Returns the given resources plus those of all monsters of the stage. */
  withResources(skills: readonly string[] = [], models: readonly string[] = []): FighterResData {
    const { fieldRes, challengeRes } = this;
    return {
      skill_ress: [...skills, ...fieldRes.skill_ress, ...challengeRes.skill_ress],
      model_ress: [...models, ...fieldRes.model_ress, ...challengeRes.model_ress],
    };
  }
}

const isThere = (data: MonsterData | undefined): data is MonsterData => data !== undefined;
