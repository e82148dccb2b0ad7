/*
 * Shows what the player gains: short messages for income changes and finished tasks, and a window
 * that lists idle output with its drops. Small helpers build the repeated rows and derive element
 * names from their arguments, so code elsewhere depends on those arguments. The messages and the
 * window start hidden until code shows them.
 */
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { art } from './buttons';

/** Idle income before and after a change. */
const income = (label: string, kind: 'exp' | 'gold', y: number) => {
  // Each label spreads this first and then overrides it, as the title does with left alignment and
  // the new value with a larger size. The arrow is pivoted at its centre, so y + 20 is the middle
  // of the 40 high row: the row at 56 has its arrow at 76.
  const words = { y, height: 40, ...middle, fontSize: size.normal, ...heavy };
  return (
    <>
      <label text={label} {...words} x={30} align="left" color={text.normal} />
      <label name={`${kind}_income_pre`} {...words} x={96} width={120} />
      <image skin="uiRes/common1/arrow.png" rotation={-90} {...pivoted} x={232} y={y + 20} />
      <label name={`${kind}_income_now`} {...words} x={248} width={140} fontSize={size.large} color={text.green} />
    </>
  );
};

/**
 * Common start for both messages, which add their own height and vertical place. The income begins
 * 88 below the middle of its box, and that box sits at -214, so it starts at -126 from the
 * screen's middle and has room to rise.
 */
const message = { width: 420, centerX: 0, mouseThrough: true, visible: false };

/** Messages that rise and fade out. */
export const messages = (
  <>
    {/* Code moves the income within this box, which keeps it above the field's fighters. */}
    <box width={420} height={112} centerX={0} centerY={-214} mouseThrough>
      <box var="hand_income" {...message} height={112} centerY={88}>
        <image skin={art('banner')} width={420} height={112} />
        {income('经验', 'exp', 16)}
        {income('金币', 'gold', 56)}
      </box>
    </box>
    <box var="finishBox" {...message} height={96} centerY={-60}>
      <image skin={art('banner')} />
      <label
        text="任务完成"
        width={420}
        height={96}
        {...middle}
        fontSize={size.title}
        bold
        color="#ffe9a8"
        stroke={4}
        strokeColor="#5c2a06"
      />
    </box>
  </>
);

/**
 * Here the name becomes a var, so it must be unique in the whole view. The value ends at 200 + 388
 * = 588, which leaves the same margin of 24 as the label on the left. Rows at 12 and 84 are 12
 * apart, given the height of 60.
 */
const rate = (label: string, name: string, y: number) => (
  <box y={y} width={612} height={60}>
    <image {...frame('row')} width={612} height={60} />
    <label text={label} x={24} height={60} valign="middle" fontSize={size.normal} color={text.normal} />
    <label
      var={name}
      x={200}
      width={388}
      height={60}
      align="right"
      valign="middle"
      fontSize={size.large}
      color={text.amber}
      bold
    />
  </box>
);

/** The window with idle income and possible drops. */
export const output = (
  <box var="output" {...everywhere} visible={false}>
    <Mask name="UImask" />
    <Window title="挂机产出" height={470} closeVar="output_close" closesOutside>
      {rate('经验产出：', 'output_exp', 12)}
      {rate('金币产出：', 'output_gold', 84)}
      <Heading text="挂机掉落" y={168} width={612} />
      <list
        var="output_list"
        y={226}
        width={612}
        height={110}
        repeatY={1}
        spaceX={14}
        hScrollBarSkin=""
        itemRender={<ItemCell />}
      />
      <label
        var="output_more"
        text="左右滑动查看更多"
        y={344}
        width={612}
        align="center"
        fontSize={size.small}
        color={text.dim}
      />
    </Window>
  </box>
);
