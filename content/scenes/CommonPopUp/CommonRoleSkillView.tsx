/*
 * Shows a pop-up with a hero's portrait, name and a row of skills, or a text in place of the
 * skills.
 */
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/**
 * The icon keeps a margin of 4 on each side.
 */
const skill = (
  <box width={104} height={104}>
    <image name="skin" width={96} height={96} x={4} y={4} />
  </box>
);

/**
 * Five skills fill the list exactly: 5 × 104 + 4 × 13 = 572. `detail_none` covers the same area
 * and starts hidden, so the code that fills the list must show it when there are no skills.
 */
export default (
  <view {...screen}>
    <PopUp title="英雄技能" height={470}>
      <image skin="uiRes/headicon/ty_quality_white.png" width={116} height={116} x={8} y={14} />
      <image var="role_icon" width={98} height={98} x={17} y={23} />
      <label
        var="roleName"
        x={144}
        y={14}
        height={116}
        valign="middle"
        fontSize={size.title}
        bold
        color={text.bright}
      />
      <Heading text="技能" y={146} width={612} />
      <image {...frame('inset')} y={200} width={612} height={164} alpha={0.6} />
      <list var="list_gene" x={20} y={230} width={572} height={104} spaceX={13} hScrollBarSkin="" itemRender={skill} />
      <label
        var="detail_none"
        text="暂无技能"
        y={200}
        width={612}
        height={164}
        {...middle}
        fontSize={size.normal}
        color={text.dim}
        visible={false}
      />
    </PopUp>
  </view>
);
