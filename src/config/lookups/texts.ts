import { groupBy, once, range, sample, sortBy } from 'es-toolkit';
import type { Key } from '../ConfigTable';
import type { TableReader } from './reader';

const lastPlace = 9999;
const longestName = 5;
const nameTries = 31;

/** Lookups for messages, names, tunables and the views that buttons open. */
export function textLookups({ rows, row, field, all, list }: TableReader) {
  const tunable = row('cfg_general');

  const viewsByButton = once(() => {
    const views = list('cfg_uiview')().filter(({ btnId }) => btnId);
    return groupBy(sortBy(views, [({ order }) => order || lastPlace]), ({ btnId }) => btnId!);
  });

  /** Returns undefined if a row lacks its half of the name or the name is too long. */
  function tryName(): string | undefined {
    const names = rows('cfg_nameaccount');
    const last = sample(range(names.size + 1));
    if (last === 0) return undefined;
    const first = sample(range((names.size % last) + 1));
    const start = names.get(String(first))?.name_first;
    const end = names.get(String(last))?.name_last;
    return start && end && start.length + end.length <= longestName ? start + end : undefined;
  }

  return {
    generalCfg: (id: Key) => tunable(id)?.value,
    generalCfgItem: tunable,
    getFightBornAnimName: () => tunable(25)?.remark,
    getTxt: field('cfg_texts', 'txt'),
    errorCodeTips: (code: Key) => row('cfg_error')(code)?.errorMsg || '未知错误！',
    /** Returns the banned words, separated by commas. */
    getMaskWord: () => row('cfg_maskword')(1)?.remark ?? '',
    /** Returns a random name for a new player. */
    getName(): string | undefined {
      for (let i = 0; i < nameTries; i++) {
        const name = tryName();
        if (name) return name;
      }
      return undefined;
    },
    /** Returns a random name for a hero, none of those in `taken`. */
    getRoleName(taken: readonly string[] = []): string | undefined {
      const names = list('cfg_namerole')().filter(({ role_name }) => !taken.includes(role_name));
      return names.length > 0 ? sample(names).role_name : undefined;
    },

    getChatSystemTxt: row('cfg_syschar'),
    getEmailData: row('cfg_mail'),
    getCurrencyData: row('cfg_currency'),
    getQuestion: row('cfg_questionsLibrary'),
    getAlLMaskTxt: all('cfg_maskword'),
    getFuncBtns: all('cfg_mainuibutton'),
    getUIView: field('cfg_uiview', 'view'),
    getUIViewItem: row('cfg_uiview'),
    /** Returns a button's views in display order. */
    getViewCfgByBtnId: (btn: number): Tables['cfg_uiview'][] | undefined => viewsByButton()[btn],
  };
}
