import type { ECopy } from '#src/Bus/Main/playerTypes';

/** Bit flags of the VIP functions in a copy. */
export enum EVipFunction {
  /** Challenges continue automatically. */
  AUTON_CHANGE = 1,
  /** Inspires are bought automatically. */
  AUTON_INSPIRE = 2,
  /** One entry uses several challenges at once. */
  TIMES_CHANGE = 4,
}

type Grade = Tables['cfg_viplv'];

const rows = (): Grade[] => [...m.st.table.cfg_viplv.rows.values()];

const offers: readonly (readonly [EVipFunction, (row: Grade, copy: number) => boolean])[] = [
  [EVipFunction.AUTON_INSPIRE, (row, copy) => inspires(row, copy)],
  [EVipFunction.TIMES_CHANGE, (row, copy) => timesOf(row, copy) !== undefined],
  [EVipFunction.AUTON_CHANGE, ({ auto_challenge }, copy) => auto_challenge?.includes(copy) ?? false],
];

const inspires = ({ auto_inspire }: Grade, copy: number): boolean => auto_inspire?.[0].includes(copy) ?? false;

const timesOf = ({ vip_challenge }: Grade, copy: number): number | undefined =>
  vip_challenge?.find(([kind]) => kind === copy)?.at(-1);

/**
 * The VIP functions that each copy offers, and which ones the player has switched on. The switches exist only in the
 * client.
 */
export class CopyFunctions {
  private readonly bits = new Map<number, number>();
  private readonly times = new Map<number, number>();
  private readonly inspiring = new Map<number, boolean>();

  constructor(private readonly currentGrade: () => number) {}

  /** Returns whether any VIP level offers one of the functions, not whether the player's own does. */
  isOffered(copy: number, mask?: number): boolean {
    const bits = this.bits.get(copy) ?? bitsOf(copy);
    this.bits.set(copy, bits);
    return (mask === undefined ? bits : bits & mask) !== 0;
  }

  /** If `grade` is omitted or 0, the current VIP level is used. */
  readonly getCurTimesChallenge = (copy: ECopy, grade?: number): number => {
    const row = m.st.getVipLVData(grade || this.currentGrade());
    return (row && timesOf(row, copy)) ?? 0;
  };
  readonly getMaxTimesChallenge = (copy: ECopy): number =>
    rows().reduce((times, { vip_challenge }) => {
      return vip_challenge?.findLast(([kind]) => kind === copy)?.at(-1) ?? times;
    }, 0);
  /** Returns the first VIP level with multiple challenges, or 0 if there is none. */
  readonly getTimesChallengeVipLv = (copy: ECopy): number =>
    rows().find((row) => timesOf(row, copy) !== undefined)?.lvl ?? 0;
  /** Returns the first VIP level with automatic inspires. */
  readonly getAutoInspireVipLv = (copy: ECopy): number => rows().find((row) => inspires(row, copy))?.lvl ?? 0;

  /** Returns how many challenges the player has chosen to use at once, or 0 if it is off. */
  readonly getTimesChallengeStatus = (copy: ECopy): number => this.times.get(copy) ?? 0;
  readonly setTimesChallengeStatus = (copy: ECopy, times: number): void => void this.times.set(copy, times);
  readonly getAutoInspireStatus = (copy: ECopy): boolean | undefined => this.inspiring.get(copy);
  readonly setAutoInspireStatus = (copy: ECopy, isOn: boolean): void => void this.inspiring.set(copy, isOn);

  /** Returns the lowest VIP level that continues stages automatically. */
  readonly getAutoVipLv = (): number | undefined => rows().find(({ auto_challenge }) => auto_challenge)?.lvl;
}

function bitsOf(copy: number): number {
  const table = rows();
  return offers.reduce((bits, [bit, has]) => (table.some((row) => has(row, copy)) ? bits | bit : bits), 0);
}
