import { debounce as debounceCalls, throttle as throttleCalls } from 'es-toolkit/function';
import { type EaseFn, Tween } from '#engine';
import { addEleToArr, createMaxLengthArray, distinctBySet, removeEleFromArr } from './lists';
import {
  GetUUID,
  getArrayRandomIndex,
  getRandomArrayElements,
  getSomeRandomInt,
  spliceRandomArrayElements,
  swapArrayElements,
} from './random';
import { getItem, getObj, isJSON, setItem, setObj } from './storage';

type Numbers = Readonly<Record<string, number>>;

/** Tweens number properties to the given values. Properties that are currently 0 are skipped. */
function tween(target: object | null | undefined, props: Numbers, ms: number, done?: () => void, ease?: EaseFn): void {
  if (!target) return;
  const moving = Object.entries(props).filter(([name]) => Boolean(Reflect.get(target, name)));
  Tween.to(target, Object.fromEntries(moving), ms, ease, done);
}

/** Small helpers that every feature uses. */
export const CommonUtil = {
  getItem,
  setItem,
  getObj,
  setObj,
  isJSON,
  getArrayRandomIndex,
  getSomeRandomInt,
  getRandomArrayElements,
  spliceRandomArrayElements,
  swapArrayElements,
  createMaxLengthArray,
  uniq: distinctBySet,
  removeEleFromArr,
  addEleToArr,
  GetUUID,
  tween,

  insertToStr: (position: number, text: string, insertion: string): string =>
    text.slice(0, position) + insertion + text.slice(position),

  /** Deep copy through JSON. */
  cloneObj: <T>(value: T): T | undefined =>
    typeof value === 'object' ? (JSON.parse(JSON.stringify(value)) as T) : undefined,

  getFlieExt: (path: string): string => path.split('.').at(-1)!,

  /** Rounds halves up, even for negative values. Movement in battles relies on exactly this. */
  roundWithDecimal: (value: number, decimals: number): number =>
    Math.floor(value * 10 ** decimals + 0.5) / 10 ** decimals,

  setTimeOut: (run: () => void, ms: number) => setTimeout(run, ms),
  clearTimeOut: (id: ReturnType<typeof setTimeout>) => clearTimeout(id),
  setInterval: (run: () => void, ms: number) => setInterval(run, ms),
  clearInterval: (id: ReturnType<typeof setInterval>) => clearInterval(id),
};

export const gPromise = <T>(run: ConstructorParameters<typeof Promise<T>>[0]): Promise<T> => new Promise(run);

export const delay = <A extends unknown[]>(run: (...args: A) => void, ms: number, ...args: A) =>
  setTimeout(() => run(...args), ms);

/** Returns the first query parameter of that name without decoding it, or false. */
export function getUrlVarValue(name: string): string | false {
  const pairs = location.search.slice(1).split('&');
  return pairs.map((pair) => pair.split('=')).find(([key]) => key === name)?.[1] ?? false;
}

/** Delays the call until `ms` have passed without another call. */
export const debounce = <A extends unknown[]>(run: (...args: A) => void, ms: number) => debounceCalls(run, ms);

/** Runs the first call at once and ignores others for `ms`. If `leading` is false, a trailing call runs as well. */
export const throttle = <A extends unknown[]>(run: (...args: A) => void, ms: number, leading = true) =>
  throttleCalls(run, ms, { edges: leading ? ['leading'] : ['leading', 'trailing'] });

Object.assign(globalThis, { throttle, debounce });
