import { EnvMgr } from '../env/EnvMgr';
import { NetModule } from './NetModule';
import { TestSocket, useTestSockets } from './testSocket';

/** Returns the ids that reach the socket when `act` runs on a real network manager whose server stays silent. */
export function idsSentBy(act: () => void): number[] {
  const before = m.netMgr;
  useTestSockets();
  m.env ??= new EnvMgr();
  m.netMgr = new NetModule();
  m.netMgr.afterStart();
  m.netMgr.setNetUrl('game.example.com', 9001);
  m.netMgr.connectNet();
  const socket = TestSocket.last.open();
  act();
  socket.close();
  m.netMgr = before;
  return socket.sent.map(({ id }) => id);
}
