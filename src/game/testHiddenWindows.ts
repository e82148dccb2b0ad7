import { uniqBy } from 'es-toolkit';
import { type DisplayNode, type List, NodeEvent, type RadioGroup, type TextInput } from '#engine';
import { closestTo, opponentsOf } from '#server/features/duels/rivals';
import { guildOf } from '#server/features/guild/Guild';
import { sendMessage } from '#server/features/social/privateChats';
import { apply } from '#server/features/social/relations';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { GuildTipDialog } from '#src/Bus/Guild/GuildTipDialog';
import { GuildConst, GuildPage } from '#src/Bus/Guild/guildConst';
import { QuestionnaireUIView } from '#src/Bus/Questionnaire/QuestionnaireUIView';
import type { Client } from './testClient';
import { press } from './testClient';
import type { Window } from './testWindows';

const FRIENDS = 8;

/** Lets others write and apply to the player, so that the lists of contacts and applications aren't empty. */
export function meetOthers({ player }: Pick<Client, 'player'>): void {
  for (const other of closestTo(player, opponentsOf(player), FRIENDS)) {
    sendMessage(other, player, '你好');
    apply(other, player);
    guildOf(player)?.applications.set(other, player.game.seconds);
  }
}

/** Answers everything, so that the questionnaire can be sent. */
async function fillQuestionnaire(): Promise<void> {
  await m.questionnaire_m.reqQuestionnaire();
  const { ui } = (await m.uiMgr.showUI(QuestionnaireUIView))!;
  const find = <Node extends DisplayNode>(name: string) =>
    ui.quesVbox.children.flatMap((box) => (box.getChildByName(name) as Node | null) ?? []);
  for (const { items } of find<RadioGroup>('radios')) press(items[0]!);
  for (const options of find<List>('list_options')) press(options.getCell(0)!);
  for (const box of find('box_input')) {
    const input = box.getChildByName('input_text') as TextInput;
    input.text = '谢谢';
    input.event(NodeEvent.BLUR);
  }
}

async function openFounding(): Promise<void> {
  await m.guild_m.control.showGuildTip(GuildConst.TIP_CREATE);
  m.uiMgr.getUI(GuildTipDialog)!.ui.text_input.text = '拾荒者';
}

const view = undefined;

/** Windows with a button that can be pressed only once. The last one is for who has no guild. */
export const lastSteps: readonly [window: Window, button: string][] = [
  [{ name: 'questionnaire', view, open: fillQuestionnaire }, 'submitBtn'],
  [{ name: 'guild', view, open: () => m.guild_m.showGuildView(GuildPage.list) }, 'btn_dis_guild'],
  [{ name: 'founding', view, open: openFounding }, 'btn_ok'],
];

/** Windows that no button or tab of the main screen opens: an item's tip for each kind that something is composed of. */
export function hiddenWindows(): Window[] {
  const { st, bag_m } = m;
  const composed = bag_m.sortedBagGoods.flatMap((id) => {
    const kind = bag_m.getBagItemById(id)?.base_id ?? 0;
    const { name = '', type, compose_ui } = st.GetItemData(kind) ?? {};
    return compose_ui ? [{ id, kind, name, type }] : [];
  });
  return uniqBy(composed, ({ type }) => type).map(({ id, kind, name }) => ({
    name,
    view,
    open: () => bag_m.showDetail(id, kind, BagPopType.bagPop),
  }));
}
