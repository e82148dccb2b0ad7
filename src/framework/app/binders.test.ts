/*
 * Checks that the binders keep the first value under a name and report the second on the console.
 * They are called here as plain functions instead of decorators, and the console spies also
 * silence the output.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { bindToGlobal, bindTypeToGlobal, setFunctionAlias } from './binders';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('binding to a name that is taken keeps the first value', () => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  // Registers the global with Vitest, so that `unstubAllGlobals` also removes what the binder
  // stores.
  vi.stubGlobal('Tool', undefined);
  class Tool {
    static title?: string;
  }
  bindToGlobal('Tool')(Tool);
  const first: unknown = Reflect.get(globalThis, 'Tool');
  bindTypeToGlobal('Tool')(Tool);
  expect(first).toBeInstanceOf(Tool);
  expect(Reflect.get(globalThis, 'Tool')).toBe(first);
  expect(error).toHaveBeenCalledExactlyOnceWith('property is exits：Tool');

  setFunctionAlias('title', 'a')(Tool);
  setFunctionAlias('title', 'b')(Tool);
  expect(Tool.title).toBe('a');
  expect(warn).toHaveBeenCalledExactlyOnceWith('property already exits:key:title,value:a,new value:b');
});
