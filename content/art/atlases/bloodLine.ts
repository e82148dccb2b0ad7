/*
 * Draws an icon for each bloodline, named, shaped and coloured by its `art` entry.
 */
import { bloodlines } from '#content/features/bloodlines';
import { icon } from '../icons';

export default Object.fromEntries(bloodlines.map(({ art: [name, sign, tone] }) => [name, icon(sign, tone, 120)]));
