import { Advice } from '../../kit/Advice';
import { PrimaryButton, SecondaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { inAtlas } from '../../kit/inAtlas';
import { size, text } from '../../kit/type';

const edge = { stroke: 2, strokeColor: '#0a1018' };

const account = (
  <box width={396} height={60}>
    <label
      name="accountLabel"
      x={20}
      width={356}
      height={60}
      valign="middle"
      fontSize={size.normal}
      color={text.normal}
    />
  </box>
);

const Small = ({ name, ...place }: { name: string; y?: number; x?: number; centerX?: number }) => (
  <label var={name} fontSize={size.small} color={text.dim} {...edge} {...place} />
);

export default inAtlas(
  'loginPre',
  <view width={750} height={1334}>
    <image name="bg" var="bg" width={750} height={1334} />
    <image name="img_name" var="img_name" skin="uiRes/login_name.png" centerX={0} y={120} visible={false} />
    <Small name="txt_ver" x={20} y={20} />
    <box name="main_box" var="main_box" width={750} height={1334} mouseThrough>
      <box var="view_selectAccount" width={750} height={100} y={880} scaleY={0}>
        <PrimaryButton var="btn_openLogin" label="账号登录" width={320} height={88} centerX={0} />
      </box>

      <box var="loginPanel" width={560} height={270} centerX={0} y={780} visible={false}>
        <image {...frame('panel')} width={560} height={270} />
        <label text="账号:" x={40} y={52} height={60} valign="middle" fontSize={size.large} color={text.bright} />
        <image {...frame('input')} x={124} y={52} width={396} height={60} />
        <textinput
          var="nameInput"
          prompt="请输入你的账号"
          promptColor={text.dim}
          x={140}
          y={52}
          width={364}
          height={60}
          valign="middle"
          fontSize={size.normal}
          color={text.bright}
        />
        <PrimaryButton var="btn_login" label="确定" width={240} height={72} centerX={0} y={150} />
        <box var="accountListBox" x={124} y={112} width={396} height={200} visible={false}>
          <image {...frame('tip')} width={396} height={200} />
          <list var="accountList" width={396} height={200} repeatX={1} itemRender={account} />
        </box>
      </box>
      <button var="backBtn" skin="uiRes/loginPre/btn_back.png" stateNum={1} x={30} y={700} visible={false} />

      <box var="chooseSev" width={750} height={420} y={740} visible={false}>
        <box var="selectedSvrBox" width={480} height={76} centerX={0} y={60} mouseEnabled>
          <image {...frame('plate')} width={480} height={76} />
          <clip var="clip_state" skin="uiRes/loginPre/clip_state.png" clipX={4} clipY={1} index={3} x={48} y={22} />
          <label
            var="svrName"
            text="选择服务器"
            x={92}
            width={260}
            height={76}
            valign="middle"
            fontSize={size.large}
            color={text.bright}
          />
          <label
            var="txt_chose"
            text="选服"
            x={372}
            height={76}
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
          y={164}
        />
        <SecondaryButton var="btn_notice" label="公告" width={140} height={56} x={225} y={290} />
        <SecondaryButton var="btn_xieyi" label="用户协议" width={140} height={56} x={385} y={290} />
      </box>
    </box>
    <box bottom={16} width={750} height={160} centerX={0} mouseThrough>
      <Small name="txt_pub" centerX={0} y={0} />
      <Advice y={30} />
      <Small name="txt_beian" x={90} y={128} />
      <Small name="txt_ww" x={420} y={128} />
    </box>
  </view>,
);
