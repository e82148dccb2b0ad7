/** A short text that rises and fades: green for good news, red for bad. */
export function showTip(text: string, isBad = false): void {
  ELog.w(text, isBad);
}
