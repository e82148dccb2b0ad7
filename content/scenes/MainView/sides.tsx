import { Dot } from '#content/kit/Dot';
import { pivoted } from '#content/kit/place';
import { art, MainButton } from './buttons';

/** Small enough for thirty buttons to frame the city and leave its middle free. */
const compact = { width: 78, icon: 64 };
const cell = <MainButton {...compact} />;
const ROW_HEIGHT = 86;
/** Announcements run above the row, from y 170 to 202. */
const ROW_TOP = 204;
const FOLD_TOP = 246;
const COLUMN_TOP = 296;

/** List settings for columns of buttons, starting at the screen's edge. */
const columns = (rows: number) => ({
  width: compact.width,
  height: rows * ROW_HEIGHT,
  vertical: false,
  repeatY: rows,
  spaceX: 12,
  spaceY: 4,
  itemRender: cell,
});
const row = { height: ROW_HEIGHT, vertical: true, repeatY: 1, spaceY: 10, itemRender: cell };

/** Collapses the buttons on its side. */
const fold = (side: 'left' | 'right') => (
  <box var={`${side}_btn`} {...{ [side]: 14 }} y={FOLD_TOP} width={52} height={48} mouseThrough>
    <image var={`${side}_open`} skin={art('btn_fold')} {...pivoted} x={26} y={24} rotation={90} mouseEnabled />
    <Dot var={`${side}_open_dot`} x={32} y={-4} />
  </box>
);

/** Events and shops along the top, personal features on the left and fight modes on the right. */
export const sides = (
  <>
    <box var="left_box" left={0} y={ROW_TOP} width={690} height={610} mouseThrough>
      <list var="left_btn_top_list" x={63} width={624} {...row} />
      <list var="left_btn_list" x={5} y={COLUMN_TOP - ROW_TOP} {...columns(6)} />
    </box>
    <box var="right_box" right={0} y={COLUMN_TOP} width={240} height={8 * ROW_HEIGHT} mouseThrough>
      <list var="right_btn_list" right={5} {...columns(8)} reverseX />
    </box>
    {fold('left')}
    {fold('right')}
  </>
);

/** Temporary buttons above the chat. */
export const passing = (
  <>
    <MainButton
      var="be_stonger"
      picture="icon_sys_bianqiang"
      label="我要变强"
      {...compact}
      left={2}
      bottom={256}
      visible={false}
    />
    <list var="flostBtnList" centerX={0} bottom={252} width={380} {...row} />
  </>
);
