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

/**
 * The id that means the leader. Any other id is a `cfg_monster` row and means the story's own characters of that row,
 * or else an enemy of that class.
 */
export const PLAYER = -1;
/** The id that means the story's camera in ANIMATOR nodes. */
export const STORY_CAMERA = 162145;

/**
 * Positions and rotations use the story editor's axes: x and rotations about the vertical axis are mirrored. Times are
 * in seconds.
 */
export type Triple = readonly [x: number, y: number, z: number];

interface Way {
  readonly speed: number;
  readonly coordinate: Triple;
  /** Whether to stay on the ground instead of at the height of `coordinate`. */
  readonly zhuaDi?: boolean;
  /** Facing at the end. */
  readonly towards_coordinate: Triple;
}
/** A move along a track recorded in "ObjTrackData.json", or straight to a position. */
type Move = ({ readonly traceName: string } & Partial<Way>) | ({ readonly traceName?: '' } & Way);

/** The properties of each node type. */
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
    /** For the camera, either of these two fields resets it within its holder. */
    readonly coordinate?: Triple;
    readonly towards_coordinate?: Triple;
  };
  [StoryNodeID.MOVE]: Move & {
    readonly mon_id: number;
    /** A clip to play during the move. */
    readonly act_name?: string;
  };
  [StoryNodeID.MOUSE]: {
    /** Path relative to "uiRes/story/". */
    readonly icon_name?: string;
    /** Position of the upper left corner. */
    readonly position: readonly [x: number, y: number];
    readonly w?: number;
    readonly h?: number;
    /** The character that the button is placed over. */
    readonly monsterid?: number;
    /** Seconds until it is clicked automatically. The game is paused until then. */
    readonly duration?: number;
  };
  [StoryNodeID.BUBBLE]: { readonly mon_id: number; readonly text: string; readonly duration: number };
  [StoryNodeID.DIALOG]: { readonly mon_id: number; readonly text: string; readonly duration?: number };
  [StoryNodeID.BATTLE]: Readonly<Record<never, never>>;
  [StoryNodeID.CAMERA]: {
    /** Name of a track in "CameraTrackData.json". */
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
    /** Hex colour without the "#". */
    readonly fontColor: string;
    readonly texName?: string;
    /** Offset of the caption's centre. */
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

/** Anything that starts child nodes when it is done. */
export interface Parent {
  readonly child?: readonly StoryNode[];
}

/** The contents of "gameConfigs/story/<config_name>.json". */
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
/** A recorded move of the camera or of characters. */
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
