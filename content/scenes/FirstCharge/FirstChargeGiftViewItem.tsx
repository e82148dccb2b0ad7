import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/** A day tab of the gift. */
export default (
  <view width={196} height={62}>
    <image {...frame('tab')} width={196} height={62} />
    <image var="img_select" {...frame('tab_on')} width={196} height={62} visible={false} />
    <label
      var="txt_day"
      width={196}
      height={58}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
  </view>
);
