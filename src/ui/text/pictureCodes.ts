/** Codes in texts that stand for pictures. */

const currencies = new Map([
  ['[钻石]', "<img src='uiRes/common1/icon_diamond.png'></img>"],
  ['[金币]', "<img src='uiRes/common2/coin.png' width='40' height='40'></img>"],
  ['[荣誉币]', "<img src='uiRes/arena/icon_arena_01.png'></img>"],
  ['[天赋碎片]', "<img src='uiRes/main-view/icon_expedition_currency.png' width='40' height='40'></img>"],
  ['[纯水]', "<img src='uiRes/common1/icon_water.png' width='40' height='40'></img>"],
]);

const VIP_EMOJI_SIZE = 80;
/** Matches an innermost pair of parentheses. */
const groups = /\(([^()]+)\)/g;

const emojiPicture = (digits: string): string => `uiRes/emoji/${digits}.png`;

const picture = (src: string, width: number, height: number, more = ''): string =>
  `<img src='${src}' width='${width}' height='${height}'${more}></img>`;

/** Replaces emoji codes such as "#05#" with pictures. */
export function convertEmoji<T>(text: T, width = 40, height = 40): T | string {
  if (typeof text !== 'string') return text;
  ELog.d('... convertEmoji ...', text);
  return text.replace(/#(\d\d)#/g, (_, digits) => picture(emojiPicture(digits), width, height, " valign='middle'"));
}

/** Replaces VIP emoji codes such as "[VIP表情05]" with pictures. */
export function convertVipEmoji<T>(text: T, size = VIP_EMOJI_SIZE): T | string {
  if (typeof text !== 'string') return text;
  ELog.d('... convertVipEmoji ...', text);
  return text.replace(/\[VIP表情(\d\d)\]/g, (_, digits) => {
    const path = m.st.table.cfg_emoji.row(`2${digits}`)?.path;
    return picture(path || emojiPicture(digits), size, size);
  });
}

/** Replaces currency names in square brackets with their icons. */
export function convertIMG(text: string): string {
  ELog.d('... convertIMG ...', text);
  return text.replace(/\[[^[\]]+\]/g, (code) => currencies.get(code) ?? code);
}

/** Replaces an item id such as "(10034)" with the item's icon. */
export function convertItemID(text: string, width = 40, height = 40): string {
  return text.replace(groups, (group, id) => {
    const item = m.st.table.cfg_item.row(id);
    return item ? picture(item.src ?? '', width, height) : group;
  });
}

/** Replaces a hero class id such as "(1)" with its portrait. */
export function convertHeroID(text: string, width = 88, height = 88): string {
  return text.replace(groups, (group, id) => {
    const head = m.st.GetHeroHeadRes(Number(id));
    return head ? picture(head, width, height) : group;
  });
}
