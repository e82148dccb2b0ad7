/*
 * Lays out a popup with a strip of race tabs on top, a rank and time line, two section buttons,
 * and one content area below. box_rush and box_shop fill that same area and box_shop starts
 * hidden, so a section switch must show one and hide the other. The left arrow is the right
 * arrow's picture mirrored: with its anchor on the right edge and scaleX at -1 it is drawn from -6
 * to 34, which leaves 6 before the tab strip, just as on the right.
 */
import { PrimaryButton, tabCaption } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Content width inside the popup. The lists below use plain numbers that depend on it: 10 + 652 +
 * 10 for the rewards and 18 + 636 + 18 for the shop both give 672.
 */
const width = 672;

/**
 * Child order matters: the mask comes after the icon and dims it, and the state text comes after
 * the mask so that it stays bright. Both selected and mask start visible, so each tab must have
 * them set when it is filled. Four tabs take 4 × 140 + 3 × 10 = 590 of the strip's 592.
 */
const tab = (
  <box width={140} height={136} mouseEnabled>
    <image name="selected" skin="uiRes/common1/ty_chose.png" x={22} width={96} height={96} />
    <image name="icon" x={30} y={8} width={80} height={80} />
    <image
      name="mask"
      skin="uiRes/common1/mask.png"
      sizeGrid="2,2,2,2,0"
      x={22}
      y={2}
      width={96}
      height={92}
      alpha={0.6}
    />
    <label
      name="state"
      y={32}
      width={140}
      height={34}
      {...middle}
      fontSize={size.small}
      color={text.bright}
      {...outlined}
    />
    <label
      name="name"
      y={98}
      width={140}
      height={34}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <Dot x={98} y={-2} />
  </box>
);

/**
 * One reward row: the target on the left, items in the middle and the claim state on the right.
 * btn_get and finished overlap and both start visible, so filling a row must leave only one of
 * them showing. Three items fit the list, as 3 × 92 + 2 × 8 = 292 of 316. The background is 6
 * shorter than the row, which makes the gap between rows.
 */
const award = (
  <box width={652} height={126}>
    <image {...frame('row')} width={652} height={120} />
    <label
      name="target"
      x={12}
      width={150}
      height={120}
      {...middle}
      wordWrap
      leading={6}
      fontSize={size.normal}
      bold
      color={text.bright}
    />
    <list
      name="items"
      x={166}
      y={14}
      width={316}
      height={92}
      repeatY={1}
      spaceX={8}
      itemRender={<ItemCell size={92} />}
    />
    <PrimaryButton name="btn_get" x={500} y={28} width={138} height={64} labelSize={24} />
    <image name="finished" skin="uiRes/common2/ty_btn_work_bule.png" x={530} y={24} width={72} height={72} />
  </box>
);

/**
 * One pack on sale. The reset box comes last and covers the whole card with a dark layer and the
 * bought text; it starts visible, so it must be hidden on a card that can still be bought. The
 * amber plate under the price is an image rather than a button, and mouseEnabled is set on the
 * card itself. The icon is inset by 12 in its frame: 27 + 12 = 39 and 74 + 12 = 86. Three cards
 * fill the list exactly, as 3 × 204 + 2 × 12 = 636.
 */
const goods = (
  <box width={204} height={380} mouseEnabled>
    <image {...frame('row')} width={204} height={380} />
    <label
      name="name"
      y={18}
      width={204}
      height={36}
      {...middle}
      overflow="shrink"
      fontSize={size.normal}
      color={text.bright}
    />
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={27} y={74} width={150} height={150} />
    <image name="icon" x={39} y={86} width={126} height={126} />
    <label
      name="num"
      x={70}
      y={188}
      width={96}
      align="right"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <image {...frame('btn_amber')} x={17} y={284} width={170} height={64} />
    <Centred x={17} y={284} width={170} height={62}>
      <image name="coin" width={34} height={34} />
      <label name="price" fontSize={size.large} bold color={text.onAmber} />
    </Centred>
    <box name="reset" width={204} height={380}>
      <image {...frame('mask')} width={204} height={380} alpha={0.7} />
      <label
        text="已购买"
        y={130}
        width={204}
        height={60}
        {...middle}
        fontSize={size.large}
        bold
        color={text.green}
        {...outlined}
      />
    </box>
  </box>
);

/**
 * Shared by the two section buttons. It is spread after their own settings, so a key added here
 * replaces the button's own value. stateNum 1 means that the skin is a single picture and not a
 * stack of button states, so a different look needs a different skin.
 */
const section = {
  width: 190,
  height: 62,
  stateNum: 1,
  ...tabCaption,
} as const;

/** Ranking races: their rewards and the packs on sale. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough centerX={0} centerY={0}>
      <PopUp title="冲榜" width={720} height={1100}>
        <button
          var="btn_left"
          skin="uiRes/common2/ty_btn_arrow_01.png"
          x={-6}
          y={44}
          width={40}
          height={40}
          scaleX={-1}
          anchorX={1}
        />
        <list
          var="tab_list"
          x={40}
          width={592}
          height={136}
          repeatY={1}
          spaceX={10}
          hScrollBarSkin=""
          itemRender={tab}
        />
        <button var="btn_right" skin="uiRes/common2/ty_btn_arrow_01.png" x={638} y={44} width={40} height={40} />
        <image {...frame('inset')} y={146} width={width} height={56} alpha={0.8} />
        <label var="lab_rank" x={20} y={146} height={56} valign="middle" fontSize={size.normal} color={text.amber} />
        <label
          var="lab_time"
          x={330}
          y={146}
          width={322}
          height={56}
          align="right"
          valign="middle"
          fontSize={size.normal}
          color={text.bright}
        />
        <button
          var="rush_award"
          skin="uiRes/guild1/ty_btn_02.png"
          sizeGrid="0,30,0,30,0"
          label="冲榜奖励"
          y={214}
          {...section}
        />
        <button
          var="rush_boost"
          skin="uiRes/guild1/ty_btn_02_bg.png"
          sizeGrid="0,30,0,30,0"
          label="助力商店"
          x={200}
          y={214}
          {...section}
        />
        <button
          var="btn_rank"
          skin="uiRes/common-tabs-icon/icon_sys_paihangbang.png"
          x={530}
          y={210}
          width={66}
          height={66}
        />
        <button var="btn_help" skin="uiRes/common1/btn_help.png" x={610} y={216} />
        <box var="box_rush" y={286} width={width} height={720}>
          <image {...frame('inset')} width={width} height={720} alpha={0.7} />
          <list
            var="award_list"
            x={10}
            y={10}
            width={652}
            height={700}
            repeatX={1}
            vScrollBarSkin=""
            itemRender={award}
          />
        </box>
        <box var="box_shop" y={286} width={width} height={720} visible={false}>
          <image {...frame('inset')} width={width} height={720} alpha={0.7} />
          <list
            var="shop_list"
            x={18}
            y={120}
            width={636}
            height={380}
            repeatY={1}
            spaceX={12}
            hScrollBarSkin=""
            itemRender={goods}
          />
          <label
            text="助力物资只在冲榜期间出售"
            y={530}
            width={width}
            height={50}
            {...middle}
            fontSize={size.small}
            color={text.dim}
          />
        </box>
      </PopUp>
    </box>
  </view>
);
