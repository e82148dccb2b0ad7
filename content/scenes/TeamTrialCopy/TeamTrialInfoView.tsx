/*
 * Draws the trial's overlay above the running scene, with mouseThrough on the root so that touches
 * outside its controls reach what lies beneath. The list of passes and the bar of the current pass
 * are separate boxes that both start visible, so the script has to hide the one that does not fit
 * the situation. Boxes are anchored to the screen's edges and keep their distance from them on
 * other screen sizes. The side buttons come from the boss fight's overlay parts.
 */
import { Bar } from '#content/kit/Bar';
import { DangerButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { SideButtons } from '../BossCopy/hudParts';

/**
 * Size of one pass card, and the list takes its height from here too. Three cards and two gaps of
 * 8 fill the list exactly: 3 × 234 + 2 × 8 = 718, so change the list's width along with the
 * card's.
 */
const card = { width: 234, height: 148 };
/**
 * Brings its own colour, so it is spread last on labels that keep it. Labels in another colour
 * spread the heavy style alone and set the colour themselves.
 */
const bright = { color: text.bright, ...heavy };
/**
 * Shared by the bar's background and the number centred on it. The fill is inset by 4 on every
 * side, at 16 and 52 with a size of 202 by 20, and has to be adjusted by hand when this changes.
 */
const bar = { x: 12, y: 48, width: 210, height: 28 };

/**
 * The go button and the done label have the same rectangle, so the script shows one or the other
 * for each pass. The fill has the red bar's sizeGrid but no skin, so its picture has to be set
 * when the card is filled. The pass name shrinks when it is too long, which keeps it clear of the
 * fighting icon at x 192.
 */
const pass = (
  <box {...card}>
    <image {...frame('tip')} {...everywhere} alpha={0.9} />
    <label
      name="passName"
      x={14}
      y={8}
      width={176}
      height={36}
      valign="middle"
      overflow="shrink"
      fontSize={22}
      {...bright}
    />
    <image name="fightingIcon" skin="uiRes/teamTrial/icon_fighting.png" x={192} y={10} />
    <image {...frame('bar_back')} {...bar} />
    <image name="progBar" sizeGrid={frame('bar_red').sizeGrid} x={16} y={52} width={202} height={20} />
    <label name="progL" {...bar} {...middle} fontSize={size.small} {...bright} />
    <SecondaryButton name="passDetailBtn" label="情报" x={12} y={84} width={92} height={52} />
    <PrimaryButton name="gotoBtn" label="前往" right={12} y={84} width={112} height={52} />
    <label
      name="doneL"
      text="已完成"
      right={12}
      y={84}
      width={112}
      height={52}
      {...middle}
      fontSize={size.normal}
      {...heavy}
      color={text.green}
    />
  </box>
);

/**
 * The trial overlay. It always shows the grade and timer, plus all passes in the hall or the current pass in a fight.
 */
export default (
  <view {...screen} mouseThrough>
    <box var="passInfoBox" {...everywhere} mouseThrough>
      <box bottom={288} width={560} height={84} centerX={0}>
        <image {...frame('tip')} {...everywhere} alpha={0.85} />
        <label
          var="copyTitleL"
          y={8}
          width={560}
          height={38}
          {...middle}
          fontSize={size.large}
          {...heavy}
          color={text.amber}
        />
        <label
          var="passScoreShowL"
          y={46}
          width={560}
          height={28}
          {...middle}
          fontSize={size.small}
          color={text.normal}
        />
      </box>
      <list
        var="passProgList"
        bottom={24}
        centerX={0}
        width={718}
        height={card.height}
        repeatY={1}
        spaceX={8}
        itemRender={pass}
      />
    </box>
    <box var="curPassProgInfoBox" top={172} width={560} height={100} centerX={0}>
      <image {...frame('tip')} {...everywhere} alpha={0.85} />
      <label var="curPassName" y={8} width={560} height={40} {...middle} fontSize={size.large} {...bright} />
      <Bar name="curPassProgBar" color="blue" x={30} y={54} width={500} height={30} />
      <label text="剩余" x={216} y={54} width={60} height={30} {...middle} fontSize={size.small} {...bright} />
      <label var="progNumL" x={28} y={54} width={560} height={30} {...middle} fontSize={size.small} {...bright} />
    </box>
    <box var="otherPlayerShow" bottom={112} width={560} height={52} centerX={0}>
      <image {...frame('plate')} {...everywhere} alpha={0.85} />
      <label
        var="fightersL"
        x={30}
        width={500}
        height={52}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        {...bright}
      />
    </box>
    <box var="clockBox" right={16} bottom={184} width={520} height={92}>
      <image {...frame('tip')} {...everywhere} alpha={0.85} />
      <image var="scoreLvlImg" x={-8} y={6} width={136} height={80} />
      <label var="countDownL" x={120} y={8} height={40} valign="middle" fontSize={size.large} {...bright} />
      <label
        var="copy_res"
        right={16}
        y={8}
        width={190}
        height={40}
        align="right"
        valign="middle"
        overflow="shrink"
        fontSize={size.small}
        color={text.dim}
      />
      <label var="countDownShowL" x={120} y={48} height={34} valign="middle" fontSize={22} color={text.amber} />
    </box>
    <SideButtons top={300} />
    <DangerButton var="exitBtn" label="退 出" left={16} bottom={196} width={160} height={68} />
  </view>
);
