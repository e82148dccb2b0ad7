/*
 * Shows how a single bout ended, over a dimmed screen. The win, lose and draw plates lie on the
 * same spot and none starts hidden, so code has to leave just one visible.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { heavy, middle, size } from '#content/kit/type';
import { ResultPlate } from './parts';

/**
 * ResultPlate starts at y 180, so the plate ends at 550, below the button's top at 424.
 */
const height = 370;

/** The result of a bout that is followed by another. */
export default (
  <scene {...screen}>
    <Mask alpha={0.5} />
    <box width={750} height={640} centerX={0} centerY={0}>
      <ResultPlate name="img_win" outcome="win" height={height} />
      <ResultPlate name="img_lose" outcome="lose" height={height} />
      <ResultPlate name="img_draw" outcome="draw" height={height} />
      <label
        var="txt_res"
        x={85}
        y={322}
        width={580}
        height={60}
        {...middle}
        overflow="shrink"
        fontSize={size.large}
        {...heavy}
      />
      <PrimaryButton var="btn_ok" label="确定" y={424} width={270} centerX={0} />
    </box>
  </scene>
);
