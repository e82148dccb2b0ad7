/** Holds the door that closes over a change of scene. */
export default (
  <view width={750} height={1334}>
    <box var="popWin" left={0} right={0} top={0} bottom={0} mouseEnabled />
  </view>
);
