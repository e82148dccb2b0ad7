import { size, text } from './type';

interface HeadingSettings {
  text: string;
  x?: number;
  y: number;
  width: number;
  /** Variable name of a hint that the list below can be dragged. Code shows it if items are hidden. */
  more?: string;
}

/** A section heading within a window. */
export function Heading({ text: words, x = 0, y, width, more }: HeadingSettings) {
  return (
    <box x={x} y={y} width={width} height={40}>
      <image skin="uiRes/common1/mark.png" y={8} />
      <label text={words} x={26} height={40} valign="middle" fontSize={size.normal} bold color={text.amber} />
      {Boolean(more) && (
        <label
          var={more}
          text="滑动查看更多"
          x={width - 200}
          width={194}
          height={40}
          align="right"
          valign="middle"
          fontSize={size.small}
          color={text.dim}
          visible={false}
        />
      )}
      <image skin="uiRes/common1/line.png" x={0} y={38} width={width} />
    </box>
  );
}
