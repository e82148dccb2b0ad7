import type { Children } from '../jsx/jsx-runtime';
import { Stars } from './Stars';

interface GeneCellSettings {
  name?: string;
  /** Variable name, where a screen's code fills the cell itself. */
  var?: string;
  x?: number;
  y?: number;
  centerX?: number;
  size?: number;
  children?: Children;
}

/** A gene: its record fills `frame` and `skin` with pictures, and `stars`, which code shows. */
export const GeneCell = ({ size = 110, children, ...names }: GeneCellSettings) => {
  const inner = Math.round(size * 0.72);
  return (
    <box width={size} height={size} {...names}>
      <image name="frame" skin="uiRes/gene/lab_genes_04.png" width={size} height={size} />
      <image name="skin" width={inner} height={inner} centerX={0} centerY={0} />
      <Stars x={(size - 81) / 2} y={size - 30} visible={false} />
      {children}
    </box>
  );
};
