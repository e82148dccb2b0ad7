/*
 * Pins a top bar and a bottom bar to the screen's edges and leaves the middle open for a page. The
 * root lets touches through to that page, while the bars' background images take them, so a tap on
 * a bar does not reach what lies below. A tab's background, name and click area are tied to its
 * left and right edges and follow when it is narrowed: four tabs of 150 fit into the list's 642,
 * five would need 750.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Three of these fill currencyList exactly, 3 * 152 = 456. The icon and the plus sign come before
 * the amount's background, so without their zOrder it would be drawn over them. The number has the
 * room from 46 to 118, where the plus sign begins, and shrinks when it is longer.
 */
const currency = (
  <box width={152} height={44}>
    <image name="icon" width={44} height={44} zOrder={1} />
    <image name="buy" skin="uiRes/common1/btn_plus.png" x={118} y={7} width={30} height={30} zOrder={1} />
    <image {...frame('amount')} x={18} y={3} width={130} height={38} />
    <label x={46} y={3} width={72} height={38} {...middle} fontSize={size.small} overflow="shrink" />
  </box>
);

/** The frame narrows the tabs until all of them fit. */
const tab = (
  <box width={150} height={116}>
    <image name="selectImg" skin="uiRes/common1/tab_light.png" left={0} right={0} />
    <image name="skin" centerX={0} y={6} width={72} height={72} />
    <label
      name="name"
      y={80}
      left={2}
      right={2}
      height={28}
      {...middle}
      fontSize={21}
      bold
      {...outlined}
      overflow="shrink"
    />
    <Dot centerX={26} y={4} />
    <box name="clickRect" left={0} right={0} height={116} mouseEnabled />
  </box>
);

/** The frame around a feature's pages. The page shows between its top and bottom bars. */
export default (
  <view {...screen} mouseThrough>
    <box top={0} left={0} right={0} height={92}>
      <image {...frame('top_bar')} left={0} right={0} mouseEnabled />
      <image var="title_box" {...frame('title_tab')} width={220} />
      <label
        var="view_title_l"
        x={24}
        height={80}
        valign="middle"
        fontSize={32}
        color={text.bright}
        bold
        stroke={3}
        strokeColor="#16202c"
      />
      <list
        var="currencyList"
        runtime="Bus/Common/CurrenCyListRunTime"
        right={72}
        y={18}
        width={456}
        height={44}
        repeatY={1}
        itemRender={currency}
      />
      <button var="closeBtn" skin="uiRes/common1/btn_close.png" right={4} y={8} width={64} height={64} />
    </box>
    <box var="helpBox" width={210} height={44} centerX={0} top={102} visible={false}>
      <image var="helpIcon" skin="uiRes/common1/btn_help.png" x={30} y={0} width={34} height={34} />
      <label
        var="helpDes"
        x={70}
        width={140}
        height={32}
        valign="middle"
        fontSize={size.normal}
        color={text.amber}
        underline
        {...outlined}
      />
    </box>
    <box var="sub_btn" bottom={0} left={0} right={0} width={750} height={128}>
      <image {...frame('tab_bar')} left={0} right={0} mouseEnabled />
      <button var="goback" skin="uiRes/common1/btn_back.png" x={14} y={28} />
      <list var="sub_btnList" x={108} y={12} width={642} height={116} repeatY={1} itemRender={tab} />
    </box>
  </view>
);
