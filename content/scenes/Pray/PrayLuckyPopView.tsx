/*
 * Lays out a popup with the current luck value on top and a scrolling column of reward rows below.
 * Each row is drawn from the one reward template, whose named children are filled per entry.
 */
import { ColoredButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The list takes its width from here too. Five rows need 5 × 150 + 4 × 4 = 766, so the list height
 * of 776 shows five at once.
 */
const row = { width: 612, height: 150 };
/**
 * Two cells take 176 of the item list's width of 200.
 */
const cell = 88;

/**
 * activity_go and finish cover nearly the same area and both start visible, so whatever fills a
 * row must choose which one shows. The red dot starts hidden.
 */
const reward = (
  <box {...row}>
    <image {...frame('row')} width={row.width} height={142} />
    <html name="activity_res" x={20} y={14} width={500} height={22} />
    <list
      name="list_item"
      x={18}
      y={46}
      width={200}
      height={cell}
      repeatX={2}
      repeatY={1}
      hScrollBarSkin=""
      itemRender={<ItemCell size={cell} />}
    />
    <ColoredButton
      name="activity_go"
      skin="uiRes/common2/ty_btn_yellow_small.png"
      x={430}
      y={48}
      width={160}
      height={66}
    />
    <image name="redDot" skin="uiRes/common1/dot.png" x={574} y={38} visible={false} />
    <box name="finish" x={434} y={54} width={150} height={56}>
      <image skin="uiRes/common2/ty_lab_completed_green.png" width={150} height={56} />
      <label text="已领取" width={150} height={56} {...middle} fontSize={size.normal} bold color={text.green} />
    </box>
  </box>
);

/** Rewards for luck. */
export default (
  <view {...screen}>
    <PopUp title="幸运奖励" height={930}>
      <hbox y={4} height={44} centerX={0} align="middle" space={8}>
        <label text="当前幸运值" fontSize={size.normal} color={text.normal} />
        <label var="text_res" text="0" fontSize={size.title} bold color={text.amber} {...outlined} />
      </hbox>
      <list
        var="activity_list"
        y={60}
        width={row.width}
        height={776}
        repeatX={1}
        spaceY={4}
        vScrollBarSkin=""
        itemRender={reward}
      />
    </PopUp>
  </view>
);
