/** What the barrier keeps on this device. */
export class LocalStorageKey {
  static readonly PREVIOUS_PWOER = 'PREVIOUS_PWOER';
  static readonly STONGER_FIRST_FAIL = 'STONGER_FIRST_FAIL';
  /** "1" once the guide of the first visit has run. */
  static readonly FIRST_FIGHT = 'FIRST_FIGHT';
}
