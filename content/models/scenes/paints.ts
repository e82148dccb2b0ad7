/*
 * Makes each paint once at load, so stalls, planters and practice gear share them.
 */
import { glowing, paint } from '../kit/Paints';

// Paints shared by street props.

export const steel = paint(0x75818f);
export const dark = paint(0x39414d);
export const pale = paint(0xc9c4b8);
export const warm = glowing(0xffdd9a);
export const cyan = glowing(0x7df0ff);
export const amber = glowing(0xffb03a);
