import { memoize } from 'es-toolkit';
import { isNameText } from '#src/config/nameText';
import { showRefusal } from '#src/ui/tips/refusals';

const patternsOf = memoize((words: string): readonly RegExp[] =>
  words
    .split(',')
    .map((word) => word.replace(/[*+]/g, ''))
    .filter(Boolean)
    .map(patternOf),
);

/** Returns the patterns of the forbidden words. They are built once and cached. */
export const getWordFilterArr = (): readonly RegExp[] => patternsOf(m.st.getMaskWord());

/** Treats a word as a regular expression, or as literal text if it is not a valid one. */
function patternOf(word: string): RegExp {
  try {
    return new RegExp(word, 'gi');
  } catch {
    return new RegExp(word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'gi');
  }
}

/** Calls back with the chat message, its forbidden words replaced by asterisks. */
export function chatCheckMaskWord(text: string, callback: (text: string) => void): void {
  if (!text) {
    callback(text);
    return;
  }
  m.platform.textFilter(text, (filtered) => {
    callback(getWordFilterArr().reduce((rest, pattern) => rest.replace(pattern, '**'), filtered) || '*');
  });
}

/** Calls back with whether a typed name is acceptable. Shows a refusal unless `showTip` is false. */
export function inputCheckMaskWord(text: string, showTip = true, callback?: (ok: boolean) => void): void {
  const finish = (ok: boolean): void => {
    if (!ok && showTip) showRefusal('输入的文本有不和谐内容');
    callback?.(ok);
  };
  if (!text) finish(true);
  else if (!isAllowed(text)) finish(false);
  else m.platform.textFilter(text, (filtered) => finish(filtered === text));
}

const isAllowed = (text: string): boolean =>
  isNameText(text) && !getWordFilterArr().some((pattern) => text.search(pattern) >= 0);
