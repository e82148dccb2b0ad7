import { frame } from '#content/kit/frames';
import { size } from '#content/kit/type';

/** Its size is set for each text: the text's width + 16 and height + 6. */
export default (
  <box width={200} height={40} anchorX={0.5}>
    <image {...frame('tip')} left={-14} right={-14} top={-8} bottom={-8} />
    <label name="tips" fontSize={size.small} centerX={0} centerY={0} />
  </box>
);
