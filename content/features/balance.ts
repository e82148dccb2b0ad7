/** The curves that set how fast a player progresses. docs/balance.md explains them and how to tune them. */
import { range, sumBy } from 'es-toolkit';
import { CHEST_STAGES, stageId } from '#content/maps/mainLine';

type Point = readonly [x: number, y: number];

/** Returns a function that interpolates linearly between the points and is constant beyond the ends. */
const curve =
  (...points: readonly Point[]) =>
  (x: number): number => {
    const next = points.findIndex(([at]) => at > x);
    if (next <= 0) return points.at(next)![1];
    const [[x0, y0], [x1, y1]] = [points[next - 1]!, points[next]!];
    return y0 + ((y1 - y0) * (x - x0)) / (x1 - x0);
  };

/** Rounds to the three leading digits, and to at least whole tens. */
export function rounded(value: number): number {
  const unit = 10 ** Math.max(1, Math.floor(Math.log10(value)) - 2);
  return Math.max(1, Math.round(value / unit)) * unit;
}

// ── The schedule ──

export const HIGHEST_LEVEL = 100;

const LAST_STAGE = 42;
const levels = curve([1, 1], [10, 6], [11, 9], [18, 16], [26, 25], [30, 32], [34, 50], [LAST_STAGE, 70]);

/** The level at which a team is meant to win a stage, counted from 1. */
export const levelAtStage = (stage: number): number => Math.round(levels(stage));

/** The stage at which a typical hero has the level. */
const stageAtLevel = (level: number): number =>
  range(1, LAST_STAGE).find((at) => levelAtStage(at) >= level) ?? LAST_STAGE;

/** The stages that unlock the second to fifth hero: those with the first chest of a chapter. */
export const heroStages = range(4).map((chapter) => stageId(chapter, CHEST_STAGES[0]!) - stageId(0, 0) + 1);

/** The number of heroes available at a stage. */
export const heroesAtStage = (stage: number): number => 1 + heroStages.filter((won) => won < stage).length;

export const heroesAtLevel = (level: number): number =>
  1 + heroStages.filter((won) => levelAtStage(won + 1) <= level).length;

/** The entry requirement of a layer or boss meant for `level`: that many heroes must have reached the level. */
export const gateAt = (level: number): readonly [heroes: number, level: number] => [heroesAtLevel(level), level];

// ── Experience and gold ──

/** Level cost multiplier. Levels come quickly in the first session and take days afterwards. */
const slowdown = curve([32, 1], [50, 2.9], [70, 5], [HIGHEST_LEVEL, 8]);

/** Experience needed to go from a level to the next. */
export const levelCost = (level: number): number => rounded(100 * level ** 1.8 * slowdown(level));

/** The amount at which the experience pool is full. From stage 30 on that is more than a night of idle income. */
export const poolAt = (level: number): number => Math.max(5000 + 2000 * level, 40 * levelCost(level));

/** Idle income stops after this time, until the player collects it. */
export const IDLE_HOURS = 12;

/** Idle income per minute at a stage. */
export const idleIncome = (stage: number) => ({ exp: rounded(40 + 3.3 * stage ** 2), gold: 20 + 10 * stage });

/** The minutes of idle income in which a typical player of the level earns the experience. */
export const minutesFor = (exp: number, level: number): number => exp / idleIncome(stageAtLevel(level)).exp;

const experienceSpent = (stage: number): number =>
  heroesAtStage(stage) * sumBy(range(1, Math.floor(levels(stage))), levelCost) +
  heroesAtStage(stage) * (levels(stage) % 1) * levelCost(Math.floor(levels(stage)));

/** The share of the experience from one stage to the next that main tasks pay. The rest has to be earned. */
const taskShare = curve([1, 1.5], [10, 0.6], [18, 0.4], [29, 0.3], [31, 0.08]);

/** Total experience from the main tasks that are completed with `won` stages cleared. */
export function taskExperience(won: number): number {
  // After the last stage the tasks pay as before it.
  const next = Math.min(won + 1, LAST_STAGE);
  return taskShare(won) * Math.max(300, experienceSpent(next) - experienceSpent(next - 1));
}

/** Experience reward that is worth `levelUps` level-ups for every hero. */
export const levelsWorth = (level: number, levelUps: number): number =>
  (levelUps * heroesAtLevel(level) * levelCost(level)) / slowdown(level);

// ── Strength ──

export interface Might {
  readonly hp: number;
  readonly attack: number;
  readonly defence: number;
}

const mightOf = (amountOf: (name: keyof Might) => number): Might => ({
  hp: Math.round(amountOf('hp')),
  attack: Math.round(amountOf('attack')),
  defence: Math.round(amountOf('defence')),
});

const averageClass: Might = { hp: 1130, attack: 95, defence: 40 };
const perLevel: Might = { hp: 120, attack: 9, defence: 5 };

/** Attributes that a hero gains from its level. Later levels give more, so that levels still matter next to gear. */
export const levelGains = (level: number): Might => mightOf((name) => perLevel[name] * level * (1 + (level - 1) / 30));

/** Measured strength of the simulated player's heroes relative to a hero without gear, by level. */
const gear = curve([1, 1], [6, 1.4], [9, 2.2], [18, 2.9], [30, 2.9], [70, 2.6]);

/** Attributes of a hero whose gear keeps up with its level. */
export const typicalHero = (level: number): Might =>
  mightOf((name) => (averageClass[name] + levelGains(level)[name]) * gear(level));

/** Fight power of a full team of typical heroes. */
export function typicalPower(level: number): number {
  const { hp, attack, defence } = typicalHero(level);
  return heroesAtLevel(level) * (0.2 * hp + 3 * attack + 2 * defence);
}

/** A small monster's share of what a typical hero has gained since the start. */
const monsterShare: Might = { hp: 0.5, attack: 0.66, defence: 0.5 };

/** Attributes that a monster gains from its level, in proportion to a typical hero of the same level. */
export const monsterGains = (level: number): Might =>
  mightOf((name) => monsterShare[name] * (typicalHero(level)[name] - averageClass[name]));

/** HP and attack, in percent of a small monster's. */
export type Strength = readonly [hp: number, attack: number];

/** Scales a strength that suits one hero to a whole team. */
export const against = (heroes: number, [hp, attack]: Strength): Strength => [
  Math.round(hp * (1 + 0.8 * (heroes - 1))),
  Math.round(attack * (1 + 0.15 * (heroes - 1))),
];

/** Difficulty by stage. The first chapter is forgiving; later stages need a team that has kept up. */
const hardness = curve(
  [1, 0.8],
  [10, 0.7],
  [11, 0.85],
  [18, 0.85],
  [26, 1.45],
  [29, 1.78],
  [30, 1.82],
  [34, 1.98],
  [42, 3],
);

/** The strength of a monster that guards a stage. */
export const guardAt = (stage: number, [hp, attack]: Strength): Strength =>
  against(heroesAtStage(stage), [hp * hardness(stage), attack * hardness(stage)]);

/**
 * Field monsters stay far below the stage's level, because a team that is stuck on the stage must still win every wave.
 */
export const fieldLevelAt = (stage: number): number => Math.ceil(0.45 * levelAtStage(stage));

/**
 * HP and damage of a shared boss, which loses HP at the rate of the attacking teams' attack. A typical team of the
 * level beats it alone in `seconds`, and would die to its `strike` after 1.5 times as long.
 */
export function sharedBoss(level: number, seconds: number) {
  const { hp, attack } = typicalHero(level);
  const heroes = heroesAtLevel(level);
  return { hp: rounded(heroes * attack * seconds), strike: Math.round((heroes * hp) / (1.5 * seconds)) };
}
