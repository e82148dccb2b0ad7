/** Red dot: something new waits here. Code shows it. */
export const Dot = ({ var: member, ...place }: { var?: string; x: number; y?: number }) => (
  <image var={member} name={member ?? 'dot'} skin="uiRes/common1/dot.png" {...place} visible={false} />
);
