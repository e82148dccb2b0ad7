const numeric = /^0x([0-9a-f]{1,8})$/i;

/** Converts a colour from a text or scene ("red", "#fcf5f5", "0x000000", 0xffffff) to a CSS colour. */
export function cssColor(color: string | number): string {
  if (typeof color === 'number') return `#${color.toString(16).padStart(6, '0')}`;
  const plain = color.replace(/\s+/g, '');
  const digits = numeric.exec(plain)?.[1];
  return digits ? `#${digits.padStart(6, '0')}` : plain;
}
