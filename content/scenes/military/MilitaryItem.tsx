/*
 * Draws a card for a military rank, with its badge and name in the upper half and the skill and
 * attributes below. Pictures and texts are filled in through their `var`, except the attributes,
 * which are rows of a list.
 */
import { pivoted } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Exported so that a view which holds cards can reserve the same space for them; the scene and its
 * background use it too.
 */
export const cardSize = { width: 300, height: 500 };

/**
 * Three rows fit the list exactly: 3 * 36 + 2 * 2 = 112. The arrow starts at x = 226, just after
 * the value ends at 112 + 110 = 222.
 */
const attribute = (
  <box width={260} height={36}>
    <label name="name" x={24} width={90} height={36} valign="middle" fontSize={22} color={text.normal} {...outlined} />
    <label name="value" x={112} width={110} height={36} valign="middle" fontSize={22} bold {...outlined} />
    <image name="up" skin="uiRes/headicon/ty_arrow_up.png" x={226} y={6} width={24} height={24} />
  </box>
);

/** A military rank: its badge, skill and attribute bonuses. */
export default (
  <scene {...cardSize}>
    <image var="img_bg" skin="uiRes/advanced/jx_lab_gray.png" {...cardSize} />
    <image var="img_rank" x={150} y={104} width={150} height={150} {...pivoted} />
    <image var="img_titleBg" skin="uiRes/advanced/jx_light_gray.png" x={20} y={190} width={260} height={54} />
    <label
      var="txt_name"
      x={20}
      y={190}
      width={260}
      height={50}
      {...middle}
      fontSize={size.normal}
      bold
      {...outlined}
    />
    <image var="img_icon" x={30} y={262} width={80} height={80} mouseEnabled />
    <label var="txt_skill" x={124} y={268} width={160} height={34} valign="middle" fontSize={22} bold {...outlined} />
    <label var="txt_lv" x={124} y={304} height={32} valign="middle" fontSize={22} color={text.amber} {...outlined} />
    <list var="list_attr" x={20} y={364} width={260} height={112} repeatX={1} spaceY={2} itemRender={attribute} />
  </scene>
);
