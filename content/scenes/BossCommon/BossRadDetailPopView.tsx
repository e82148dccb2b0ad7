/*
 * Shows a boss's portrait, name, radiation line, description and possible drops above a confirm
 * button. It puts together its own mask and window, with the mask first so that it lies
 * underneath. `main_box` fills the screen above the mask, and its `mouseThrough` is what lets a
 * click beside the window reach `black`.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { heavy, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Drop cell. Five cells of 88 with gaps of 34 take 576 of the list's 581, and two rows with a gap
 * of 10 take exactly its 186, so a change of size here means changing the list too. `num` is
 * pinned to the lower right corner, so longer counts grow to the left.
 */
const drop = (
  <box width={88} height={88}>
    <image name="frame" width={88} height={88} />
    <image name="icon" width={70} height={70} x={9} y={9} />
    <label name="num" right={8} bottom={6} fontSize={size.small} color={text.bright} {...heavy} />
  </box>
);

/** Details of a radiation jungle boss. */
export default (
  <view {...screen}>
    <Mask var="black" beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="首领情报" height={734}>
        <image skin="uiRes/headicon/ty_quality_red.png" x={8} y={14} width={130} height={130} />
        <image var="b_skin" x={19} y={25} width={108} height={108} />
        <label var="b_name" x={160} y={30} fontSize={size.title} bold color={text.bright} />
        <label var="add_rad" x={160} y={88} fontSize={size.normal} color={text.green} />
        <image {...frame('inset')} y={164} width={612} height={120} alpha={0.6} />
        <label
          var="desc"
          x={20}
          y={180}
          width={572}
          height={92}
          wordWrap
          leading={8}
          fontSize={size.normal}
          color={text.normal}
        />
        <Heading text="可能掉落" y={300} width={612} />
        <list
          var="itemDrop"
          y={356}
          width={581}
          height={186}
          spaceX={34}
          spaceY={10}
          vScrollBarSkin=""
          itemRender={drop}
        />
        <PrimaryButton var="close_sure" label="确 定" y={560} width={260} height={80} centerX={0} />
      </Window>
    </box>
  </view>
);
