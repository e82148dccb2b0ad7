import { GainBand } from './GainBand';
import { screen } from './place';
import { middle, outlined, size, text } from './type';

/** The popup that shows the result of a recipe. */
export const MadeItem = () => (
  <view {...screen}>
    <box name="main_box" {...screen} mouseThrough>
      <GainBand name="popView" var="popView">
        <box var="item" x={300} y={170} width={150} height={200} mouseEnabled>
          <image name="frame" width={150} height={150} />
          <image name="skin" x={13} y={13} width={124} height={124} />
          <label name="num" right={14} y={114} fontSize={size.normal} bold color={text.bright} {...outlined} />
          <label
            name="name"
            x={-75}
            y={160}
            width={300}
            height={40}
            {...middle}
            fontSize={size.large}
            bold
            {...outlined}
          />
        </box>
      </GainBand>
    </box>
  </view>
);
