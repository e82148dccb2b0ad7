import { afterAll, beforeAll, expect, inject, test } from 'vitest';
import { launchBrowser } from './browser';

let browser: Awaited<ReturnType<typeof launchBrowser>>;
beforeAll(async () => {
  browser = await launchBrowser();
});
afterAll(() => browser.close());

test('the page starts both programs', async () => {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await page.goto(inject('address'));
  await page.locator('.splash').waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});
