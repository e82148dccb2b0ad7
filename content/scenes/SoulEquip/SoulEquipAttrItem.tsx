import { middle, size, text } from '#content/kit/type';

const cell = { height: 35, ...middle, fontSize: size.normal };

/** A soul machine attribute at the current and the next level. */
export default (
  <view width={640} height={35}>
    <label var="txt_head" width={200} {...cell} color={text.normal} />
    <label var="txt_current" x={200} width={190} {...cell} color={text.bright} />
    <label var="txt_next" x={450} width={190} {...cell} bold color={text.green} />
  </view>
);
