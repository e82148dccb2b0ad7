/*
 * Lays out the experience page: a tank with its figures on top, the heroes to level up in the
 * middle, and ways to gain more at the bottom. The tank is drawn in three layers, back, liquid and
 * glass, and their order matters, because the glass must cover the liquid. The liquid sits in a
 * panel that cuts off what lies outside the tank's inside.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { growing } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';

/**
 * The liquid's window is inset by 16 and 20 on either side. With `effect_box` at 360 the surface
 * lies at -498 + 360 + 530 = 392, 8 above the window's bottom. Raised by 380 it lies at 12, and
 * the picture's 400 points still reach past the bottom, so no gap opens below it.
 */
const tank = { width: 240, height: 440 };
/** Code lets the liquid rise and sink by 380 points. Its surface is 530 points below its box's upper edge. */
const liquid = { x: 16, y: 20, width: 208, height: 400 };
/**
 * Five rows and four gaps take 5 * 78 + 4 * 4 = 406 of the list's 410 points before it grows.
 */
const line = { width: 680, height: 78 };

/**
 * The lock is centred on the portrait frame, 18 + (70 - 44) / 2 = 31, but stands outside
 * `heroBox`, so hiding that box leaves the lock visible. The long-press script gets only `toScale`
 * here, without the delay and speed that the reagent page passes. The list wraps this row in
 * `growing`, to go with its `cellGrowth`.
 */
const hero = (
  <box {...line}>
    <image {...frame('row')} {...line} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={18} y={4} width={70} height={70} />
    <box name="heroBox" x={18} y={4} width={70} height={70}>
      <image name="head" x={5} y={5} width={60} height={60} />
      <image name="rank" x={-4} y={-2} width={28} height={28} />
      <label name="level" right={8} y={42} fontSize={size.small} bold color={text.bright} {...outlined} />
    </box>
    <image name="lock" x={31} y={17} width={44} height={44} />
    <image name="name_bg" skin="uiRes/common1/mark.png" x={102} y={13} />
    <label name="name" x={126} y={10} height={30} valign="middle" fontSize={size.normal} bold color={text.bright} />
    <label name="need_exp" x={126} y={41} height={28} valign="middle" fontSize={size.small} />
    <PrimaryButton
      name="btn"
      label="升 级"
      x={512}
      y={9}
      width={154}
      height={60}
      scripts={[{ runtime: 'Bus/Common/ButtonLongPress', props: { toScale: 0.93 } }]}
    />
  </box>
);

/**
 * Three ways fit the list, 3 * 120 + 2 * 30 = 420 of 460, and a fourth would not. When there are
 * none, the hidden `no_way` text takes the same strip.
 */
const way = (
  <box width={120} height={112}>
    <image name="icon" x={20} width={80} height={80} />
    <CellName y={84} width={120} color={text.bright} />
  </box>
);

/** The experience pool and the heroes that level up from it. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[446, 446, 446, 446, 866, 920]}>
      <image skin="uiRes/exppool/tank.png" {...tank} />
      <panel {...liquid}>
        <box y={-498} width={liquid.width} height={liquid.height}>
          <box var="effect_box" y={360} width={liquid.width} height={liquid.height}>
            <image skin="uiRes/exppool/liquid.png" y={530} width={liquid.width} height={400} />
          </box>
        </box>
      </panel>
      <image skin="uiRes/exppool/glass.png" {...tank} />
      <box var="tipsBox" y={170} {...tank} height={140} />

      <image {...frame('inset')} x={256} width={424} height={440} alpha={0.7} />
      <label text="经验值：" x={284} y={28} fontSize={size.normal} color={text.normal} />
      <label
        var="cur_and_total"
        x={284}
        y={62}
        width={370}
        overflow="shrink"
        fontSize={size.title}
        bold
        color={text.bright}
        {...outlined}
      />
      <label var="exp_percent" x={284} y={116} fontSize={72} bold color="#7fe9ff" {...outlined} />
      <image skin="uiRes/common1/line.png" x={284} y={212} width={370} />
      <label
        var="exp_dec"
        x={284}
        y={232}
        width={370}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.normal}
      />
      <label
        var="exp_hint"
        text="超过100%的经验也会保留，但要先提升等级，才能再领取挂机收益"
        x={284}
        y={352}
        width={370}
        wordWrap
        leading={8}
        fontSize={size.small}
        color={text.amber}
      />

      <list
        var="role_list"
        y={452}
        width={line.width}
        height={5 * 82}
        sink={0.05}
        grow={0.75}
        repeatX={1}
        repeatY={5}
        spaceY={4}
        cellGrowth={1.6}
        itemRender={growing(hero)}
      />

      <Heading text="提升经验获取效率途径" y={874} width={line.width} />
      <list var="btnList" y={924} centerX={0} width={460} height={112} spaceX={30} repeatY={1} itemRender={way} />
      <label
        var="no_way"
        text="【当前无获取途径】"
        y={960}
        width={line.width}
        align="center"
        fontSize={size.normal}
        color={text.dim}
        visible={false}
      />
    </TabPage>
  </view>
);
