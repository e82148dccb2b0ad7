declare global {
  /** Every manager by its registry name; each manager's file adds its own line. */
  interface Modules {}
  /** The one way to another manager, asked at the time of the call. */
  var m: Modules;
}

globalThis.m = {} as Modules;

export {};
