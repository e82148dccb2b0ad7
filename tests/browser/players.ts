import { inject, onTestFinished } from 'vitest';
import { WebSocket } from 'ws';
import { TestClient } from '#server/testServer';

/** Connects a client with a new role to the server at that address. */
export async function newPlayer(address: string, account: string, nickname: string): Promise<TestClient> {
  const socket = new WebSocket(address.replace('http', 'ws'));
  await new Promise((done, failed) => socket.once('open', done).once('error', failed));
  const client = new TestClient(socket);
  await client.login(account);
  await client.create(account, nickname);
  await client.login(account);
  return client;
}

/** Connects another player to the default server, until the test ends. */
export async function otherPlayer(account: string, nickname: string): Promise<TestClient> {
  const client = await newPlayer(inject('address'), account, nickname);
  onTestFinished(() => client.socket.close());
  return client;
}

/** Creates a role for an account that will sign in later. */
export async function createRole(account: string, nickname: string): Promise<void> {
  const { socket } = await otherPlayer(account, nickname);
  const isClosed = new Promise((done) => socket.once('close', done));
  socket.close();
  await isClosed;
}
