import type { CDPSession, Page } from 'playwright-core';

/**
 * Returns a function that reads the page's total script time in milliseconds. It is CPU time, so neither software
 * rendering nor a busy machine adds to it.
 */
export async function scriptClock(page: Page): Promise<() => Promise<number>> {
  const devtools: CDPSession = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  return async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'ScriptDuration')!.value * 1000;
  };
}

export const median = (values: readonly number[]): number => [...values].sort((a, b) => a - b)[values.length >> 1]!;
