/*
 * Shows a small card saying that a boss has come back, with buttons to go there or to close it.
 * There is no mask, and the view is `mouseThrough`, so the game stays usable around the card; the
 * card itself takes the clicks on it.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * The space is tight: the name ends at 318, just before `btn_go` at 322. `btn_close` rises 16
 * above the card and ends at 32, four pixels above `btn_go`.
 */
export default (
  <view {...screen} mouseThrough>
    {/* Left of the middle, clear of the two columns of buttons at the right. */}
    <box var="card" centerX={-42} centerY={15} width={470} height={112} mouseEnabled>
      <image {...frame('tip')} width={470} height={112} />
      <image skin="uiRes/headicon/ty_quality_red.png" x={12} y={12} width={88} height={88} />
      <image var="headIcon" x={20} y={20} width={72} height={72} />
      <label text="首领复活" x={114} y={12} fontSize={size.small} color={text.amber} />
      <label
        var="nameL"
        x={114}
        y={40}
        width={204}
        height={60}
        wordWrap
        fontSize={size.normal}
        bold
        color={text.bright}
      />
      <PrimaryButton var="btn_go" label="前往" x={322} y={36} width={132} height={60} />
      <button var="btn_close" skin="uiRes/common1/btn_close.png" x={424} y={-16} width={48} height={48} />
    </box>
  </view>
);
