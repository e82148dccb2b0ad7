import type { CompType } from './Component';
import { port } from './port';

/** A parsed kind key. The lists hold component type ids as strings, like an entity's `type`. */
export interface KindQuery {
  readonly all: readonly string[];
  readonly any: readonly string[];
  readonly none: readonly string[];
}

const queries = new Map<string, KindQuery>();

export class EntityKindUtil {
  /** Returns the key for entities that have all, any and none of the given components, such as "15,5;5,8,6;". */
  static makeKindType(all?: readonly CompType[], any?: readonly CompType[], none?: readonly CompType[]): string {
    return [all, any, none].map((types) => (types ?? []).join(',')).join(';');
  }

  static parse(key: string): KindQuery {
    let query = queries.get(key);
    if (!query) {
      const [all = [], any = [], none = []] = key.split(';').map((part) => (part ? part.split(',') : []));
      query = { all, any, none };
      queries.set(key, query);
    }
    return query;
  }

  static matchTypeV3(entityType: readonly string[] | undefined, key: string | undefined): boolean {
    if (!entityType || !key) {
      port.log.w('entityType :', entityType, ' or kindType:', key, ' is Null');
      return false;
    }
    const { all, any, none } = EntityKindUtil.parse(key);
    const has = (type: string) => entityType.includes(type);
    return all.every(has) && (any.length === 0 || any.some(has)) && !none.some(has);
  }

  static addEleToArr<Item>(list: Item[] | undefined, item: Item): boolean {
    if (!list || list.includes(item)) return false;
    list.push(item);
    return true;
  }

  static removeEleFromArr<Item>(list: Item[] | undefined, item: Item): boolean {
    const index = list?.indexOf(item) ?? -1;
    if (index < 0) return false;
    list!.splice(index, 1);
    return true;
  }
}
