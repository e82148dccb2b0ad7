/*
 * Stacks picture, texts and use button at fixed heights. UseButton ends at 360 + 90 + 30 = 480, so
 * the reset note at 496 just clears it.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { UseButton } from './parts';

/**
 * desc1 and desc2 are centred by hand, with x at (612 - 500) / 2 = 56 and (612 - 578) / 2 = 17, so
 * a new width needs new values there.
 */
const width = 612;
const line = { width, align: 'center', fontSize: size.small, color: text.dim } as const;

/** Offers several hours of idle income at once. */
export default (
  <view {...screen}>
    <PopUp title="速战训练" height={640} closeVar="box_close">
      <image {...frame('inset')} width={width} height={330} alpha={0.6} />
      <image skin="uiRes/battlequick/img_pod.png" y={14} centerX={0} />
      <image var="gunImg" skin="uiRes/battlequick/img_pod.png" x={16} y={14} width={60} height={60} visible={false} />
      <label var="hurtValue" x={16} y={80} fontSize={size.small} color={text.green} visible={false} />
      <label var="validTime" y={198} height={32} {...line} {...middle} />
      <html var="desc1" x={56} y={238} width={500} height={34} />
      <html var="desc2" x={17} y={280} width={578} height={34} />
      <UseButton y={360} />
      <label text="每日5点重置次数" y={496} {...line} />
    </PopUp>
  </view>
);
