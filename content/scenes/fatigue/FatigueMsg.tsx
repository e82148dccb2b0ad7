import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

/** Shows why the server closed the connection. */
export default (
  <view {...screen}>
    <PopUp title="下线通知" width={600} height={350}>
      <label
        var="txt_reason"
        x={16}
        y={16}
        width={520}
        height={130}
        {...middle}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.bright}
      />
      <PrimaryButton var="btn_ok" label="我知道了" y={172} centerX={0} width={220} />
    </PopUp>
  </view>
);
