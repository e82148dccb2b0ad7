import { PrimaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { everywhere } from '../../kit/place';
import { size, text } from '../../kit/type';
import { choiceRow } from './parts';

/** A condition that sets off the hero's effects. */
export default (
  <view {...choiceRow}>
    <image {...frame('row')} {...everywhere} />
    <label
      var="txt_name"
      x={28}
      y={20}
      width={360}
      height={40}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.amber}
    />
    <label
      var="txt_desc"
      x={28}
      y={66}
      width={370}
      height={44}
      valign="middle"
      fontSize={size.normal}
      color={text.bright}
    />
    <PrimaryButton var="btn_do" label="选  择" x={414} y={32} width={166} height={68} />
  </view>
);
