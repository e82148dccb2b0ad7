import type { Talk } from './taskTypes';

export interface Speech {
  /** The lines, separated by ";". */
  readonly lines: string;
  /** The NPC who speaks with the leader: a row of `cfg_monster`. */
  readonly npcId: number;
  readonly taskId: number;
  readonly endCb?: () => void;
}

export function talkOf({ lines, npcId, taskId, endCb }: Speech): Talk {
  const { st, role_m } = m;
  const leader = role_m.getRoleByIndex(0);
  return {
    meBodyPic: leader && st.getHeroBodyPic(leader.role_id),
    npcBodyPic: st.getMonsterBodyPic(npcId),
    dialogueStrs: lines ? lines.split(';') : [],
    taskId,
    npcName: st.getMonsterName(npcId) ?? '',
    playerName: leader?.h_name ?? '',
    endCb,
  };
}
