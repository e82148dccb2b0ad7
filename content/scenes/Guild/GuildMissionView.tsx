/*
 * Lists the missions and offers two ways to refresh them. btn_refresh2 is the free one.
 * btn_refresh1 shows a price, so it takes three children in place of a label: a text at 34, a
 * diamond at 112 and pay_num at 160, which leaves the number 80 units before the button ends.
 */
import { ColoredButton, DangerButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { BuildingHead, diamondIcon } from './parts';

/**
 * Five rows with gaps of 6 take 5 * 150 + 4 * 6 = 774 of the list's 776 units.
 */
const row = { width: 612, height: 150 };

/**
 * The names frame, icon and num repeat in both tiles, so a lookup has to find award1 or award2
 * first and then search inside it. num is held at the right and bottom, so longer amounts grow to
 * the left.
 */
const award = (name: string, x: number) => (
  <box name={name} {...{ x }} y={56} width={80} height={80} mouseEnabled>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={80} height={80} />
    <image name="icon" x={7} y={7} width={66} height={66} />
    <label name="num" right={7} bottom={5} fontSize={size.small} bold color={text.bright} {...outlined} />
  </box>
);

/**
 * The buttons on the right overlap: btn1 spans y 62 to 124, over the lower edge of btn3 and most
 * of btn2, so it should not be shown together with either. None of them starts hidden. The tiles
 * end at 108 + 80 = 188, before the texts at 206.
 */
const mission = (
  <box {...row}>
    <image {...frame('row')} {...row} />
    <label
      name="mission_name"
      x={20}
      y={12}
      height={38}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.bright}
    />
    <hbox name="hbox" centerX={10} y={8} height={32} space={0} />
    {award('award1', 20)}
    {award('award2', 108)}
    <html name="mission_time" x={206} y={66} width={220} height={30} />
    <label
      name="speed_up_times"
      x={206}
      y={102}
      width={220}
      height={32}
      {...middle}
      fontSize={size.small}
      color={text.dim}
    />
    <html name="mission_limit" x={400} y={62} width={204} height={30} />
    <ColoredButton
      name="btn1"
      skin="uiRes/common2/ty_btn_yellow_small.png"
      label="接  取"
      x={440}
      y={62}
      width={154}
      height={62}
    />
    <SecondaryButton name="btn3" label="求 助" x={446} y={18} width={148} height={54} />
    <DangerButton name="btn2" label="放 弃" x={446} y={82} width={148} height={54} />
  </box>
);

/** Guild missions with their rewards and durations. */
export default (
  <view {...screen}>
    <PopUp title="兵团任务" height={1060}>
      <BuildingHead caption="大厅等级" level="mission_lv" x={10} y={6} />
      <list
        var="mission_list"
        y={64}
        width={612}
        height={776}
        repeatX={1}
        spaceY={6}
        vScrollBarSkin=""
        itemRender={mission}
      />
      <SecondaryButton var="btn_refresh2" label="免费刷新" x={40} y={864} width={240} height={78} />
      <PrimaryButton var="btn_refresh1" x={332} y={864} width={240} height={78}>
        <label text="刷新" x={34} height={78} valign="middle" fontSize={size.large} bold color={text.onAmber} />
        <image skin={diamondIcon} x={112} y={17} width={44} height={44} />
        <label var="pay_num" x={160} height={78} valign="middle" fontSize={26} bold color={text.onAmber} />
      </PrimaryButton>
    </PopUp>
  </view>
);
