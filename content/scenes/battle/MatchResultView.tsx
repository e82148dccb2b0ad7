/*
 * Puts a victory page and a defeat page into the same rectangle of one ResultBox; win_box starts
 * visible and lose_box hidden, so code switches between them by visibility. Both pages live in one
 * tree at the same time, which is why the defeat buttons have their own names, btn_stat2 and
 * btn_sure2, and UnlockNotice is given a side. A handler or text set on one page's node does not
 * reach its twin on the other.
 */
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { ResultBox } from '#content/kit/ResultPlate';
import { middle, size, text } from '#content/kit/type';
import { rewardCell, UnlockNotice } from './parts';

/**
 * Has to hold the content below: 130 + 490 = 620, which leaves 10 at the lower edge.
 */
const plateHeight = 630;
const content = { x: 24, y: 130, width: 612, height: 490 };
/**
 * Shared by both pages so that the buttons stay put whichever one shows. At x 18 and 324 they end
 * at 288 and 594, which gives margins of 18 in the 612 wide content and a gap of 36.
 */
const buttons = { y: 396, width: 270, height: 80 };
const caption = { name: '_txt', width: buttons.width, height: 76 };

/**
 * A cell of the defeat page's list_power. Four of them with the list's spacing of 20 take 4 * 130
 * + 3 * 20 = 580 of its 612; a fifth would need 730. The picture has no skin here and is centred
 * by hand: (130 - 88) / 2 = 21.
 */
const advice = (
  <box width={130} height={140} mouseEnabled>
    <image skin="uiRes/common1/inset.png" sizeGrid="16,16,16,16,0" width={130} height={140} alpha={0.6} />
    <image name="skin" width={88} height={88} x={21} y={8} />
    <CellName y={106} width={130} color={text.bright} />
  </box>
);

const headline = { width: 612, height: 40, ...middle, fontSize: size.large, bold: true } as const;

/** The result of a stage. The frame's script adds the victory or defeat banner. */
export default (
  <view {...screen}>
    <Mask var="backMask" beyond />
    <box name="main_box" width={750} height={900} centerX={0} centerY={0} mouseThrough>
      <ResultBox name="resultFrame" height={plateHeight}>
        <box var="win_box" {...content} mouseThrough>
          <label var="stage_name" {...headline} color={text.amber} />
          <Heading text="获得奖励" y={52} width={612} />
          <list
            var="list_reward"
            y={110}
            width={550}
            height={102}
            centerX={0}
            spaceX={8}
            hScrollBarSkin=""
            itemRender={rewardCell}
          />
          <UnlockNotice side="win" y={244} />
          <SecondaryButton var="btn_stat" label="伤害统计" x={18} {...buttons} />
          <PrimaryButton var="btn_sure" x={324} {...buttons}>
            <label {...caption} {...captions.primary} text="确定" />
          </PrimaryButton>
        </box>
        <box var="lose_box" {...content} mouseThrough visible={false}>
          <label text="提升实力后再来挑战" {...headline} color={text.normal} />
          <list
            var="list_power"
            y={64}
            width={612}
            height={140}
            centerX={0}
            spaceX={20}
            hScrollBarSkin=""
            itemRender={advice}
          />
          <UnlockNotice side="lose" y={244} />
          <SecondaryButton var="btn_stat2" label="伤害统计" x={18} {...buttons} />
          <PrimaryButton var="btn_sure2" x={324} {...buttons}>
            <label {...caption} {...captions.primary} text="确定" />
          </PrimaryButton>
        </box>
      </ResultBox>
    </box>
  </view>
);
