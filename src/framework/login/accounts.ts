import { settings } from '#src/config/settings';
import { getItem, getObj, getTabItem, setItem, setObj, setTabItem } from '../util/storage';

const NAME = 'usrName';
const SHORTEST = 3;
const LONGEST = 20;
/** Punctuation, half and full width. */
const special = /[!-/:-@[-`{-~·！￥…（）—《》？：“”【】、；‘，。]/;

/** Returns the error message for an invalid account name, or undefined. */
export function faultOfName(name: string): string | undefined {
  if (name.length < SHORTEST) return `账号长度小于${SHORTEST}`;
  if (name.length > LONGEST) return `账号长度大于${LONGEST}`;
  if (/\s/.test(name)) return '账号包含空格';
  return special.test(name) ? '账号包含特殊字符' : undefined;
}

/** Returns the "name,password" entries stored on this device, newest first. */
function readEntries(): string[] {
  const stored = getObj('accountsData');
  return Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : [];
}

/** The account names that were used on this device. */
export const accountNames = (): string[] => readEntries().map((entry) => entry.split(',', 1)[0]!);

/** The name that was used last: in this tab, since another one may play a second account, or else on this device. */
export const lastAccountName = (): string | undefined =>
  getTabItem(NAME) ?? (getItem('pwd') ? getItem(NAME) : undefined);

export function rememberAccount(name: string): void {
  const { defaultPassword } = settings;
  const entry = `${name},${defaultPassword}`;
  const entries = readEntries();
  setItem(NAME, name);
  setTabItem(NAME, name);
  setItem('pwd', defaultPassword);
  setObj('accountsData', entries.includes(entry) ? entries : [entry, ...entries]);
  setItem('exp_speed', '0');
}
