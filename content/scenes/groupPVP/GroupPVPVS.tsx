/*
 * Sets the two leaders against each other on a split background, with the versus sign in the
 * middle. The sign and the two empty boxes, vs_lightning and vs_explore, share the point (375,
 * 667), so effects placed in those boxes start from the sign.
 */
import { frame } from '#content/kit/frames';
import { pivoted, screen } from '#content/kit/place';
import { heavy, middle, size } from '#content/kit/type';

/**
 * The number ends up in the var names, such as box_1 and lab_fighterName1, and code depends on
 * them. Since x shifts the contents and not the 750-wide box, code can slide a whole side by
 * moving its box.
 */
const side = (number: number, x: number, y: number) => (
  <box var={`box_${number}`} y={y} width={750} height={480}>
    <image var={`img_searchIcon${number}`} skin="uiRes/arena/img_arena_outline.png" x={x} width={370} height={430} />
    <image {...frame('plate')} x={x + 10} y={400} width={350} height={56} />
    <label
      var={`lab_fighterName${number}`}
      x={x + 35}
      y={400}
      width={300}
      height={56}
      {...middle}
      overflow="shrink"
      fontSize={size.large}
      {...heavy}
    />
  </box>
);

/**
 * Each half is 375 wide. It runs from -150 to 1484, so it is centred on 667 and overhangs taller
 * screens.
 */
const ground = { y: -150, width: 375, height: 1634, mouseEnabled: true };

/** The two leaders, before the first bout. */
export default (
  <scene {...screen}>
    <box name="main_box" {...screen} centerX={0} centerY={0}>
      <image var="ui_mask1" skin="uiRes/arena/vs_own.png" {...ground} />
      <image var="ui_mask2" skin="uiRes/arena/vs_rival.png" x={375} {...ground} />
      {side(1, 0, 116)}
      {side(2, 358, 700)}
      <image var="img_vs" skin="uiRes/arena/img_vs.png" {...pivoted} x={375} y={667} />
      <box var="vs_lightning" x={375} y={667} width={0} height={0} />
      <box var="vs_explore" x={375} y={667} width={0} height={0} />
    </box>
  </scene>
);
