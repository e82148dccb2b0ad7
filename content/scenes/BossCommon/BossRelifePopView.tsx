import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

export default (
  <view {...screen} mouseThrough>
    {/* Left of the middle, clear of the two columns of buttons at the right. */}
    <box var="card" centerX={-42} bottom={610} width={470} height={128} mouseEnabled>
      <image {...frame('tip')} width={470} height={128} />
      <image skin="uiRes/headicon/ty_quality_red.png" x={14} y={14} width={100} height={100} />
      <image var="headIcon" x={23} y={23} width={82} height={82} />
      <label text="首领复活" x={128} y={18} fontSize={size.small} color={text.amber} />
      <label
        var="nameL"
        x={128}
        y={48}
        width={190}
        height={60}
        wordWrap
        fontSize={size.normal}
        bold
        color={text.bright}
      />
      <PrimaryButton var="btn_go" label="前往" x={322} y={44} width={132} height={64} />
      <button var="btn_close" skin="uiRes/common1/btn_close.png" x={424} y={-16} width={48} height={48} />
    </box>
  </view>
);
