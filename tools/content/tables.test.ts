/*
 * Checks the tables of content against each other, the packed files, the server's rule for names
 * and the known sources and uses of items. Before the first test, the rows are converted to
 * lettered columns and read back as table sets, and all tests share the result. Most tests collect
 * the offending entries and expect an empty list, so that a failure prints exactly what is wrong.
 * Columns that hold ids are declared in `references`; further tests look for columns that should
 * be declared but aren't.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { uniq } from 'es-toolkit';
import { beforeAll, describe, expect, it } from 'vitest';
import { listed, tuples } from '#content/features/cells';
import { Supply, sourcesOf } from '#content/features/itemSources';
import { usesOf } from '#content/features/itemUses';
import { isNameFit } from '#server/game/words';
import { columns } from '#src/config/columns';
import { ItemType } from '#src/config/itemKinds';
import { withLetters } from '#src/config/letters';
import { makeLookups } from '#src/config/lookups/lookups';
import { readTables, type TableSet } from '#src/config/tableSet';
import { filesBelow } from './output';
import { mixed, numbers, paths, references } from './references';

type Name = keyof Tables;

/**
 * Filled in `beforeAll`, so it may be read inside tests and functions that they call, but not
 * while `describe` collects the tests.
 */
let tables: TableSet;

beforeAll(async () => {
  const names = readdirSync('content/tables').map((file) => basename(file, '.ts') as Name);
  const files = names.map(async (name) => {
    // The path is made absolute, because a relative one would be looked up from this module's
    // folder.
    const { default: rows }: { default: readonly object[] } = await import(resolve(`content/tables/${name}.ts`));
    return [name, withLetters(columns[name], rows)];
  });
  tables = readTables(Object.fromEntries(await Promise.all(files)));
});

const itemOf = (id: number) => tables.cfg_item.rows.get(String(id));

/**
 * Lists the cells of all tables under names without `cfg_`: the field `price` of `cfg_item`
 * becomes "item.price".
 */
const everyCell = () =>
  Object.entries(tables).flatMap(([table, { rows }]) =>
    [...rows.values()].flatMap((row) =>
      Object.values(columns[table as Name]).map((field) => ({
        column: `${table.replace('cfg_', '')}.${field}`,
        cell: Reflect.get(row, field) as unknown,
      })),
    ),
  );

/** Turns "table.column.0" into "table.column". */
const withoutPlace = (column: string): string => column.replace(/\.\d$/, '');

/** Returns the ids in a column of `references`. */
function idsIn(column: string): number[] {
  // A column reads "table.field", with two optional parts: "#key" after the table picks one row,
  // and a last number picks a place in each tuple. "shop#5.price.0" means the first number of each
  // tuple in `price` of row 5 of `cfg_shop`.
  const [source = '', field = '', place] = column.split('.');
  const [table, key] = source.split('#');
  const name = `cfg_${table}` as Name;
  // Without this check a misspelt field would read as undefined in each row, and the mistake would
  // not be named.
  if (!Object.values<string>(columns[name]).includes(field)) throw new Error(`There is no column ${column}.`);
  const rows = key ? [tables[name].rows.get(key)!] : [...tables[name].rows.values()];
  const all = rows.map((row) => Reflect.get(row, field));
  // `place` is still text, so "0" counts as given. Tuples too short to have that place add
  // nothing.
  return uniq(place ? tuples(all).flatMap((tuple) => tuple[Number(place)] ?? []) : listed(all));
}

/** Returns the files that a text names, each as the end of its path. */
function filesNamed(column: string, text: string): string[] {
  // A column listed in `paths` holds bare names, which replace the `*` of its pattern. Any other
  // text is searched: "fx_hit" gives "d3Effects/fx_hit.lh", and whatever ends like a picture or
  // model file is taken as it stands.
  const path = paths[column];
  if (path) return [path.replace('*', text)];
  const effects = (text.match(/\bfx_\w+/g) ?? []).map((name) => `d3Effects/${name}.lh`);
  return [...effects, ...(text.match(/[\w/-]+\.(?:png|jpg|lh|ls)\b/g) ?? [])];
}

function fileOfEffect({ type, ue_path, src }: Tables['cfg_uecontrol']): string {
  if (type === 1) return `/${ue_path}/${src}.png`;
  return type === 2 ? `/uiAnimRes/ue/${ue_path}.atlas` : `/d3Res/ue/${src}.lh`;
}

describe('content tables', () => {
  it('name only rows that exist', () => {
    const missing = Object.entries(references).flatMap(([target, naming]) =>
      naming.flatMap((column) =>
        idsIn(column)
          .filter((id) => !tables[target as Name].rows.has(String(id)))
          .map((id) => `${column}: ${target} ${id}`),
      ),
    );
    expect(missing).toEqual([]);
  });

  it('name items only in columns that are checked', () => {
    // Only the place is cut off. A reference to a single row keeps its "#key", so it doesn't make
    // the whole column count as checked.
    const checked = new Set(references.cfg_item.map(withoutPlace));
    // The ids of other kinds of items are also those of rows in other tables.
    const isGoods = (id: unknown) => typeof id === 'number' && id > 200_100 && id < 202_000 && itemOf(id);
    // Cells may be nested lists, so they are flattened before looking for ids of goods.
    const unchecked = everyCell()
      .filter(
        ({ column, cell }) =>
          !checked.has(column) && !mixed.includes(column) && !column.endsWith('.id') && [cell].flat(3).some(isGoods),
      )
      .map(({ column }) => column);
    expect(uniq(unchecked)).toEqual([]);
  });

  it('name awards and prices only in columns that are checked', () => {
    const known = new Set([...Object.values(references), mixed, numbers].flat().map(withoutPlace));
    // Only lists are considered; a plain number in such a column passes.
    const unknown = everyCell().filter(
      ({ column, cell }) => /\..*(award|price|cost)/.test(column) && Array.isArray(cell) && !known.has(column),
    );
    expect(uniq(unknown.map(({ column }) => column))).toEqual([]);
  });

  it('name only files that the pack has', () => {
    const packed = Object.values<string[]>(JSON.parse(readFileSync('public/fileconfig.json', 'utf8'))).flat();
    const early = Object.values<string[]>(JSON.parse(readFileSync('public/fileconfig_login.json', 'utf8'))).flat();
    // The leading slash makes a match begin at a whole name: "/a.png" is not found in
    // "/icons/ba.png".
    const files = [...filesBelow('public'), ...packed, ...early].map((file) => `/${file}`);
    const named = everyCell().flatMap(({ column, cell }) =>
      [cell]
        .flat(3)
        .flatMap((text) => (typeof text === 'string' ? filesNamed(column, text) : []))
        .map((file) => `${column}: ${file}`),
    );
    const missing = uniq(named).filter((entry) => {
      const tail = `/${entry.split(': ')[1]}`;
      return !files.some((file) => file.endsWith(tail));
    });
    expect(missing).toEqual([]);

    // These paths begin with a slash already, so they are compared directly.
    const effects = [...tables.cfg_uecontrol.rows.values()].map(fileOfEffect);
    expect(effects.filter((tail) => !files.some((file) => file.endsWith(tail)))).toEqual([]);
  });

  it('give every map its music', () => {
    const maps = [...tables.cfg_sound.rows.values()].flatMap(({ sence_id }) => sence_id ?? []);
    // Each map must be named exactly once: this reports maps without music as well as maps claimed
    // twice.
    const wrong = [...tables.cfg_map.rows.values()].filter(({ id }) => maps.filter((map) => map === id).length !== 1);
    expect(wrong.map(({ id, explain }) => `${id} ${explain}`)).toEqual([]);
  });

  it('give every button of the main screen a view', () => {
    const views = [...tables.cfg_uiview.rows.values()];
    const idle = [...tables.cfg_mainuibutton.rows.values()].filter(
      ({ id }) => !views.some(({ btnId }) => btnId === id),
    );
    expect(idle).toEqual([]);
  });

  it('suggest names that the server takes', () => {
    const st = makeLookups(() => tables, { error() {}, currentRank: () => 0 });
    const names = [...tables.cfg_nameaccount.rows.values()];
    // Tries each first name with each last name, so 100 rows make 10,000 names.
    const bad = names.flatMap(({ name_first }) =>
      names.map(({ name_last }) => `${name_first}${name_last}`).filter((name) => !isNameFit(st, name)),
    );
    expect(bad).toEqual([]);
    expect(Array.from({ length: 50 }, st.getName).every((name) => name && name.length <= 5)).toBe(true);
  });
});

describe('every item', () => {
  type Item = Tables['cfg_item'];
  const CURRENCY = 13;
  const failing = (isWrong: (item: Item) => unknown): string[] =>
    [...tables.cfg_item.rows.values()].filter(isWrong).map(({ id, name }) => `${id} ${name}`);
  // Only the first source counts. An item without any gets infinity, so it exceeds every limit in
  // the tests below.
  const supplyOf = ({ id }: Item): Supply => sourcesOf(id)[0]?.supply ?? Number.POSITIVE_INFINITY;

  it('has a source', () => {
    expect(failing(({ id }) => sourcesOf(id).length === 0)).toEqual([]);
  });

  it('can be earned again and again if growth costs it', () => {
    const isForGrowth = ({ id }: Item) => usesOf(id).some(({ isGrowth }) => isGrowth);
    expect(failing((item) => isForGrowth(item) && supplyOf(item) > Supply.earned)).toEqual([]);
  });

  it('can be had without real money if anything costs it', () => {
    expect(failing((item) => usesOf(item.id).length > 0 && supplyOf(item) > Supply.once)).toEqual([]);
  });

  it('has a use', () => {
    const { Equipment, EnergyStone, TalentStone, ArmourPart, NeutralTicket } = ItemType;
    const TOWER_TICKET = 11;
    const usefulTypes = [Equipment, EnergyStone, TalentStone, ArmourPart, NeutralTicket, TOWER_TICKET, CURRENCY];
    const effects = ['dropid', 'add_exp', 'add_lv', 'state_id', 'activation_id', 'get_heroid', 'open_ui'] as const;
    // An item is useful by its type, by a filled effect column, where 0 counts as empty, or
    // because something uses it.
    const isUseful = (item: Item) =>
      usefulTypes.includes(item.type) || effects.some((column) => item[column]) || usesOf(item.id).length > 0;
    expect(failing((item) => !isUseful(item))).toEqual([]);
  });

  it('names and links only places that give it', () => {
    // The names in `access` are split at commas without trimming, so each must equal a source's
    // name exactly. Links are compared with the views of the sources. An item that has neither
    // passes.
    const isWrong = ({ id, access, acquire = [] }: Item) => {
      const real = sourcesOf(id);
      return (
        access?.split(',').some((way) => !real.some(({ name }) => name === way)) ||
        acquire.some((link) => !real.some(({ view }) => view === link))
      );
    };
    expect(failing(isWrong)).toEqual([]);
  });
});
