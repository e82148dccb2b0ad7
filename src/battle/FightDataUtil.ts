/*
 * Gathers the functions of five modules as static members of one class, so that callers can reach
 * them under a single name. Only the two answers about the fight area are worked out here. The
 * members are filled in when the file loads, and the last line then also makes the formula
 * function global.
 */
import * as configs from './fighterConfigs';
import * as attributes from './rules/attributes';
import type { Point } from './rules/facing';
import * as formulas from './rules/formulaValue';
import * as monsters from './rules/monsterData';
import * as skills from './rules/skillData';

/**
 * It has to be `var`: a `let` or `const` here would not become a property of `globalThis`, and the
 * assignment at the end of the file would fail the type check.
 */
declare global {
  var getFormulaValue: typeof formulas.getFormulaValue;
}

/** Converts table rows and server records into fighter configs. */
export class FightDataUtil {
  /**
   * These are references copied at load time. The imported modules must be ready by then, so an
   * import cycle back to this file could break the load.
   */
  static readonly warHeroAtt2FighterCfg = configs.warHeroAtt2FighterCfg;
  static readonly getFighterCfgs = configs.getFighterCfgs;
  static readonly attList2AttObj = attributes.attList2AttObj;

  // ── Attribute records ──

  static readonly analyzeClassAttribute = attributes.analyzeClassAttribute;
  static readonly buildHeroFighterData = attributes.buildHeroFighterData;
  static readonly buildMonsterAttData = attributes.buildMonsterAttData;
  static readonly getHeroFighterDataV3 = attributes.getHeroFighterDataV3;
  static readonly inheritBaseAtt = attributes.inheritBaseAtt;
  static readonly sumFightAtt = attributes.sumFightAtt;
  static readonly changeAttValue = attributes.changeAttValue;
  static readonly addTmpAtt = attributes.addTmpAtt;
  static readonly rollbackTmpAtt = attributes.rollbackTmpAtt;
  static readonly addHpAddRate = attributes.addHpAddRate;
  static readonly addAttackAddRate = attributes.addAttackAddRate;
  static readonly addDefendseAddRate = attributes.addDefendseAddRate;
  static readonly addBaseDataHp = attributes.addBaseDataHp;
  static readonly setBaseDataHp = attributes.setBaseDataHp;

  // ── Monsters ──

  static readonly getMonsterData = monsters.getMonsterData;
  static readonly getMonsterDataNoFighterData = monsters.getMonsterDataNoFighterData;
  static readonly buildMonsterData = monsters.buildMonsterData;
  static readonly getMonsterInitData = monsters.getMonsterInitData;
  static readonly getAFKMonsterDatas = monsters.getAFKMonsterDatas;

  // ── Skills and buffs ──

  static readonly getSkillItem = skills.getSkillItem;
  static readonly getSkillEffectCfgs = skills.getSkillEffectCfgs;
  static readonly getSkillRessById = skills.getSkillRessById;
  static readonly getBuffData = skills.getBuffData;

  // ── Formulas ──

  static readonly getFormulaValue = formulas.getFormulaValue;
  static readonly checkUnAttKey = formulas.checkUnAttKey;
  static readonly getAttForStr = formulas.getAttForStr;
  static readonly formulaChars = formulas.formulaChars;

  // ── Fight area ──

  /** The fight area is the same for any number of fighters. */
  static getFightRangeCircle({ x, y }: Point, _count?: number): { pos: Point; radius: number } {
    // `pos` is a new object, so moving the circle leaves the caller's point as it was. The point
    // (3, 4) gives a circle around (3, 4) with radius 10, with or without a count.
    return { pos: { x, y }, radius: 10 };
  }

  /**
   * Both arguments are ignored: the answer is 6 for any count and size. It is separate from the
   * radius of 10 above.
   */
  static getFightRange(_count?: number, _size?: number): number {
    return 6;
  }
}

// Runs as a side effect of the import, so the global exists only after this file has loaded.
globalThis.getFormulaValue = formulas.getFormulaValue;
