/*
 * Lays out the safe zone overlay: side buttons, radiation, a leave button and `small_map`, a panel
 * with three class tabs above a list of bosses. The view is `mouseThrough`, so clicks between the
 * controls go to the scene below. Tabs and rows are reached by `name` inside their containers, the
 * containers by `var`.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { LeaveButton, Radiation, SideButtons } from './hudParts';

/**
 * Width of the `small_map` panel. Rows and list use `width - 16`, or 274, which with `x` at 8
 * leaves 8 on either side.
 */
const width = 290;

/**
 * Builds one tab; `map` passes the numbers 0, 1 and 2 as `index`. They give the names `class0` to
 * `class2` and the positions 4, 98 and 192, so the last tab ends at 284 of 290. `light` covers the
 * plain image and starts visible in each tab, so it has to be hidden on those not selected.
 */
const bossClass = (index: number) => (
  <box name={`class${index}`} x={4 + index * 94} width={92} height={44} mouseEnabled>
    <image skin="uiRes/common2/ty_btn_paging2.png" sizeGrid="0,30,0,30,0" {...everywhere} />
    <image name="light" skin="uiRes/common2/ty_btn_paging.png" sizeGrid="0,30,0,30,0" {...everywhere} />
    <label
      name="title"
      {...everywhere}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
  </box>
);

/**
 * Boss row. Three rows of 108 take 324 of the list's 328, and the 102 high background leaves a gap
 * of 6. A full `cur_hp` is 126 wide, 4 in from each end of its back. The two buttons run from 96
 * to 174 and from 182 to 266, which leaves 8 to the edge of the row.
 */
const boss = (
  <box width={width - 16} height={108}>
    <image {...frame('inset')} width={width - 16} height={102} alpha={0.8} />
    <image skin="uiRes/headicon/ty_quality_red.png" x={8} y={10} width={82} height={82} />
    <image name="bossIcon" x={15} y={17} width={68} height={68} />
    <label
      name="name"
      x={98}
      y={8}
      width={170}
      overflow="shrink"
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
    <image {...frame('bar_back')} x={96} y={36} width={134} height={18} />
    <image name="cur_hp" {...frame('bar_red')} x={100} y={39} width={126} height={12} />
    <SecondaryButton name="details" label="情报" x={96} y={58} width={78} height={38} labelSize={size.small} />
    <PrimaryButton name="goto" label="挑战" x={182} y={58} width={84} height={38} labelSize={size.small} />
  </box>
);

/** The safe zone overlay. The boss list and radiation show only in the jungle. */
export default (
  <view {...screen} mouseThrough>
    <SideButtons top={300} />
    <Radiation help="details_btn" bottom={146} />
    <box var="small_map" x={8} bottom={244} width={width} height={396}>
      <image {...frame('tip')} {...everywhere} alpha={0.9} />
      <box var="class_btns" y={8} width={width} height={44} mouseThrough>
        {[0, 1, 2].map(bossClass)}
      </box>
      <list
        var="moster_list"
        x={8}
        y={60}
        width={width - 16}
        height={328}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={boss}
      />
    </box>
    <LeaveButton bottom={150} />
  </view>
);
