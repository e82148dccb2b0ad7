const star = (x: number) => <image skin="uiRes/gene/star_on.png" x={x} width={26} height={26} />;

/** The stars of a gene or armour part. Code shows as many as it needs. The first one is in the middle. */
export const Stars = (settings: { x: number; y: number; visible?: boolean }) => (
  <box name="stars" width={81} height={26} {...settings}>
    {star(27.5)}
    {star(0)}
    {star(55)}
  </box>
);
