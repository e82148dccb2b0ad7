/*
 * Walks a new account from its first login to the city, with one name already taken by a second
 * client. The refused names come before the accepted one, because each refusal leaves the dialog
 * open for the next try.
 */
import { inject, test } from 'vitest';
import { WebSocket } from 'ws';
import { heroes } from '#content/stories/cast';
import { TestClient } from '#server/testServer';
import { openGame } from './game';
import { seesTip, signIn } from './steps';

/** Lets another player take a name on the default server. */
async function takeName(name: string): Promise<void> {
  const socket = new WebSocket(inject('address').replace('http', 'ws'));
  await new Promise((done, failed) => socket.once('open', done).once('error', failed));
  const client = new TestClient(socket);
  await client.login(name);
  await client.create(name, name);
  socket.close();
}

test('a new player follows the story, chooses a hero and a valid name, and arrives in the city', async () => {
  await takeName('早到的人');
  const game = await openGame();
  const { stage } = game;
  const skip = () => stage.click('img_jump_01.png');
  await signIn(game, 'Newcomer');
  await stage.click('btn_enter');

  await skip();
  for (const [hero, style] of [
    [heroes.cike, '近战·爆发'],
    [heroes.bianyiquanshi, '近战·连击'],
  ] as const) {
    // The second hero is chosen from the list, so the first one's details have to be closed
    // before.
    if (hero !== heroes.cike) await stage.click('btn_back');
    await stage.click(`${hero}`);
    await stage.find('btn_sure');
    await stage.reads('role_name', style);
  }

  for (const [name, refusal] of [
    [' ', '昵称不能为空！'],
    ['一二三四五六', '长度不得长于5！'],
    ['代练大师', '输入的文本有不和谐内容'],
    // Only a debug build names the request in its error tips.
    ['早到的人', `${process.env.BUILT ? '' : 'route=10010002,resCode=10::'}该昵称已被使用`],
  ] as const) {
    await stage.type('name_input', name);
    await stage.click('btn_sure');
    await seesTip(game, refusal);
  }
  await stage.click('btn_random');
  // Waits until the random name has replaced the last refused one; if it came later, it could
  // overwrite the name typed next.
  await stage.reads('name_input', (text) => text !== '早到的人');
  await stage.type('name_input', '初晨');
  await stage.click('btn_sure');
  await stage.gone('btn_sure');
  await skip();
  await stage.find('maincity');
  await stage.reads('nick_name', '初晨');
});
