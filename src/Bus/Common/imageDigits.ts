import { type DisplayNode, Image } from '#engine';
import { formatText } from '#src/config/placeholders';
import { twoDigits } from '#src/framework/time/twoDigits';

/** Path pattern of the digit images. */
export const DIGIT_SKIN = 'uiRes/neutralBossCopy/fclip_climb_{0}.png';
export const SECONDS_OF_MINUTE = 60;

/** Distance between digits, and the position of a single digit. */
const STEP = 35;
const LONE = 20;

export const digitSkin = (digit: number | string): string => formatText(DIGIT_SKIN, digit);

/** Writes up to two digits into a box that holds two images. */
export function showDigits(box: DisplayNode, text: string): void {
  const [first, second] = box.children;
  const [one = '', two = ''] = text;
  if (first instanceof Image) place(first, one, two ? 0 : LONE);
  if (second instanceof Image) place(second, two, STEP);
}

function place(image: Image, digit: string, x: number): void {
  image.visible = Boolean(digit);
  image.skin = digit && digitSkin(digit);
  if (digit) image.x = x + (image.height - image.width) / 2;
}

/** Shows the minutes and seconds in separate boxes. */
export function showClock(minutes: DisplayNode, seconds: DisplayNode, left: number): void {
  showDigits(minutes, twoDigits(Math.floor(left / SECONDS_OF_MINUTE)));
  showDigits(seconds, twoDigits(left % SECONDS_OF_MINUTE));
}
