/** The barrier's local storage keys. */
export class LocalStorageKey {
  static readonly PREVIOUS_PWOER = 'PREVIOUS_PWOER';
  static readonly STONGER_FIRST_FAIL = 'STONGER_FIRST_FAIL';
  /** Set to "1" once the first-visit guide has run. */
  static readonly FIRST_FIGHT = 'FIRST_FIGHT';
}
