/*
 * Recognises 3D resources by their url's extension; `ResRefs` gives them their own rules for
 * waiting and destruction.
 */
import { extensionOf } from '#assets';

const extensions3D: ReadonlySet<string> = new Set(['lh', 'ls', 'lm', 'lmat', 'lpbr', 'ltc', 'lt']);

export const is3D = (url: string): boolean => extensions3D.has(extensionOf(url));
