/*
 * Lays out the window where surplus equipment is melted: level and progress on top, the attributes
 * gained below, then the grid of equipment and two buttons. `list_panel`, the hidden list `page`
 * and the hidden `box_empty` share one rectangle, so the empty notice takes the place of the grid
 * when it is shown. The progress bar is two fills on one track, both starting at 0.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { CloseTip } from '#content/kit/CloseTip';
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * The full width of the content. The rule button starts at 612 - 150 = 462 and so ends at the
 * right edge, and the fills are 600 wide to keep 6 free at each end of the track. `bar_now` comes
 * after `bar_add` and covers it, so the green shows only where its fill is the larger.
 */
const width = 612;
/**
 * Used by the window and by `CloseTip`, whose y is half of the screen height plus this, plus 16.
 * For a centred window that is 16 below its lower edge.
 */
const height = 960;
/**
 * Four rows of 92 with three gaps of 26 make 446, and five columns of 92 with four gaps of 31 make
 * 584. The inset behind is taken from the same values with 14 more above and below, so it runs
 * from 270 to 744 and ends before the buttons at 766.
 */
const page = { x: 14, y: 284, width: 584, height: 446 };

/**
 * The tick starts hidden and ends at 88 both ways, in the lower right of the cell.
 */
const cell = (
  <GoodsCell>
    <image name="tick" skin="uiRes/common1/check_on.png" x={54} y={54} width={34} height={34} visible={false} />
  </GoodsCell>
);

/**
 * Three of these with two gaps of 4 fill the 596 width of `attr_list`. The value starts at 64, so
 * a longer name would run into it.
 */
const attribute = (
  <box width={196} height={40}>
    <label name="name" height={40} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="value" x={64} height={40} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/** Equipment to melt, and the yield. */
export default (
  <view {...screen}>
    <Mask name="UImask" var="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="装备回收" height={height} closeVar="btn_close">
        <label var="lab_level" x={8} height={44} valign="middle" fontSize={size.large} bold color={text.amber} />
        <label
          var="lab_levels"
          x={150}
          height={44}
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.green}
          visible={false}
        />
        <SecondaryButton var="btn_rule" label="回收规则" x={width - 150} y={-6} width={150} height={54} />
        <box y={54} width={width} height={38}>
          <image {...frame('bar_back')} width={width} height={38} />
          <image var="bar_add" {...frame('bar_green')} x={6} y={6} width={width - 12} height={26} fill={0} />
          <image var="bar_now" {...frame('bar_amber')} x={6} y={6} width={width - 12} height={26} fill={0} />
          <label
            var="lab_progress"
            width={width}
            height={38}
            {...middle}
            fontSize={size.small}
            bold
            color={text.bright}
            {...outlined}
          />
        </box>
        <hbox y={102} centerX={0} space={24}>
          <label var="lab_gain" text="回收多余装备，获得永久属性" fontSize={size.normal} color={text.normal} />
          <label var="lab_price" fontSize={size.normal} color={text.amber} visible={false} />
        </hbox>
        <Heading text="附加属性" y={138} width={width} />
        <label
          var="lab_none"
          text="等级提升后，全体英雄获得属性加成"
          x={10}
          y={190}
          fontSize={size.small}
          color={text.dim}
          visible={false}
        />
        <list var="attr_list" x={10} y={186} width={596} height={84} repeatX={3} spaceX={4} itemRender={attribute} />
        <image {...frame('inset')} x={0} y={page.y - 14} width={width} height={page.height + 28} alpha={0.6} />
        <panel var="list_panel" {...page} hScrollBarSkin="" />
        <list var="page" {...page} repeatX={5} repeatY={4} spaceX={31} spaceY={26} itemRender={cell} visible={false} />
        <box var="box_empty" x={page.x} y={page.y} width={page.width} height={page.height} visible={false}>
          <image {...frame('plate')} centerX={0} centerY={0} width={440} height={64} />
          <label
            text="背包里没有多余的装备"
            width={page.width}
            height={page.height}
            {...middle}
            fontSize={size.normal}
            color={text.normal}
          />
        </box>
        <SecondaryButton var="btn_back" label="返 回" x={56} y={766} width={220} height={76} />
        <PrimaryButton var="btn_melt" label="回 收" x={336} y={766} width={220} height={76} />
      </Window>
      <CloseTip y={(screen.height + height) / 2 + 16} />
    </box>
  </view>
);
