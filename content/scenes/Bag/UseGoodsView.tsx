/*
 * Lays out the choice of an amount: the item on top, a slider between a minus and a plus button in
 * the middle, and cancel and confirm below. The slider moves in steps of 1 and runs from 116 to
 * 496, which leaves 20 to the button on each side. All three are centred on the same height, as 34
 * + 32 and 54 + 12 are both 66. The price row starts hidden, and `g_selnum` sits above the slider
 * with no x of its own.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Shared by both buttons, which add only their x. At 43 and 349 they leave 43 free at each edge of
 * the 612 width, since 349 + 220 = 569. The y of 328 is 22 below the end of the inset.
 */
const button = { width: 220, height: 76, y: 328 };

/** Asks how many items of a stack to use or sell. */
export default (
  <view {...screen}>
    <PopUp title="选择数量" height={516} maskVar="black">
      <image {...frame('inset')} width={612} height={306} alpha={0.6} />
      <image var="g_frame" x={36} y={28} width={110} height={110} />
      <image var="g_skin" x={46} y={38} width={90} height={90} />
      <label
        var="g_name"
        x={170}
        y={40}
        width={410}
        height={40}
        valign="middle"
        fontSize={size.large}
        bold
        {...outlined}
      />
      <hbox x={170} y={92} height={32} space={4} align="middle">
        <label text="拥有数量：" fontSize={size.normal} color={text.normal} />
        <label var="g_num" fontSize={size.normal} bold color={text.amber} />
      </hbox>
      <hbox var="box_price" x={170} y={128} height={32} space={4} align="middle" visible={false}>
        <label text="购买价格：" fontSize={size.normal} color={text.normal} />
        <image var="img_coin" width={30} height={30} />
        <label var="txt_price" fontSize={size.normal} bold color={text.amber} />
      </hbox>
      <box y={168} width={612} height={112} mouseThrough>
        <SecondaryButton var="num_cut" label="−" x={24} y={34} width={72} height={64} />
        <hslider
          var="num_sel"
          skin="uiRes/common1/bar_back.png"
          fillSkin="uiRes/common1/bar_amber.png"
          knobSkin="uiRes/common1/knob.png"
          sizeGrid="4,16,4,16,0"
          x={116}
          y={54}
          width={380}
          height={24}
          step={1}
        />
        <SecondaryButton var="num_add" label="+" x={516} y={34} width={72} height={64} />
        <label
          var="g_selnum"
          y={0}
          width={100}
          height={36}
          valign="middle"
          fontSize={size.large}
          bold
          color={text.amber}
          {...outlined}
        />
      </box>
      <SecondaryButton var="btn_cancel" label="取 消" {...button} x={43} />
      <PrimaryButton var="btn_sure" label="使 用" {...button} x={349} />
    </PopUp>
  </view>
);
