import type { ECopy } from '#src/Bus/Main/playerTypes';
import type { InspireRecord, TimesRecord } from './vipTypes';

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

/** A copy's settings. The popup edits them, and the copy's fights follow them. */
interface Settings {
  readonly times: TimesRecord;
  readonly inspire: InspireRecord;
}

/**
 * The VIP functions that each copy offers, and which ones the player has switched on. The settings exist only in the
 * client.
 */
export class CopyFunctions {
  private readonly bits = new Map<number, number>();
  private readonly settings = new Map<number, Settings>();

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
      return (
        vip_challenge
          ?.filter(([kind]) => kind === copy)
          .at(-1)
          ?.at(-1) ?? times
      );
    }, 0);
  /** Returns the first VIP level with multiple challenges, or 0 if there is none. */
  readonly getTimesChallengeVipLv = (copy: ECopy): number =>
    rows().find((row) => timesOf(row, copy) !== undefined)?.lvl ?? 0;
  /** Returns the first VIP level with automatic inspires. */
  readonly getAutoInspireVipLv = (copy: ECopy): number => rows().find((row) => inspires(row, copy))?.lvl ?? 0;

  settingsOf(copy: ECopy): Settings {
    const known = this.settings.get(copy);
    if (known) return known;
    const { getCurTimesChallenge } = this;
    const settings: Settings = {
      times: {
        type: EVipFunction.TIMES_CHANGE,
        isAutoAction: false,
        get percent() {
          return getCurTimesChallenge(copy);
        },
      },
      inspire: {
        type: EVipFunction.AUTON_INSPIRE,
        isAutoAction: false,
        isAutoCost: false,
        percent: 0,
        costDiamonds: 0,
        costGold: 0,
        countDiamonds: 0,
        countGold: 0,
      },
    };
    this.settings.set(copy, settings);
    return settings;
  }

  /** Returns how many challenges an entry uses if enough are left, or 0 if the function is off. */
  readonly getTimesChallengeStatus = (copy: ECopy): number => {
    const { isAutoAction, percent } = this.settingsOf(copy).times;
    return isAutoAction ? percent : 0;
  };
  readonly setTimesChallengeStatus = (copy: ECopy, times: number): void => {
    this.settingsOf(copy).times.isAutoAction = times !== 0;
  };
  readonly getAutoInspireStatus = (copy: ECopy): boolean => this.settingsOf(copy).inspire.isAutoAction;
  readonly setAutoInspireStatus = (copy: ECopy, isOn: boolean): void => {
    this.settingsOf(copy).inspire.isAutoAction = isOn;
  };

  /** Returns the lowest VIP level that continues stages automatically. */
  readonly getAutoVipLv = (): number | undefined => rows().find(({ auto_challenge }) => auto_challenge)?.lvl;
}

function bitsOf(copy: number): number {
  const table = rows();
  return offers.reduce((bits, [bit, has]) => (table.some((row) => has(row, copy)) ? bits | bit : bits), 0);
}
