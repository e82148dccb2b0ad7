/*
 * Tells apart values whose type is known only at run time, and turns plain objects into maps,
 * lists or form text. Checks declared with `value is` also narrow the caller's variable. TypeUtil
 * offers some of the functions again as one object, where `isNumber` goes by the name `isNum`.
 */
import { objToForm } from './objToForm';

/** Whether a value's type has this name: "Array", "String", "Map" … */
export const isType =
  (name: string) =>
  (value: unknown): boolean =>
    Object.prototype.toString.call(value) === `[object ${name}]`;

export const isNull = (value: unknown): value is null | undefined => value === undefined || value === null;
export const isString = (value: unknown): value is string => typeof value === 'string';
/**
 * NaN passes too.
 */
export const isNumber = (value: unknown): value is number => typeof value === 'number';
export const isArray = (value: unknown): value is unknown[] => Array.isArray(value);
/**
 * Null, undefined and plain objects give true, just as an empty array does.
 */
export const isArrayNull = (value: unknown): boolean => !Array.isArray(value) || value.length === 0;
/** Also true for arrays and maps. */
export const isObj = (value: unknown): value is object => typeof value === 'object' && value !== null;
export const isFunc = (value: unknown): value is (...args: never[]) => unknown => typeof value === 'function';
export const isMap = (value: unknown): value is Map<unknown, unknown> => value instanceof Map;
export const isSet = (value: unknown): value is Set<unknown> => value instanceof Set;

/** Whether the value is not a string, or is empty or all white space. */
export const isNullString = (value: unknown): value is null | undefined | '' =>
  typeof value !== 'string' || value.trim() === '';

/** Whether an enum is numeric. */
export function isEnum(value: Readonly<Record<string, string | number>>): boolean {
  // A numeric enum also maps values back to names, and integer keys come first: { 0: 'A', A: 0 }
  // leads from "0" to 'A' and back to 0, which matches. A string enum starts with a name, which
  // parses to NaN and equals nothing.
  const [first = ''] = Object.keys(value);
  return Number.parseInt(first, 10) === value[value[first] ?? ''];
}

export const TypeUtil = {
  isNull,
  isString,
  isNullString,
  isNum: isNumber,
  isMap,
  isClassType: <T extends object>(value: unknown, type: abstract new (...args: never[]) => T): value is T =>
    value instanceof type,
  // Takes own enumerable fields, integer-like names first in ascending order.
  objToMap: <T>(fields: Readonly<Record<string, T>>): Map<string, T> => new Map(Object.entries(fields)),
  objToArr: <T>(fields: Readonly<Record<string, T>>): T[] => Object.values(fields),
  objToForm,
};
