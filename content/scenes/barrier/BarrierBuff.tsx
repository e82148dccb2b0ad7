/*
 * Shows one scrolling column of buff rows in a pop-up. Each row has an icon with a count, three
 * texts, and at its right either a use button or a progress bar.
 */
import { Bar, onBar } from '#content/kit/Bar';
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Common placement for desc and current. desc sets height 60 after the spread to replace the 30
 * here, which gives its wrapped text two lines.
 */
const line = { x: 136, height: 30, valign: 'middle', fontSize: size.small } as const;

/**
 * The progress box and btn_use overlap and both end at x 590, so a row should show just one of
 * them. The plate is 138 high in a 146 cell, which leaves a gap of 8 between rows.
 */
const buff = (
  <box width={612} height={146}>
    <image {...frame('row')} width={612} height={138} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={18} y={18} width={102} height={102} />
    <image name="icon" x={28} y={28} width={82} height={82} />
    <label
      name="num"
      x={18}
      y={88}
      width={94}
      height={28}
      align="right"
      valign="middle"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <label name="name" x={136} y={14} fontSize={size.normal} bold color={text.bright} {...outlined} />
    <label name="desc" y={50} width={300} {...line} height={60} wordWrap leading={6} color={text.normal} />
    <label name="current" y={88} {...line} color={text.green} />
    <box name="progress" x={420} y={50} width={170} height={40}>
      <Bar name="bar" inCell width={170} height={30}>
        <label name="text" width={170} height={30} {...onBar} />
      </Bar>
    </box>
    <PrimaryButton name="btn_use" label="使用" x={450} y={36} width={140} height={62} />
  </box>
);

/** Buffs and healing items for the heroes. */
export default (
  <view {...screen}>
    <PopUp title="增益道具" height={860}>
      <label text="突破屏障时有机会获得" width={612} height={36} {...middle} fontSize={size.small} color={text.dim} />
      <list var="list_buff" y={42} width={612} height={726} repeatX={1} vScrollBarSkin="" itemRender={buff} />
    </PopUp>
  </view>
);
