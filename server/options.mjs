/** Command-line options of the game server. `npm start` reads them too, before anything is installed. */
import { parseArgs } from 'node:util';

const HELP = `npm start -- [options]
  --port N        port to listen on (8080, or any free one when that is taken; 0 = any free one)
  --host ADDRESS  address to listen on (127.0.0.1: this machine only; 0.0.0.0: the whole network)
  --name NAME     another name by which browsers reach the server, such as a proxy's (may be repeated)
  --proxy         only a proxy reaches the server: tell players apart by its header X-Forwarded-For
  --built [DIR]   serve the production build in that folder
  --data DIR      folder of the saved game (saves)
  --memory        load and save nothing
  --gm            allow GM commands on pages opened by the printed address, which has the key
  --still         don't watch the files for changes`;

/**
 * Ends the process with one line that says what is wrong.
 * @param {string} message
 * @returns {never}
 */
export function giveUp(message) {
  console.error(`\n  ${message}\n`);
  process.exit(1);
}

/**
 * Returns the name as browsers send it, also of a whole address.
 * @param {string} name
 */
function hostName(name) {
  const address = name.includes('://') ? name : `http://${name}`;
  return URL.canParse(address) ? new URL(address).hostname : giveUp(`"${name}" is no host name, such as game.example.`);
}

/** @param {readonly string[]} args */
function parse(args) {
  const { values } = parseArgs({
    options: {
      port: { type: 'string' },
      host: { type: 'string', default: '127.0.0.1' },
      name: { type: 'string', multiple: true },
      proxy: { type: 'boolean', default: false },
      built: { type: 'string' },
      data: { type: 'string', default: 'saves' },
      memory: { type: 'boolean', default: false },
      still: { type: 'boolean', default: false },
      gm: { type: 'boolean', default: false },
      help: { type: 'boolean', default: false },
    },
    // `--built` without a value defaults to "dist".
    args: args.flatMap((arg, i) =>
      arg === '--built' && (args[i + 1]?.startsWith('--') ?? true) ? [arg, 'dist'] : [arg],
    ),
  });
  return values;
}

/**
 * Prints the help or the mistake and ends the process, if there is one.
 * @param {readonly string[]} args
 */
export function readOptions(args) {
  /** @type {ReturnType<typeof parse>} */
  let options;
  try {
    options = parse(args);
  } catch (error) {
    // Node adds advice that doesn't apply here.
    const [mistake] = String(/** @type {Error} */ (error).message).split(/\.\s/);
    return giveUp(`${mistake}. "npm start -- --help" lists the options.`);
  }
  if (options.help) {
    console.log(HELP);
    process.exit(0);
  }
  const { port } = options;
  if (port !== undefined && !(/^\d+$/.test(port) && Number(port) < 65_536)) {
    giveUp(`"${port}" is no port: it takes a number from 0 to 65535.`);
  }
  return { ...options, name: options.name?.map(hostName) };
}
