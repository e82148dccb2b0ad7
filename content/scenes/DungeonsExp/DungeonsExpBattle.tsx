import { DangerButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { everywhere, pivoted, screen } from '../../kit/place';
import { heavy, middle, size, text } from '../../kit/type';
import { Clock, ReadyCount, SideButton } from '../Dungeons/hud';

const width = 730;
const fact = { y: 148, height: 44, valign: 'middle', fontSize: size.normal, color: text.bright, ...heavy } as const;

/** Lies over a run: its rating so far, what it has brought, and how long it still takes. */
export default (
  <view {...screen} mouseThrough>
    <box var="_record" top={96} width={width} height={200} centerX={0} mouseThrough>
      <image {...frame('tip')} {...everywhere} alpha={0.82} />
      <box name="box_val" x={12} y={12} width={200} height={118}>
        <image var="_val" width={200} height={118} />
      </box>
      <box var="_bgEff" x={12} y={12} width={200} height={118} />
      <html var="_des" x={224} y={26} width={490} height={36} />
      <label text="当前评级经验" x={224} y={78} height={40} valign="middle" fontSize={size.small} color={text.dim} />
      <label
        var="_expNum"
        {...pivoted}
        x={430}
        y={98}
        width={150}
        height={44}
        valign="middle"
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <box var="expEndPoint" x={400} y={98} width={0} height={0} />
      <image {...frame('line')} y={140} width={width} />
    </box>
    <box var="_tip2" top={96} width={width} height={200} centerX={0} mouseThrough>
      <label var="_cycle" x={26} width={140} {...fact} color={text.amber} />
      <label var="_kill" x={180} width={230} {...fact} />
      <label var="_allExp" x={420} width={300} {...fact} />
    </box>
    <box var="_tip" {...everywhere} mouseThrough>
      <ReadyCount />
      <Clock top={306} />
    </box>
    <label
      var="inspire"
      top={378}
      width={500}
      height={40}
      centerX={0}
      {...middle}
      fontSize={size.normal}
      color={text.green}
      {...heavy}
    />
    <SideButton name="btn_inspire" icon="hearten" label="鼓 舞" top={420} />
    <SideButton name="btn_chat" icon="chat" label="聊 天" top={544} />
    <DangerButton var="btn_exit" label="退 出" left={20} bottom={150} width={150} height={60} />
  </view>
);
