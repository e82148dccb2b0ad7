/*
 * Lays out a closed field, an arrow and a hidden list of options in one box, and hands the list
 * and the field to a script on that box. The parts are named after `name`, which keeps several
 * drop-downs on a screen apart.
 */
import { frame } from './frames';
import { pivoted } from './place';
import { size, text } from './type';

interface DropDownSettings {
  /** Variable name of the box that carries the script. */
  name: string;
  width?: number;
  /** Number of visible rows. */
  rows?: number;
  x?: number;
  y?: number;
}

/**
 * Shared by the field and the option rows, so the list height is a plain multiple: 4 rows give
 * 240.
 */
const height = 60;

const row = (width: number) => (
  <box width={width} height={height}>
    <label name="label" x={20} width={width - 40} height={height} valign="middle" fontSize={size.normal} />
  </box>
);

/** A field that shows the selected item and opens a list of options below itself. */
export function DropDown({ name, width = 260, rows = 4, ...place }: DropDownSettings) {
  // These references must match the `name` of the list and of the inner box below. `isOpenInDown`
  // goes with the list's `y`, which puts it under the field.
  const nodes = { list: `@${name}List`, selectBox: `@${name}Box`, isOpenInDown: true };
  return (
    <box
      var={name}
      width={width}
      height={height}
      zOrder={1}
      {...place}
      scripts={[{ runtime: 'Bus/Common/EComboxComp', props: nodes }]}
    >
      <box name={`${name}Box`} width={width} height={height}>
        <image {...frame('input')} width={width} height={height} />
        <label
          name="label"
          x={20}
          width={width - 70}
          height={height}
          valign="middle"
          fontSize={size.normal}
          color={text.bright}
        />
      </box>
      <image name="openBtn" skin="uiRes/common1/arrow.png" {...pivoted} x={width - 32} y={height / 2} />
      <list
        name={`${name}List`}
        y={height + 14}
        width={width}
        height={rows * height}
        repeatX={1}
        visible={false}
        itemRender={row(width)}
      >
        <image name="bg" {...frame('tip')} y={-10} width={width} height={rows * height + 20} mouseEnabled />
      </list>
    </box>
  );
}
