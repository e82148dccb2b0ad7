/*
 * Stacks a character's title, organisation, name and speech bubble above fighter bars, all placed
 * around the origin. The bubble spans y -108 to -74 and so covers the upper part of the name
 * block, which starts at -110. Code supplies the texts and shows the name background and rank
 * picture, which start hidden.
 */
import { FighterBars } from '#content/kit/FighterBars';
import { outlined, size, text } from '#content/kit/type';

const picture = (name: string) => `uiRes/unpack-imgs/${name}.png`;
/**
 * Half of it is subtracted to centre the block on the head: it runs from x -110 to 110.
 */
const width = 220;
/**
 * Spread first, so each label can set its own stroke after it.
 */
const line = { ...outlined, width, align: 'center' } as const;

/** Shown above a character. The origin is its head. */
export default (
  <view>
    <box var="box_cont" x={-width / 2} y={-110} width={width} height={100}>
      <image var="title" anchorX={0.5} anchorY={1} x={width / 2} y={40} />
      <label var="orgName" {...line} y={42} fontSize={size.small} stroke={2.5} />
      <image
        var="nameFocusImg"
        skin={picture('name_ground')}
        sizeGrid="0,48,0,48,0"
        y={68}
        height={32}
        visible={false}
      />
      <image var="militaryRankImg" anchorX={1} anchorY={0.5} y={84} width={32} height={32} visible={false} />
      <label var="fName" {...line} y={70} fontSize={22} stroke={3} color={text.bright} bold />
    </box>
    <FighterBars y={-22} />
    <box var="msgBox" x={-125} y={-108} width={250} height={34}>
      <image var="dialogBg" skin={picture('speech')} sizeGrid="20,20,20,20,0" width={250} height={34} />
      <image skin={picture('speech_tip')} x={115} bottom={-11} width={20} height={14} />
      <label
        var="msgLabel"
        x={14}
        y={5}
        width={222}
        wordWrap
        align="center"
        leading={4}
        fontSize={size.small}
        color={text.bright}
      />
    </box>
  </view>
);
