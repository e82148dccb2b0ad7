/** Used by tools/shot.ts too, so nothing here may import vitest. */
import { once } from 'node:events';
import { WebSocket } from 'ws';
import { TestClient } from '#server/TestClient';

/** Connects a client with a new role to the server at that address. The role gets the first nickname that is not taken. */
export async function newPlayer(
  address: string,
  account: string,
  ...nicknames: readonly string[]
): Promise<TestClient> {
  const socket = new WebSocket(address.replace('http', 'ws'));
  await once(socket, 'open');
  const client = new TestClient(socket);
  await client.login(account);
  for (const nickname of nicknames) if ((await client.create(account, nickname)) === 1) break;
  await client.login(account);
  return client;
}
