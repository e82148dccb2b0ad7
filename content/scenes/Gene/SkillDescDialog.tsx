import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/** A skill with its level, and whether it is active. */
export default (
  <view {...screen}>
    <PopUp title="技能说明" width={560} height={390} closeVar="btn_close">
      <image {...frame('inset')} x={8} y={10} width={116} height={116} />
      <image var="icon" x={18} y={20} width={96} height={96} />
      <label var="lab_name" x={146} y={22} fontSize={size.large} bold color={text.bright} />
      <label var="lab_lv" x={146} y={72} fontSize={size.normal} color={text.amber} />
      <label var="status" text="未激活" x={400} y={28} fontSize={size.normal} bold color={text.red} />
      <image {...frame('inset')} y={142} width={512} height={152} alpha={0.6} />
      <html var="desc" x={31} y={158} width={450} height={120} />
    </PopUp>
  </view>
);
