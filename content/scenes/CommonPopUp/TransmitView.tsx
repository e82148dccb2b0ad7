import { everywhere, screen } from '#content/kit/place';

/** Holds the door that closes over a change of scene. */
export default (
  <view {...screen}>
    <box var="popWin" {...everywhere} mouseEnabled />
  </view>
);
