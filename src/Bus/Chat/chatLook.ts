/*
 * Turns the speaker's fields of a chat message into the names, colours and pictures that a row
 * shows. Values from the tables come first, and the constants below replace those that are missing
 * or empty.
 */
import { classHead } from '#src/Bus/Common/classHead';
import type { Pt_ChatTxtContent } from '#src/proto';

export const TEXT_COLOR = '#B2B2B2';
export const BUBBLE = 'uiRes/social/lab_friend_chat_bg.png';
export const FRAME = 'uiRes/common2/ty_lab_head.png';

type Speaker = Pick<Pt_ChatTxtContent, 'role_id' | 'nickname' | 'headicon_id' | 'vip_grade' | 'head_frame' | 'bubble'>;

/** Returns the appearance of a message from this player. */
export function lookOf({ role_id, nickname, headicon_id, vip_grade, head_frame, bubble }: Speaker) {
  const isOwn = role_id === m.YMain.plyId;
  // An unknown bubble id has no row, so both the default picture and the default text colour
  // apply.
  const bubbleRow = m.st.table.cfg_chatFashion.row(bubble);
  return {
    isOwn,
    name: isOwn ? '我' : nickname,
    nameColor: isOwn ? '#62E643' : '#D6E6FD',
    head: classHead(headicon_id),
    frame: m.st.getHeadFrameById(head_frame) || FRAME,
    bubble: bubbleRow?.ui_path || BUBBLE,
    color: bubbleRow?.font_color || TEXT_COLOR,
    /** Undefined for non-VIP players. */
    vip: vip_grade > 0 ? m.st.getVipLVData(vip_grade)?.talking : undefined,
  };
}
