import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

const slot = (name: string) => (
  <box var={name} alpha={0} {...screen} centerX={0}>
    <hbox centerX={0} centerY={-250} height={64} space={10} align="middle">
      <image name="img_icon" width={60} height={60} />
      <label name="txt_count" fontSize={size.title} bold color={text.amber} stroke={4} strokeColor="#2c1403" />
    </hbox>
  </box>
);

/** Currency gains that rise one after another, above the item reward popup. */
export default (
  <scene {...screen} mouseThrough>
    {[1, 2, 3, 4, 5].map((order) => slot(`img_head${order}`))}
  </scene>
);
