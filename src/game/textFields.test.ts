/*
 * Drives the client's text fields against a server and checks which text arrives there. Each entry
 * of `cases` opens one window and hands back its field and button. The first test runs through all
 * of them with a single client, so state carries over from one case to the next. It has each send
 * refused once and then repeats it without typing, which shows that the text outlives a refusal
 * and how it is trimmed or converted. The second test takes the two chats from the same table and
 * holds the line back while the next message is typed.
 */
import { expect, test } from 'vitest';
import { type DisplayNode, type List, NodeEvent, type RadioGroup, type TextInput } from '#engine';
import { heroesOf } from '#server/features/heroes/Hero';
import { Code } from '#server/game/Refusal';
import { BoosterArmorPopup } from '#src/Bus/BoosterArmor/BoosterArmorPopup';
import { ChatView } from '#src/Bus/Chat/ChatView';
import { ComposeType } from '#src/Bus/Compose/ComposeConst';
import { ComposeUIView } from '#src/Bus/Compose/ComposeUIView';
import { FatigueRegUI } from '#src/Bus/fatigue/FatigueRegUI';
import { GuildTipDialog } from '#src/Bus/Guild/GuildTipDialog';
import { GuildConst } from '#src/Bus/Guild/guildConst';
import { QuestionnaireUIView } from '#src/Bus/Questionnaire/QuestionnaireUIView';
import type { ChangeNameUIView } from '#src/Bus/Role/ChangeNameUIView';
import { ActivaCodeUIView } from '#src/Bus/SignIn/ActivaCodeUIView';
import { SocialChatWinView } from '#src/Bus/Social/SocialChatWinView';
import { acceptedText } from '#src/engine/browser/acceptedText';
import {
  ArmorMsg,
  ChatMsg,
  EquipMsg,
  FriendMsg,
  GuildMsg,
  HeroMsg,
  IdentityMsg,
  QuestionnaireMsg,
  type Replies,
  type Requests,
} from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { type Client, openDevelopedClient, pass, press, tapCell } from './testClient';

interface Field {
  readonly input: TextInput;
  /** The button that sends the text. */
  readonly button: DisplayNode;
}

/**
 * `typed` is the raw input and `arrives` the part of the request's body that has to match, so
 * further properties do not fail a case. `times` is the number of requests that one press sends, 1
 * if left out.
 */
interface Case {
  open(client: Client): Promise<Field>;
  readonly typed: string;
  /**
   * Must have a reply as well, because the test stubs the reply to this message.
   */
  readonly request: keyof Requests & keyof Replies;
  readonly arrives: object;
  readonly times?: number;
}

const SERVO = 367101;

/**
 * One dialog serves several purposes: `kind` picks the purpose and `field` the input that goes
 * with it, while `btn_ok` sends each of them. The dialog is looked up after the await, since it
 * has to be open by then.
 */
async function guildDialog(kind: number, field: 'text_input' | 'text_bulletin' | 'text_power', data?: unknown) {
  await m.guild_m.control.showGuildTip(kind, data);
  const { ui } = m.uiMgr.getUI(GuildTipDialog)!;
  return { input: ui[field], button: ui.btn_ok };
}

const cases: Readonly<Record<string, Case>> = {
  "a hero's name": {
    // The hero is selected first because `showChangeName` is not told which one to rename. Only
    // the outer spaces are dropped, the one inside the name stays.
    open: async ({ player }) => {
      m.role_m.setCurShowRoleId(heroesOf(player)[0]!.id, 1);
      const { ui } = (await m.role_m.showChangeName()) as ChangeNameUIView;
      return { input: ui.name_input, button: ui.name_sure };
    },
    typed: ' 安 宁 ',
    request: HeroMsg.ChangeRoleNameProto,
    arrives: { hero_name: '安 宁' },
  },
  'the chat': {
    open: async () => {
      await m.main_m.openChatView();
      const { input, btn_send } = m.uiMgr.getUI(ChatView)!.ui;
      return { input, button: btn_send };
    },
    typed: ' 今晚 8点，#01#！ ',
    request: ChatMsg.ChatProto,
    arrives: { msg: '今晚 8点，#01#！' },
  },
  'a private chat': {
    // The other player enters first, since the window is requested by player id and
    // `playerOfAccount` has to find one. The tag must arrive as typed, neither escaped nor
    // removed.
    open: async ({ server, world }) => {
      await server.enter('bob', '贝贝');
      await m.social_m.reqChatWin(world.playerOfAccount('bob')!.id);
      const { input, btn_send } = m.uiMgr.getUI(SocialChatWinView)!.ui;
      return { input, button: btn_send };
    },
    typed: '在吗？<b>',
    request: FriendMsg.sendMessage,
    arrives: { msg: '在吗？<b>' },
  },
  "a guild's name": {
    open: () => guildDialog(GuildConst.TIP_CREATE, 'text_input'),
    typed: ' 晨星 ',
    request: GuildMsg.CS_GUILD_CREATE,
    arrives: { faction_name: '晨星' },
  },
  "a guild's bulletin": {
    // The line break vanishes and the text around it joins up, unlike in the questionnaire, where
    // it arrives.
    open: () => guildDialog(GuildConst.TIP_BULLETIN, 'text_bulletin'),
    typed: '今晚8点：\n打首领！奖励+50%。',
    request: GuildMsg.setBulletin,
    arrives: { am_name: '今晚8点：打首领！奖励+50%。' },
  },
  "a guild's power limit": {
    // The dialog starts from a limit of 3, so 15 in the request can only stem from the field.
    // '0015' arrives as a number, without its zeros.
    open: () => guildDialog(GuildConst.TIP_APPLY_SET, 'text_power', { combat: 3, auto_examine: 0 }),
    typed: '0015',
    request: GuildMsg.CS_GUILD_APPLY_SET,
    arrives: { need_combat: 15 },
  },
  'a count of parts': {
    // A count of 2 leads to two requests, hence `times`. The empty `arrives` matches any body, so
    // only their number is checked.
    open: async ({ gm }) => {
      await gm(`add_armor_equip ${SERVO} 7`);
      await m.boosterArmor_m.showArmorBagView();
      m.boosterArmor_m.setCurSelectConfigId(SERVO);
      await m.boosterArmor_m.showComposeTip();
      const { numBatchBox, btn_upgrade } = m.uiMgr.getUI(BoosterArmorPopup)!.ui;
      return { input: childrenOf(numBatchBox)._num, button: btn_upgrade };
    },
    typed: '2',
    request: ArmorMsg.REQ_ARMOR_COMPOSE,
    arrives: {},
    times: 2,
  },
  'a count of items': {
    open: async ({ idle, gm }) => {
      await m.compose_m.showComposeUIView(0, 0, ComposeType.ITEM);
      await idle();
      // Takes the first category that allows batches. The ingredients are read after the tap, from
      // the object it selects, and twice the need of each is added: one that takes 3 per piece
      // gets 6, for a count of 2. Both pieces then travel in one request.
      const batch = m.compose_m.categories.findIndex(({ composeAllCfg }) => composeAllCfg.batch);
      const { parentList, _num, composeBtn } = m.uiMgr.getUI(ComposeUIView)!.ui;
      tapCell(parentList.getCell(batch)!.getChildByName('childBoxList') as List, 0);
      for (const [id, count] of m.compose_m.selectedObject?.props ?? []) await gm(`get_item ${id} ${2 * count}`);
      return { input: _num, button: composeBtn };
    },
    typed: '2',
    request: EquipMsg.SyntheticEquip,
    arrives: { compose_num: 2 },
  },
  'a questionnaire': {
    open: async () => {
      await m.questionnaire_m.reqQuestionnaire();
      const { ui } = (await m.uiMgr.showUI(QuestionnaireUIView))!;
      pass(40);
      // Collects the child of this name from each question. A question without one yields null,
      // which becomes an empty list and so drops out.
      const find = <Node extends DisplayNode>(name: string) =>
        ui.quesVbox.children.flatMap((box) => (box.getChildByName(name) as Node | null) ?? []);
      // Answers the questions that offer choices with their first option, so that only the text
      // remains to be typed.
      for (const { items } of find<RadioGroup>('radios')) press(items[0]!);
      for (const options of find<List>('list_options')) press(options.getCell(0)!);
      const [box] = find('box_input');
      return { input: box!.getChildByName('input_text') as TextInput, button: ui.submitBtn };
    },
    typed: '多一些首领。\n谢谢😀',
    request: QuestionnaireMsg.submit,
    arrives: { answer_list: expect.arrayContaining([expect.objectContaining({ advise: '多一些首领。\n谢谢😀' })]) },
  },
  'an identity card': {
    // A case types into one field only, so the name is filled in here. It too is typed just once
    // and must still be there at the second press.
    open: async () => {
      const { ui } = (await m.uiMgr.showUI(FatigueRegUI))!;
      type(ui.input_name, '林晓');
      return { input: ui.input_card, button: ui.btn_ok };
    },
    typed: '11010119900101123x',
    request: IdentityMsg.register,
    arrives: { name: '林晓', card: '11010119900101123x' },
  },
  'a gift code': {
    // The space at the end arrives with the code, whereas names and chat messages lose theirs.
    open: async () => {
      const { ui } = (await m.uiMgr.showUI(ActivaCodeUIView))!;
      return { input: ui.input_code, button: ui.btn_submit };
    },
    typed: 'dawn666 ',
    request: HeroMsg.redeemCode,
    arrives: { redeem_code: 'dawn666 ' },
  },
};

/** Types as in a browser, where a field takes only what it accepts, and line breaks only if it has several lines. */
function type(input: TextInput, text: string): void {
  press(input);
  // Replaces the text of the field instead of adding to it.
  input.text = acceptedText(input, input.multiline ? text : text.replaceAll('\n', '')).text;
  // Sent after the text is set, so that listeners to either event read the new text.
  for (const event of [NodeEvent.INPUT, NodeEvent.BLUR]) input.event(event);
}

test('what a player types arrives, and does not have to be typed again after a refusal', async () => {
  const client = await openDevelopedClient();
  const { line, showTip, idle } = client;
  for (const [name, { open, typed, request, arrives, times = 1 }] of Object.entries(cases)) {
    const { input, button } = await open(client);
    await idle();
    type(input, typed);
    line.stubReply(request, Code.badRequest);
    press(button);
    await idle();
    line.stubReply(request);
    // The private chat takes one message in two seconds.
    pass(2000);
    // Drops the requests and tips of the refused attempt, so that the check below sees only the
    // second press.
    line.forget();
    showTip.mockClear();
    press(button);
    await idle();
    // Other tips may appear; only those marked as refusals count.
    const refusals = showTip.mock.calls.filter(([, , isRefusal]) => isRefusal);
    expect
      .soft([line.bodies(request), refusals], name)
      .toEqual([Array.from({ length: times }, () => expect.objectContaining(arrives)), []]);
  }
});

// While the line is held no reply arrives, so the press itself has to empty the field. The check
// for '' comes before the next message because `type` replaces the text and would hide a leftover.
// After the release, the late reply must leave the new message alone.
test.each(['the chat', 'a private chat'])(
  'on a slow line %s does not begin the next message with the last one',
  async (name) => {
    const client = await openDevelopedClient();
    const { open, typed } = cases[name]!;
    const { input, button } = await open(client);
    await client.idle();
    client.line.hold();
    type(input, typed);
    press(button);
    expect(input.text).toBe('');
    type(input, '下一句');
    await client.line.release();
    expect(input.text).toBe('下一句');
  },
);
