/** A command-line tool that takes screenshots of the game or of one scene. */
import { parseArgs } from 'node:util';
import { launchBrowser } from '#tests/browser/browser';
import { enterAgain, enterCity } from '#tests/browser/enterCity';
import { GamePage, PHONE, type StageProbe } from '#tests/browser/GamePage';
import { startServer } from '#tests/browser/server';

/**
 * The text is written by hand, so a new step needs both an entry in kinds and a mention here. It
 * is printed for --help, for a call with nothing to do and after an unknown step.
 */
const HELP = `tsx --tsconfig tsconfig.tools.json tools/shot.ts --out shots/x.png [options] [steps…]
  --size 750x1334          size of the window
  --scene login/LoginView  only this scene, as its source describes it
  --query a=1&b=2          added to the page's address
  --fps 10                 frames drawn in a second: few leave the machine to others
  --developed              create a developed role, log in and stand in the city
  --gm "pass_stage 3"      the same with a new role and these GM commands (may be repeated, and follow --developed)
  --address http://…       the address that a running server has printed, in place of a server of its own
  --patience 10            seconds that a step waits for its node
Steps run one after the other. A node is a path of names (main_box/btn_close) or text=…
  click:NODE  wait:NODE  gone:NODE  type:NODE=TEXT  drag:NODE=RIGHT,DOWN  eval:EXPRESSION  shot:FILE
  double:NODE  gm:COMMAND  slow:MILLISECONDS  cut  away:MILLISECONDS  sleep:MILLISECONDS  key:Tab  reload (logs in again)`;

/**
 * Values arrive as strings and are converted where they are used. An unknown option throws right
 * here, before a server or browser has started.
 */
const { values: options, positionals: steps } = parseArgs({
  allowPositionals: true,
  options: {
    out: { type: 'string' },
    size: { type: 'string', default: '750x1334' },
    scene: { type: 'string' },
    query: { type: 'string', default: '' },
    fps: { type: 'string', default: '10' },
    developed: { type: 'boolean' },
    gm: { type: 'string', multiple: true, default: [] },
    address: { type: 'string' },
    patience: { type: 'string', default: '10' },
    help: { type: 'boolean' },
  },
});

/** "text=…" contains an equals sign itself, so the value follows the last one. */
const split = (text: string): [node: string, value: string] => {
  // For "text=Name=Bob" the node is "text=Name" and the value "Bob", so a value can't contain an
  // equals sign.
  const at = text.lastIndexOf('=');
  return [text.slice(0, at), text.slice(at + 1)];
};

/**
 * Several entries use game, which is declared further down. That works because they are called
 * only from the loop over the steps, when the page is open.
 */
const kinds: Record<string, (stage: StageProbe, argument: string) => Promise<unknown>> = {
  click: (stage, node) => stage.click(node),
  double: (stage, node) => stage.doubleClick(node),
  gm: (_stage, line) => game.gm(line),
  slow: (_stage, milliseconds) => game.slowLine(Number(milliseconds)),
  cut: () => game.cutLine(),
  away: (_stage, milliseconds) => game.lookAway(Number(milliseconds)),
  sleep: (_stage, milliseconds) => game.page.waitForTimeout(Number(milliseconds)),
  key: (_stage, key) => game.page.keyboard.press(key),
  reload: () => enterAgain(game),
  wait: (stage, node) => stage.find(node),
  gone: (stage, node) => stage.gone(node),
  type: (stage, argument) => stage.type(...split(argument)),
  drag: (stage, argument) => {
    const [node, way] = split(argument);
    // "list=0,-300" drags by 0 and -300. With "list=40" the second number is missing, so down
    // stays 0.
    const [right = 0, down = 0] = way.split(',').map(Number);
    return stage.drag(node, right, down);
  },
  eval: async (_stage, expression) => console.log(await game.page.evaluate(expression)),
  shot: (_stage, file) => game.shot(file),
};

// This comes before the server and the browser start, so leaving here has nothing to close. Only
// an explicit --help counts as success.
if (options.help || !(options.out || steps.length > 0)) {
  console.log(HELP);
  process.exit(options.help ? 0 : 1);
}

/**
 * With --address there is no server of our own, and the call that ends it below does nothing.
 */
const server = options.address ? undefined : await startServer();
const browser = await launchBrowser();
const [width = 750, height = 1334] = options.size.split('x').map(Number);
const query = Object.fromEntries(new URLSearchParams(options.query));
const address = options.address ?? server!.address;
/**
 * The scene is spread after the query, so --scene wins over a "scene" in --query.
 */
const game = await GamePage.open(browser, options.scene ? new URL('tools/stage/', address).href : address, {
  size: [width, height],
  framesPerSecond: Number(options.fps),
  userAgent: PHONE,
  query: { ...query, ...(options.scene && { scene: options.scene }) },
});

let failed = false;
try {
  // The stage page sets stageReady once its scene is shown. The game has its own sign of being
  // ready.
  if (options.scene) await game.page.waitForFunction(() => globalThis.stageReady);
  else await game.ready();
  game.stage.patience = Number(options.patience) * 1000;
  // The role is developed first, then the --gm commands follow in the order given. Without
  // commands nobody enters the city, and the steps start on whatever the page shows.
  const commands = [...(options.developed ? ['develop'] : []), ...options.gm];
  if (commands.length > 0) await enterCity(game, commands);
  for (const step of steps) {
    // Only the first colon separates: "eval:a ? b : c" gives the kind "eval", and the join below
    // puts the other colon back. A bare "cut" gets an empty argument.
    const [kind = '', ...rest] = step.split(':');
    const run = kinds[kind];
    if (!run) throw new Error(`unknown step "${step}"\n${HELP}`);
    await run(game.stage, rest.join(':'));
  }
} catch (error) {
  // Remembering the failure instead of exiting lets the last screenshot and the page's errors
  // still come out, and the browser and server still end.
  failed = true;
  console.error(error);
}
if (options.out) await game.shot(options.out);
// Errors in the page are only printed; the exit code depends on the steps.
for (const error of game.errors) console.error('in the page:', error);
await browser.close();
server?.end();
process.exit(failed ? 1 : 0);
