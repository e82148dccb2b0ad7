import { Dot } from '#content/kit/Dot';
import { pivoted } from '#content/kit/place';
import { art, MainButton } from './buttons';

/** Buttons in columns, the first ones at the screen's edge. */
const columns = {
  width: 92,
  height: 420,
  vertical: false,
  repeatY: 4,
  spaceX: 4,
  spaceY: 4,
  itemRender: <MainButton />,
};
/** A second row goes on beside the first button of the column at the screen's edge. */
const row = { height: 102, vertical: true, repeatY: 1, spaceX: 4, spaceY: 28, itemRender: <MainButton /> };

/** Folds the buttons of its side away. */
const fold = (side: 'left' | 'right', y: number) => (
  <box var={`${side}_btn`} {...{ [side]: 4 }} y={y} width={52} height={48} mouseThrough>
    <image var={`${side}_open`} skin={art('btn_fold')} {...pivoted} x={26} y={24} rotation={90} mouseEnabled />
    <Dot var={`${side}_open_dot`} x={32} y={-4} />
  </box>
);

/** The features' buttons at the left and right of the screen. */
export const sides = (
  <>
    <box var="left_box" left={0} y={172} width={560} height={560} mouseThrough>
      <list var="left_btn_top_list" x={100} y={2} width={460} {...row} />
      <list var="left_btn_list" x={4} y={132} {...columns} />
    </box>
    <box var="right_box" right={0} y={304} width={380} height={420} mouseThrough>
      <list var="right_btn_list" right={4} {...columns} reverseX />
    </box>
    {fold('left', 190)}
    {fold('right', 250)}
  </>
);

/** Buttons that come and go, over the chat. */
export const passing = (
  <>
    <MainButton var="be_stonger" picture="icon_sys_bianqiang" label="我要变强" left={8} bottom={262} visible={false} />
    <list var="flostBtnList" centerX={0} bottom={262} width={380} {...row} />
  </>
);
