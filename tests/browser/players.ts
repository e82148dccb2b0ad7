import { inject, onTestFinished } from 'vitest';
import type { TestClient } from '#server/TestClient';
import { newPlayer } from './newPlayer';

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
