/** A step's first argument, which says how the others identify the target. Any other string means a node path. */
export enum TargetForm {
  Path = '0',
  /** The path starts with a list, and the remaining names are inside one of its cells. */
  Cell = '1',
  /** A fixed rectangle on the stage. */
  Rect = '2',
}

export type StepArgs = readonly [
  form?: string,
  /** Key of the view, or empty for the stage itself. */
  view?: string,
  /** Names of nodes, separated by "/". */
  path?: string,
  /**
   * For "locate", non-zero makes the focus round. For "finger", it is the milliseconds until the guide taps
   * automatically.
   */
  option?: number,
  /** Index of the list cell. Defaults to the selected one. */
  cell?: string,
  /** "x,y,width,height" on the stage. */
  rect?: string,
];

export interface GuideStep {
  /** Text shown beside the target. */
  readonly desc?: string;
  /** "locate", "finger" or "text". */
  readonly cmd?: string;
  readonly args?: StepArgs;
  /** Milliseconds before the step. */
  readonly delay?: number;
  /** Milliseconds between finding the target and pointing at it. */
  readonly fDelay?: number;
  /** True for a step that only makes sense once the main task is done. */
  readonly needsTask?: boolean;
  /** What to tell a player who cannot do the step. `ways` is the row of `cfg_general` with the screens that help. */
  readonly lack?: { readonly title: string; readonly ways: number };
}
