import { DangerButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { everywhere, screen } from '../../kit/place';
import { heavy, middle, size, text } from '../../kit/type';
import { LeaveButton, Radiation, SideButtons } from './hudParts';

const width = 232;

const rival = (
  <box width={width} height={76}>
    <image {...frame('tip')} width={width} height={72} alpha={0.85} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={8} y={8} width={56} height={56} />
    <image name="skin" x={12} y={12} width={48} height={48} mouseEnabled />
    <label
      name="name"
      x={72}
      y={10}
      width={116}
      overflow="shrink"
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
    <image {...frame('bar_back')} x={70} y={40} width={130} height={18} />
    <image name="cur_hp" {...frame('bar_blue')} x={74} y={43} width={122} height={12} />
    <image name="attack" x={188} y={4} width={36} height={36} />
  </box>
);

/** Lies over a boss fight: who gets the drops, and who else wants them. The radiation is the jungle's. */
export default (
  <view {...screen} mouseThrough>
    <box var="wb" {...everywhere} mouseThrough>
      <SideButtons top={400} />
      <Radiation help="ask_rad" top={280} />
      <box var="owner_info" x={8} top={280} width={width} height={150} mouseThrough>
        <image {...frame('tip')} {...everywhere} alpha={0.9} />
        <label
          text="当前归属"
          x={14}
          y={8}
          height={28}
          valign="middle"
          fontSize={size.small}
          color={text.amber}
          {...heavy}
        />
        <image skin="uiRes/headicon/ty_quality_orange.png" x={8} y={40} width={60} height={60} />
        <image var="headicon" x={13} y={45} width={50} height={50} />
        <label
          var="ownerName"
          x={74}
          y={42}
          width={150}
          overflow="shrink"
          fontSize={size.small}
          color={text.bright}
          {...heavy}
        />
        <image {...frame('bar_back')} x={70} y={74} width={158} height={20} />
        <image var="ownerHp" {...frame('bar_green')} x={74} y={77} width={150} height={14} />
        <label
          var="owner_add"
          x={14}
          y={110}
          width={124}
          height={30}
          valign="middle"
          overflow="shrink"
          fontSize={18}
          color={text.green}
          {...heavy}
        />
        <DangerButton var="robBtn" label="抢夺" x={142} y={104} width={82} height={40} labelSize={size.small} />
        <box var="isSelf" x={142} y={106} width={82} height={36}>
          <image {...frame('plate')} {...everywhere} />
          <label text="属于我" {...everywhere} {...middle} fontSize={18} color={text.amber} {...heavy} />
        </box>
      </box>
      <list
        var="rivalList"
        x={8}
        top={440}
        width={width}
        height={380}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={rival}
      />
      <LeaveButton bottom={150} />
    </box>
  </view>
);
