/*
 * Shows two tabbed pages in one pop-up: the boxes to collect, and the guild score with the boxes
 * already collected. Both pages take the same rectangle at y 130 and neither is hidden here, so a
 * tab change has to show one and hide the other. Each page's list has its own row template, built
 * on the same picture block. The collect button lies below the pages and is part of neither.
 */
import { PrimaryButton, tabCaption } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { ZebraRow } from '#content/kit/ZebraRow';
import { Help } from './parts';

/**
 * Both lists use this size. With a gap of 6, five rows take 5 * 116 + 4 * 6 = 604 of the 608 units
 * in box_list.
 */
const row = { width: 612, height: 116 };
/**
 * box_list keeps a margin of 6 above and below: 6 + 608 + 6 = 620.
 */
const view = { width: 612, height: 620 };

/**
 * Left part of both row templates, so its names have to mean the same in each. The name label has
 * no width, so a long name can run on to the right.
 */
const picture = (
  <>
    <image
      name="item_frame"
      skin="uiRes/headicon/ty_quality_white.png"
      x={14}
      y={12}
      width={92}
      height={92}
      mouseEnabled
    />
    <image name="item_icon" x={22} y={20} width={76} height={76} />
    <label name="item_name" x={126} y={16} height={40} valign="middle" fontSize={26} bold />
  </>
);

/**
 * The button and the box_get label share one rectangle, 446 to 592 across, so a row should show
 * one or the other. Neither starts hidden.
 */
const box = (
  <box {...row}>
    <ZebraRow name="box_bg" {...row} />
    {picture}
    <html name="count_down" x={126} y={64} width={280} height={34} />
    <PrimaryButton name="btn_get" label="领 取" x={446} y={26} width={146} height={62} />
    <label
      name="box_get"
      text="已领取"
      x={446}
      y={26}
      width={146}
      height={62}
      {...middle}
      fontSize={size.normal}
      color={text.dim}
    />
  </box>
);

/**
 * count_down is narrower here than in the box row, because it has to end at 126 + 240 = 366,
 * before total starts at 370.
 */
const score = (
  <box {...row}>
    <ZebraRow name="box_bg" {...row} />
    {picture}
    <html name="get_num" x={370} y={22} width={230} height={32} />
    <html name="count_down" x={126} y={66} width={240} height={32} />
    <html name="total" x={370} y={66} width={230} height={32} />
  </box>
);

/**
 * The name argument becomes the var of the button and dot that of its marker, so each call needs
 * its own pair. At x 20 and 250 the tabs leave a gap of 10 and end at 470, clear of the help
 * button at 562.
 */
const tab = (name: string, label: string, x: number, dot: string) => (
  <button
    var={name}
    skin="uiRes/guild1/ty_btn_02_bg.png"
    sizeGrid="0,30,0,30,0"
    stateNum={1}
    {...{ label, x }}
    width={220}
    height={64}
    {...tabCaption}
  >
    <Dot var={dot} x={190} y={-6} />
  </button>
);

/** Guild boxes, and the rewards for the score that they earn. */
export default (
  <view {...screen}>
    <PopUp title="兵团宝箱" height={1000}>
      {tab('btn_box', '宝箱', 20, 'red_dot1')}
      {tab('btn_achievement', '宝箱积分', 250, 'red_dot2')}
      <Help x={562} y={8} />
      <label var="box_num" y={76} width={612} height={44} {...middle} fontSize={size.normal} color={text.amber} />
      <box var="box_guild_box" y={130} {...view} mouseThrough>
        <image {...frame('inset')} {...view} alpha={0.7} />
        <list var="box_list" y={6} width={612} height={608} repeatX={1} spaceY={6} vScrollBarSkin="" itemRender={box} />
        <label
          name="empty"
          text="今天的宝箱都领完了，明天再来看看吧"
          y={270}
          width={612}
          height={60}
          {...middle}
          fontSize={size.normal}
          color={text.dim}
        />
      </box>
      <box var="box_achievement" y={130} {...view} mouseThrough>
        <image {...frame('inset')} width={612} height={250} alpha={0.7} />
        <label text="兵团积分" x={18} y={8} width={104} height={36} valign="middle" fontSize={22} color={text.dim} />
        <label
          var="box_score"
          x={126}
          y={8}
          height={36}
          valign="middle"
          fontSize={26}
          bold
          color={text.amber}
          {...outlined}
        />
        <panel var="panel" width={612} height={250} hScrollBarSkin="">
          <box var="panelBox" width={636} height={250} mouseThrough>
            <image
              var="img_select"
              skin="uiRes/common2/ty_clip_select_01.png"
              sizeGrid="12,12,12,12,0"
              width={98}
              height={100}
              visible={false}
            />
          </box>
        </panel>
        <html var="nextBox" x={16} y={262} width={580} height={34} />
        <html var="achiScore" x={16} y={300} width={580} height={34} />
        <EmptyNote
          var="txt_noScore"
          sign="chests"
          text="领取过的宝箱和它们的积分显示在这里"
          y={400}
          width={612}
          height={220}
        />
        <list
          var="boxGet_list"
          y={346}
          width={612}
          height={270}
          repeatX={1}
          spaceY={6}
          vScrollBarSkin=""
          itemRender={score}
        />
      </box>
      <PrimaryButton var="btn_get" label="一键领取" centerX={0} y={784} width={260} height={80} />
    </PopUp>
  </view>
);
