import { paint } from '../kit/Paints';

// Paints that many models share. A model's own colours are in its file.

export const gold = paint(0xe6b450, { metal: 0.85, rough: 0.28 });
export const steel = paint(0x8894a2, { metal: 0.85, rough: 0.35 });
export const white = paint(0xf0eee6);
export const black = paint(0x24262c);
