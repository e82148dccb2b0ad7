import type { SceneNode } from '#content/jsx/jsx-runtime';
import { frame } from './frames';

interface ComboListSettings {
  /** Variable name. */
  name: string;
  /** 660 points wide. */
  row: SceneNode;
  /** Room above and below it on the page. */
  top: number;
  bottom?: number;
  spaceY?: number;
}

/** A list on a tabbed window's page that opens details below the chosen row. */
export const ComboList = ({ name, row, top, bottom = 0, spaceY }: ComboListSettings) => (
  <>
    <image {...frame('inset')} top={top} bottom={bottom} width={680} />
    <list
      var={name}
      runtime="Bus/Common/ComboListRunTime"
      spaceY={spaceY}
      x={10}
      top={top + 10}
      bottom={bottom + 10}
      width={660}
      repeatX={1}
      vScrollBarSkin=""
      itemRender={row}
    />
  </>
);
