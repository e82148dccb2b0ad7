import { everywhere, screen } from '#content/kit/place';

/** Container for the door that closes during a scene change. */
export default (
  <view {...screen}>
    <box var="popWin" {...everywhere} mouseEnabled />
  </view>
);
