/** Placeholder for an inline picture during line breaking. */
export const PICTURE_CHARACTER = '\ufffc';

const opening = '（【《〈「『“‘〔［｛([{';
const closing = '，。、；：？！）】》〉」』”’〕］｝…—～％℃,.!?:;)\\]}%';
const latin = '[\\u0021-\\u024f]+';

const unit = new RegExp(`[ \\t]+|[${opening.replace('[', '\\[')}]*(?:${latin}|[^])[${closing}]*`, 'gu');

/**
 * Splits a text into unbreakable units: whole Latin words and numbers, and single Chinese characters. Closing
 * punctuation stays with the unit before it, opening punctuation with the unit after it.
 */
export const breakUnits = (text: string): string[] => text.match(unit) ?? [];
