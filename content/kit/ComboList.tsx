import type { SceneNode } from '#content/jsx/jsx-runtime';
import { frame } from './frames';
import { Photo } from './Photo';
import { growing } from './stretch';

interface ComboListSettings {
  /** Variable name. */
  name: string;
  /** The row template, 660 points wide. */
  row: SceneNode;
  /** Space above the list. `bottom` is the space below. */
  top: number;
  bottom?: number;
  spaceY?: number;
  /** The most that a row grows where the list is short. */
  cellGrowth?: number;
  /** A picture for the space that a short list leaves free. */
  rest?: string;
}

/** A list for a tab page that expands details below the selected row. */
export const ComboList = ({ name, row, top, bottom = 0, spaceY, cellGrowth = 1.4, rest }: ComboListSettings) => (
  <>
    <image {...frame('inset')} top={top} bottom={bottom} width={680} />
    {rest && <Photo name={`${name}_rest`} skin={rest} x={10} width={660} height={1} crop={0.215} />}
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
      cellGrowth={cellGrowth}
      itemRender={growing(row)}
    />
  </>
);
