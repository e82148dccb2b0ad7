/**
 * Reloads the page in each fight or camp that a login resumes, while a picture of its screen is missing. The player must
 * get home, and his next try must work.
 */
import { testLogins } from './startPlayer';
import { ways } from './ways';

/** The server plays this match to its end, and offers no other one until then. */
const GOES_ON = 'groupPvp';

testLogins({
  names: [
    'arena',
    'barrier',
    'trialHall',
    'worldBoss',
    'jungle',
    'tower',
    'personalBoss',
    'neutralBoss',
    'guildBoss',
    GOES_ON,
  ],
  perPage: 5,
  async play(player, name) {
    const { result: _, ...way } = ways[name]!;
    await player.reloadIn(way);
    if (name !== GOES_ON && !way.without?.includes('the next try')) await player.tryAgain(way);
  },
});
