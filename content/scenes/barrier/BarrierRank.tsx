/*
 * Splits the ranking into two lists with different rows: a fixed one for the leaders and a
 * scrolling one for the followers. list_top is 312 high, exactly three leader rows of 104, so the
 * data has to be divided after the third entry. The player's own layer and rank sit on a separate
 * strip at 792, below the end of the scrolling list at 780, and therefore stay in view while it
 * scrolls.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The background, badge and head have no skin here, so each row gets them when it is filled. The
 * nickname shrinks to fit and ends at 398, just before the layer at 400.
 */
const leader = (
  <box width={612} height={104}>
    <image name="bg" sizeGrid="20,24,20,24,0" width={612} height={98} />
    <image name="badge" x={14} y={10} width={78} height={78} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={108} y={9} width={80} height={80} />
    <image name="head" x={114} y={15} width={68} height={68} />
    <label
      name="nickname"
      x={208}
      width={190}
      height={98}
      valign="middle"
      overflow="shrink"
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <label
      name="layer"
      x={400}
      width={196}
      height={98}
      align="right"
      valign="middle"
      overflow="shrink"
      fontSize={size.normal}
      color={text.amber}
      {...outlined}
    />
  </box>
);

/**
 * Shows the rank as text where a leader has a badge. The nickname has no width limit, and the
 * layer's area begins at 380.
 */
const follower = (
  <box width={612} height={60}>
    <image name="bg" {...frame('inset')} width={612} height={58} alpha={0.8} />
    <label name="rank" x={14} width={78} height={58} {...middle} fontSize={size.normal} bold color={text.normal} />
    <label name="nickname" x={114} height={58} valign="middle" fontSize={size.normal} color={text.bright} />
    <label
      name="layer"
      x={380}
      width={216}
      height={58}
      align="right"
      valign="middle"
      fontSize={size.small}
      color={text.normal}
    />
  </box>
);

/** The ranking by layer reached. */
export default (
  <view {...screen}>
    <PopUp title="突破排行" height={980}>
      <list var="list_top" y={4} width={612} height={312} repeatX={1} itemRender={leader} />
      <list var="list_rank" y={324} width={612} height={456} repeatX={1} vScrollBarSkin="" itemRender={follower} />
      <image {...frame('row_on')} y={792} width={612} height={76} />
      <label
        var="txt_selfLayer"
        x={24}
        y={792}
        height={74}
        valign="middle"
        fontSize={size.normal}
        color={text.bright}
      />
      <label
        var="txt_selfRank"
        x={380}
        y={792}
        width={208}
        height={74}
        align="right"
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
    </PopUp>
  </view>
);
