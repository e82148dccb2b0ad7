/*
 * Lays out a skill window with icon, name, type and a scrolling description.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * descBox has a width but no height or content here: code fills it, and the panel scrolls whatever
 * exceeds its height of 150. The mask and the close button have separate vars, closeBg and
 * closeBtn.
 */
export default (
  <view {...screen}>
    <PopUp title="技能说明" width={560} height={420} maskVar="closeBg" closeVar="closeBtn">
      <box var="itemIcon" x={8} y={12} width={110} height={110}>
        <image name="frame" width={110} height={110} />
        <image name="icon" width={96} height={96} x={7} y={7} />
      </box>
      <label var="nameL" x={138} y={24} fontSize={size.large} bold color={text.bright} />
      <label var="skillTypeL" x={138} y={72} fontSize={size.normal} color={text.amber} />
      <image {...frame('inset')} y={142} width={512} height={182} alpha={0.6} />
      <panel x={20} y={158} width={472} height={150} vScrollBarSkin="">
        <box var="descBox" width={472} />
      </panel>
    </PopUp>
  </view>
);
