/*
 * Lays out the overlay drawn on top of a fight: a role list on each side, a ready image, a
 * countdown and a result box. Everything except the two side lists starts hidden and has to be
 * shown when its stage comes. The mask and the result box are separate nodes, so they must be
 * shown and hidden together.
 */
import { captions, PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { ResultBox } from '#content/kit/ResultPlate';
import { teamPanel } from '#content/kit/TeamPanel';
import { middle, size, text } from '#content/kit/type';

/**
 * Both sides share this and differ only in var and edge. top comes after the teamPanel spread, so
 * it wins over any top in there.
 */
const side = { runtime: 'Bus/groupPVP/ui/GroupPVPBattleRoleList', ...teamPanel, top: 8 } as const;
/**
 * These images have no skin until a digit is set. The four digits run from 36 to 204 in a plate of
 * 240, which centres them, and the colon fills the gap from 106 to 134.
 */
const digit = (name: string, x: number) => <image name={name} x={x} y={8} width={36} height={48} />;
/**
 * The confirm button ends at 338 + 80 = 418, so 42 remain below it.
 */
const plateHeight = 460;

/** The rating fight overlay: both sides, the timer and the result. */
export default (
  <view {...screen} mouseThrough>
    <scene var="ui_left" {...side} left={4} />
    <scene var="ui_right" {...side} right={4} />
    <box var="box_ready" width={120} height={150} centerX={0} centerY={-140} visible={false}>
      <image var="img_ready" {...pivoted} x={60} y={75} width={96} height={126} />
    </box>
    <box var="box_time" width={240} height={64} centerX={0} top={144} visible={false}>
      <image {...frame('plate')} width={240} height={64} />
      {digit('minute_tens', 36)}
      {digit('minutes', 70)}
      <label text=":" x={106} width={28} height={58} {...middle} fontSize={size.title} bold color={text.amber} />
      {digit('second_tens', 134)}
      {digit('seconds', 168)}
    </box>
    <Mask var="result_mask" visible={false} />
    <box var="result_box" width={750} height={760} centerX={0} centerY={0} mouseThrough visible={false}>
      <ResultBox name="result_frame" height={plateHeight}>
        <html var="lab_title" x={84} y={150} width={492} height={60} />
        <label
          var="lab_score"
          y={226}
          width={660}
          height={50}
          {...middle}
          fontSize={size.large}
          bold
          color={text.amber}
        />
        <PrimaryButton var="btn_confirm" y={338} width={270} height={80} centerX={0}>
          <label name="_txt" width={270} height={76} {...captions.primary} text="确定" />
        </PrimaryButton>
      </ResultBox>
    </box>
  </view>
);
