import { Injectable, moduleInjector } from '#src/framework/app/inject';
import type { Key } from './ConfigTable';
import { LanguageId } from './LanguageId';
import { type Lookups, makeLookups } from './lookups/lookups';
import { type Argument, fillLanguageText } from './placeholders';
import { ResConfig } from './ResConfig';
import { readTables, type TableSet } from './tableSet';

export { modelResRoot } from './lookups/heroes';

declare global {
  interface Modules {
    st: Store;
  }
}

/** The game's data and texts: the tables by name, and all `Lookups` on them. */
@Injectable(moduleInjector)
export class Store extends withLookups() {
  static readonly _name = 'st';

  /** The column that `getLanguage` reads. */
  language: 'zh' | 'zh_tw' | 'us' = 'zh';

  start(): void {}
  afterStart(): void {}
  stop(): void {}

  /** Reads the tables from the loaded data file. */
  parse(): void {
    const start = Date.now();
    this.parseCfgByUrl(ResConfig.table.item_json);
    ELog.d('parseConfig:', Date.now() - start);
  }

  parseCfgByUrl(url: string): void {
    this.table = readTables(m.resMgr.getRes(url));
    m.resMgr.destroyRes(url);
  }

  /** Returns the text of a language id, with "$0" replaced by the first argument and so on. */
  getLanguage(id: Key, ...args: readonly Argument[]): string {
    const row = this.table.cfg_language.row(id);
    if (!row) ELog.e(`找不到语言表配置：id=${id}`);
    const text = row?.[this.language] ?? '';
    return args.length > 0 ? fillLanguageText(text, args) : text;
  }

  /** Formats an integer, using units from 10,000 up: 391801 becomes 39.2万. */
  convertUnit(n: number): string {
    if (n < 10_000) return String(n);
    const power = Math.floor((String(n).length - 1) / 4);
    const unit = this.getLanguage(LanguageId.COM_UNITS).split(',')[power - 1] ?? '';
    return (n / 10_000 ** power).toFixed(power) + unit;
  }
}

/** Returns a base class whose instances have the tables and all lookups. */
function withLookups() {
  class Tabled {
    table: TableSet = readTables(undefined);

    constructor() {
      const error = (text: string) => ELog.e(text);
      const currentRank = () => m.military.cache.rank;
      Object.assign(
        this,
        makeLookups(() => this.table, { error, currentRank }),
      );
    }
  }
  return Tabled as new () => Tabled & Lookups;
}
