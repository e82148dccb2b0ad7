interface DotSettings {
  var?: string;
  name?: string;
  x?: number;
  centerX?: number;
  y?: number;
  sink?: number;
}

/** Red dot: something new waits here. Code shows it. */
export const Dot = ({ var: member, name, ...place }: DotSettings) => (
  <image var={member} name={member ?? name ?? 'dot'} skin="uiRes/common1/dot.png" {...place} visible={false} />
);
