import { Vector4 } from '../math';
import type { Texture3D } from '../Texture3D';
import type { VectorValue } from './Material3D';
import type { PropertyMaterial } from './PropertyMaterial';

/** A property of a material, by which files and code set its values. */
export interface Property<V> {
  read(material: PropertyMaterial): V;
  write(material: PropertyMaterial, value: V): void;
}

export type PropertyTable = Readonly<Record<string, Property<unknown>>>;

type Values<T> = { -readonly [K in keyof T]: T[K] extends Property<infer V> ? V : never };

interface Change<V> {
  /** Transforms a value before it is stored. */
  readonly store?: (value: V) => V;
  /** Defines that are enabled by any write. */
  readonly on?: readonly string[];
}

const switchOn = (material: PropertyMaterial, defines: readonly string[] = []): void => {
  for (const define of defines) material.switch(define);
};

/** A texture property. Any write enables its defines, even a write of null. */
export const texture = (uniform: string, ...on: string[]): Property<Texture3D | null> => ({
  read: (material) => (material.get(uniform) as Texture3D | undefined) ?? null,
  write(material, value) {
    switchOn(material, on);
    material.set(uniform, value);
  },
});

export const vector = (uniform: string, { store, on }: Change<Vector4> = {}): Property<VectorValue> => ({
  read: (material) => (material.get(uniform) as Vector4 | undefined) ?? [0, 0, 0, 0],
  write(material, value) {
    switchOn(material, on);
    const given = value instanceof Vector4 ? value : new Vector4(...value);
    material.set(uniform, store ? store(given) : given);
  },
});

export const float = (uniform: string, { store, on }: Change<number> = {}): Property<number> => ({
  read: (material) => (material.get(uniform) as number | undefined) ?? 0,
  write(material, value) {
    switchOn(material, on);
    material.set(uniform, store ? store(value) : value);
  },
});

/** A float property that ignores non-numeric values. */
export const checkedFloat = (uniform: string): Property<number> => ({
  ...float(uniform),
  write(material, value) {
    if (!Number.isNaN(Number(value))) material.set(uniform, value);
  },
});

/** A property that enables a define when set to true. Setting it to false does not disable it again. */
export const flag = (define: string): Property<boolean> => ({
  read: (material) => material.defines.has(define),
  write(material, value) {
    if (value) material.switch(define);
  },
});

/** One component of a vector uniform. The material caches the vector, and each write stores all four components. */
const component = (uniform: string, index: number, initial: readonly number[]): Property<number> => ({
  read: (material) => material.cached(uniform, initial).getComponent(index),
  write(material, value) {
    const kept = material.cached(uniform, initial).setComponent(index, value);
    material.set(uniform, kept);
  },
});

type Components<Name extends string, Ends extends string> = Readonly<Record<`${Name}${Ends}`, Property<number>>>;

/** `components('_Color', 'RGBA', 'u_Color')` gives `_ColorR` to `_ColorA`. */
export function components<Name extends string, Ends extends 'RGBA' | 'XYZW'>(
  name: Name,
  ends: Ends,
  uniform: string,
  initial: readonly number[] = [0, 0, 0, 0],
) {
  type End = Ends extends 'RGBA' ? 'R' | 'G' | 'B' | 'A' : 'X' | 'Y' | 'Z' | 'W';
  const entries = [...ends].map((end, index) => [`${name}${end}`, component(uniform, index, initial)]);
  return Object.fromEntries(entries) as Components<Name, End>;
}

type Constructor<T> = abstract new () => T;

/** Returns a subclass with a property for each entry of the table. */
export function withProperties<B extends Constructor<PropertyMaterial>, const T extends PropertyTable>(
  base: B,
  table: T,
) {
  abstract class Extended extends (base as Constructor<PropertyMaterial>) {}
  for (const [name, { read, write }] of Object.entries(table) as [string, Property<unknown>][]) {
    Object.defineProperty(Extended.prototype, name, {
      get(this: PropertyMaterial) {
        return read(this);
      },
      set(this: PropertyMaterial, value: unknown) {
        write(this, value);
      },
    });
  }
  const extended: unknown = Extended;
  return extended as Omit<B, 'prototype'> & (new () => InstanceType<B> & Values<T>);
}
