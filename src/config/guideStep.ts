/** First argument of a step: how the rest names the target. Any other text is a path of nodes. */
export enum TargetForm {
  Path = '0',
  /** The path begins with a list; the next names lie in one of its cells. */
  Cell = '1',
  /** A place on the stage, whatever lies there. */
  Rect = '2',
}

export type StepArgs = readonly [
  form?: string,
  /** Key of the screen; empty for the stage itself. */
  view?: string,
  /** Names of nodes, separated by "/". */
  path?: string,
  /** "locate": non-zero for a round focus. "finger": milliseconds until the guide taps by itself. */
  option?: number,
  /** Index of the list's cell; without it the selected one. */
  cell?: string,
  /** "x,y,width,height" on the stage. */
  rect?: string,
];

export interface GuideStep {
  /** Shown beside the target. */
  readonly desc?: string;
  /** "locate", "finger" or "text". */
  readonly cmd?: string;
  readonly args?: StepArgs;
  /** Milliseconds before the step. */
  readonly delay?: number;
  /** Milliseconds between finding the target and pointing at it. */
  readonly fDelay?: number;
}
