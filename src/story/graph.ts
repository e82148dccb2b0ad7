/** Kinds of nodes in a story's graph. */
export enum StoryNodeID {
  MODEL = 1,
  EFFECT,
  ANIMATOR,
  MOVE,
  MOUSE,
  BUBBLE,
  DIALOG,
  BATTLE,
  CAMERA,
  TIME,
  DESTROY,
  END,
  BIND,
  TRANSITION,
  TIMESCALE,
  VIBRATE,
  WORD,
  OPENUI,
  VARIABLES,
  HIDEMODEL,
}

/** The leader. Every other number names the story's own figures of a row of `cfg_monster`, else an enemy of that class. */
export const PLAYER = -1;
/** In ANIMATOR nodes: the story's camera. */
export const STORY_CAMERA = 162145;

/**
 * Points and turns have the axes of the stories' editor: x is mirrored, and so are turns about the vertical axis.
 * Times are seconds.
 */
export type Triple = readonly [x: number, y: number, z: number];

interface Way {
  readonly speed: number;
  readonly coordinate: Triple;
  /** On the ground, not at the height of `coordinate`. */
  readonly zhuaDi?: boolean;
  /** Facing at the end. */
  readonly towards_coordinate: Triple;
}
/** As recorded in "ObjTrackData.json", or straight to a place. */
type Move = ({ readonly traceName: string } & Partial<Way>) | ({ readonly traceName?: '' } & Way);

/** What each kind of node is told. */
export interface StoryProps {
  [StoryNodeID.MODEL]: {
    readonly mon_id: number;
    readonly coordinate: Triple;
    readonly towards_coordinate: Triple;
  };
  [StoryNodeID.EFFECT]: {
    readonly bind_id: number;
    readonly effectName: string;
    readonly bindName: string;
    readonly duration: number;
  };
  [StoryNodeID.ANIMATOR]: {
    readonly mon_id: number;
    readonly clipname: string;
    readonly loop?: 0 | 1;
    /** For the camera: each puts it back into its holder. */
    readonly coordinate?: Triple;
    readonly towards_coordinate?: Triple;
  };
  [StoryNodeID.MOVE]: Move & {
    readonly mon_id: number;
    /** A clip to play on the way. */
    readonly act_name?: string;
  };
  [StoryNodeID.MOUSE]: {
    /** Below "uiRes/story/". */
    readonly icon_name?: string;
    /** Of the upper left corner. */
    readonly position: readonly [x: number, y: number];
    readonly w?: number;
    readonly h?: number;
    /** The button lies over this figure. */
    readonly monsterid?: number;
    /** Clicks itself after so long, and all stands still until then. */
    readonly duration?: number;
  };
  [StoryNodeID.BUBBLE]: { readonly mon_id: number; readonly text: string; readonly duration: number };
  [StoryNodeID.DIALOG]: { readonly mon_id: number; readonly text: string; readonly duration?: number };
  [StoryNodeID.BATTLE]: Readonly<Record<never, never>>;
  [StoryNodeID.CAMERA]: {
    /** Of "CameraTrackData.json". */
    readonly traceName?: string;
    readonly follow?: boolean;
    readonly followID?: number;
    readonly relativePos?: Triple;
    readonly smooth?: boolean;
  };
  [StoryNodeID.TIME]: { readonly time: number };
  [StoryNodeID.DESTROY]: { readonly mon_id: readonly number[] };
  [StoryNodeID.END]: { readonly isDestroy?: boolean };
  [StoryNodeID.BIND]: {
    readonly targetID: number;
    readonly followID: number;
    readonly bindingName: string;
    readonly offsetPos: Triple;
    readonly offsetEular: Triple;
  };
  [StoryNodeID.TRANSITION]: {
    readonly fadeInTime: number;
    readonly waitTime: number;
    readonly fadeOutTime: number;
    readonly stopUntilFadeOut?: boolean;
  };
  [StoryNodeID.TIMESCALE]: { readonly timeScale: number; readonly lastTime: number };
  [StoryNodeID.VIBRATE]: { readonly strength: number; readonly lastTime: number };
  [StoryNodeID.WORD]: {
    readonly text: string;
    readonly fontSize: number;
    /** Without "#". */
    readonly fontColor: string;
    readonly texName?: string;
    /** Of its middle. */
    readonly offset: readonly [x: number, y: number];
    readonly duration: number;
    readonly fadeInTime: number;
    readonly fadeOutTime: number;
  };
  [StoryNodeID.OPENUI]: { readonly id: number };
  [StoryNodeID.VARIABLES]: Readonly<Record<string, string | number>>;
  [StoryNodeID.HIDEMODEL]: { readonly id: readonly number[]; readonly op: 0 | 1 };
}

/** A step of a story. Its children start, all at once, when it is done. */
export type StoryNode<Type extends StoryNodeID = StoryNodeID> = {
  [One in Type]: { readonly type: One; readonly props: StoryProps[One]; readonly child?: readonly StoryNode[] };
}[Type];

/** What can be done and then starts its children. */
export interface Parent {
  readonly child?: readonly StoryNode[];
}

/** "gameConfigs/story/<config_name>.json" */
export interface StoryGraph {
  readonly id: string;
  readonly hideObjs?: { readonly hideRole?: boolean; readonly hideNpc?: boolean; readonly hideUI?: boolean };
  readonly data: StoryNode;
}

export interface CurveKey {
  readonly time: number;
  readonly value: number;
  /** Slopes, per second. */
  readonly inTangent: number;
  readonly outTangent: number;
}
export interface Curve {
  readonly xCurve: readonly CurveKey[];
  readonly yCurve: readonly CurveKey[];
  readonly zCurve: readonly CurveKey[];
}
/** A recorded move, of the camera or of figures. */
export interface Track {
  readonly time: number;
  readonly posCurve: Curve | false;
  readonly rotCurve: Curve | false;
  readonly scaleCurve?: Curve | false;
}
export type Tracks = Readonly<Record<string, Track>>;

export const CAMERA_TRACKS = 'gameConfigs/story/CameraTrackData.json';
export const OBJECT_TRACKS = 'gameConfigs/story/ObjTrackData.json';
export const graphUrl = (name: string): string => `gameConfigs/story/${name}.json`;
export const effectUrl = (name: string): string => `d3Res/d3Effects/${name}.lh`;
