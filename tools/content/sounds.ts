/** Sounds in the two folders that the game knows. Browsers tell the format by the content, not by the name. */
import { readFileSync } from 'node:fs';
import { effects } from '../../content/sounds/effects';
import { music } from '../../content/sounds/music';
import { cached, filesBelow, hashOf, type Progress, write } from './output';

export async function makeSounds(progress: Progress): Promise<void> {
  const sources = hashOf(...filesBelow('content/sounds').map((file) => readFileSync(`content/sounds/${file}`)));
  for (const [name, make] of Object.entries({ ...effects, ...music })) {
    progress(name);
    const sound = await cached(`${hashOf(sources, name)}.wav`, async () => make());
    write(`public/res/audio/Pc/${name}.mp3`, sound);
    write(`public/res/audio/App/${name}.wav`, sound);
  }
}
