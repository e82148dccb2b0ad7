/*
 * Draws the mastery page from top to bottom: the workshop with the vehicle, rank and stars, two
 * lists of gains, and the upgrade cost with its button. Of the five stretch points two lie at 180,
 * so the workshop takes 2/5 of any extra height; back_effect_pos sits above them at 168, and its
 * sink of 0.4 is that same share, so both numbers must change together. The condition text and the
 * hidden notice for the highest level overlap the upgrade button, so code has to choose which of
 * them to show. The dot is placed separately from the button and must be moved with it.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Costs, garage, HelpLink, NamePlate, pageWidth } from './parts';

/**
 * One of the ten stars. Both images have the same size and place, with star drawn above icon, so
 * hiding star uncovers the icon beneath. Ten cells and nine gaps take 520 + 9 * 6.8 = 581.2, which
 * just fits the list's 582; a wider gap would overflow it.
 */
const star = (
  <box width={52} height={52}>
    <image name="icon" skin="uiRes/ride/ty_a06.png" width={52} height={52} />
    <image name="star" skin="uiRes/ride/ty_a07.png" width={52} height={52} />
  </box>
);

/**
 * Row shared by list_attr and list_add, so a change here shows in both. The columns run 20 to 240,
 * 250 to 390, the arrow at 400 to 428, and 450 to 610. In list_attr three rows fill the height
 * exactly, 3 * 36 + 2 * 3 = 114; in list_add two rows take 75 of 78.
 */
const gain = (
  <box width={640} height={36}>
    <label name="curhp" x={20} width={220} height={36} valign="middle" fontSize={22} color={text.normal} />
    <label name="nexthp" x={250} width={140} height={36} valign="middle" fontSize={22} bold color={text.bright} />
    <image name="img_arrow" skin="uiRes/common1/btn_next.png" x={400} y={4} width={28} height={28} />
    <label name="nextattr" x={450} width={160} height={36} valign="middle" fontSize={22} bold color={text.green} />
  </box>
);

/** The player's driving mastery: a rank with ten stars. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[180, 180, 506, 690, 842]}>
      <image {...garage} height={500} />
      <box var="back_effect_pos" x={340} y={168} sink={0.4} width={1} height={1} scaleX={1.7} scaleY={1.7} />
      <image var="hero_texture" skin="uiRes/ride/axis_1.png" {...pivoted} x={340} y={236} width={300} height={300} />
      <NamePlate name="label_name" y={10} />
      <hbox x={40} y={20} height={62} align="middle" space={2}>
        <image var="level2" skin="uiRes/ride/img_carfont_lv1.png" width={44} height={62} visible={false} />
        <image var="level1" skin="uiRes/ride/img_carfont_lv1.png" width={44} height={62} />
        <label var="level_suffix" text="阶" fontSize={size.title} bold color={text.amber} {...outlined} />
      </hbox>
      <label
        var="status"
        text="所选座驾未激活"
        centerX={0}
        y={76}
        fontSize={size.small}
        color={text.red}
        {...outlined}
      />
      <HelpLink x={540} y={12} />
      <image {...frame('plate')} x={20} y={414} width={640} height={72} alpha={0.9} />
      <list
        var="list_star"
        x={49}
        y={424}
        width={582}
        height={52}
        repeatX={10}
        repeatY={1}
        spaceX={6.8}
        itemRender={star}
      />

      <image {...frame('inset')} y={512} width={pageWidth} height={324} alpha={0.7} />
      <Heading text="属性加成：" x={20} y={522} width={640} />
      <list var="list_attr" x={20} y={570} width={640} height={114} repeatX={1} spaceY={3} itemRender={gain} />
      <Heading text="座驾加成：" x={20} y={696} width={640} />
      <list var="list_add" x={20} y={744} width={640} height={78} repeatX={1} spaceY={3} itemRender={gain} />

      <image {...frame('inset')} y={848} width={pageWidth} height={190} alpha={0.7} />
      <label text="升级消耗：" x={24} y={858} fontSize={size.normal} bold color={text.amber} />
      <Costs x={24} y={896} />
      <PrimaryButton
        var="btn_upgrade"
        label="升 级"
        x={390}
        y={904}
        width={250}
        height={80}
        scripts={[{ runtime: 'Bus/Common/ButtonLongPress', props: { toScale: 0.95 } }]}
      />
      <Dot var="btn_dot" x={622} y={896} />
      <html var="txt_condition" x={270} y={926} width={400} height={60} />
      <label
        var="label_tipLv_tips"
        text="已升至最高级"
        y={914}
        width={pageWidth}
        height={60}
        {...middle}
        fontSize={size.large}
        bold
        color={text.amber}
        visible={false}
      />
    </TabPage>
  </view>
);
