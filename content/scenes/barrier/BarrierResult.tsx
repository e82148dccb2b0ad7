/*
 * Offers two alternative contents in one result plate: rewards after a win, ways to improve after
 * a loss. Both boxes spread the same content rectangle and start hidden, so the code that opens
 * the result has to show exactly one of them. Each has its own statistics button and main button,
 * and the main button's caption is a child label without text, to be filled at run time.
 */
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { ResultBox } from '#content/kit/ResultPlate';
import { middle, size, text } from '#content/kit/type';
import { awardCell } from './parts';

/**
 * Must contain the content box, which ends at 130 + 390 = 520 and leaves 20 below.
 */
const plateHeight = 540;
/**
 * Child positions are relative to this box, not to the plate.
 */
const content = { x: 24, y: 130, width: 612, height: 390 };
/**
 * Together with x 18 and 324 this gives a symmetric pair: 18 to 288, a gap of 36, then 324 to 594
 * of 612.
 */
const buttons = { y: 296, width: 270, height: 80 };
/**
 * Takes its width from the button, so the caption stays centred if that changes.
 */
const caption = { name: '_txt', width: buttons.width, height: 76 };

/**
 * Three cells and two gaps fill list_way exactly: 3 * 140 + 2 * 24 = 468.
 */
const way = (
  <box width={140} height={140} mouseEnabled>
    <image {...frame('inset')} width={140} height={140} alpha={0.6} />
    <image name="icon" width={88} height={88} x={26} y={8} />
    <label name="name" y={102} width={140} height={32} {...middle} fontSize={size.small} color={text.bright} />
  </box>
);

const headline = { width: 612, height: 40, ...middle, fontSize: size.large, bold: true } as const;

/** The result of a layer's fight. */
export default (
  <view {...screen}>
    <Mask beyond />
    <box name="main_box" width={750} height={860} centerX={0} centerY={0} mouseThrough>
      <ResultBox name="resultFrame" height={plateHeight}>
        <box var="box_win" {...content} mouseThrough visible={false}>
          <Heading text="获得奖励" y={0} width={612} />
          <list
            var="list_reward"
            y={78}
            width={612}
            height={138}
            centerX={0}
            repeatY={1}
            spaceX={14}
            hScrollBarSkin=""
            itemRender={awardCell({ named: true })}
          />
          <SecondaryButton var="btn_winStat" label="战斗统计" x={18} {...buttons} />
          <PrimaryButton var="btn_win" x={324} {...buttons}>
            <label {...caption} {...captions.primary} />
          </PrimaryButton>
        </box>
        <box var="box_lose" {...content} mouseThrough visible={false}>
          <label text="提升实力后再来突破" {...headline} color={text.normal} />
          <list
            var="list_way"
            y={84}
            width={468}
            height={140}
            centerX={0}
            repeatX={3}
            repeatY={1}
            spaceX={24}
            itemRender={way}
          />
          <SecondaryButton var="btn_loseStat" label="战斗统计" x={18} {...buttons} />
          <PrimaryButton var="btn_lose" x={324} {...buttons}>
            <label {...caption} {...captions.primary} />
          </PrimaryButton>
        </box>
      </ResultBox>
    </box>
  </view>
);
