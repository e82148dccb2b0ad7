declare global {
  /** Every manager by its registry name; each manager's file adds its own line. */
  interface Modules {}
  /** The manager registry. Always look another manager up here at the time of the call. */
  var m: Modules;
}

globalThis.m ??= {} as Modules;

export {};
