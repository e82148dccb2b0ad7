import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size } from '#content/kit/type';

/** Refunds all of a hero's talent points. */
export default (
  <view {...screen}>
    <PopUp title="重置天赋" height={500}>
      <image {...frame('inset')} width={612} height={290} alpha={0.6} />
      <html var="desc" x={86} y={28} width={440} height={80} />
      <image var="img_frame" skin="uiRes/headicon/ty_quality_white.png" x={251} y={124} width={110} height={110} />
      <image var="img_icon" x={261} y={134} width={90} height={90} mouseEnabled />
      <label
        var="txt_num"
        x={206}
        y={240}
        width={200}
        height={36}
        {...middle}
        fontSize={size.normal}
        bold
        {...outlined}
      />
      <SecondaryButton var="btn_cancel" label="取 消" x={46} y={318} width={240} height={78} />
      <PrimaryButton var="btn_confirm" label="重 置" x={326} y={318} width={240} height={78} />
    </PopUp>
  </view>
);
