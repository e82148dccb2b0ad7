/*
 * Places a health panel at the top left, a coin list at the top right, a clock in the centre and
 * an exit button at the bottom left. The root and the panel are mouseThrough, so touches on their
 * empty areas reach whatever lies beneath the overlay. Inside the panel order matters: the
 * portrait covers the quality frame, and the grade is drawn last so that it stays readable on the
 * portrait. The 90 wide portrait is centred in the 108 wide frame, 14 + 9 = 23.
 */
import { Bar } from '#content/kit/Bar';
import { DangerButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Cell of list_coin. Two cells of 170 fill the list's 340 with no gap, so a wider cell needs a
 * wider list. The icon is taller than the plate, 44 against 36, and the plate's y of 4 centres it
 * behind the icon.
 */
const coin = (
  <box width={170} height={44}>
    <image {...frame('amount')} y={4} width={164} height={36} />
    <image name="icon" x={2} width={44} height={44} />
    <label name="num" x={48} y={4} width={106} height={36} {...middle} fontSize={size.small} bold color={text.bright} />
  </box>
);

/** The fight overlay: the single hero's health and the remaining time. */
export default (
  <scene {...screen} mouseThrough>
    <box x={10} y={14} width={380} height={142} mouseThrough>
      <image {...frame('tip')} width={380} height={142} alpha={0.85} />
      <image skin="uiRes/headicon/ty_quality_white.png" x={14} y={16} width={108} height={108} />
      <image var="img_head" x={23} y={25} width={90} height={90} />
      <label
        var="txt_grade"
        x={14}
        y={92}
        width={100}
        height={28}
        align="right"
        valign="middle"
        fontSize={size.small}
        bold
        color={text.bright}
        {...outlined}
      />
      <image var="img_rank" x={134} y={12} width={42} height={42} />
      <label
        var="txt_name"
        x={182}
        y={14}
        width={186}
        height={38}
        valign="middle"
        overflow="shrink"
        fontSize={size.normal}
        color={text.bright}
        {...heavy}
      />
      <image skin="uiRes/common1/mark.png" x={136} y={64} />
      <label text="战力" x={162} y={58} height={34} valign="middle" fontSize={size.small} color={text.normal} />
      <label
        var="txt_power"
        x={212}
        y={58}
        height={34}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
        {...outlined}
      />
      <Bar name="img_blood" color="green" x={134} y={100} width={232} />
    </box>
    <list var="list_coin" right={6} top={20} width={340} height={44} repeatX={2} repeatY={1} itemRender={coin} />
    <box var="box_time" width={200} height={64} centerX={0} top={176}>
      <image {...frame('plate')} width={200} height={64} />
      <label var="txt_time" width={200} height={64} {...middle} fontSize={36} {...heavy} color={text.amber} />
    </box>
    <DangerButton var="skipFightBtn" label="退出" left={20} bottom={50} width={150} height={64} />
  </scene>
);
