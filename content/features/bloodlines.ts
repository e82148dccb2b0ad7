/*
 * Holds the fixed table of bloodlines and the numbers that belong with it: the base for their
 * skill ids and the counts of ranks and levels. Rows refer to attributes through a small map of
 * names to ids, so a step's gain reads as a name and an amount. The bloodline ids run from 1 to 5
 * in table order, and `skillOfBlood` builds on them.
 */
import type { Tone } from '#content/art/icons';

/** Bloodlines, in the order in which they are awakened. */

const attribute = { hp: 11001, attack: 11009, defence: 11012, speed: 11022, crit: 12019 };

interface Bloodline {
  readonly id: number;
  readonly name: string;
  readonly art: readonly [picture: string, sign: string, tone: Tone];
  /** True if it has only ranks to upgrade. */
  readonly onlyRanks?: boolean;
  readonly story: string;
  /** Attributes added per step. */
  readonly adds: readonly (readonly [id: number, value: number])[];
}

export const bloodlines: readonly Bloodline[] = [
  {
    id: 1,
    name: '狼王血脉',
    art: ['langwang', 'wolf-howl', 'red'],
    story: '嗅到猎物的恐惧时，血会先热起来。',
    adds: [
      [attribute.attack, 4],
      [attribute.hp, 20],
    ],
  },
  {
    id: 2,
    name: '巨龟血脉',
    art: ['jugui', 'turtle', 'green'],
    story: '不急，先站稳，再等对手累倒。',
    adds: [
      [attribute.hp, 45],
      [attribute.defence, 2],
    ],
  },
  {
    id: 3,
    name: '雷鹰血脉',
    art: ['leiying', 'eagle-head', 'gold'],
    story: '云层上的视力，和闪电一样的脾气。',
    adds: [
      [attribute.attack, 3],
      [attribute.crit, 8],
    ],
  },
  {
    id: 4,
    name: '深海血脉',
    art: ['shenhai', 'octopus', 'blue'],
    onlyRanks: true,
    story: '水压把恐惧挤了出去，只留下安静。',
    adds: [
      [attribute.defence, 12],
      [attribute.hp, 150],
    ],
  },
  {
    id: 5,
    name: '古龙血脉',
    art: ['gulong', 'spiked-dragon-head', 'purple'],
    onlyRanks: true,
    story: '传说没有人见过龙，可血里记得它。',
    adds: [
      [attribute.attack, 18],
      [attribute.defence, 8],
      [attribute.speed, 1],
    ],
  },
];

/**
 * The bloodline id is added to a fixed base, so id 3 gives 14_003, and changing an id changes its
 * skill too.
 */
export const skillOfBlood = (id: number): number => 14_000 + id;
export const ranks = 7;
export const levels = 5;
