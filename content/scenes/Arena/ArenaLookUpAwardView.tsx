/*
 * Fills a popup with a scrolling list of one-column rows. The row template is as wide as the list,
 * and its named parts are filled in for each entry.
 */
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * The picture is 80 of the row's 86, so rows stand 6 apart, and a list of 700 shows eight full
 * rows (688). The title's text stays for a row that sets no other.
 */
const award = (
  <box width={612} height={86}>
    <image name="img_bg" skin="uiRes/common2/ty_lab_carve.png" sizeGrid="20,24,20,24,0" width={612} height={80} />
    <label
      name="rank_title"
      text="参与奖"
      x={40}
      height={80}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.bright}
    />
    <image skin="uiRes/arena/icon_arena_01.png" x={420} y={18} width={44} height={44} />
    <label name="lab_cost" x={476} height={80} valign="middle" fontSize={size.large} bold color={text.amber} />
  </box>
);

/** Season rewards by rank. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough>
      <PopUp title="赛季奖励" height={800}>
        <list var="rank_list" width={612} height={700} repeatX={1} vScrollBarSkin="" itemRender={award} />
      </PopUp>
    </box>
  </view>
);
