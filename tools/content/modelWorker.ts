/** Makes 3D files on behalf of `models.ts`, one for each message. */
import { makeModel } from './models';

process.on('message', async ([path, key]: [path: string, key: string]) => {
  await makeModel(path, key);
  process.send?.('done');
});
