import { frame } from '../../kit/frames';
import { PopUp } from '../../kit/PopUp';
import { screen } from '../../kit/place';
import { middle, outlined, size, text } from '../../kit/type';

const way = (
  <box width={112} height={140}>
    <image {...frame('tip')} width={112} height={136} />
    <image name="icon" width={84} height={84} x={14} y={10} />
    <label
      name="name"
      y={98}
      width={112}
      height={30}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      color={text.bright}
      {...outlined}
    />
  </box>
);

export default (
  <view {...screen}>
    <PopUp title="获取途径" width={690} height={310}>
      <list
        var="list"
        y={30}
        centerX={0}
        height={140}
        width={600}
        spaceX={10}
        repeatY={1}
        hScrollBarSkin=""
        itemRender={way}
      />
    </PopUp>
  </view>
);
