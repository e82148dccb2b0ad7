const star = <image skin="uiRes/gene/star.png" width={26} height={26} />;

/** The rank of a gene or a part of the armour. Code lays out as many as it needs. */
export const Stars = (settings: { x: number; y: number; visible?: boolean }) => (
  <box name="stars" width={78} height={26} {...settings}>
    {star}
    {star}
    {star}
  </box>
);
