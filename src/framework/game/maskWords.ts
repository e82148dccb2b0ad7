import { showRefusal } from '#src/ui/tips/refusals';

/** What a typed name may hold beside Chinese characters, digits and letters. */
const symbols = '↘灬，★⌒、♂ヽのっ～°メ~ˋァㄨつ∞△ブ々ㄩ— ▌-いщǒ┘※╃＊リ╮シ←〓┪づ';
const plain = /^[\u4E00-\u9FA5\da-zA-Z]$/;

let patterns: readonly RegExp[] | undefined;

/** The forbidden words of the game's data; made once. */
export function getWordFilterArr(): readonly RegExp[] {
  patterns ??= m.st
    .getMaskWord()
    .split(',')
    .map((word) => word.replace(/[*+]/g, ''))
    .filter(Boolean)
    .map(patternOf);
  return patterns;
}

/** A word is a pattern; one that is none is taken as it stands. */
function patternOf(word: string): RegExp {
  try {
    return new RegExp(word, 'gi');
  } catch {
    return new RegExp(word.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'gi');
  }
}

/** Hands on a chat message in which forbidden words are starred out. */
export function chatCheckMaskWord(text: string, callback: (text: string) => void): void {
  if (!text) {
    callback(text);
    return;
  }
  m.platform.textFilter(text, (filtered) => {
    callback(getWordFilterArr().reduce((rest, pattern) => rest.replace(pattern, '**'), filtered) || '*');
  });
}

/** Tells whether a typed name is fit to be seen. A refusal is shown unless `showTip` is off. */
export function inputCheckMaskWord(text: string, showTip = true, callback?: (ok: boolean) => void): void {
  const answer = (ok: boolean): void => {
    if (!ok && showTip) showRefusal('输入的文本有不和谐内容');
    callback?.(ok);
  };
  if (!text) answer(true);
  else if (!isAllowed(text)) answer(false);
  else m.platform.textFilter(text, (filtered) => answer(filtered === text));
}

function isAllowed(text: string): boolean {
  if (getWordFilterArr().some((pattern) => text.search(pattern) >= 0)) return false;
  return text.split('').every((character) => plain.test(character) || symbols.includes(character));
}
