/*
 * Draws one stack in the decomposition list, with an empty cell at the bottom, the framed stone
 * above it and the minus button on top. The button comes after `box_stone`, so where they overlap
 * a press reaches the button while it is visible.
 */
import { outlined, size } from '#content/kit/type';
import { emptyCell, Framed } from './parts';

/**
 * Also the cell width in the `NatureDec` list, so both must change together.
 */
const side = 96;
/**
 * Shared by the stone and the minus button, so both respond to holding with the same timing.
 */
const held = {
  runtime: 'Bus/Common/ButtonLongPress',
  props: { toScale: 1, delayTime: 400, longPressTimes: 3, speedTime: 200 },
};

/** A stack of stones with the number selected. */
export default (
  <view width={side} height={130}>
    {emptyCell(side)}
    <box var="box_stone" width={side} height={side} mouseEnabled scripts={[held]}>
      <Framed x={0} y={0} side={side} />
      <image var="selectBox" skin="uiRes/headicon/light.png" width={side} height={side} visible={false} />
    </box>
    <image
      var="btn_del"
      skin="uiRes/Nature/minus.png"
      x={56}
      y={-2}
      width={42}
      height={42}
      mouseEnabled
      visible={false}
      scripts={[held]}
    />
    <label var="txt_num" y={100} width={side} height={28} align="center" fontSize={size.small} bold {...outlined} />
  </view>
);
