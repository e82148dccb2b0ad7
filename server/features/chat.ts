/** Channel chat and system announcements. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import { Pace } from '#server/game/Pace';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { fitLine } from '#server/game/words';
import { ChatMsg, type Draft, type Pt_ChatTxtContent } from '#src/proto';
import { isFunctionOpen } from './functions';
import { bubbleOf, frameOf } from './portraits';
import { hasBlocked } from './social';
import { vipOf } from './vip';

export const Channel = { nation: 1, guild: 2, team: 3, system: 6 } as const;
/** Kinds of messages that are pushed. */
const [TEXT, SYSTEM] = [1, 2];
/** Kind of a request that shows an item. */
const ITEM = 2;
const REMEMBERED = 25;
const PAUSE_MS = 1000;
/** The chat window itself waits for five seconds, though not after a VIP emoji. */
const pace = new Pace(5000, 5);
/** Row of cfg_functionopen. */
const CHAT = 380501;

export type ChatLine = Draft<Pt_ChatTxtContent>;

const historyOf = keptState('chat.history', (_: World): ChatLine[] => []);
const speakerOf = stateOf((_: Player) => ({ lastAt: 0 }));

/** The players who share a channel. */
interface Circle {
  readonly hearers: readonly Player[];
  /** The latest messages, which players get at their login. */
  readonly history: ChatLine[];
}
/** Returns undefined for a player who belongs to no such group. */
type CircleOf = (player: Player) => Circle | undefined;

const channels = new Map<number, CircleOf>([
  [Channel.nation, ({ world }) => ({ hearers: world.online, history: historyOf(world) })],
]);
const outsiderCodes: Readonly<Record<number, Code>> = { [Channel.guild]: Code.noGuild, [Channel.team]: Code.noTeam };

/** Registers a group's channel. */
export const addChannel = (channel: number, circleOf: CircleOf): void => void channels.set(channel, circleOf);

/** System texts of cfg_syschar. */
export const Announcement = { newPlayer: 1, rareWish: 2 } as const;

export function announce(world: World, txt_id: number, params: string[]): void {
  pushTo(world.online, ChatMsg.ListenChatProto, {
    type: SYSTEM,
    sys_txt: { chat_type: Channel.system, txt_id, params },
  });
}

export function say(player: Player, text: string, goods_id: number[] = [], chat_type: number = Channel.nation): void {
  const { game } = player;
  const { hearers, history } = channels.get(chat_type)?.(player) ?? refuse(outsiderCodes[chat_type] ?? Code.notOpen);
  const message = {
    chat_type,
    goods_id,
    msg_txt: fitLine(game.st, text),
    time: game.seconds,
    role_id: player.id,
    nickname: player.nickname,
    headicon_id: player.headIcon,
    vip_grade: vipOf(player),
    head_frame: frameOf(player),
    bubble: bubbleOf(player),
  };
  history.push(message);
  if (history.length > REMEMBERED) history.shift();
  const ready = hearers.filter((hearer) => !hasBlocked(hearer, player));
  pushTo(ready, ChatMsg.ListenChatProto, { type: TEXT, chat_txt: message });
}

login.on((player) => {
  // The client's overview of all channels begins with the last history, so everybody's channel comes last.
  for (const [chat_type, circleOf] of [...channels].reverse()) {
    const chat_txt = (circleOf(player)?.history ?? []).filter(({ role_id }) => {
      const speaker = player.world.playerById(role_id ?? 0);
      return !speaker || !hasBlocked(player, speaker);
    });
    if (chat_txt.length > 0) player.push(ChatMsg.ListenHistoryChatProto, { chat_type, chat_txt });
  }
});

handle(ChatMsg.ChatProto, (player, { chat_type, type, msg, goods_id }) => {
  if (!isFunctionOpen(player, CHAT)) refuse(Code.notOpen);
  const [shown] = goods_id.map((id) => player.game.st.GetItemData(id) ?? refuse(Code.noSuchItem));
  const speaker = speakerOf(player);
  const now = player.game.now();
  if (now - speaker.lastAt < PAUSE_MS) refuse(Code.chatTooFast);
  pace.demand(player);
  // A shown item always appears under its real name, whatever text was sent.
  if (shown && type === ITEM) say(player, shown.name, [shown.id], chat_type);
  else say(player, msg, [], chat_type);
  speaker.lastAt = now;
  pace.count(player);
  did(player, Deed.chat);
});

handle(ChatMsg.openChannels, (player) => ({
  chat_list: [...channels].flatMap(([channel, circleOf]) => (circleOf(player) ? [channel] : [])),
}));
