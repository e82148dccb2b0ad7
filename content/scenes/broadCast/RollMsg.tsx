import { everywhere } from '#content/kit/place';

/** A dark strip over which announcements run. */
export default (
  <scene width={700} height={44} mouseThrough>
    <image skin="uiRes/common1/plate.png" sizeGrid="0,60,0,60,0" {...everywhere} />
    <html var="txt_cont" height={25} />
  </scene>
);
