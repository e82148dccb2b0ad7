import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { BonusPanel, members } from './parts';

/**
 * The right column starts at 534, which is 12 + 516 + 6, so a wider panel would run into it. The
 * suit's parts also depend on it: three cells of 150 with gaps of 4 take 458 of the list's 460.
 */
const width = 516;
/**
 * The bonus panel gets 820 - 316 = 504 points from y 290 and ends 26 above the lower edge. The
 * buttons end level with the panel, as 886 + 184 equals 250 + 820, so a new height means moving
 * them too.
 */
const height = 820;

/**
 * One material: the icon is inset by 8 within its frame, and the amount stands to the right, from
 * 94 to the row's full width of 180.
 */
const cost = (
  <box width={180} height={96}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={4} y={4} width={84} height={84} />
    <image name="icon" x={12} y={12} width={68} height={68} />
    <label name="txt" x={94} width={86} height={92} valign="middle" fontSize={size.small} bold {...outlined} />
  </box>
);

/** A part with its suit and the available actions. */
export default (
  <view {...screen}>
    <box
      var="popView"
      {...screen}
      centerX={0}
      centerY={0}
      mouseThrough
      scripts={[{ runtime: 'Bus/Common/PopUpWindowComp', props: { closeMask: '@closeMask' } }]}
    >
      <Mask name="closeMask" beyond />
      <box name="contentBg" {...screen} mouseThrough>
        <box var="box_content" x={12} y={250} width={width} height={height} mouseEnabled>
          <image {...frame('panel')} {...everywhere} />
          <image var="bg" skin="uiRes/headicon/ty_quality_white.png" x={28} y={30} width={112} height={112} />
          <image var="icon" x={39} y={41} width={90} height={90} />
          <html var="m_name" x={160} y={32} width={330} height={40} />
          <label var="lv" x={160} y={76} fontSize={size.normal} color={text.normal} />
          <label var="partName" x={160} y={110} fontSize={size.normal} color={text.normal} />
          <image skin="uiRes/common1/line.png" x={18} y={154} width={width - 36} />
          <label var="txt_suitname" x={28} y={168} fontSize={size.normal} bold color={text.amber} />
          <list
            var="list_armer"
            x={28}
            y={208}
            width={460}
            height={70}
            repeatX={3}
            spaceX={4}
            spaceY={4}
            itemRender={members(150)}
          />
          <BonusPanel name="vbox_attr" x={18} y={290} height={height - 316} />
        </box>
        <box var="box_cost" x={534} y={250} width={206} height={440} mouseEnabled>
          <image {...frame('tip')} {...everywhere} />
          <label text="升阶需要" y={14} width={206} {...middle} fontSize={size.normal} color={text.amber} />
          <list var="list_cost" x={14} y={52} width={180} height={380} repeatX={1} itemRender={cost} />
        </box>
        <box var="box_btn" x={534} y={886} width={206} height={184} mouseThrough>
          <SecondaryButton var="btn_split" label="拆 解" width={206} height={80} />
          <PrimaryButton var="btn_upgrade" label="前往升阶" y={100} width={206} height={80} />
        </box>
      </box>
    </box>
  </view>
);
