import type { Image, Label } from '#engine';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';

interface Listed {
  readonly hero_id: number;
  readonly frame_id: number;
  readonly role_nickname: string;
  readonly role_lv: number;
}

/** Draws the player fields that all lists share. */
export function drawPlayer(
  cell: { head: Image; frame: Image; name: Label; level: Label },
  { hero_id, frame_id, role_nickname, role_lv }: Listed,
): void {
  cell.head.skin = m.st.GetHeroHeadRes(hero_id) ?? '';
  cell.frame.skin = m.st.getHeadFrameById(frame_id);
  cell.name.text = role_nickname;
  cell.level.text = `Lv.${role_lv}`;
}

/** `seconds` is how long the player has been offline, or 0 if online. */
export function drawState({ lamp, state }: { lamp: Image; state: Label }, seconds: number): void {
  const isOnline = seconds <= 0;
  lamp.skin = `uiRes/social/ty_hslid_round_0${isOnline ? 2 : 3}.png`;
  state.text = isOnline ? '在线' : FormatUtil.offOnlineTime(seconds);
  state.color = isOnline ? '#62E643' : '#B2B2B2';
}

/** Compares instead of subtracting, because 64-bit ids may be of two types. */
export const byId = (a: { readonly role_id: Id }, b: { readonly role_id: Id }): number => {
  if (a.role_id === b.role_id) return 0;
  return a.role_id < b.role_id ? -1 : 1;
};
