/*
 * Stacks the steps of logging in on one screen: opening the login, the account panel, and the
 * choice of server with the enter button. None of the three shows at first, as
 * `view_selectAccount` is scaled to zero height and `chooseSev` and `loginPanel` are invisible.
 * They share the lower part of the screen, so a step has to be hidden before the next one is
 * shown. The version, publisher and other small texts lie outside these boxes and stay on screen
 * through every step.
 */
import { Advice } from '#content/kit/Advice';
import { IconButton, PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { inAtlas } from '#content/kit/inAtlas';
import { everywhere, screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { outlined, size, text } from '#content/kit/type';

/**
 * A row of the account list. The picture is 54 high in a cell of 56, which leaves a gap of 2
 * between rows. The list is 232 - 4 - 4 = 224 high and so shows four rows. It opens upwards: its
 * box ends at y = 280 - 232 = 48 in the panel, 6 above the name field.
 */
const account = (
  <box width={396} height={56}>
    <image {...frame('row')} width={396} height={54} />
    <label name="accountLabel" x={24} width={348} height={54} valign="middle" fontSize={size.normal} />
  </box>
);

/**
 * Lets a caller give only a name and a place, so size, colour and outline stay the same for all
 * the small texts.
 */
interface SmallSettings {
  /**
   * Becomes the label's `var`, not its `name`, so it has to be unique within the view.
   */
  name: string;
  x?: number;
  /**
   * Left out for labels inside the `hbox`, because the row places them itself.
   */
  y?: number;
  top?: number;
  right?: number;
  centerX?: number;
}

/**
 * `name` is taken out of the settings first, so that the spread passes on nothing but the place.
 */
const Small = ({ name, ...place }: SmallSettings) => (
  <label var={name} fontSize={size.small} color={text.dim} {...outlined} {...place} />
);

/** Nodes over the roof in the picture are anchored to the bottom edge, so that they stay there on tall screens. */
export default inAtlas(
  'loginPre',
  <view {...screen}>
    <image var="bg" minWidth={screen.width} {...everywhere} centerX={0} />
    <image var="img_name" skin="uiRes/login_name.png" centerX={0} y={80} visible={false} />

    <box var="view_selectAccount" width={750} height={96} centerX={0} bottom={200} scaleY={0}>
      <PrimaryButton var="btn_openLogin" label="账号登录" width={340} height={92} labelSize={32} centerX={0} />
    </box>

    <box var="chooseSev" {...everywhere} visible={false} mouseThrough>
      <IconButton var="btn_notice" icon="notice" label="公告" right={20} y={340} />
      <IconButton var="btn_xieyi" icon="agreement" label="用户协议" right={20} y={470} />
      <box var="selectedSvrBox" width={480} height={66} centerX={0} bottom={280} mouseEnabled>
        <image {...frame('plate')} width={480} height={66} />
        <clip var="clip_state" skin="uiRes/loginPre/clip_state.png" clipX={4} clipY={1} index={3} x={60} y={17} />
        <label var="svrName" text="选择服务器" x={102} width={250} height={66} valign="middle" fontSize={size.large} />
        <label
          var="txt_chose"
          text="选服"
          x={364}
          height={66}
          valign="middle"
          fontSize={size.normal}
          color={text.amber}
          underline
        />
      </box>
      <PrimaryButton
        var="btn_enter"
        label="进入游戏"
        width={340}
        height={96}
        labelSize={size.title}
        centerX={0}
        bottom={176}
      />
    </box>

    <box var="loginPanel" width={580} height={280} centerX={0} bottom={176} visible={false}>
      <image {...frame('panel')} width={580} height={280} mouseEnabled />
      <label text="账号:" x={44} y={54} height={60} valign="middle" fontSize={size.large} />
      <TextField
        var="nameInput"
        prompt="请输入你的账号"
        x={132}
        y={54}
        width={400}
        height={60}
        fontSize={size.normal}
      />
      <PrimaryButton var="btn_login" label="确定" width={260} height={80} centerX={0} y={152} />
      <box var="accountListBox" x={132} bottom={232} width={400} height={232} visible={false}>
        <image {...frame('tip')} {...everywhere} />
        <list
          var="accountList"
          x={2}
          top={4}
          bottom={4}
          width={396}
          repeatX={1}
          itemRender={account}
          vScrollBarSkin=""
        />
      </box>
    </box>
    <button var="backBtn" skin="uiRes/common1/btn_back.png" x={20} y={24} visible={false} />

    <Small name="txt_ver" right={20} top={16} />
    <box bottom={14} width={750} height={140} centerX={0} mouseThrough>
      <Small name="txt_pub" centerX={0} y={0} />
      <Advice y={30} />
      <hbox centerX={0} y={112} space={56}>
        <Small name="txt_beian" />
        <Small name="txt_ww" />
      </hbox>
    </box>
  </view>,
);
