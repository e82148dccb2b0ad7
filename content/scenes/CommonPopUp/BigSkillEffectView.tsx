import { screen } from '#content/kit/place';

const hero = { y: 380, width: 450, height: 450, visible: false };
const name = { y: 690, width: 310, height: 110, visible: false };

/** A hero and the name of the skill pass over the fight: one's own from the left, an enemy's from the right. */
export default (
  <view {...screen} mouseThrough>
    <box name="main_box" {...screen} mouseThrough>
      <image var="img_hero" {...hero} />
      <box var="box_name" {...name}>
        <image var="img_name" />
      </box>
      <image var="img_enemy_hero" {...hero} anchorX={1} scaleX={-1} />
      <box var="box_enemy_name" {...name}>
        <image var="img_enemy_name" />
      </box>
    </box>
  </view>
);
