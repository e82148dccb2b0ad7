/*
 * Lays out the rating page in three bands: a podium for the top three, a scrolling list of
 * players, and a bar with the remaining attempts and a reward button. The list and its background
 * are tied to both top and bottom, so they take whatever height is left, while the bar of 92 stays
 * at the bottom with 12 free above it. Portrait, rank and name in each row come from Rival, which
 * the total ranking uses too.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { inRow, Rival, width } from './parts';

/**
 * Columns follow on from Rival: the name ends at 212 + 160 = 372, points run from 380 to 510, and
 * the button starts there. A wider name would run into the points. fontSize must stay after the
 * inRow spread, or the normal size from inRow would win.
 */
const row = (
  <box width={660} height={98}>
    <Rival height={94} nameWidth={160} />
    <label name="points" x={380} width={130} {...inRow(94)} fontSize={size.small} color={text.amber} />
    <PrimaryButton name="btn_PK" x={510} y={14} width={140} height={64} labelSize={20} />
  </box>
);

/**
 * Ordered from left to right as on a podium, with first place in the middle and 34 higher. Boxes
 * are 204 wide at steps of 230, which leaves gaps of 26. Each name becomes the box's var, and
 * medal picks both pictures, so 2 gives lab_ranking_no2.png and its badge. The head, name and
 * points children are named alike in all three and must be reached through their box.
 */
const places = [
  { name: 'No2', x: 8, y: 74, medal: 2 },
  { name: 'No1', x: 238, y: 40, medal: 1 },
  { name: 'No3', x: 468, y: 74, medal: 3 },
];

/** The rating list. Players with a similar rank can be challenged. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={300} alpha={0.8} />
      <image var="epithet" x={210} y={-18} width={260} height={72} zOrder={1} />
      {places.map(({ name, x, y, medal }) => (
        <box var={name} x={x} y={y} width={204} height={214} mouseEnabled>
          <image skin={`uiRes/arena/lab_ranking_no${medal}.png`} sizeGrid="20,24,20,24,0" width={204} height={214} />
          <image skin="uiRes/headicon/ty_quality_white.png" x={56} y={20} width={92} height={92} />
          <image name="head" x={64} y={28} width={76} height={76} />
          <image skin={`uiRes/arena/lab_ranking_no${medal}_badge.png`} x={8} y={6} width={54} height={54} />
          <label
            name="name"
            y={122}
            width={204}
            height={36}
            {...middle}
            fontSize={size.normal}
            bold
            color={text.bright}
            {...outlined}
          />
          <label name="points" y={162} width={204} height={32} {...middle} fontSize={size.small} color={text.amber} />
        </box>
      ))}
      <button var="btn_help" skin="uiRes/common1/btn_help.png" x={width - 56} y={6} />
      <image {...frame('inset')} top={312} bottom={104} width={width} alpha={0.7} />
      <list var="rank_list" x={10} top={320} bottom={112} width={660} repeatX={1} vScrollBarSkin="" itemRender={row} />
      <box bottom={0} width={width} height={92}>
        <image {...frame('row')} width={width} height={92} />
        <label text="剩余次数：" x={34} {...inRow(92)} color={text.normal} />
        <label var="times" x={156} {...inRow(92)} fontSize={size.large} bold color={text.bright} />
        <button var="times_add" skin="uiRes/common1/btn_plus.png" x={246} y={25} width={42} height={42} />
        <SecondaryButton var="all_reward" label="全部奖励" x={470} y={10} width={190} height={72} />
      </box>
    </TabPage>
  </view>
);
