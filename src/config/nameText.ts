/** Symbols allowed in a name besides Chinese characters, digits and letters. */
const symbols = '↘灬，★⌒、♂ヽのっ～°メ~ˋァㄨつ∞△ブ々ㄩ— ▌-いщǒ┘※╃＊リ╮シ←〓┪づ';
const plain = /^[\u4E00-\u9FA5\da-zA-Z]$/;

/** Whether a name has only the characters that players can read and type. */
export const isNameText = (text: string): boolean =>
  text.split('').every((character) => plain.test(character) || symbols.includes(character));
