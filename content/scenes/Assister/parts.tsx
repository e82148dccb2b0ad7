/** A hero's head in its frame, 100 points square. */
export const head = (
  <>
    <image skin="uiRes/headicon/ty_quality_white.png" width={100} height={100} />
    <image name="head" x={6} y={6} width={88} height={88} />
  </>
);
