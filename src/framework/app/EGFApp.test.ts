/*
 * Exercises the manager life cycle of `EGFApp` and the injection container. Small manager classes
 * push the names of their hooks to a shared list, so that a test can compare the order of calls,
 * while a stubbed global `ELog` records what is logged. Both are reset before each test.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { beforeEach, expect, test, vi } from 'vitest';
import { EGFApp } from './EGFApp';
import { Inject, Injectable, IOContainer } from './inject';
import { Module } from './Module';

let calls: string[];
/**
 * Makes a new class on each call, so two calls with the same name give distinct classes that clash
 * only by `_name`.
 */
const named = (name: string, hooks: object = {}) =>
  Object.assign(
    class extends Module {
      static override readonly _name = name;
      override async start() {
        // The name is recorded only after an await, so an app that did not wait for each start
        // would show a different order.
        await Promise.resolve();
        calls.push(`${name}.start`);
      }
      override afterStart() {
        calls.push(`${name}.afterStart`);
      }
      override beforeLogin() {
        calls.push(`${name}.beforeLogin`);
      }
    },
    hooks,
  );

const log = { e: vi.fn(), w: vi.fn(), i: vi.fn(), d: vi.fn() };
beforeEach(() => {
  calls = [];
  vi.clearAllMocks();
  vi.stubGlobal('ELog', log);
  return () => vi.unstubAllGlobals();
});

test('managers start one after the other and only once, also one that a hook loads', async () => {
  const app = new EGFApp();
  const late = named('late');
  class First extends named('first') {
    override async start() {
      // Loaded while the start pass is running, when `second` is already in the list, hence its
      // third place.
      app.loadModule(late);
      await nextTurn();
      await super.start();
    }
  }
  app.loadModule(First);
  app.loadModule(named('second'));
  expect(app.loadModule(named('second'))).toBeUndefined();
  await app.startUp();
  const order = ['first', 'second', 'late'];
  expect(calls).toEqual([...order.map((name) => `${name}.start`), ...order.map((name) => `${name}.afterStart`)]);

  app.loadModule(named('game'));
  await app.boot();
  // Three managers with two hooks each made the first 6 calls. What follows comes from `boot`
  // alone and shows that they did not start again.
  expect(calls.slice(6)).toEqual(['game.start', 'game.afterStart']);
});

test('login hooks run once each, and one that fails stops no other', () => {
  const app = new EGFApp();
  class Broken {
    static readonly _name = 'broken';
    beforeLogin() {
      throw new Error('no');
    }
  }
  app.loadModule(Broken);
  app.loadModule(named('second'));
  app.beforeLogin();
  // The second call finds the hooks replaced by ones that only log, even for the manager that
  // threw.
  app.beforeLogin();
  expect(calls).toEqual(['second.beforeLogin']);
  expect(log.e).toHaveBeenCalledExactlyOnceWith('模块：broken，beforeLogin', expect.any(Error));
});

test('a manager that fails to start stops the start-up and is named in the log', async () => {
  const app = new EGFApp();
  class Broken {
    static readonly _name = 'broken';
    start() {
      throw new Error('no');
    }
  }
  app.loadModule(Broken);
  app.loadModule(named('second'));
  await expect(app.startUp()).rejects.toThrow('no');
  expect(calls).toEqual([]);
  expect(log.e).toHaveBeenCalledWith('模块：broken，start', expect.any(Error));
});

test('a booted application accepts no more managers, and logs the name of a missing one', async () => {
  const registry = {} as Modules;
  const app = new EGFApp(registry);
  await app.boot();
  expect(app.loadModule(named('late'))).toBeUndefined();
  expect(log.e).toHaveBeenLastCalledWith('app is booted');
  expect(Reflect.get(Object(Reflect.get(app.m, 'late')), 'open')).toBeUndefined();
  // Reading `open` from the placeholder logs through `i`, so the last error is still the one for
  // `late`.
  expect(log.e).toHaveBeenLastCalledWith('模块:late 未加载');
  // The guard drops the value, so the registry behind it stays empty.
  Reflect.set(app.m, 'late', {});
  expect(registry).toEqual({});
});

test('a container makes one instance of each class, when it is first asked for', () => {
  const container = new IOContainer();
  const made = vi.fn();
  @Injectable(container)
  class Locator {
    constructor() {
      made();
    }
  }
  class Guide {
    @Inject(Locator, container) locator: Locator | undefined;
  }
  // Decorating only registers the class; the first `new Guide()` creates the locator in its field
  // initializer.
  expect(made).not.toHaveBeenCalled();
  expect(new Guide().locator).toBe(new Guide().locator);
  expect(made).toHaveBeenCalledOnce();
});
