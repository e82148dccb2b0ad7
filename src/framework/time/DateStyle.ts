/** Units of time, from the smallest. */
export enum TimeUnit {
  second,
  minute,
  hour,
  day,
  month,
  year,
}

/** How a duration or a date is written: the units from `to` down to `from`, each but the last with its word. */
export class DateStyle {
  constructor(
    /** The words behind the values, by unit. */
    readonly format: readonly string[],
    readonly from: TimeUnit,
    readonly to: TimeUnit,
    /** Values below 10 get a leading 0. */
    readonly isFormatNum: boolean,
  ) {}
}
