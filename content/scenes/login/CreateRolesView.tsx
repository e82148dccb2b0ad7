import { PrimaryButton, SecondaryButton } from '../../kit/buttons';
import { ClassHeading } from '../../kit/ClassHeading';
import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';

const picture = (name: string) => `uiRes/createRole/${name}.png`;
/** Of the gate in the background, from the middle of the screen. The hero stands before it. */
const gate = -74;

/** Its "head" is scaled around its own middle. */
const classCell = (
  <box width={140} height={148}>
    <box name="head" width={140} height={148} x={70} y={74} anchorX={0.5} anchorY={0.5}>
      <image name="skin" x={16} y={12} width={108} height={108} />
      <image name="frame" x={10} y={6} width={120} height={120} />
      <image name="name_bg" y={102} width={140} height={44} />
      <label
        name="h_name"
        y={103}
        width={140}
        height={38}
        align="center"
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.onAmber}
      />
    </box>
  </box>
);

const skillCell = (
  <box width={124} height={140}>
    <image name="icon" x={18} width={88} height={88} />
    <label name="name" y={92} width={124} align="center" fontSize={size.small} color={text.bright} {...outlined} />
  </box>
);

const arrow = { skin: picture('arrow'), anchorX: 0.5, anchorY: 0.5, x: 84, centerY: 0 };

export default (
  <view width={750} height={1334}>
    <image name="bg" {...frame('mask')} width={750} height={1334} />
    <image skin="uiRes/createRoleBg.jpg" width={960} height={1706} centerX={0} centerY={0} />
    <box width={750} height={900} centerX={0} centerY={gate} mouseThrough>
      <image var="dial" skin={picture('dial')} anchorX={0.5} anchorY={0.5} x={375} y={450} width={690} height={690} />
      <image var="last_light" x={-35} y={40} width={820} height={820} />
      <image var="light" x={-35} y={40} width={820} height={820} />
      <image
        var="hero_texture"
        x={-152}
        y={-77}
        width={1054}
        height={1054}
        scripts={[
          {
            runtime: 'Bus/Common/UID3ModelShowComp',
            props: {
              renderTarget: '@hero_texture',
              enableCtrlModel: true,
              cameraPos: [0, 1.6, 7.5],
              cameraRot: [-5, 0, 0],
              cameraField: 28,
            },
          },
        ]}
      />
      <image
        var="arrival"
        skin={picture('arrival')}
        anchorX={0.5}
        anchorY={0.5}
        x={375}
        y={450}
        width={420}
        height={860}
        alpha={0}
      />
    </box>

    <ClassHeading name="heading" centerX={0} top={36} />

    <box x={14} width={168} height={840} centerY={gate - 32} mouseThrough>
      <box width={168} height={40} mouseThrough>
        <image var="arrow_top" {...arrow} />
      </box>
      <list
        var="role_list"
        x={14}
        y={46}
        width={140}
        height={740}
        repeatX={1}
        selectEnable
        vScrollBarSkin=""
        itemRender={classCell}
      />
      <box y={794} width={168} height={40} mouseThrough>
        <image var="arrow_bottom" {...arrow} rotation={180} />
      </box>
    </box>

    <box var="skills" right={8} width={124} height={480} centerY={gate - 60} mouseThrough>
      <list var="skill_list" width={124} height={440} repeatX={1} spaceY={10} itemRender={skillCell} />
    </box>

    <label
      var="ifCanSel"
      width={400}
      height={48}
      centerX={0}
      bottom={366}
      align="center"
      valign="middle"
      fontSize={size.large}
      bold
      color={text.amber}
      {...outlined}
    />
    <box var="description" width={690} height={126} centerX={0} bottom={232} mouseThrough>
      <image {...frame('plate')} width={690} height={126} />
      <label
        var="role_feature"
        y={14}
        width={690}
        align="center"
        fontSize={size.normal}
        bold
        color={text.bright}
        {...outlined}
      />
      <label
        var="role_style"
        x={85}
        y={50}
        width={520}
        height={68}
        align="center"
        valign="middle"
        wordWrap
        leading={6}
        fontSize={size.small}
        color={text.normal}
        {...outlined}
      />
    </box>

    <box var="group_name" width={430} height={66} centerX={0} bottom={148} mouseThrough>
      <image {...frame('input')} width={344} height={66} />
      <textinput
        var="name_input"
        prompt="请输入您的昵称"
        promptColor={text.dim}
        x={20}
        width={304}
        height={66}
        align="center"
        fontSize={size.large}
        color={text.bright}
      />
      <button var="name_sure" skin={picture('dice')} stateNum={1} x={352} y={-7} width={80} height={80} />
    </box>
    <PrimaryButton
      var="create_sure"
      label="进入游戏"
      width={340}
      height={96}
      labelSize={size.title}
      centerX={0}
      bottom={36}
    />
    <SecondaryButton var="goback" label="返回" width={260} height={84} centerX={0} bottom={42} visible={false} />
  </view>
);
