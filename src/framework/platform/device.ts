import { EEnv } from '../env/Env';

const isAgent = (pattern: RegExp): boolean => pattern.test(globalThis.navigator?.userAgent ?? '');

/** A phone or a tablet. */
export const isMobile = (): boolean => isAgent(/Mobi|Android|iPhone|iPad/i);
export const isIOS = (): boolean => isAgent(/iPhone|iPad/i);

/** A browser window on a computer, outside the native shell. */
export const isDesktopBrowser = (): boolean => globalThis.env?.env !== EEnv.native && !isMobile();
