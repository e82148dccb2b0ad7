import { PrimaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';

const attribute = (
  <box width={280} height={38}>
    <label name="name" width={138} align="right" fontSize={size.normal} color={text.normal} {...outlined} />
    <label name="add" x={140} fontSize={size.normal} bold color={text.green} {...outlined} />
  </box>
);

export default (
  <view width={750} height={1334}>
    <image {...frame('mask')} left={0} right={0} top={0} bottom={0} alpha={0.82} mouseEnabled />
    <box name="main_box" width={750} height={1334} mouseThrough>
      <box name="panel_active" width={750} height={1334} mouseThrough>
        <box var="maskBg" width={750} height={1334} />
        <box var="img_bg" x={-100} y={-200} width={950} height={1734} mouseEnabled />
        <image
          var="img_rays"
          skin="uiRes/popup/rays.png"
          anchorX={0.5}
          anchorY={0.5}
          width={960}
          height={960}
          x={375}
          y={560}
        />
        <image var="img_title" centerX={0} y={150} />
        <box
          var="hero_show_box"
          x={75}
          y={300}
          width={600}
          height={560}
          scripts={[
            {
              runtime: 'Bus/Common/UID3ModelShowComp',
              props: { renderTarget: '@img_model', enableCtrlModel: true, cameraPos: [0, 1.1, 6], cameraField: 30 },
            },
          ]}
        >
          <image name="img_model" width={600} height={560} />
        </box>
        <image {...frame('plate')} y={868} width={560} height={66} centerX={0} />
        <label
          var="txt_name"
          y={868}
          width={560}
          height={66}
          centerX={0}
          align="center"
          valign="middle"
          fontSize={size.title}
          bold
          stroke={3}
          strokeColor="#0a1018"
        />
        <list
          var="list_attr"
          centerX={0}
          y={954}
          width={580}
          height={120}
          spaceX={20}
          spaceY={2}
          itemRender={attribute}
        />
        <PrimaryButton var="btn_ok" label="太棒了" width={230} centerX={0} y={1096} />
      </box>
    </box>
  </view>
);
