/*
 * Shows a grid of markable stones, the running count and shard total, and the cancel and confirm
 * buttons. A quality menu lies in a hidden box that covers the popup's content. That box comes
 * last, has a raised `zOrder` and takes mouse input, so once visible it sits above the grid and
 * buttons. Its menu lines up with the selector: 530 + 216 = 746, the selector's top edge, so it
 * opens upwards.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { CheckMark } from '#content/kit/toggles';
import { middle, size, text } from '#content/kit/type';
import { StoneCell } from './parts';

/** Quality limits for selecting stones automatically. */
const choices = ['蓝色及以下', '紫色及以下', '橙色及以下', '红色及以下'];
/**
 * The menu adds 8 on each side of its entries: 190 + 16 = 206 wide, as wide as the selector, and 4
 * × 50 + 16 = 216 high. A fifth choice makes it 50 taller, so its fixed y of 530 would have to
 * drop to 480.
 */
const line = { width: 190, height: 50 };

/**
 * Numbers run against the display order: index 0 becomes `box4` at y 8, and index 3 becomes `box1`
 * at y 158. Adding or removing a choice therefore renumbers the entries above it.
 */
const choice = (label: string, index: number) => (
  <box var={`box${choices.length - index}`} x={8} y={8 + index * line.height} {...line} mouseEnabled>
    <label name="sign" text={label} {...line} {...middle} fontSize={size.small} color={text.bright} />
    <image skin="uiRes/common1/line.png" y={line.height - 2} width={line.width} alpha={0.5} />
  </box>
);

/** Decomposes several stones at once. */
export default (
  <view {...screen}>
    <PopUp title="能量石分解" height={1010}>
      <hbox x={4} height={48} space={6} align="middle">
        <label text="已选择：" fontSize={size.normal} color={text.normal} />
        <label var="select_num" text="0/90" fontSize={size.large} bold color={text.amber} />
      </hbox>
      <label
        var="shard_num"
        text="0"
        right={4}
        height={48}
        valign="middle"
        fontSize={size.large}
        bold
        color={text.green}
      >
        <image skin="uiRes/headicon/item_nengliangsuipian.png" x={-48} y={4} width={40} height={40} />
      </label>
      <image {...frame('inset')} y={60} width={612} height={664} alpha={0.6} />
      <list
        var="list"
        x={14}
        y={74}
        width={584}
        height={636}
        repeatX={5}
        spaceX={31}
        spaceY={18}
        vScrollBarSkin=""
        itemRender={<StoneCell marked />}
      />
      <EmptyNote var="no_energy" sign="energyStones" text="背包中没有能量石" y={130} width={612} height={520} />
      <CheckMark name="check_auto" label="自动分解多余的能量石" x={14} y={746} width={360} />
      <box var="btn_sign" x={402} y={746} width={206} height={48} mouseEnabled>
        <image {...frame('input')} width={206} height={48} />
        <label var="select_sign" x={14} height={48} valign="middle" fontSize={size.small} color={text.bright} />
        <image skin="uiRes/common1/arrow.png" {...pivoted} x={182} y={24} />
      </box>
      <SecondaryButton var="btn_cannel" label="取 消" x={46} y={826} width={240} height={78} />
      <PrimaryButton var="btn_decom" label="分 解" x={326} y={826} width={240} height={78} />
      <box var="vbox_parent" width={612} height={922} zOrder={1} visible={false} mouseEnabled>
        <box x={402} y={530} width={line.width + 16} height={choices.length * line.height + 16}>
          <image {...frame('tip')} {...everywhere} />
          {choices.map(choice)}
        </box>
      </box>
    </PopUp>
  </view>
);
