import { middle, size, text } from '#content/kit/type';

const cell = { height: 35, ...middle, fontSize: size.normal };

/** What a soul machine adds now, and at its next level. */
export default (
  <view width={640} height={35}>
    <label var="txt_head" width={200} {...cell} color={text.normal} />
    <label var="txt_current" x={200} width={190} {...cell} color={text.bright} />
    <label var="txt_next" x={450} width={190} {...cell} bold color={text.green} />
  </view>
);
