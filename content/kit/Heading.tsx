import { size, text } from './type';

/** A section heading within a window. */
export function Heading({ text: words, x = 0, y, width }: { text: string; x?: number; y: number; width: number }) {
  return (
    <box x={x} y={y} width={width} height={40}>
      <image skin="uiRes/common1/mark.png" y={8} />
      <label text={words} x={26} height={40} valign="middle" fontSize={size.normal} bold color={text.amber} />
      <image skin="uiRes/common1/line.png" x={0} y={38} width={width} />
    </box>
  );
}
