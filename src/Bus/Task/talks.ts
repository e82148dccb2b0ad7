import { delay } from 'es-toolkit';
import type { Talk } from './taskTypes';

/** On a slow line the text must not wait much longer for the speakers' pictures. */
const PATIENCE_MS = 1500;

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

/** Resolves when the speakers can be shown together with their first line. */
export async function awaitSpeakers({ meBodyPic, npcBodyPic }: Talk): Promise<void> {
  const pictures = [meBodyPic, npcBodyPic].flatMap((picture) => picture ?? []);
  await Promise.race([m.resMgr.preparePictures(pictures), delay(PATIENCE_MS)]);
}
