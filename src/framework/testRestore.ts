import { vi } from 'vitest';

/** Call this in `afterAll`, because test files share their globals. */
export function restoreAll(): void {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
}
