import type { Children } from '#content/jsx/jsx-runtime';
import { Dot } from './Dot';
import { Stars } from './Stars';

interface GeneCellSettings {
  name?: string;
  /** Variable name, if the screen's code fills the cell itself. */
  var?: string;
  x?: number;
  y?: number;
  centerX?: number;
  /** The height is derived from it. */
  width?: number;
  children?: Children;
}

/** Aspect ratio of the hexagonal frames. */
const shape = 110 / 92;

/** A gene cell. Its data fills `frame` and `skin`, and code shows `stars`. `light` marks the selection. */
export const GeneCell = ({ width = 92, children, ...names }: GeneCellSettings) => {
  const height = Math.round(width * shape);
  const inner = Math.round(width * 0.76);
  const glow = Math.round(height * 1.04);
  return (
    <box width={width} height={height} {...names}>
      <image name="frame" skin="uiRes/gene/lab_genes_04.png" width={width} height={height} />
      <image name="skin" width={inner} height={inner} centerX={0} centerY={0} />
      <Stars x={(width - 81) / 2} y={height - 32} visible={false} />
      <image
        name="light"
        skin="uiRes/gene/lab_genes_02.png"
        width={width + 6}
        height={glow}
        centerX={0}
        centerY={0}
        visible={false}
      />
      {children}
      <Dot x={width - 26} y={0} />
    </box>
  );
};
