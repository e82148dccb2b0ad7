import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { ResultPlate } from '#content/kit/ResultPlate';
import { middle, size, text } from '#content/kit/type';

/**
 * The width fits the 750 wide frame with equal margins: 69 + 612 + 69 = 750. The height is the
 * plate's, not a panel's.
 */
const [width, height] = [612, 620];
const panel = { x: 69, y: 300, width, height: 480, mouseThrough: true };
/**
 * Spread before a label's own attributes, so a later one wins, as the defeat text does with its
 * colour. The const assertion keeps 'middle' a literal type instead of a plain string.
 */
const line = { height: 40, valign: 'middle', fontSize: size.normal, color: text.bright } as const;
/**
 * With x at 36 and 326 the pair is centred: 36 + 250 + 40 + 250 + 36 = 612.
 */
const button = { y: 388, width: 250, height: 76 };
/**
 * The victory panel overrides x after the spread, so its button starts at 612 - 186 = 426, not at
 * 446.
 */
const statistics = { label: '战斗统计', x: width - 166, width: 160, height: 54 };

/**
 * Cell of the list of ways to get stronger. Three cells with gaps of 20 fill its width of 580
 * exactly. The children have names instead of vars because the cell is repeated.
 */
const way = (
  <box width={180} height={180}>
    <image {...frame('row')} width={180} height={180} />
    <image name="icon" x={38} y={18} width={104} height={104} />
    <label name="name" y={126} width={180} height={40} {...middle} fontSize={size.normal} bold color={text.bright} />
  </box>
);

/** The result of a stage in the lair. */
export default (
  <view {...screen}>
    <box var="content_box" width={750} height={900} centerX={0} centerY={0} mouseThrough>
      <Mask beyond y={-700} height={2400} alpha={0.8} />
      <ResultPlate name="bg" height={height} />
      <box
        var="frame"
        width={750}
        height={860}
        mouseThrough
        scripts={[{ runtime: 'Bus/Common/VictoryPopWinComp', props: { bg: '@bg' } }]}
      >
        <box var="panel_victory" {...panel}>
          <image {...frame('row')} width={width} height={160} />
          <label var="pass_name" x={30} y={18} {...line} bold color={text.amber} />
          <label var="challage_time" x={30} y={60} {...line} />
          <label var="rewared_exp" x={30} y={102} {...line} />
          <SecondaryButton var="vicbtn_stat" {...statistics} x={width - 186} y={53} />
          <Heading text="通关奖励" y={180} width={width} />
          <list
            var="list_reward"
            y={244}
            width={width}
            height={110}
            repeatY={1}
            spaceX={12}
            itemRender={<ItemCell />}
          />
          <SecondaryButton var="btn_confirm" x={36} {...button} />
          <PrimaryButton var="vicbtn_next" label="下一关" x={326} {...button} />
        </box>
        <box var="panel_defeat" {...panel}>
          <label
            text="巢穴深处的敌人还太强，变强以后再来吧"
            y={20}
            width={width}
            {...line}
            align="center"
            color={text.normal}
          />
          <Heading text="变强途径" y={96} width={width} />
          <list var="list_lose" x={16} y={162} width={580} height={180} repeatY={1} spaceX={20} itemRender={way} />
          <SecondaryButton var="defbtn_stat" label="战斗统计" x={36} {...button} />
          <PrimaryButton var="btn_confirm_def" x={326} {...button} />
        </box>
      </box>
    </box>
  </view>
);
