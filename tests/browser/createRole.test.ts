import { expect, inject, test } from 'vitest';
import { WebSocket } from 'ws';
import { TestClient } from '../../server/testServer';
import { openGame } from './game';
import { seesTip, signIn } from './steps';

/** Distance between two classes in the list. */
const CLASS_HEIGHT = 148;

/** Somebody else takes a name on the server that new players are led to. */
async function takeName(name: string): Promise<void> {
  const socket = new WebSocket(inject('address').replace('http', 'ws'));
  await new Promise((done, failed) => socket.once('open', done).once('error', failed));
  const client = new TestClient(socket);
  await client.login(name);
  await client.create(name, name);
  socket.close();
}

test('a new player looks at the classes, finds a name that may be had, and stands in the city', async () => {
  await takeName('早到的人');
  const game = await openGame();
  const { page, stage } = game;
  await signIn(game, 'Newcomer');
  await stage.click('btn_enter');

  await stage.find('create_sure');
  const { x, y, scale } = await stage.find('role_list');
  await page.mouse.click(x, y + CLASS_HEIGHT * scale);
  await stage.find('role_list');
  const shown = await stage.text('role_feature');
  await page.mouse.click(x, y);
  await expect.poll(() => stage.text('role_feature')).not.toBe(shown);

  for (const [name, refusal] of [
    [' ', '昵称不能为空！'],
    ['一二三四五六', '长度不得长于5！'],
    ['代练大师', '输入的文本有不和谐内容'],
    ['早到的人', 'route=10010002,resCode=10::该昵称已被使用'],
  ] as const) {
    await stage.type('name_input', name);
    await stage.click('create_sure');
    await seesTip(game, refusal);
  }
  await stage.click('name_sure');
  await expect.poll(() => stage.text('name_input')).not.toBe('早到的人');
  await stage.type('name_input', '初晨');
  await stage.click('create_sure');
  await stage.gone('create_sure');
  await stage.find('maincity');
  expect(await stage.text('nick_name')).toBe('初晨');
}, 240_000);
