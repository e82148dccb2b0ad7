import type { JSX } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { size, text } from './type';

type TextFieldSettings = JSX.IntrinsicElements['textinput'] & {
  x?: number;
  y?: number;
  width: number;
  height?: number;
  /** Width of the buttons that lie in the field, at its right end. */
  buttons?: number;
};

const margin = 20;

/** A single-line text input with a frame. */
export const TextField = ({ x = 0, y = 0, width, height = 66, buttons = 0, ...settings }: TextFieldSettings) => (
  <>
    <image {...frame('input')} x={x} y={y} width={width} height={height} />
    <textinput
      promptColor={text.dim}
      fontSize={size.large}
      color={text.bright}
      {...settings}
      x={x + margin}
      y={y}
      width={width - 2 * margin - buttons}
      height={height}
    />
  </>
);
