import { vi } from 'vitest';

/** For `afterAll`: test files share their globals. */
export function restoreAll(): void {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
}
