/**
 * Takes away what the login loads ahead, one file at a time. The player must get his menu, and home from a stage that he
 * wins, the end of which shows the chapter's map.
 */
import { testLogins } from './startPlayer';
import { ways } from './ways';

const stage = ways.stage!;

testLogins({
  // Without directory and ending, since a build names its files differently.
  names: ['main-view', 'ChapterMap', 'battle', 'unpack-imgs', 'zhanshi'],
  perPage: 3,
  commands: stage.player,
  async play(player, file) {
    await player.comeBackWithout(new RegExp(`/${file}\\b[^/]*$`));
    await player.tryAgain(stage);
  },
});
