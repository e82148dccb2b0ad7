/*
 * Draws the sign-in page: milestone rewards over a progress bar, two counters, and a scrolling
 * grid of days. The bar spans 20 to 620, and the reward cells have their centres at 140, 260, 380,
 * 500 and 620, which are the fifths of the bar, so a fill meets a pin only if milestones count as
 * equal steps. The pins' centres also lie on the bar's middle, at y 133. Moving the bar or
 * list_rewards alone breaks this match. The day grid is tied to both top and bottom, so it takes
 * up any extra page height.
 */
import { Bar } from '#content/kit/Bar';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Five cells and four gaps of 10 fill the list exactly: 5 * 128 + 40 = 680.
 */
const day = { width: 128, height: 152 };

/**
 * The order of the nodes is the drawing order. The shade dims the frame, icon and number before
 * it, while stamp, done and state come after it and stay bright. Light, shade and stamp start
 * hidden, and since rows may be reused when the list scrolls, code should set them for both cases.
 * The icon keeps 8 inside its frame on all sides.
 */
const dayCell = (
  <box {...day}>
    <image {...frame('row')} {...day} />
    <image name="light" {...frame('row_on')} {...day} visible={false} />
    <image name="frame" x={17} y={12} width={94} height={94} />
    <image name="icon" x={25} y={20} width={78} height={78} />
    <label name="num" right={24} y={80} fontSize={size.small} bold color={text.bright} {...outlined} />
    <image name="shade" {...frame('mask')} {...everywhere} alpha={0.55} visible={false} />
    <image name="stamp" x={6} y={38} width={116} height={44} visible={false} />
    <label
      name="done"
      x={6}
      y={38}
      width={116}
      height={44}
      {...middle}
      fontSize={size.small}
      bold
      color={text.bright}
    />
    <label name="state" y={112} width={128} height={32} {...middle} fontSize={size.small} {...outlined} />
  </box>
);

/** A milestone reward, centred over its position on the bar. */
const rewardCell = (
  <box width={100} height={180}>
    <image name="ground" skin="uiRes/dailytask/qd_lab_icon_black(1).png" width={100} height={100} />
    <image name="icon" x={14} y={12} width={72} height={72} />
    <label name="num" right={10} y={74} fontSize={size.small} bold color={text.bright} {...outlined} />
    <image name="shade" {...frame('mask')} x={6} y={6} width={88} height={88} alpha={0.55} visible={false} />
    <image name="claimed" skin="uiRes/common1/check_on.png" x={26} y={26} width={48} height={48} visible={false} />
    <image skin="uiRes/dailytask/pin.png" x={40} y={113} width={20} height={20} />
    <label name="state" x={-8} y={140} width={116} height={30} {...middle} fontSize={size.small} {...outlined} />
  </box>
);

/**
 * The hbox sets the texts one after another, so the unit moves along as the number grows. Without
 * a unit no third label is made. The name becomes the variable of the number alone, not of the
 * whole group.
 */
const Count = ({ caption, name, x, unit }: { caption: string; name: string; x: number; unit?: string }) => (
  <hbox x={x} y={202} height={40} align="middle" space={4}>
    <label text={caption} fontSize={size.normal} color={text.normal} />
    <label var={name} text="0" fontSize={size.large} bold color={text.amber} {...outlined} />
    {unit ? <label text={unit} fontSize={size.normal} color={text.normal} /> : undefined}
  </hbox>
);

/** The sign-in calendar, below the milestone rewards. */
export default (
  <view {...screen}>
    <TabPage closes>
      <image {...frame('inset')} width={680} height={192} />
      <Bar name="bar_days" x={20} y={124} width={600} height={18} fill={0} />
      <list
        var="list_rewards"
        x={90}
        y={10}
        width={580}
        height={180}
        repeatX={5}
        repeatY={1}
        spaceX={20}
        itemRender={rewardCell}
      />
      <Count caption="当前签到次数：" name="txt_signed" x={16} unit="次" />
      <Count caption="剩余补签次数：" name="txt_repairs" x={430} />
      <list
        var="list_days"
        top={252}
        bottom={44}
        width={680}
        repeatX={5}
        spaceX={10}
        spaceY={10}
        vScrollBarSkin=""
        itemRender={dayCell}
      />
      <label
        text="每日凌晨5点刷新签到次数"
        bottom={0}
        width={680}
        height={34}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
    </TabPage>
  </view>
);
