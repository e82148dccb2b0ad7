/*
 * Shows the outcome of a whole match in three stacked boxes of equal size. The box_vic and box_def
 * boxes hold the winning and losing backgrounds, and code must show the one that applies. The
 * box_res box comes last, so its tier, rank, points and buttons are drawn over either background.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { TierBadge } from '#content/kit/TierBadge';
import { size, text } from '#content/kit/type';
import { Fact, FIRST_TIER, PointsBar, ResultPlate } from './parts';

/**
 * The plate reaches from 180 to 800, behind the buttons that end at 688 + 76 = 764.
 */
const height = 620;
/**
 * One size for the outer box and its three layers keeps their coordinates interchangeable.
 */
const whole = { width: 750, height: 860 };
/**
 * With x 105 and 395 the two buttons leave 105 free on either side of 750.
 */
const button = { y: 688, width: 250, height: 76 };

/** The result of a match and the points gained. */
export default (
  <view {...screen}>
    <Mask />
    <box {...whole} centerX={0} centerY={0}>
      <box var="box_vic" {...whole}>
        <ResultPlate name="bg_vic" outcome="win" height={height} />
      </box>
      <box var="box_def" {...whole}>
        <ResultPlate name="bg_def" outcome="lose" height={height} />
      </box>
      <box var="box_res" {...whole}>
        <html var="txt_res" x={95} y={318} width={560} height={60} />
        <TierBadge var="loading_icon" skin={FIRST_TIER} x={240} y={478} size={210} />
        <label text="当前段位：" x={376} y={406} height={44} valign="middle" fontSize={size.normal} color={text.dim} />
        <html var="txt_name" x={498} y={412} width={200} height={44} />
        <Fact caption="本服排名：" name="txt_rank" x={376} y={456} />
        <Fact caption="获得积分：" name="txt_point" x={376} y={506} color={text.green} />
        <PointsBar x={129} y={606} />
        <SecondaryButton var="vicbtn_stat" label="战斗统计" x={105} {...button} />
        <PrimaryButton var="vicbtn_confirm" label="确定" x={395} {...button} />
      </box>
    </box>
  </view>
);
