import { roleKey } from '#src/Bus/Common/roleKey';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { awaitSpeakers, talkOf } from './talks';
import type { NoNpcTalkView, Talk } from './taskTypes';

const PAUSES_WORLD = 1;

/** Plays short dialogues when tasks and stages begin or end. Each plays once per player. */
export class TalkGate {
  /** `shownKey` is the storage key of the dialogues already played. */
  constructor(private readonly shownKey = 'hasOpenOnceInTask') {}

  /** Resolves when the dialogue has ended, or immediately if none is due. */
  readonly checkno_npc_talk = async (type: number, term: number, moment: number): Promise<true> => {
    const rows = [...m.st.table.cfg_no_npc_talk.rows.values()];
    const row = rows.filter((talk) => talk.type === type && talk.term === term && talk.time_type === moment).at(-1);
    const screen = m.story_m.noNpcTalk;
    if (!row || !screen) return true;
    const key = `${roleKey(this.shownKey)}${moment}`;
    const last = Number(CommonUtil.getItem(key) ?? 0);
    if (last >= term) return true;
    const { stop_type, talk = '', npc_id = 0, time = 0 } = row;
    const speech = talkOf({ lines: talk, npcId: npc_id, taskId: term });
    CommonUtil.setItem(key, String(term));
    await awaitSpeakers(speech);
    const view = await screen.show();
    if (!view) {
      CommonUtil.setItem(key, String(last));
      return true;
    }
    const pausesWorld = stop_type === PAUSES_WORLD;
    if (pausesWorld) m.ecsCtrl.pauseWorld();
    await this.play(view, time, speech);
    if (pausesWorld) m.ecsCtrl.resumeWorld();
    // Another dialogue may have replaced this one.
    if (!view.isTalking) screen.hide();
    return true;
  };

  /** The view counts down for each line. */
  private play(view: NoNpcTalkView, seconds: number, talk: Talk): Promise<void> {
    return new Promise((endCb) => {
      view.showDialog(seconds, { ...talk, endCb });
    });
  }
}
