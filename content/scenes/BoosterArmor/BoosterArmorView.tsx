/*
 * Lays out a score, a rack with a grid of three by three parts, a row of suits and a button that
 * leads to the catalogue. The `stretchAt` values lie in the gaps between these sections, such as
 * 745 between the rack, which ends at 740, and the heading at 750.
 */
import { BoosterPartItem } from '#content/kit/BoosterPartItem';
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, heavy, outlined, size, text } from '#content/kit/type';

/**
 * `as const` keeps `align` as the literal 'center' instead of a plain string.
 */
const caption = { width: 85, align: 'center', fontSize: size.small, bold: true, ...outlined } as const;

/**
 * The height equals that of `armorSkillList`, which has one row, and eight cells of 85 fill its
 * 680 width. The name at 82 clears the icon, which ends at 79.
 */
const suit = (
  <box width={85} height={136}>
    <image name="itemIcon" x={4} y={2} width={77} height={77} />
    <label name="name" y={82} {...caption} />
    <label name="num" y={108} {...caption} />
  </box>
);

/** A hero's nine slots and the progress of each suit. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[100, 166, 745, 945]}>
      <box var="main_box" x={-35} y={-14} width={750} height={112} mouseThrough />
      <image {...frame('plate')} centerX={0} y={106} width={460} height={56} />
      <hbox y={106} height={56} space={12} align="middle" centerX={0}>
        <label text="装甲评分" fontSize={size.large} {...heavy} color={text.normal} />
        <label var="r_power" text="0" fontSize={size.title} {...golden} />
      </hbox>
      <image skin="uiRes/armorParts/rack.png" y={170} width={680} height={570} />
      <list
        var="partList"
        x={76}
        y={188}
        width={528}
        height={538}
        repeatX={3}
        repeatY={3}
        spaceX={54}
        spaceY={8}
        itemRender={<BoosterPartItem side={132} named />}
      />
      <Heading text="套装效果" y={750} width={680} />
      <list var="armorSkillList" y={802} width={680} height={136} repeatY={1} hScrollBarSkin="" itemRender={suit} />
      <SecondaryButton var="btn_collect" label="零件图鉴" right={0} y={956} />
    </TabPage>
  </view>
);
