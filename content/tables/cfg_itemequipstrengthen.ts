const attribute = { hp: 11001, attack: 11009, defence: 11012 };
/** Rate attributes, whose values are in hundredths of a percent. */
const rate = { hp: 12001, attack: 12003, defence: 12004 };

const nano = 200102;
const alloy = 200151;

/** Bonuses of each slot type: `gain` per level, and `addition` every ten levels. */
const ladders: readonly {
  readonly parts: readonly number[];
  readonly gain: readonly [id: number, value: number];
  readonly addition: readonly number[];
}[] = [
  { parts: [6, 12], gain: [attribute.attack, 6], addition: [rate.attack] },
  { parts: [2, 3, 4, 5, 8], gain: [attribute.hp, 40], addition: [rate.hp, rate.defence] },
  { parts: [9, 10, 11], gain: [attribute.attack, 4], addition: [rate.attack, rate.hp] },
];

const highest = 60;
/** A better material is required from this level on. */
const fine = 30;

/** Ids are consecutive within a ladder. Their last three digits are the level. */
export default ladders.flatMap(({ parts, gain: [id, value], addition }, ladder) =>
  Array.from({ length: highest + 1 }, (_, lv) => ({
    id: 1000 * (ladder + 1) + lv,
    lv,
    parts,
    attribute: [[id, value * lv]] as const,
    ...(lv > 0 && { addition: addition.map((one) => [one, 10 + 20 * Math.floor(lv / 10)] as const) }),
    ...(lv < highest && {
      item: [lv < fine ? [nano, 1 + Math.floor(lv / 3)] : [alloy, 1 + Math.floor((lv - fine) / 5)]] as const,
      level_limit: lv + 1,
    }),
  })),
) satisfies Tables['cfg_itemequipstrengthen'][];
