/*
 * Fills the shared outfit page with a column of colour swatches and a small colour tip. The tip
 * starts hidden without a position and ignores the mouse, so it cannot block the swatches beneath
 * it.
 */
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { OutfitPage } from './parts';

/**
 * Three swatches fill the list: 3 × 76 + 2 × 11 = 250. The selection frame covers the whole cell
 * and is drawn over the lock.
 */
const swatch = (
  <box width={76} height={76}>
    <image name="skin" x={6} y={6} width={64} height={64} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={20} y={20} width={36} height={36} />
    <image name="select" skin="uiRes/popup/select.png" width={76} height={76} visible={false} />
    <image name="colorRedDot" skin="uiRes/common1/dot.png" x={52} y={-4} visible={false} />
  </box>
);

/** The fashions of a hero, in all their colours. */
export default (
  <view {...screen}>
    <OutfitPage kind="时装">
      <image {...frame('inset')} x={646} y={236} width={96} height={270} alpha={0.8} />
      <list var="list_color" x={656} y={246} width={76} height={250} repeatX={1} spaceY={11} itemRender={swatch} />
      <image var="tip_color" {...frame('tip')} width={130} height={44} visible={false} mouseEnabled={false}>
        <label width={130} height={44} {...middle} fontSize={size.small} color={text.bright} />
      </image>
    </OutfitPage>
  </view>
);
