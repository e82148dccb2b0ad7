/** Runs the tour of tests/browser/tour from the command line, and saves a screenshot of each screen and popup. */
import { parseArgs } from 'node:util';
import { launchBrowser } from '#tests/browser/browser';
import { startServer } from '#tests/browser/server';
import { unseenScenes } from '#tests/browser/shownScenes';
import { isHardToRead } from '#tests/browser/tour/legibility';
import { Tour } from '#tests/browser/tour/Tour';
import { sharesOf } from '#tests/browser/tour/ways';
import { spendWeekAway } from '#tests/browser/tour/weekAway';

const HELP = `tsx --tsconfig tsconfig.tools.json tools/tour.ts [options] [ids of cfg_uiview…]
  --out DIR        keep the pictures there
  --size 750x1334  size of the phone's window
  --built DIR      a production build in place of the sources
  --pages 1        players who share the rows
  --taps           print every tap
  --texts          with --out: print the texts that are hard to read, with their size and contrast
  --week-away      the players return after a week`;

const { values: options, positionals: ids } = parseArgs({
  allowPositionals: true,
  options: {
    out: { type: 'string' },
    size: { type: 'string', default: '750x1334' },
    built: { type: 'string' },
    pages: { type: 'string', default: '1' },
    taps: { type: 'boolean' },
    texts: { type: 'boolean' },
    'week-away': { type: 'boolean' },
    help: { type: 'boolean' },
  },
});

// Leaves before the server and the browser are started, so there is nothing to close.
if (options.help) {
  console.log(HELP);
  process.exit(0);
}

const server = await startServer(options.built ? ['--built', options.built] : []);
const browser = await launchBrowser();
/**
 * A default stands in only for a missing part: "750" gives 750 by 1334, while "750xabc" gives a
 * height of NaN.
 */
const [width = 750, height = 1334] = options.size.split('x').map(Number);

/**
 * The shares run side by side, each with its own tour, but all use the same server and browser.
 */
const tours = await Promise.all(
  sharesOf(Number(options.pages), ids.map(Number)).map(async (share) => {
    // Taps are held back until their row is done, so that the lines of tours running at the same
    // time do not mix.
    const taps: string[] = [];
    const tour = await Tour.start(browser, server.address, {
      size: [width, height],
      pictures: options.out,
      past: options['week-away'] ? spendWeekAway : undefined,
      onTexts: options.texts
        ? (picture, texts) => {
            for (const text of texts.filter(isHardToRead)) console.log(picture, JSON.stringify(text));
          }
        : undefined,
      // Without --taps nothing is collected, and the line of the row stands alone.
      onTap: ({ kind, key, text }, { id }) => options.taps && taps.push(`    ${kind} ${key} "${text}" → ${id}\n`),
    });
    // Rows of one share are visited in turn, as they go through the same tour.
    for (const row of share) {
      const start = Date.now();
      const faults = await tour.visit(row);
      const seconds = Math.round((Date.now() - start) / 1000);
      const mark = faults.length > 0 ? '✗' : '✓';
      // The splice returns the collected taps and empties the list, so the next row prints only
      // its own.
      console.log(`${taps.splice(0).join('')}${mark} ${row.id} ${row.name} (${seconds} s) ${faults.join(' | ')}`);
      // Sets the code without exiting, so the remaining rows are still visited and the browser and
      // server are closed.
      if (faults.length > 0) process.exitCode = 1;
    }
    return tour;
  }),
);
// Only a tour without given ids reports unseen scenes, put together from all players; a chosen few
// rows would leave out many scenes anyway.
if (ids.length === 0) console.log(unseenScenes(tours.flatMap(({ game }) => [...game.scenes])));
await browser.close();
server.end();
