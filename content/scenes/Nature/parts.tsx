import { frame } from '../../kit/frames';
import { size, text } from '../../kit/type';

/** What a talent is offered: one row of the popup. */
export const choiceRow = { width: 600, height: 132 };

/** A thing in its frame. */
export const Framed = ({ x, y, side }: { x: number; y: number; side: number }) => (
  <>
    <image var="img_frame" skin="uiRes/headicon/ty_quality_white.png" x={x} y={y} width={side} height={side} />
    <image
      var="img_icon"
      x={x + side * 0.09}
      y={y + side * 0.09}
      width={side * 0.82}
      height={side * 0.82}
      mouseEnabled
    />
  </>
);

/** Names one of the filters. */
export const FilterName = ({ label, x }: { label: string; x: number }) => (
  <label text={label} x={x} height={60} valign="middle" fontSize={size.normal} color={text.normal} />
);

export const emptyCell = (side: number) => <image {...frame('inset')} width={side} height={side} />;
