/** Fails if the browser tests would find no browser. `npm test` runs this first, since they come last. */
import { launchBrowser } from './browser';

const browser = await launchBrowser();
await browser.close();
