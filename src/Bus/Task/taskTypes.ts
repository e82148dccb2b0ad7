export type MissionRow = Tables['cfg_mission'];

/** Column `mis_line` of a task. */
export enum TaskType {
  Main = 1,
  /** Tasks for the next level of the player's own team. */
  Team,
  Military,
  Daily,
  TimeLimit,
}

/** The server uses the same numbers. */
export enum TaskStatus {
  NONE,
  /** Offered but not accepted. */
  UNACCEPT,
  ACCEPT,
  /** The goal is reached and the reward can be claimed. */
  COMPLETE,
  /** The reward is claimed. */
  GET,
  FINISH,
}

/** First element of `guide_type`: how the player is led to a task's goal. */
export enum TaskGuideType {
  NONE,
  OPEN_UI,
  GOTO_NPC,
  /** Shows where to get what is missing. */
  GET_METHOD,
  /** Runs the tutorial. */
  GUIDE,
  STORY,
  POSITION,
}

/** The values of column `target1_type` that the client acts on. */
export enum TaskGoal {
  /** Completed by a client action, which the client reports. */
  OWN_ACTION = 1,
  CREATE_ROLE = 23,
  BATTLE = 25,
}

export interface MainTask {
  readonly t_tabid: number;
  readonly t_type: number;
  cur_num: number;
  readonly target_num: number;
  status: TaskStatus;
  /** Whether the task is accepted automatically. */
  readonly isAutoAccept: boolean;
  /** Whether the task is handed in automatically. */
  readonly isAutoGet: boolean;
  /** Whether the task's guide runs automatically. */
  readonly isAutoGuide: boolean;
}

export interface TeamTask {
  readonly t_id: number;
  cur_num: number;
  status: TaskStatus;
  readonly aim_num: number;
}

/** A display line of a task's reward. */
export interface RewardLine {
  readonly color: string;
  readonly name: string;
  readonly num: number;
}

/** A dialogue between the leader and an NPC. */
export interface Talk {
  readonly meBodyPic?: string;
  readonly npcBodyPic?: string;
  /** A line with "[P]" is the player's. */
  readonly dialogueStrs: readonly string[];
  readonly taskId: number;
  readonly npcName: string;
  readonly playerName: string;
  /** Called once, when the dialogue has ended. */
  readonly endCb?: () => void;
}

/** The screen for dialogues that need no NPC on the map. */
export interface NoNpcTalkView {
  readonly isTalking?: boolean;
  /** Shows each line for `seconds`. */
  showDialog(seconds: number, talk: Talk): void;
}

/** Returns the task's target count. */
export const aimOf = (row: MissionRow | undefined): number => row?.progress_detection?.[0] ?? 0;
