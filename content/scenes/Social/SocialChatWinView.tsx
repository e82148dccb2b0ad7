/*
 * Lays out a chat window: the message list on an inset ground, the input row below it and the
 * emoji panel. Order matters, as later elements are drawn on top: the emoji button has to follow
 * the text field it sits on, and the emoji panel comes last to cover the rest.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { EmojiPanel } from '#content/kit/EmojiPanel';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { size } from '#content/kit/type';

/**
 * The bubble has no size and the message has no height here, so both depend on the content set at
 * run time.
 */
const line = (
  <box width={582} height={136}>
    <image name="chat_bg" skin="uiRes/social/lab_friend_chat_bg.png" sizeGrid="0,31,0,43" y={36} />
    <html name="content" width={430} />
    <image name="head_icon" width={60} height={60} y={17} />
    <image name="head_icon_bg" width={78} height={78} />
    <box name="box1" y={6} width={460} height={28}>
      <label name="name" height={28} valign="middle" fontSize={size.small} />
      <image name="vip" height={26} width={62} y={1} />
      <label name="time" right={0} height={28} valign="middle" fontSize={size.small} color="#B2B2B2" />
    </box>
  </box>
);

/**
 * The emoji button spans x 370 to 422, inside the field that ends at 432, and the field's buttons
 * value equals its width of 52.
 */
export default (
  <view {...screen}>
    <PopUp title="" height={980}>
      <image {...frame('inset')} width={612} height={790} alpha={0.7} />
      <list
        var="list"
        x={16}
        y={10}
        width={582}
        height={770}
        repeatX={1}
        spaceY={4}
        vScrollBarSkin=""
        itemRender={line}
      />
      <EmptyNote var="txt_empty" text="还没有消息，打个招呼吧" sign="silence" width={612} height={790} />
      <TextField
        var="input"
        y={808}
        width={432}
        buttons={52}
        maxChars={40}
        prompt="请输入内容"
        fontSize={size.normal}
      />
      <button var="btn_emoji" skin="uiRes/emoji/02.png" x={370} y={815} width={52} height={52} />
      <PrimaryButton var="btn_send" x={446} y={805} width={166} label="发 送" />
      <EmojiPanel x={16} bottom={92} />
    </PopUp>
  </view>
);
