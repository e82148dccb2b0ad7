import { frame } from '../../kit/frames';
import { size, text } from '../../kit/type';

const action = (
  <box width={150} height={50}>
    <button
      name="btn"
      skin="uiRes/common2/ty_btn _yellow_plane1.png"
      sizeGrid="0,34,0,34,0"
      stateNum={1}
      width={150}
      height={50}
      labelSize={size.small}
      labelBold
      labelColors={`${text.bright},${text.bright},${text.bright}`}
      labelStroke={3}
      labelStrokeColor="#2a1a0a"
    />
  </box>
);

export default (
  <view width={174} height={250}>
    <image {...frame('tip')} left={0} right={0} top={0} bottom={0} mouseEnabled />
    <list var="list_opt" x={12} y={14} width={150} repeatX={1} spaceY={8} itemRender={action} />
  </view>
);
