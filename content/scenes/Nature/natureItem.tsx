/*
 * Draws one talent as a picture with a name plate below it. The picture and icon are both pivoted
 * on the shared `center`, so they stay aligned whatever their sizes, and connectors drawn from the
 * same point meet them.
 */
import { frame } from '#content/kit/frames';
import { pivoted } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { cell, center } from './tree';

/**
 * Centred under the picture: 33 plus half of 156 is 111, the x of `center`.
 */
const plate = { x: 33, width: 156 };

/** A talent in its tree. */
export default (
  <view {...cell} mouseThrough>
    <image {...frame('tip')} {...plate} y={134} height={60} />
    <image var="img" skin="uiRes/Nature/img_talent_05.png" {...pivoted} {...center} mouseEnabled />
    <image var="icon" {...pivoted} {...center} width={78} height={78} />
    <label
      var="_name"
      {...plate}
      y={138}
      height={28}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      bold
      {...outlined}
    />
    <label var="_lv" {...plate} y={164} height={24} {...middle} fontSize={size.small} color={text.normal} />
    <image var="add" skin="uiRes/common2/ty_icon_add.png" x={134} y={92} width={38} height={38} visible={false} />
    <image var="lock" skin="uiRes/common2/ty_icon_lock.png" x={134} y={92} width={38} height={38} visible={false} />
    <image var="dot" skin="uiRes/common1/dot.png" x={144} y={16} visible={false} />
  </view>
);
