/*
 * Sets the line-up row above a scrolling list of substitute rows, with a popup for choosing a
 * hero. The line-up and every substitute row spread the same slots settings, so their columns
 * match; the hint on screen depends on this, as it says a substitute can replace the hero in the
 * same column. The popup comes after the page, so it draws over it, and txt_pop_tip fills the area
 * of its hero list for when nobody is free.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { growing } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { head } from './parts';

/**
 * Stacks the states of a position over the head: a centred sign for a slot, then the fighting mark
 * with a ring that reaches 4 points past each edge.
 */
const slot = (
  <box width={100} height={100}>
    {head}
    <image name="sign" x={24} y={24} width={52} height={52} />
    <box name="fighting" width={100} height={100}>
      <image skin="uiRes/popup/select.png" x={-4} y={-4} width={108} height={108} />
      <image {...frame('mask')} x={6} y={68} width={88} height={26} alpha={0.8} />
      <label text="出战中" y={68} width={100} height={26} {...middle} fontSize={size.small} bold color={text.green} />
    </box>
    <Dot x={76} y={-4} />
  </box>
);

/**
 * Five slots of 100 with four gaps of 18 make exactly 572. They start at 96, just past the row
 * name, which ends at 92.
 */
const slots = { x: 96, width: 572, height: 100, repeatX: 5, repeatY: 1, spaceX: 18, itemRender: slot } as const;
/**
 * Leaves height and colour to each row, 128 for the line-up and 116 for a layer, so the name
 * centres on its own row.
 */
const rowName = { x: 8, width: 84, ...middle, fontSize: size.normal, bold: true, ...outlined } as const;

/**
 * The slots sit 8 points from the top and bottom of the row.
 */
const layer = (
  <box width={680} height={116}>
    <image {...frame('inset')} width={680} height={116} alpha={0.7} />
    <label name="layer" {...rowName} height={116} color={text.normal} />
    <list name="list_head" {...slots} y={8} />
  </box>
);

/**
 * The chosen ring is 108 square around a head inset by 4. Five cells with four gaps of 10 fill the
 * popup list's 580.
 */
const candidate = (
  <box width={108} height={138}>
    <box x={4} y={4}>
      {head}
    </box>
    <image name="chosen" skin="uiRes/popup/select.png" width={108} height={108} />
    <label name="name" y={110} width={108} align="center" overflow="shrink" fontSize={size.small} color={text.bright} />
  </box>
);

/**
 * The substitute list stops 58 points above the bottom, which leaves 10 points clear above these
 * texts.
 */
const footer = { bottom: 0, height: 48, valign: 'middle', fontSize: size.normal } as const;

/** The five line-up positions, each above the slots for its substitutes. */
export default (
  <scene {...screen}>
    <TabPage>
      <Heading text="主阵营" y={0} width={680} />
      <image {...frame('row')} y={50} width={680} height={128} />
      <label text="主阵" {...rowName} y={50} height={128} color={text.amber} />
      <list var="list_default" {...slots} y={64} />
      <Heading text="助战阵营" y={192} width={680} />
      <label text="助战英雄可替换同一列的英雄出战" right={0} y={202} fontSize={size.small} color={text.dim} />
      <list
        var="list_assister"
        top={244}
        bottom={58}
        width={680}
        repeatX={1}
        repeatY={6}
        spaceY={8}
        cellGrowth={1.5}
        itemRender={growing(layer)}
      />
      <label var="txt_assister_num" x={8} {...footer} bold color={text.bright} />
      <label var="txt_notice" text="助战说明" right={8} {...footer} color={text.green} underline mouseEnabled />
    </TabPage>
    <PopUp name="pop_panel" title="选择助战英雄" height={520} closeVar="btn_pop_close" maskVar="pop_mask">
      <image {...frame('inset')} width={612} height={330} alpha={0.6} />
      <list
        var="list_pop_sel_roles"
        x={16}
        y={16}
        width={580}
        height={298}
        repeatX={5}
        spaceX={10}
        spaceY={10}
        vScrollBarSkin=""
        itemRender={candidate}
      />
      <label
        var="txt_pop_tip"
        text={'没有空闲的英雄\n使用道具商店的英雄卡可获得更多英雄'}
        width={612}
        height={330}
        {...middle}
        leading={12}
        fontSize={size.normal}
        color={text.dim}
      />
      <PrimaryButton var="btn_pop_confirm" label="确定" centerX={0} y={350} />
    </PopUp>
  </scene>
);
