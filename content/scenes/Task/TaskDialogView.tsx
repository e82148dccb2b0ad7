import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';

const art = (name: string) => `uiRes/team/${name}.png`;
const figure = { width: 740, height: 860, bottom: 290 };
const name = { x: 44, y: -26, width: 300, height: 56 };

/** Somebody in the city talks with the leader. */
export default (
  <view width={750} height={1334}>
    <image name="UImask" var="black" {...frame('mask')} left={0} right={0} top={0} bottom={0} mouseEnabled />
    <image var="self_pic" {...figure} left={-80} />
    <image var="tar_pic" {...figure} right={-80} />
    <image skin={art('talk_shade')} left={0} right={0} bottom={0} height={520} />
    <box left={0} right={0} bottom={40} height={270} mouseThrough>
      <image skin={art('talk_panel')} sizeGrid="40,60,40,60,0" left={12} right={12} height={270} />
      <image skin={art('talk_name')} sizeGrid="0,60,0,40,0" {...name} />
      <label
        var="sayerName"
        {...name}
        x={68}
        width={250}
        valign="middle"
        fontSize={size.large}
        bold
        color={text.amber}
        {...outlined}
        overflow="shrink"
      />
      <label
        var="sayContentLabel"
        left={52}
        right={52}
        y={56}
        height={160}
        fontSize={size.large}
        leading={14}
        color={text.bright}
        wordWrap
      />
      <box var="hint" right={44} y={218} width={160} height={36} mouseThrough>
        <label
          text="点击继续"
          width={126}
          height={36}
          align="right"
          valign="middle"
          fontSize={size.small}
          color={text.normal}
        />
        <image var="hintArrow" skin={art('talk_next')} x={134} y={8} width={22} height={22} />
      </box>
    </box>
    <button
      var="leaveBtn"
      {...frame('btn_steel')}
      stateNum={1}
      label="跳 过"
      labelSize={size.normal}
      labelBold
      labelColors={`${text.bright},${text.bright},${text.bright}`}
      right={24}
      top={120}
      width={128}
      height={56}
    />
  </view>
);
