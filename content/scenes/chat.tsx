/*
 * Builds the chat as a sheet that hangs 232 below the top of the screen and reaches its bottom
 * edge. The channel list and both message panels are pinned by top and bottom, so they absorb a
 * change in screen height while the input row keeps its distance from the lower edge. msg_panel
 * and sys_panel lie on the same spot and sys_panel starts hidden; code shows the one that suits
 * the channel.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmojiPanel } from '#content/kit/EmojiPanel';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { Title } from '#content/kit/Title';
import { middle, size, text } from '#content/kit/type';

/**
 * Start of the message side, 12 past the channel column, which ends at 22 + 110 = 132. The tip,
 * the join link and the newest button are all centred on left + 290 = 434, the middle of the
 * message background.
 */
const left = 144;
/**
 * Keeps the text 10 inside the background's top and bottom, which are 62 and 124. In a sheet 1000
 * high the panels get 1000 - 72 - 134 = 794.
 */
const lines = { x: left + 6, top: 72, bottom: 134, width: 574 };
const tab = { width: 110, height: 76 };

/**
 * Both backgrounds fill the tab, and code marks the chosen channel by showing `on`. The label
 * comes last so that it is drawn above them.
 */
const channel = (
  <box {...tab}>
    <image name="off" {...frame('row')} {...tab} />
    <image name="on" {...frame('row_on')} {...tab} visible={false} />
    <label name="name" {...tab} {...middle} fontSize={size.large} bold />
  </box>
);

/** The chat: channels on the left, messages on the right and the input below. */
export default (
  <view {...screen}>
    <Mask var="closeBg" alpha={0.6} />
    <box centerX={0} width={750} top={232} bottom={0} mouseEnabled>
      <image {...frame('panel')} left={0} right={0} top={0} bottom={0} />
      <Title text="聊 天" y={-24} />
      <button var="btn_close" skin="uiRes/common1/btn_close.png" x={680} y={-18} />
      <image {...frame('inset')} x={left - 6} width={592} top={62} bottom={124} alpha={0.7} />
      <list var="chanel_list" x={22} top={72} bottom={134} width={110} repeatX={1} spaceY={12} itemRender={channel} />

      <panel var="msg_panel" {...lines} vScrollBarSkin="" />
      <panel var="sys_panel" {...lines} vScrollBarSkin="" visible={false} />
      <label var="txt_tip" x={left} width={580} top={330} align="center" fontSize={size.large} color={text.normal} />
      <label
        var="txt_join"
        x={left + 120}
        width={340}
        height={60}
        top={380}
        {...middle}
        fontSize={size.large}
        color={text.amber}
        underline
        mouseEnabled
      />
      <SecondaryButton
        var="btn_newest"
        x={left + 200}
        bottom={144}
        width={180}
        height={56}
        label="查看最新"
        visible={false}
      />

      <SecondaryButton var="btn_back" x={22} bottom={38} width={110} label="返 回" />
      <box x={left - 6} bottom={41} width={592} height={66} mouseThrough>
        <TextField var="input" width={422} buttons={52} prompt="请输入内容" fontSize={size.normal} />
        <button var="btn_emoji" skin="uiRes/emoji/02.png" x={360} y={7} width={52} height={52} />
        <PrimaryButton var="btn_send" x={434} y={-3} width={158} label="发 送" />
      </box>
      <EmojiPanel x={left + 6} bottom={118} />
    </box>
  </view>
);
