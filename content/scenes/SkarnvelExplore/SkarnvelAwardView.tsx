/*
 * Draws the pop-up with the patrol's rewards: the time left, the collected items, and two buttons
 * to finish at once or to collect.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { itemRows, strong, words } from './parts';

/**
 * The empty text covers the same area as the item list and comes after it. Neither starts hidden,
 * so code has to switch them according to whether there are items. The list keeps 16 from the
 * frame at top and bottom: it runs from 76 to 314 inside 60 to 330. The diamond and use_num are
 * separate from btn_clear below them and have to be hidden separately.
 */
export default (
  <view {...screen}>
    <PopUp title="巡逻收益" height={580}>
      <label text="剩余巡逻时间" x={160} y={4} height={44} valign="middle" {...words} />
      <label
        var="time"
        x={322}
        y={4}
        height={44}
        valign="middle"
        {...strong}
        fontSize={size.large}
        color={text.green}
      />
      <image {...frame('inset')} y={60} width={612} height={270} />
      <list var="list" y={76} height={238} {...itemRows} itemRender={<ItemCell />} />
      <label
        var="no_item"
        text="巡逻队还没有带回物资"
        y={60}
        width={612}
        height={270}
        {...middle}
        {...words}
        color={text.dim}
      />
      <image skin="uiRes/common2/icon_diamond.png" x={120} y={346} width={40} height={40} />
      <label var="use_num" x={166} y={346} height={40} valign="middle" {...strong} />
      <SecondaryButton var="btn_clear" label="立即完成" x={40} y={392} width={240} height={80} />
      <PrimaryButton var="btn_get" label="领取" x={332} y={392} width={240} height={80} />
    </PopUp>
  </view>
);
