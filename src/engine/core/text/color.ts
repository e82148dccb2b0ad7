const numeric = /^0x([0-9a-f]{1,8})$/i;

/** A colour as texts and scenes write it ("red", "#fcf5f5", "0x000000", 0xffffff) as a CSS colour. */
export function cssColor(color: string | number): string {
  if (typeof color === 'number') return `#${color.toString(16).padStart(6, '0')}`;
  const plain = color.replace(/\s+/g, '');
  const digits = numeric.exec(plain)?.[1];
  return digits ? `#${digits.padStart(6, '0')}` : plain;
}
