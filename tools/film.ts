/** Films how a newcomer plays by taps, and lays the pictures out on sheets. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import { chunk } from 'es-toolkit';
import sharp from 'sharp';
import { launchBrowser } from '#tests/browser/browser';
import { createAccount } from '#tests/browser/enterCity';
import { GamePage, PHONE } from '#tests/browser/GamePage';
import { Newcomer, TASK_BAR } from '#tests/browser/Newcomer';
import { startServer } from '#tests/browser/server';
import { beginStory, signIn } from '#tests/browser/steps';

const HELP = `tsx --tsconfig tsconfig.tools.json tools/film.ts --out DIR --until GOAL [options]
  --until GOAL       the goal in the task bar with which the film ends, such as 招募第2名英雄
  --gm "develop"     GM commands for the player (may be repeated); by default a new one plays the first story
  --every 100        milliseconds between two pictures
  --late 0           milliseconds by which files and replies arrive late
  --size 375x667     size of the window
Saves every picture, and sheets of those that differ: at least one for each second.`;

const { values: options } = parseArgs({
  options: {
    out: { type: 'string' },
    until: { type: 'string' },
    gm: { type: 'string', multiple: true },
    every: { type: 'string', default: '100' },
    late: { type: 'string', default: '0' },
    size: { type: 'string', default: '375x667' },
    help: { type: 'boolean' },
  },
});
const { out, until } = options;
// Asking for help ends with code 0, a missing folder or goal with 1. As process.exit never
// returns, `out` and `until` are known to be strings below.
if (options.help || !out || !until) {
  console.log(HELP);
  process.exit(options.help ? 0 : 1);
}

/** Mean difference of two pictures, from 0 to 1. */
const CLEAR_CHANGE = 0.04;

interface Shot {
  /**
   * Time in the film, not on the clock: the sum of the steps that runFrame has made since filming
   * began.
   */
  readonly seconds: number;
  /** Mean difference to the last picture, from 0 to 1. */
  readonly change: number;
  /**
   * Names of the drawn roots, joined by spaces. The sheets keep a picture when this text changes,
   * even if the pixels hardly do.
   */
  readonly views: string;
}

declare global {
  /** In the page: takes a picture, as a data URL. */
  var keepShot: (picture: string, shot: Shot) => void;
}

/**
 * Runs in the page, after its time has been taken over. Takes a picture whenever `every` milliseconds have passed. What a
 * host timeout changes in two steps, such as the next speaker of a story, may show half done, which players never see.
 */
function film([every, late]: readonly [number, number]): void {
  // The page gets this function as source text, so it can't reach constants of this module.
  // Whatever it needs is declared inside or comes in as an argument.
  const FRAME_MS = 50;
  // Kept before the global is replaced below. The new runFrame calls this one, and would otherwise
  // call itself without end.
  const frame = runFrame;
  const canvas = document.querySelector('canvas')!;
  // Pictures are compared at 30 by 54 pixels, which spares reading back the whole canvas. That
  // makes 6480 values of four channels, and `last` must have the same length.
  const small = new OffscreenCanvas(30, 54).getContext('2d', { willReadFrequently: true })!;
  let last = new Uint8ClampedArray(4 * 30 * 54);
  let [now, due] = [0, 0];

  const shoot = (): void => {
    small.drawImage(canvas, 0, 0, 30, 54);
    const { data } = small.getImageData(0, 0, 30, 54);
    // Alpha counts as a fourth channel but doesn't differ between opaque pictures, so a step from
    // black to white gives 0.75, not 1. The first picture is compared with zeros.
    const change = data.reduce((sum, value, i) => sum + Math.abs(value - last[i]!), 0) / data.length / 255;
    last = data;
    const views = engine.stage.children.flatMap((layer) =>
      layer.children.filter((root) => root.visible && root.wasDrawn && root.name).map(({ name }) => name),
    );
    keepShot(canvas.toDataURL('image/jpeg', 0.85), { seconds: now / 1000, change, views: views.join(' ') });
  };

  // Cuts a long stretch of time into steps of at most 50 ms, so that pictures can fall inside it:
  // 120 ms become 50, 50 and 20. With a picture every 100 ms, the first comes at 50 ms and the
  // next is due at 150.
  globalThis.runFrame = async (milliseconds) => {
    for (let left = milliseconds; left > 0; left -= FRAME_MS) {
      const step = Math.min(left, FRAME_MS);
      now += step;
      const isDue = now >= due;
      // Has to be set before the frame runs, as it tells that frame whether to draw.
      skipsDrawing = !isDue;
      const done = frame(step, isDue);
      if (isDue) {
        // Nothing is awaited between the frame and its picture, so no other task can change the
        // canvas first. The rest of the frame's work is awaited afterwards.
        shoot();
        // Counted from this picture, not from when it was due. The gap is therefore never shorter
        // than `every`, but grows if the steps don't add up to it.
        due = now + every;
      }
      await done;
    }
  };
  // The game goes on while it waits for a file, and so does the player.
  globalThis.idleSpeed = 1;
  const { host } = engine.loader;
  // The derived loader inherits everything from the real one and merely hides its `running` behind
  // a constant 0. Code that reads the global engine sees no files under way, while the real loader
  // keeps its own count.
  globalThis.engine = { ...engine, loader: Object.create(engine.loader, { running: { value: 0 } }) };
  Object.defineProperty(m.netMgr, 'isBusy', { value: false });
  if (late === 0) return;
  gameLine.delay = late / 2;
  const wait = () => new Promise((done) => setTimeout(done, late));
  const { text, bytes, image } = host;
  // Changes the host object itself, so the loader that holds it is slowed as well. The former
  // functions were taken out first, and `call` gives them back their `this`.
  Object.assign(host, {
    text: (url: string) => wait().then(() => text.call(host, url)),
    bytes: (url: string) => wait().then(() => bytes.call(host, url)),
    image: (url: string) => wait().then(() => image.call(host, url)),
  });
}

const shots: (Shot & { readonly file: string })[] = [];
mkdirSync(`${out}/shots`, { recursive: true });

const server = await startServer();
const browser = await launchBrowser();
const [width = 375, height = 667] = options.size.split('x').map(Number);
const game = await GamePage.open(browser, server.address, {
  size: [width, height],
  framesPerSecond: 15,
  userAgent: PHONE,
});
await game.page.exposeFunction('keepShot', (picture: string, shot: Shot) => {
  // Padded so that the names sort by time: 7.25 seconds become "0007.25.jpg".
  const file = `${out}/shots/${shot.seconds.toFixed(2).padStart(7, '0')}.jpg`;
  // A data URL has its base64 content after the comma.
  writeFileSync(file, picture.split(',')[1]!, 'base64');
  shots.push({ ...shot, file });
});

const player = new Newcomer(game);
try {
  await game.ready();
  // The order matters: `film` wraps the runFrame that it finds, so time must be taken over before
  // it is sent to the page.
  const startFilm = async (): Promise<void> => {
    await game.stage.find('btn_enter');
    await player.takeOverTime();
    await game.page.evaluate(film, [Number(options.every), Number(options.late)] as const);
  };
  if (options.gm) {
    await signIn(game, await createAccount(game, options.gm));
    await startFilm();
    await game.stage.click('btn_enter');
    await game.stage.find(TASK_BAR);
  } else {
    await beginStory(game, 'Newcomer', startFilm);
  }
  let goal = '';
  // Logs a goal only when it changes, with the time of the latest picture. The film ends when the
  // goal equals `until` to the letter.
  await player.playUntil((now) => {
    if (goal !== now.goal) console.log(`${shots.at(-1)?.seconds.toFixed(1)} s: ${now.goal}`);
    goal = now.goal;
    return goal === until;
  });
  // The page doesn't wait for keepShot, so pictures may still be on their way here. This gives
  // them time to arrive before the browser closes.
  await sleep(3000);
} catch (error) {
  // Only sets the code and goes on, so that a failed film still gets its sheets from the pictures
  // taken so far. The exit at the end passes no code and keeps this one.
  process.exitCode = 1;
  console.error(error);
}
for (const error of game.errors) console.error('in the page:', error);
await browser.close();
server.end();
await layOut();
process.exit();

/** Lays out every picture that differs clearly from the one before, and at least one for each second. */
async function layOut(): Promise<void> {
  const [columns, rows, label] = [10, 4, 16];
  const [cellWidth, cellHeight] = [190, Math.round((190 * height) / width)];
  let last = Number.NEGATIVE_INFINITY;
  const chosen = shots.filter(({ seconds, change, views }, index) => {
    // Looks at the next picture too, so that both sides of a change are kept. With changes of
    // 0.01, 0.01 and 0.2, the second stays as the last view before the change and the third as the
    // first after it.
    const differs = change > CLEAR_CHANGE || (shots[index + 1]?.change ?? 0) > CLEAR_CHANGE;
    // A picture is dropped only if it looks the same, has the same views and comes less than a
    // second after the last one kept.
    if (!differs && views === shots[index - 1]?.views && seconds - last < 1) return false;
    last = seconds;
    return true;
  });
  for (const [sheet, cells] of chunk(chosen, columns * rows).entries()) {
    const layers = await Promise.all(
      cells.map(async ({ seconds, file }, index) => {
        // Cells fill row by row. In a window of 375x667 a cell is 190 by 338 with a label of 16
        // above, so index 23 goes to left 570 and top 708.
        const [left, top] = [(index % columns) * cellWidth, Math.floor(index / columns) * (cellHeight + label)];
        const text = `<svg width="${cellWidth}" height="${label}"><text x="4" y="13" font-size="13" fill="#fff">${seconds.toFixed(2)}</text></svg>`;
        // Four pixels narrower than the cell, which leaves a gap to the next picture.
        const picture = await sharp(file)
          .resize(cellWidth - 4, cellHeight)
          .toBuffer();
        return [
          { input: picture, left, top: top + label },
          { input: Buffer.from(text), left, top },
        ];
      }),
    );
    const size = { width: columns * cellWidth, height: rows * (cellHeight + label) };
    await sharp({ create: { ...size, channels: 3, background: '#246' } })
      .composite(layers.flat())
      .png({ palette: true })
      .toFile(`${out}/sheet-${String(sheet + 1).padStart(2, '0')}.png`);
  }
  console.log(`${shots.length} pictures, ${chosen.length} of them on the sheets`);
}
