/*
 * Stacks the summary of a quick battle in one PopUp: four facts, the dropped items, the items
 * smelted automatically and the button for another round. The vertical positions are fixed, so
 * hiding smelt_box leaves a gap unless code moves use_box up from 540.
 */
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';
import { UseButton } from './parts';

/**
 * Width of the full rows. The second column of facts starts at a fixed 320 and does not follow a
 * change here.
 */
const width = 612;

/**
 * Returns a caption and its value as two siblings, with `name` as the value's `var`. The value
 * starts 132 to the right: for battleTime that is 320 + 132 = 452, and it ends at 602, inside the
 * 612 of the background. Longer text shrinks to stay within 150.
 */
const fact = (name: string, label: string, x: number, y: number) => (
  <>
    <label text={label} x={x} y={y} height={40} valign="middle" fontSize={size.normal} color={text.dim} />
    <label
      var={name}
      x={x + 132}
      y={y}
      width={150}
      height={40}
      valign="middle"
      overflow="shrink"
      fontSize={size.normal}
      bold
      color={text.bright}
    />
  </>
);

/**
 * The name is wider than the cell and sticks out by 5 on both sides. With the lists' spacing of
 * 12, neighbouring names stay 12 - 5 - 5 = 2 apart.
 */
const goods = (
  <box width={110} height={134}>
    <image name="rare" width={102} height={102} x={4} />
    <image name="icon" width={80} height={80} x={15} y={11} />
    <label name="num" right={12} y={74} fontSize={size.small} bold color={text.bright} {...outlined} />
    <CellName x={-5} y={106} width={120} />
  </box>
);

/**
 * Shared by the dropped and the smelted items, which add their own `var` and y. The height equals
 * that of one cell, so both show a single row.
 */
const list = { width, height: 134, spaceX: 12, hScrollBarSkin: '', itemRender: goods } as const;

/** The rewards of a quick battle. */
export default (
  <view {...screen}>
    <PopUp title="结 算" height={780} closeVar="box_close">
      <box var="box_title" width={width} height={40} visible={false} />
      <image {...frame('inset')} width={width} height={112} alpha={0.6} />
      {fact('mapName', '挂机地图：', 20, 12)}
      {fact('battleTime', '战斗时长：', 320, 12)}
      {fact('expNum', '经验:', 20, 60)}
      {fact('coinNum', '金币：', 320, 60)}
      <Heading text="物品掉落" y={126} width={width} />
      <list var="list_outline" y={180} {...list} />
      <box var="smelt_box" y={326} width={width} height={200} mouseThrough>
        <Heading text="自动分解" y={0} width={width} />
        <label
          var="txt_smeltName"
          text="熔炼经验"
          x={380}
          y={4}
          fontSize={size.small}
          color={text.dim}
          visible={false}
        />
        <label var="smeltNum" x={480} y={4} fontSize={size.small} color={text.green} />
        <list var="list_smelt" y={54} {...list} />
      </box>
      <box var="use_box" y={540} width={width} height={130} mouseThrough>
        <UseButton y={0} />
      </box>
    </PopUp>
  </view>
);
