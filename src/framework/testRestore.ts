import { vi } from 'vitest';

/** Removes all stand-ins, because test files share their globals. Every file begins with it. */
export function restoreAll(): void {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
}
