import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/** A position with its hero and skill. */
export default (
  <view width={596} height={170} mouseThrough>
    <box var="box_head" x={4} y={8} width={112} height={140} mouseEnabled>
      <image skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" x={4} width={104} height={104} />
      <image var="img_add" skin="uiRes/common2/ty_icon_add.png" x={34} y={30} width={44} height={44} alpha={0.6} />
      <image var="img_skillIcon" x={10} y={6} width={92} height={92} />
      <image var="img_selectFrame" skin="uiRes/headicon/light.png" x={1} y={-3} width={110} height={110} />
      <label
        var="txt_roleName"
        y={108}
        width={112}
        height={28}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        color={text.bright}
        {...outlined}
      />
    </box>
    <label var="txt_name" x={132} y={8} height={34} valign="middle" fontSize={size.normal} bold color={text.amber} />
    <vbox var="box_skill" x={132} y={46} width={460} space={6} />
    <image var="img_line" {...frame('line')} width={596} alpha={0.5} />
  </view>
);
