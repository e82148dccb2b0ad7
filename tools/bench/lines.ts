/*
 * Describes network lines and imposes them on a page through its DevTools session.
 */
import type { CDPSession } from 'playwright-core';

export interface Line {
  readonly name: string;
  /** Bytes per second. */
  readonly speed?: number;
  readonly latency?: number;
}

/**
 * Bits become bytes: 9e6 / 8 is 1,125,000 per second.
 */
export const mobile = { name: '4G', speed: 9e6 / 8, latency: 60 } satisfies Line;
export const slow = { name: 'a slow line', speed: 1.6e6 / 8, latency: 150 } satisfies Line;

/**
 * Without a speed, -1 lifts the limit.
 */
export async function throttle(devtools: CDPSession, { speed = -1, latency = 0 }: Line): Promise<void> {
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency,
    downloadThroughput: speed,
    uploadThroughput: speed,
  });
}
