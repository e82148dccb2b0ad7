import { outlined, size, text } from './type';

interface CellNameSettings {
  x?: number;
  y: number;
  width: number;
  color?: string;
}

/** The name below a cell's picture. Long names shrink to fit. */
export const CellName = ({ color = text.normal, ...place }: CellNameSettings) => (
  <label name="name" {...place} align="center" overflow="shrink" fontSize={size.small} color={color} {...outlined} />
);
