import { ColoredButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

const action = (
  <box width={150} height={50}>
    <ColoredButton
      name="btn"
      skin="uiRes/common2/ty_btn _yellow_plane1.png"
      width={150}
      height={50}
      labelSize={size.small}
    />
  </box>
);

export default (
  <view width={174} height={250}>
    <image {...frame('tip')} {...everywhere} mouseEnabled />
    <label
      var="txt_player"
      x={8}
      y={12}
      width={158}
      height={28}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      bold
      color={text.amber}
    />
    <list var="list_opt" x={12} y={50} width={150} repeatX={1} spaceY={8} itemRender={action} />
  </view>
);
