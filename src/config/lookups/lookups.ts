/*
 * Merges the lookups of all areas into one flat object. They share one reader, so a table found by
 * one area is cached for the others.
 */
import type { TableSet } from '../tableSet';
import { equipmentLookups } from './equipment';
import { geneLookups } from './genes';
import { heroLookups } from './heroes';
import { itemLookups } from './items';
import { missionLookups } from './missions';
import { type LookupServices, tableReader } from './reader';
import { shopLookups } from './shops';
import { textLookups } from './texts';

export type Lookups = ReturnType<typeof makeLookups>;

/** Builds all table lookups. Missing data gives `undefined`, an empty string or an empty list. */
export function makeLookups(tables: () => TableSet, services: LookupServices) {
  const read = tableReader(tables, services.error);
  // Built before the rest because the item lookups use its GetHeroHeadRes.
  const heroes = heroLookups(read, services);
  // Names must be unique across the groups, since a later spread replaces an earlier entry.
  return {
    ...heroes,
    ...itemLookups(read, services, heroes),
    ...equipmentLookups(read),
    ...geneLookups(read),
    ...missionLookups(read),
    ...shopLookups(read),
    ...textLookups(read),
  };
}
