/**
 * Reloads the page in each fight or camp that a login resumes, while a picture of its screen is missing. The player must
 * get home.
 */
import { testLogins } from './startPlayer';
import { ways } from './ways';

/** Cannot go on without the picture, but must be able to begin again. */
const endedByIt = ['arena', 'barrier', 'trialHall', 'worldBoss', 'jungle'];
const others = ['tower', 'personalBoss', 'neutralBoss', 'guildBoss', 'groupPvp'];

testLogins({
  names: [...endedByIt, ...others],
  perPage: 5,
  async play(player, name) {
    const { result: _, ...way } = ways[name]!;
    await player.reloadIn(way);
    if (endedByIt.includes(name)) await player.tryAgain(way);
  },
});
