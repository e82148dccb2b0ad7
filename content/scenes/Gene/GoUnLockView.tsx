import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { middle, outlined, size, text } from '#content/kit/type';

/** Announces newly unlocked slots. */
export default (
  <view {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="content_box" {...pivoted} x={375} y={667} width={560} height={500} mouseEnabled>
        <image {...frame('panel')} width={560} height={500} />
        <Title text="解锁成功" width={380} y={-20} />
        <image skin="uiRes/gene/stage_4.png" x={190} y={90} width={180} height={180} />
        <box var="effect_box" x={180} y={80} width={200} height={200} />
        <label
          var="txt_pos"
          x={30}
          y={294}
          width={500}
          height={50}
          {...middle}
          overflow="shrink"
          fontSize={size.large}
          bold
          color={text.green}
          {...outlined}
        />
        <PrimaryButton var="btn_go" label="前往解锁" centerX={0} y={380} width={250} height={78} />
      </box>
      <image var="img_tips" skin="uiRes/gene/unlock_tips.png" x={235} y={300} />
    </box>
  </view>
);
