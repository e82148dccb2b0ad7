import { afterEach, describe, expect, it, vi } from 'vitest';
import { dataFileOf, type FixtureRows } from './fixture';
import { Store } from './Store';
import { findCell } from './tableSet';

const errors = vi.fn();

/** Returns a store that has parsed the given data file. */
function storeFrom(file: object): Store {
  const files = new Map([['cfgs/jsonData.json', file]]);
  const resMgr = { getRes: (url: string) => files.get(url), destroyRes: (url: string) => files.delete(url) };
  // `parse` reads both globals, so they have to be in place before it is called.
  vi.stubGlobal('m', { resMgr });
  vi.stubGlobal('ELog', { e: errors, d() {} });
  const store = new Store();
  store.parse();
  return store;
}

const storeOf = (rows: FixtureRows) => storeFrom(dataFileOf(rows));

afterEach(() => {
  vi.unstubAllGlobals();
  // Removing the stubs does not empty this shared mock, and a later test expects it to be
  // uncalled.
  errors.mockClear();
});

describe('Store', () => {
  it('gives rows their field names and keeps absent cells absent', () => {
    const store = storeOf({ cfg_achievement: [{ id: 7, des: '', show: 0, award: 600101 }] });
    const { rows } = store.table.cfg_achievement;
    expect(rows.get('7')).toEqual({ id: 7, des: '', show: 0, award: 600101 });
    // The same map comes back, so the rows are converted only once.
    expect(store.table.cfg_achievement.rows).toBe(rows);
  });

  it('drops cells of columns without a name', () => {
    const store = storeFrom({ cfg_hero: { 1: { A: 1, C: '战士', D: 9 } } });
    expect(store.table.cfg_hero.rows.get('1')).toEqual({ id: 1, name: '战士' });
  });

  it('has empty tables after a second parse, but lookups keep what they have read', () => {
    const store = storeOf({ cfg_item: [{ id: 1, name: '钻石' }], cfg_gene: [{ id: 2 }] });
    store.GetItemData(1);
    // The first parse has released the file, so this one finds none and leaves the tables empty.
    store.parse();
    expect(store.table.cfg_item.rows.size).toBe(0);
    // Items were looked up before the second parse and are remembered; genes were not, so theirs
    // are gone.
    expect(store.GetItemName(1)).toBe('钻石');
    expect(store.GetGeneItemData(2)).toBeUndefined();
  });

  it('returns language texts, error texts and shortened numbers', () => {
    const store = storeOf({
      cfg_language: [
        { id: 1, zh: '$0级' },
        { id: 10173, zh: '万,亿' },
      ],
      cfg_error: [{ id: 5, errorMsg: '' }],
    });
    expect(store.getLanguage(1)).toBe('$0级');
    expect(store.getLanguage('1', 3)).toBe('3级');
    expect(store.errorCodeTips(5)).toBe('未知错误！');
    // An empty error text gets the default without a log entry, while the missing language row
    // below is logged.
    expect(errors).not.toHaveBeenCalled();
    expect(store.getLanguage(2)).toBe('');
    expect(errors).toHaveBeenCalledWith('找不到语言表配置：id=2');
    const units = [9999, 10000, 391801, 99999, 100000000].map((n) => store.convertUnit(n));
    // The number of digits picks the unit before rounding: 99999 has five, so it is divided by
    // 10,000 and 9.9999 rounds to 10.0. Nine digits give the second unit and two decimals.
    expect(units).toEqual(['9999', '1.0万', '39.2万', '10.0万', '1.00亿']);
  });

  it('finds only real tables, rows and fields for a text', () => {
    const { table } = storeOf({ cfg_item: [{ id: 1, name: '钻石' }] });
    expect(findCell(table, 'cfg_item', '1', 'name')).toBe('钻石');
    // Plain objects inherit `constructor`, so a lookup that accepts inherited names would return a
    // function here.
    expect(findCell(table, 'cfg_item', '1', 'constructor')).toBeUndefined();
    expect(findCell(table, 'cfg_item', '2', 'name')).toBeUndefined();
    expect(findCell(table, 'constructor', '1', 'name')).toBeUndefined();
  });
});
