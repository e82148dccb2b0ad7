/*
 * Lays out a reward popup: a near-opaque mask, a rays image that starts fully transparent, and a
 * content box with a title slot, reward lists and a confirm button. Two lists share one spot and
 * booster_list starts hidden, so code that shows it must hide sel_list or the two overlap. The
 * mask and rays come before popView, so they are drawn behind it.
 */
import { BoosterPartItem } from '#content/kit/BoosterPartItem';
import { PrimaryButton } from '#content/kit/buttons';
import { CloseTip } from '#content/kit/CloseTip';
import { gainCell } from '#content/kit/GainCell';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Handed as props to the script on popView. The closeMask value repeats the name given to the Mask
 * below, so change both together.
 */
const nodes = { closeMask: '@closeMask', closeTips: '@closeTips' };
/**
 * Spread into both lists so they stay in the same place: 186 to 320 with their height of 134,
 * inside the band that spans 126 to 356.
 */
const list = { y: 186, spaceX: 10, spaceY: 6, centerX: 0 };

export default (
  <view {...screen}>
    <Mask name="closeMask" alpha={0.97} />
    <image var="img_rays" skin="uiRes/popup/rays.png" width={900} height={900} {...pivoted} alpha={0} />
    <box
      var="popView"
      {...screen}
      centerX={0}
      centerY={0}
      mouseThrough
      scripts={[{ runtime: 'Bus/Common/PopUpWindowComp', props: nodes }]}
    >
      <box var="contentBg" width={750} height={480} centerX={0} centerY={0} mouseThrough>
        <image var="img_band" skin="uiRes/popup/band.png" sizeGrid="30,0,30,0,0" width={750} height={230} y={126} />
        <image skin="uiRes/popup/gain.png" centerX={0} />
        <box var="ue_title" width={280} height={80} centerX={0} y={46} />
        <list var="sel_list" {...list} width={590} height={134} itemRender={gainCell} />
        <list
          var="booster_list"
          {...list}
          width={590}
          height={134}
          visible={false}
          itemRender={<BoosterPartItem side={92} named />}
        />
        <label
          var="lab_more"
          width={200}
          height={60}
          centerX={0}
          align="center"
          valign="bottom"
          fontSize={size.small}
          color={text.amber}
          {...outlined}
        />
        <PrimaryButton var="btn_ok" label="确定" width={230} centerX={0} bottom={0} />
        <CloseTip bottom={-52} />
      </box>
    </box>
  </view>
);
