/*
 * Supplies the cells of the neutral boss views: a small reward, a level group row and a boss.
 * Their parts carry `name` rather than `var`, because lists repeat the cells and each copy needs
 * its own parts. In a boss cell, `pro_blood`, its text and `box_time` cover the same strip, so
 * either health or the revival countdown is meant to be seen there. Selection, lock and defeat
 * marks likewise lie over the pictures they change, and depend on coming later in the cell.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Matches the width of `list_defails` and its box in the selection view, so the three must change
 * together. The group's arrow is placed from this width, at 618, and is anchored at its centre so
 * that turning it does not shift it.
 */
const width = 660;
/**
 * Base for the small texts of a boss cell. The labels beside the reward lists replace the height
 * with 88, so their text is centred against the 88 high cells, and the focus label uses 60 to
 * match its box.
 */
const small = { height: 32, valign: 'middle', fontSize: size.small } as const;

/** A reward cell without its name, at 80% of the usual size. */
export const smallGain = (
  <box width={88} height={88}>
    <box y={3} width={110} height={110} scaleX={0.8} scaleY={0.8}>
      <image name="frame" width={102} height={102} x={4} />
      <image name="skin" width={80} height={80} x={15} y={11} />
      <image name="chip" skin="uiRes/common1/chip.png" width={22} height={22} x={77} y={7} visible={false} />
      <Stars x={16} y={82} visible={false} />
    </box>
  </box>
);

/** The row of a level group. */
export const group = (
  <box width={width} height={112}>
    <image {...frame('row')} width={width} height={106} />
    <image name="_selected" {...frame('row_on')} width={width} height={106} />
    <box name="iconBg" x={18} y={9} width={88} height={88}>
      <image skin="uiRes/headicon/ty_quality_orange.png" width={88} height={88} />
      <image name="head" x={8} y={8} width={72} height={72} />
    </box>
    <image name="roto" skin="uiRes/headicon/ty_icon_lock.png" x={38} y={29} />
    <label name="txt_title" x={126} y={18} fontSize={size.large} bold {...outlined} />
    <label name="txt_monster" x={126} y={60} fontSize={size.normal} />
    <label name="txt_condition" right={68} height={106} valign="middle" fontSize={size.small} color={text.red} />
    <image name="btn_up" skin="uiRes/common1/arrow.png" x={width - 42} y={53} anchorX={0.5} anchorY={0.5} />
  </box>
);

/**
 * Shared by the item and gene lists, so their cells line up in columns. At a width of 440 each
 * shows five cells of 88, from x 84 to 524, which leaves the overview icon at 540 free. The rows
 * start at 154 and 250, so there are 8 between them.
 */
const drops = { x: 84, height: 88, repeatY: 1, itemRender: smallGain } as const;

/** One boss of the open group. */
export const bossCell = (
  <box width={width} height={364}>
    <image {...frame('tip')} {...everywhere} bottom={8} />
    <image skin="uiRes/headicon/ty_quality_red.png" x={22} y={20} width={120} height={120} />
    <image name="img_head" x={32} y={30} width={100} height={100} />
    <box name="tag_dead" x={26} y={102} width={112} height={34}>
      <image {...frame('mask')} {...everywhere} />
      <label text="已击败" {...everywhere} {...middle} fontSize={size.small} color={text.red} {...heavy} />
    </box>
    <label name="txt_name" x={160} y={22} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label name="txt_level" x={160} y={62} {...small} color={text.amber} />
    <label text="正在挑战：" x={310} y={62} {...small} color={text.dim} />
    <label name="txt_player_num" x={410} y={62} {...small} color={text.bright} />
    <progress
      name="pro_blood"
      backSkin="uiRes/common1/bar_back.png"
      skin="uiRes/common1/bar_red.png"
      sizeGrid="4,8,4,8,0"
      x={160}
      y={106}
      width={476}
      height={30}
    />
    <label
      name="txt_bood"
      x={160}
      y={106}
      width={476}
      height={30}
      {...middle}
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
    <box name="box_time" x={160} y={104} width={476} height={34}>
      <label text="复活倒计时：" {...small} color={text.dim} />
      <label name="txt_time" x={122} {...small} fontSize={size.normal} bold color={text.green} />
    </box>
    <box name="check_focus" x={520} y={18} width={122} height={60} mouseEnabled>
      <label text="关注" x={12} {...small} height={60} color={text.normal} />
      <image skin="uiRes/common1/check.png" x={66} y={6} />
      <image name="icon" skin="uiRes/common1/check_on.png" x={66} y={6} />
    </box>
    <label text="道具" x={28} y={154} {...small} height={88} color={text.amber} />
    <list name="list_award" {...drops} y={154} width={440} />
    <box name="box_award" x={540} y={152} width={96} height={92} mouseEnabled>
      <image skin="uiRes/topFrame/icon_001.png" x={16} width={64} height={64} />
      <label text="奖励总览" y={62} width={96} height={28} {...middle} fontSize={size.small} color={text.normal} />
    </box>
    <label text="基因" x={28} y={250} {...small} height={88} color={text.amber} />
    <list name="list_gene" {...drops} y={250} width={440} />
    <PrimaryButton name="btn_challenge" label="挑战" x={426} y={258} width={210} height={76} />
  </box>
);
