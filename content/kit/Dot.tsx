interface DotSettings {
  var?: string;
  name?: string;
  x?: number;
  centerX?: number;
  y?: number;
  sink?: number;
}

/** A red dot. Hidden until code shows it. */
export const Dot = ({ var: member, name, ...place }: DotSettings) => (
  <image var={member} name={member ?? name ?? 'dot'} skin="uiRes/common1/dot.png" {...place} visible={false} />
);
