import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';

const [width, height] = [700, 730];

export default (
  <view width={750} height={1334}>
    <image
      name="UImask"
      var="btn_UImask"
      {...frame('mask')}
      left={0}
      right={0}
      top={0}
      bottom={0}
      alpha={0.72}
      mouseEnabled
    />
    <box var="wrap_box" width={width} height={height} centerX={0} centerY={0} mouseEnabled>
      <image {...frame('panel')} width={width} height={height} />
      <image {...frame('panel_title')} width={420} centerX={0} y={-20} />
      <label
        text="角色属性"
        fontSize={size.title}
        color={text.bright}
        bold
        stroke={3}
        strokeColor="#1a2432"
        width={420}
        height={70}
        align="center"
        valign="middle"
        centerX={0}
        y={-19}
      />
      <button name="btn_close" skin="uiRes/common1/btn_close.png" x={width - 62} y={-16} />

      <image {...frame('plate')} x={28} y={62} width={644} height={66} />
      <label var="r_name" x={72} y={62} height={66} valign="middle" fontSize={size.large} bold {...outlined} />
      <hbox x={370} y={62} width={260} height={66} space={10} align="middle">
        <label text="战力" fontSize={size.normal} color={text.normal} {...outlined} />
        <label var="r_power" fontSize={size.title} bold color={text.amber} {...outlined} />
      </hbox>
      <panel var="detail_panel" x={28} y={144} width={644} height={height - 172} vScrollBarSkin="" />
      <box var="tips" visible={false}>
        <image width={0} height={0} />
        <label x={10} y={8} fontSize={size.small} leading={6} color="#0a1a22" />
      </box>
    </box>
  </view>
);
