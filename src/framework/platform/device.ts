import { EEnv } from '../env/Env';

const isAgent = (pattern: RegExp): boolean => pattern.test(globalThis.navigator?.userAgent ?? '');

/** An iPad says that it is a Mac, but no Mac has a touch screen. */
const isDisguisedTablet = (): boolean => isAgent(/Macintosh/) && navigator.maxTouchPoints > 1;

/** Whether the device is a phone or a tablet. */
export const isMobile = (): boolean => isAgent(/Mobi|Android|iPhone|iPad/i) || isDisguisedTablet();

/** Whether this is a desktop browser rather than a phone or the native shell. */
export const isDesktopBrowser = (): boolean => globalThis.env?.env !== EEnv.native && !isMobile();
