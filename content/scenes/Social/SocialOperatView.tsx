/*
 * Lays out a pop-up menu above a full-size box that catches the taps beside it.
 */
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';

export default (
  <view {...screen}>
    <box var="social_operat" {...everywhere} mouseEnabled />
    <box var="vbox_bg" width={177}>
      <image {...frame('tip')} {...everywhere} mouseEnabled />
      <vbox var="vbox" x={12} y={7} width={153} />
    </box>
  </view>
);
