import { EEnv } from '../env/Env';

const isAgent = (pattern: RegExp): boolean => pattern.test(globalThis.navigator?.userAgent ?? '');

/** Whether the device is a phone or a tablet. */
export const isMobile = (): boolean => isAgent(/Mobi|Android|iPhone|iPad/i);
export const isIOS = (): boolean => isAgent(/iPhone|iPad/i);

/** Whether this is a desktop browser rather than a phone or the native shell. */
export const isDesktopBrowser = (): boolean => globalThis.env?.env !== EEnv.native && !isMobile();
