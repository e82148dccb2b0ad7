/*
 * Pairs the shared hero strip and sockets with a comparison of the current and next level, the
 * cost beside it and a button that also runs a long-press script. The values in `stretchAt` lie
 * between pieces of content: 650, for example, falls between the sockets' end at 644 and the plate
 * at 656. Check them again after moving anything vertically. `txt_none` crosses the attribute
 * list, so the two should not show together.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { Dot } from '#content/kit/Dot';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Help, HeroStrip, Holes } from './parts';

/**
 * Three rows fit the list without scrolling: 3 × 46 + 2 × 4 = 146 of 150.
 */
const attribute = (
  <box width={390} height={46}>
    <label name="attr1" x={10} height={46} valign="middle" fontSize={size.normal} color={text.bright} />
    <image skin="uiRes/common1/btn_next.png" x={236} y={9} width={28} height={28} />
    <label name="attr2" x={282} height={46} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/**
 * Common to both level labels, which add only their own x and colour. The 40 high arrow between
 * them starts at 682 to share their middle, about y 701.
 */
const level = { y: 676, width: 130, height: 50, ...middle, fontSize: size.title, bold: true, ...outlined } as const;

/** Strengthens the energy stones that a hero wears. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[650, 742, 916, 934]}>
      <HeroStrip />
      <Holes />
      <Help />
      <image {...frame('inset')} y={656} width={680} height={270} alpha={0.7} />
      <label var="now_lv" x={60} {...level} color={text.bright} />
      <image var="img_arrow" skin="uiRes/common1/btn_next.png" x={194} y={682} width={40} height={40} />
      <label var="next_lv" x={240} {...level} color={text.green} />
      <image skin="uiRes/common1/line.png" x={20} y={734} width={410} />
      <list var="list_attr" x={24} y={750} width={400} height={150} repeatX={1} spaceY={4} itemRender={attribute} />
      <box var="box_cost" x={452} y={684} width={204} height={212} mouseThrough>
        <label text="强化消耗" width={204} height={36} {...middle} fontSize={size.normal} color={text.amber} />
        <image skin="uiRes/common1/line.png" y={50} width={204} />
        <list var="list" x={40} y={74} width={124} height={138} repeatY={1} itemRender={<CostCell />} />
      </box>
      <EmptyNote plain var="txt_none" text="先吸收能量石，再来强化" y={780} width={680} height={60} />
      <PrimaryButton
        var="btn_strong"
        label="强  化"
        centerX={0}
        y={942}
        width={260}
        height={84}
        scripts={[{ runtime: 'Bus/Common/ButtonLongPress' }]}
      >
        <Dot var="btn_dot" x={232} y={-6} />
      </PrimaryButton>
    </TabPage>
  </view>
);
