import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { settings } from './settings';

const digest = (text: string): string => bytesToHex(md5(utf8ToBytes(text)));

/** Returns the two fields that sign a request. The servers expect a double digest of only the time and the key. */
export function signature(): { time: number; token: string } {
  const time = Math.floor(Date.now() / 1000);
  return { time, token: digest(digest(time + settings.signingKey)) };
}
