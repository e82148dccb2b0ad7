const star = (x: number) => <image skin="uiRes/gene/star_on.png" x={x} width={26} height={26} />;

/** The rank of a gene or a part of the armour. Code shows as many as it needs: the first one stands in the middle. */
export const Stars = (settings: { x: number; y: number; visible?: boolean }) => (
  <box name="stars" width={81} height={26} {...settings}>
    {star(27.5)}
    {star(0)}
    {star(55)}
  </box>
);
