import { PrimaryButton } from '../../kit/buttons';
import { ClassHeading } from '../../kit/ClassHeading';
import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';

const gate = -74;

export default (
  <view width={750} height={1334}>
    <image name="bg" {...frame('mask')} width={750} height={1334} mouseEnabled />
    <image skin="uiRes/createRoleBg.jpg" width={960} height={1706} centerX={0} centerY={0} />
    <image
      var="dial"
      skin="uiRes/createRole/dial.png"
      width={690}
      height={690}
      anchorX={0.5}
      anchorY={0.5}
      centerX={0}
      centerY={gate}
    />
    <image var="light" width={820} height={820} centerX={0} centerY={gate} />
    <image
      var="hero_texture"
      width={1054}
      height={1054}
      centerX={0}
      centerY={gate}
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
    <box var="anchor_ui" top={0} bottom={0} left={0} right={0} mouseThrough>
      <label
        text="新队员加入"
        centerX={0}
        top={52}
        fontSize={size.title}
        bold
        color={text.bright}
        stroke={3}
        strokeColor={outlined.strokeColor}
      />
      <ClassHeading name="heading" centerX={0} top={116} />
      <PrimaryButton
        var="btn_confirm"
        label="确定"
        width={300}
        height={92}
        labelSize={size.title}
        centerX={0}
        bottom={110}
      />
    </box>
  </view>
);
