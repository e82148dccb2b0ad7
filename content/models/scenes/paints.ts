import { paint } from '../kit/Paints';

// Colours that the things of a street share.

export const steel = paint(0x75818f);
export const dark = paint(0x39414d);
export const pale = paint(0xc9c4b8);
export const warm = paint(0xffdd9a, { glow: 1 });
export const cyan = paint(0x7df0ff, { glow: 1 });
export const amber = paint(0xffb03a, { glow: 1 });
