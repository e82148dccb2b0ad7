/** Units of time, from the smallest. */
export enum TimeUnit {
  second,
  minute,
  hour,
  day,
  month,
  year,
}

/** Format of a duration or a date: the units from `to` down to `from`, each followed by its suffix except the last. */
export class DateStyle {
  constructor(
    /** Suffixes by unit. */
    readonly format: readonly string[],
    readonly from: TimeUnit,
    readonly to: TimeUnit,
    /** Values below 10 get a leading 0. */
    readonly isFormatNum: boolean,
  ) {}
}
