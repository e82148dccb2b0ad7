/*
 * Lays out the settlement popup for idle time: speeds and duration on top, the items gained in the
 * middle, and the option and confirm button at the bottom. The text for an empty result covers the
 * same rectangle as goods_list, so the controller should show one of the two. Two variables,
 * close_btn and close2_btn, name the popup's close control and the confirm button, and both need
 * handling.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { CheckMark } from '#content/kit/toggles';
import { middle, size, text } from '#content/kit/type';

/**
 * Content width, from which right-hand places are derived: the confirm button starts at 612 - 270
 * = 342 and ends at 592, leaving the same margin of 20 as the check mark on the left.
 */
const width = 612;

const gain = (name: string, label: string, y: number, color: string) => (
  <>
    <label text={label} x={196} y={y} height={36} valign="middle" fontSize={size.normal} color={text.dim} />
    <label var={name} x={330} y={y} height={36} valign="middle" fontSize={size.large} bold color={color} />
  </>
);

/**
 * Two cells and the gap fill a list row: 296 + 20 + 296 = 612. Three rows with gaps of 8 take 292,
 * exactly the list's height. Parts carry names because the cell is repeated.
 */
const goods = (
  <box width={296} height={92}>
    <image {...frame('row')} width={296} height={92} />
    <image name="frame" x={6} y={6} width={80} height={80} />
    <image name="skin" x={14} y={14} width={64} height={64} />
    <html name="htmldiv" x={98} y={30} width={200} height={34} />
  </box>
);

/** The idle rewards. */
export default (
  <view {...screen}>
    <PopUp title="挂机结算" height={760} closeVar="close_btn">
      <image {...frame('inset')} width={width} height={172} alpha={0.6} />
      <image skin="uiRes/battle/img_box_03.png" x={38} y={36} width={120} height={120} />
      <label
        var="v_title"
        text="挂机点"
        x={196}
        y={12}
        height={36}
        valign="middle"
        fontSize={size.large}
        bold
        color={text.amber}
      />
      {gain('exp_speed', '经 验：', 52, text.green)}
      {gain('coin_speed', '金 币：', 90, text.bright)}
      {gain('time', '挂机时长 ：', 128, text.bright)}
      <box var="help" x={width - 120} y={12} width={110} height={36} mouseEnabled>
        <label
          text="规则说明"
          width={110}
          height={36}
          {...middle}
          fontSize={size.small}
          underline
          color={text.normal}
        />
      </box>
      <Heading text="挂机收益" y={186} width={width} />
      <list
        var="goods_list"
        y={238}
        width={width}
        height={292}
        repeatX={2}
        spaceX={20}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={goods}
      />
      <label
        var="no_item_tips"
        text="无道具获得"
        y={238}
        width={width}
        height={292}
        {...middle}
        fontSize={size.normal}
        color={text.dim}
      />
      <label
        var="label_exp"
        bottom={106}
        width={width}
        height={30}
        {...middle}
        fontSize={size.small}
        color={text.green}
      />
      <box x={20} bottom={34} width={260} height={48} mouseThrough>
        <CheckMark name="check_auto" label="自动分解低阶装备" width={260} />
      </box>
      <PrimaryButton var="close2_btn" label="确 认" x={width - 270} bottom={22} width={250} />
    </PopUp>
  </view>
);
