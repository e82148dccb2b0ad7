import { screen } from '#content/kit/place';

// A band along the bottom, below the fighters.
const hero = { bottom: 110, width: 375, height: 210, visible: false };
const name = { bottom: 120, width: 255, height: 90, visible: false };

/** The big skill cut-in. The player's heroes enter from the left, enemies from the right. */
export default (
  <view {...screen} mouseThrough>
    <box name="main_box" {...screen} mouseThrough>
      <image var="img_hero" {...hero} />
      <box var="box_name" {...name}>
        <image var="img_name" width={name.width} height={name.height} />
      </box>
      <image var="img_enemy_hero" {...hero} anchorX={1} scaleX={-1} />
      <box var="box_enemy_name" {...name}>
        <image var="img_enemy_name" width={name.width} height={name.height} />
      </box>
    </box>
  </view>
);
