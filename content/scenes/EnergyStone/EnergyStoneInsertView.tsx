/*
 * Puts the hero strip and sockets at the top and the list of total bonuses below. The upper parts
 * have fixed positions, while the lower plate, list and empty note are anchored at top and bottom,
 * so they take up a change in page height. The note overlaps the list's area and stands in for it
 * when there is nothing to list. The set bonus button comes after the sockets, so it is drawn over
 * their box.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';
import { Help, HeroStrip, Holes } from './parts';

/**
 * Two columns fill the list: 2 × 310 + 20 = 640.
 */
const attribute = (
  <box width={310} height={44}>
    <label name="attr_name" x={12} height={44} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="attr_num" right={18} height={44} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/** A hero's equipped energy stones and their bonuses. */
export default (
  <view {...screen}>
    <TabPage>
      <HeroStrip />
      <Holes />
      <SecondaryButton var="all_reward" label="组合属性" labelSize={size.small} x={8} y={112} width={136} height={56} />
      <Help />
      <image {...frame('inset')} top={656} bottom={0} width={680} alpha={0.7} />
      <Heading text="能量石属性" x={20} y={670} width={640} />
      <hbox right={26} y={670} height={38} space={10} align="middle">
        <label text="能量总值" fontSize={size.small} color={text.dim} />
        <label var="rating" text="0" fontSize={size.large} bold color={text.amber} {...outlined} />
      </hbox>
      <list
        var="list"
        x={20}
        top={720}
        bottom={14}
        width={640}
        repeatX={2}
        spaceX={20}
        vScrollBarSkin=""
        itemRender={attribute}
      />
      <EmptyNote
        var="no_stone"
        sign="energyStones"
        text="点击孔位，为英雄吸收能量石"
        top={770}
        bottom={0}
        width={680}
      />
    </TabPage>
  </view>
);
