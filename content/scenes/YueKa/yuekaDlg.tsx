/*
 * Stacks two cards and a note, with a hidden details box drawn over them. The shares of spare
 * height add up: the second card sinks by the half that the first one grows, and the note sinks by
 * both halves.
 */
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, size, text } from '#content/kit/type';

/**
 * The second card starts at 492, 12 px below the first, and ends at 972, 12 px above the note.
 */
const card = { runtime: 'Bus/YueKa/view/yuekaItem', width: 680, height: 480 };

/** The weekly and monthly cards. */
export default (
  <view {...screen}>
    <TabPage closes>
      <box var="box_ground" width={680} top={0} bottom={0} mouseEnabled />
      <box var="item_week" {...card} grow={0.5} />
      <box var="item_month" y={492} {...card} sink={0.5} grow={0.5} />
      <label
        text="每天5点奖励以邮件方式发送"
        y={984}
        sink={1}
        width={680}
        height={36}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
      <box var="box_detail" x={120} y={130} width={440} height={460} mouseEnabled visible={false}>
        <image {...frame('tip')} width={440} height={460} />
        <html var="txt_detail" x={30} y={30} width={380} height={400} />
      </box>
    </TabPage>
  </view>
);
