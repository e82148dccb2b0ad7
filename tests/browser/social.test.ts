/*
 * Tests what players do together. For friendship, one player sits at a real page while the other
 * is a bare client that sends requests and waits for pushes, so each side's action is checked on
 * the other side. The guild run needs only the page, where one player goes from the menu to the
 * bonfire and back to the city.
 */
import { expect, test } from 'vitest';
import { FriendMsg } from '#src/proto';
import { enterCity } from './enterCity';
import { openGame } from './game';
import { otherPlayer } from './players';
import { describeScreen } from './probe';
import { sees, seesTip, signIn } from './steps';

test('players become friends and write to each other', async () => {
  const ann = await otherPlayer('SocialPlayer', '晨曦');
  await ann.gm('open_function 382006');
  ann.socket.close();
  const bob = await otherPlayer('SocialFriend', '夜航星');
  const { role_id } = (await bob.ask(FriendMsg.search, { role_nickname: '晨曦' })).search_info_list[0]!;
  await bob.ask(FriendMsg.apply, { role_id });

  const game = await openGame();
  const { stage } = game;
  await signIn(game, 'SocialPlayer');
  await stage.click('btn_enter');
  await stage.click('firendBtn');
  await sees(game, 'text=好友搜索');
  await game.page.evaluate(`m.common_tab.showETabViewByType('Socail', 'SocialApplyView')`);
  await stage.click('btn_acceptAll');
  await sees(game, 'text=当前没有好友申请');

  await bob.ask(FriendMsg.sendMessage, { role_id, msg: '<b>在吗' });
  await game.page.evaluate(`m.common_tab.showETabViewByType('Socail', 'SocialChatListView')`);
  await sees(game, 'text=夜航星');
  await game.page.evaluate(`m.social_m.reqChatWin(m.social_m.model.contacts[0].role_id)`);
  // Looks for a part of the screen's text, because the message was sent with a `<b>` in front and
  // an exact `text=` match would depend on how that is shown.
  await stage.until('the message is not shown', async () =>
    (await game.page.evaluate(describeScreen)).includes('在吗'),
  );
  await stage.type('input', '来了');
  await stage.click('btn_send');
  // Waits for a push whose first line comes from 晨曦, so one that starts with Bob's own line
  // doesn't count.
  const message = await bob.pushed(FriendMsg.openChat, ({ private_chat_txt: [line] }) => line?.nickname === '晨曦');
  expect(message.private_chat_txt[0]?.msg_txt).toBe('来了');
});

test('a guild member cheers at the bonfire, answers a question and goes home', async () => {
  const game = await openGame();
  const { stage } = game;
  await enterCity(game);
  stage.dismisses.add('shipBtn');
  // Other members may invite the player at any time.
  stage.dismisses.add('btn_no');
  // Each tap opens what the next one needs, so the order is fixed.
  for (const button of ['moreBtn', 'text=兵团', 'text=一键申请', 'guild_activity', 'btn_enter'])
    await stage.click(button);

  await stage.click('btn_cheer');
  await stage.click('on_cheer');
  await seesTip(game, '助力成功');
  // There is a short break between two quizzes.
  await stage.until('no question is asked', async () => {
    // Tried again at each poll, until the first answer can be pressed.
    await stage.clickIfFree('btn_question');
    return stage.isFree('choose_list/0');
  });
  await stage.click('choose_list/0');
  await stage.click('event_confirm');
  // Either verdict will do, since the first answer is picked without knowing whether it is right.
  await stage.until('the answer is not judged', async () =>
    Boolean(await game.page.evaluate(() => globalThis.textsSinceTap?.has('答对了') || textsSinceTap?.has('答错了'))),
  );
  await stage.click('popView/closeBtn');
  await stage.click('btn_exit');
  await stage.find('moreBtn');
});
