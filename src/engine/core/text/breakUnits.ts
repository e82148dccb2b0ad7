/** Stands for a picture within the text that is broken into lines. */
export const PICTURE_CHARACTER = '\ufffc';

const opening = '（【《〈「『“‘〔［｛([{';
const closing = '，。、；：？！）】》〉」』”’〕］｝…—～％℃,.!?:;)\\]}%';
const latin = '[\\u0021-\\u024f]+';

const unit = new RegExp(`[ \\t]+|[${opening.replace('[', '\\[')}]*(?:${latin}|[^])[${closing}]*`, 'gu');

/**
 * Cuts a text into what must stay on one line: latin words and numbers whole, every Chinese character by itself,
 * closing marks with what they follow and opening marks with what they precede.
 */
export const breakUnits = (text: string): string[] => text.match(unit) ?? [];
