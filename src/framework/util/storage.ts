import { isNullString } from './types';

/** What the browser has refused to store. It holds until the page is closed. */
export const unsaved = new Map<string, string>();

/** Browsers throw when they refuse site data or the storage is full. Returns undefined then. */
function withStorage<T>(use: (storage: Storage) => T, open = () => localStorage): T | undefined {
  try {
    return use(open());
  } catch (error) {
    ELog.w(`the browser's storage is not available: ${error}`);
    return undefined;
  }
}

/** Reads a string from local storage. Blank keys and values are rejected and logged. */
export function getItem(key: string): string | undefined {
  if (isNullString(key)) {
    ELog.i('GetItem key is null ');
    return undefined;
  }
  const value = unsaved.get(key) ?? withStorage((storage) => storage.getItem(key));
  if (!isNullString(value)) return value;
  ELog.i(`key:${key} value is null `);
  return undefined;
}

export function setItem(key: string, value: string): void {
  if (isNullString(key)) ELog.i('SetItem key is null ');
  else if (isNullString(value)) ELog.i('SetItem value is null ');
  else {
    unsaved.set(key, value);
    withStorage((storage) => {
      storage.setItem(key, value);
      unsaved.delete(key);
    });
  }
}

/** Reads an entry of this tab alone. It survives a reload, but not the tab. */
export const getTabItem = (key: string): string | undefined =>
  withStorage(
    (storage) => storage.getItem(key) ?? undefined,
    () => sessionStorage,
  );

export const setTabItem = (key: string, value: string): void =>
  withStorage(
    (storage) => storage.setItem(key, value),
    () => sessionStorage,
  );

export function removeItem(key: string): void {
  unsaved.delete(key);
  withStorage((storage) => storage.removeItem(key));
}

export function setObj(key: string, value: object): void {
  if (isNullString(key)) ELog.i('SetObj key is null ');
  else if (typeof value !== 'object' || value === null) ELog.i(`key:${key}---SetObj value is not a Obj `);
  else setItem(key, JSON.stringify(value));
}

/** Returns null if no valid JSON object is stored. */
export function getObj(key: string): unknown {
  if (isNullString(key)) {
    ELog.i('GetObj key is null ');
    return undefined;
  }
  const text = getItem(key);
  return text === undefined ? null : isJSON(text);
}

/** Parses a JSON object or array. Returns null for any other text. */
export function isJSON(text: string): object | null {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' ? value : null;
  } catch (error) {
    ELog.i(`error：${text}!!!${error}`);
    return null;
  }
}
