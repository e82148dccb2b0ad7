import type { DisplayNode } from '#engine';

export type MissionRow = Tables['cfg_mission'];

/** Column `mis_line` of a task. */
export enum TaskType {
  Main = 1,
  /** For the next level of the player's own team. */
  Team,
  Military,
  Daily,
  TimeLimit,
}

/** The server uses the same numbers. */
export enum TaskStatus {
  NONE,
  /** Offered, not taken. */
  UNACCEPT,
  ACCEPT,
  /** The goal is reached, the award waits. */
  COMPLETE,
  /** The award is taken. */
  GET,
  FINISH,
}

/** First element of `guide_type`: what leads the player to a task's goal. */
export enum TaskGuideType {
  NONE,
  OPEN_UI,
  GOTO_NPC,
  /** Offers the ways to what is missing. */
  GET_METHOD,
  /** The guide for new players. */
  GUIDE,
  STORY,
  POSITION,
}

/** Column `target1_type`, as far as the client acts on it. */
export enum TaskGoal {
  /** Done by the client's own action, which it reports. */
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
  /** Taken without a click. */
  readonly isAutoAccept: boolean;
  /** Handed in without a click. */
  readonly isAutoGet: boolean;
  /** Its guide runs without a click. */
  readonly isAutoGuide: boolean;
}

export interface TeamTask {
  readonly t_id: number;
  cur_num: number;
  status: TaskStatus;
  readonly aim_num: number;
}

/** A line of a task's award, as it is shown. */
export interface RewardLine {
  readonly color: string;
  readonly name: string;
  readonly num: number;
}

/** A talk between the leader and an NPC. */
export interface Talk {
  readonly meBodyPic?: string;
  readonly npcBodyPic?: string;
  /** A line with "[P]" is the player's. */
  readonly dialogueStrs: readonly string[];
  readonly taskId: number;
  readonly npcName: string;
  readonly playerName: string;
  /** Once, when the talk has ended. */
  readonly endCb?: () => void;
}

/** The screen of talks that need nobody on the map. */
export interface NoNpcTalk {
  show(): Promise<NoNpcTalkView | undefined>;
  hide(): void;
}
export interface NoNpcTalkView {
  /** Each line stays for so many seconds. Answers the box that takes clicks. */
  showDialog(seconds: number, talk: Talk): DisplayNode;
}

/** How many times the task's deed has to be done. */
export const aimOf = (row: MissionRow | undefined): number => row?.progress_detection?.[0] ?? 0;
