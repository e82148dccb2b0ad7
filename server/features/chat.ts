/** What players say to all others on their server. */
import type { Pt_ChatTxtContent } from '../../src/proto';
import { handle } from '../game/handlers';
import { login } from '../game/moments';
import { type Player, pushTo } from '../game/Player';
import { Code, refuse } from '../game/Refusal';
import { stateOf } from '../game/stateOf';
import type { World } from '../game/World';
import { maskWords } from '../game/words';
import { bubbleOf, frameOf } from './portraits';

const Channel = { nation: 1, system: 6 } as const;
const TEXT = 1;
const SYSTEM = 2;
const REMEMBERED = 25;
const LONGEST_TEXT = 40;
/** The chat window itself waits for five seconds. */
const PAUSE_MS = 1000;

const historyOf = stateOf((_: World): Partial<Pt_ChatTxtContent>[] => []);
const speakerOf = stateOf((_: Player) => ({ lastAt: 0 }));

/** System texts of cfg_syschar. */
export const Announcement = { newPlayer: 1 } as const;

export function announce(world: World, txt_id: number, params: string[]): void {
  pushTo(world.online, 10070002, { type: SYSTEM, sys_txt: { chat_type: Channel.system, txt_id, params } });
}

export function say(player: Player, text: string, goods_id: number[] = []): void {
  const { world, game } = player;
  const message = {
    chat_type: Channel.nation,
    role_id: player.id,
    nickname: player.nickname,
    headicon_id: player.headIcon,
    msg_txt: maskWords(game.st, text),
    time: game.seconds,
    goods_id,
    head_frame: frameOf(player),
    bubble: bubbleOf(player),
  };
  const history = historyOf(world);
  history.push(message);
  if (history.length > REMEMBERED) history.shift();
  pushTo(world.online, 10070002, { type: TEXT, chat_txt: message });
}

login.on((player) => {
  const chat_txt = historyOf(player.world);
  if (chat_txt.length > 0) player.push(10070003, { chat_type: Channel.nation, chat_txt });
});

handle(10070001, (player, { chat_type, msg, goods_id }) => {
  if (chat_type !== Channel.nation) refuse(Code.notOpen);
  if (!msg.trim() || msg.length > LONGEST_TEXT) refuse(Code.badRequest);
  if (goods_id.some((id) => !player.game.st.GetItemData(id))) refuse(Code.noSuchItem);
  const speaker = speakerOf(player);
  const now = player.game.now();
  if (now - speaker.lastAt < PAUSE_MS) refuse(Code.chatTooFast);
  speaker.lastAt = now;
  say(player, msg, goods_id.slice(0, 1));
});

handle(10070004, () => ({ chat_list: [Channel.nation] }));
