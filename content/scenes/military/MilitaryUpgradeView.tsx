/*
 * Shows a promotion in two phases within one panel. `box_wait` asks for the fingerprint and is
 * visible at first, and `box_ok` with the announcement, the badge and the button starts hidden.
 * Both boxes take up the same area below the line, so code has to hide the first when it shows the
 * second. The hero's picture and name above the line stay through both phases.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { middle, size, text } from '#content/kit/type';

/**
 * Size of the panel. Its place, 92 and 237, centres it in 750 by 1334, as 92 + 566 + 92 = 750 and
 * 237 + 860 + 237 = 1334, so a new size needs a new place. The pictures in both phases are pivoted
 * at x = 283, half the width. The announcement has no fixed height: it begins at y = 20 and the
 * badge at 360 - 100 = 260, so a text taller than 240 would run into the badge.
 */
const [width, height] = [566, 860];

/** A fingerprint confirms the new rank, then it is awarded. */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box name="main_box" {...screen} mouseThrough>
      <box x={92} y={237} width={width} height={height} mouseThrough>
        <image var="img_bg" {...frame('panel')} width={width} height={height} mouseEnabled />
        <Title text="军阶晋升" width={400} y={-20} />
        <image skin="uiRes/headicon/ty_quality_orange.png" x={60} y={84} width={110} height={110} />
        <image var="img_head" x={70} y={94} width={90} height={90} />
        <label var="txt_name" x={192} y={84} width={320} height={110} valign="middle" fontSize={size.large} bold />
        <image skin="uiRes/common1/line.png" x={24} y={214} width={width - 48} />
        <box var="box_wait" y={230} width={width} height={height - 230} mouseThrough>
          <image {...frame('inset')} x={133} y={50} width={300} height={320} />
          <image
            var="img_finger"
            skin="uiRes/advanced/img_finger.png"
            x={283}
            y={210}
            width={170}
            height={170}
            {...pivoted}
          />
          <image
            var="img_wait"
            skin="uiRes/advanced/img_wait.png"
            x={283}
            y={210}
            width={170}
            height={170}
            {...pivoted}
          />
          <label
            text="按下指纹，确认你的身份"
            y={400}
            {...{ width }}
            height={50}
            {...middle}
            fontSize={size.normal}
            color={text.amber}
          />
        </box>
        <box var="box_ok" y={230} width={width} height={height - 230} mouseThrough visible={false}>
          <label
            var="txt_tip"
            text="经曙光城防务委员会审议，你在城墙内外的表现无愧于这枚徽章。即日起授予新的军阶，全体英雄同享荣誉。"
            x={50}
            y={20}
            width={width - 100}
            wordWrap
            leading={12}
            fontSize={size.normal}
            color={text.normal}
          />
          <image var="img_lv" x={283} y={360} width={200} height={200} {...pivoted} />
          <PrimaryButton var="btn_ok" label="接受授衔" centerX={0} y={520} width={240} height={78} />
        </box>
        <image var="sprite_ue" width={1} height={1} />
      </box>
    </box>
  </view>
);
