import { LanguageId } from '#src/config/LanguageId';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_epithet_msg } from '#src/proto';

export const titleKinds = [
  { type: 1, name: '活动称号' },
  { type: 2, name: '兵团称号' },
  { type: 3, name: '副本称号' },
  { type: 4, name: '成就称号' },
] as const;

/** The worn titles: one for display and one for its attributes. */
export interface Worn {
  readonly displayid: number;
  readonly arrtributeid: number;
}

/** Display data for a title's row. */
export interface TitleEntry {
  readonly cfg: Tables['cfg_title'];
  /** Undefined if the player does not own the title. */
  readonly owned: Pt_epithet_msg | undefined;
  readonly isShown: boolean;
  readonly isWorn: boolean;
  readonly isNew: boolean;
}

/** If the player has titles but wears none for its attributes, each of them gets a red dot. */
export function titleEntries(worn: Worn): TitleEntry[] {
  const rows = [...m.st.table.cfg_title.rows.values()];
  return rows.map((cfg) => {
    const owned = m.epithet.oneEquipt(cfg.id);
    return {
      cfg,
      owned,
      isShown: owned !== undefined && cfg.id === worn.displayid,
      isWorn: owned !== undefined && cfg.id === worn.arrtributeid,
      isNew: owned !== undefined && (!owned.view_flag || worn.arrtributeid <= 0),
    };
  });
}

/** Returns the titles of a type, owned ones first. */
export const ofKind = (entries: readonly TitleEntry[], type: number): TitleEntry[] =>
  entries
    .filter(({ cfg }) => cfg.title_type === type)
    .sort((a, b) => Number(b.owned !== undefined) - Number(a.owned !== undefined) || a.cfg.id - b.cfg.id);

const [NONE, FOR_EVER, LIMITED] = [0, 1, 2];

/** Returns a word for a title's validity and, if it expires, the remaining time. */
export function validity(owned: Pt_epithet_msg | undefined): readonly [word: string, time: string] {
  const left = owned?.surplus_time ?? 0;
  const state = left === 0 ? NONE : left === -1 ? FOR_EVER : LIMITED;
  const word = m.st.getLanguage(LanguageId.EPITHET_DEADLINE).split(',')[state] ?? '';
  return [word, state === LIMITED ? timeText(left) : ''];
}

/** The last minute is shown as a whole minute. */
function timeText(seconds: number): string {
  if (seconds > 60) return FormatUtil.retainMin(seconds);
  const [, , minute = ''] = m.st.getLanguage(LanguageId.COM_DATE).split(',');
  return `1${minute}`;
}
