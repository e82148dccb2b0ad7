import { outlined, size, text } from './type';

interface CellNameSettings {
  x?: number;
  y: number;
  width: number;
  color?: string;
}

/** Below the picture of a cell. A long name shrinks. */
export const CellName = ({ color = text.normal, ...place }: CellNameSettings) => (
  <label name="name" {...place} align="center" overflow="shrink" fontSize={size.small} color={color} {...outlined} />
);
