/*
 * Lays out the list of applicants, with a refuse and an accept button in each row and buttons for
 * the whole list below. The column headings repeat the x and width of the row's cells by hand, so
 * a change to one has to be made in the other. The empty note covers the same rectangle as the
 * list. The three bottom buttons fill the width exactly: 3 × 190 + 2 × 21 = 612.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { EmptyNote } from '#content/kit/EmptyNote';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { ZebraRow } from '#content/kit/ZebraRow';
import { Columns } from './parts';

/**
 * Spread into both the row box and its striped background, so that the two cannot differ in size.
 */
const row = { width: 612, height: 84 };

/**
 * Row template for apply_list. The two buttons run from 356 to 484 + 116 = 600, which is the span
 * of the third heading, 356 plus 244. The height of 56 leaves 14 above and below.
 */
const application = (
  <box {...row}>
    <ZebraRow name="item_bg" {...row} />
    <label
      name="item_name"
      x={10}
      width={170}
      height={84}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
    />
    <label name="item_power" x={184} width={160} height={84} {...middle} fontSize={size.normal} color={text.normal} />
    <SecondaryButton name="btn_no" label="拒绝" x={356} y={14} width={116} height={56} />
    <PrimaryButton name="btn_yes" label="同意" x={484} y={14} width={116} height={56} />
  </box>
);

/** Applications to join the guild. */
export default (
  <view {...screen}>
    <PopUp title="申请列表" height={840}>
      <Columns
        width={612}
        columns={[
          ['玩家', 10, 170],
          ['战力', 184, 160],
          ['操作', 356, 244],
        ]}
      />
      <list
        var="apply_list"
        y={54}
        width={612}
        height={580}
        repeatX={1}
        spaceY={6}
        vScrollBarSkin=""
        itemRender={application}
      />
      <EmptyNote var="txt_empty" sign="nobody" text="还没有人申请加入兵团" y={54} width={612} height={580} />
      <Centred y={656} width={612} height={74} space={21}>
        <SecondaryButton var="btn_set" label="申请设置" width={190} height={74} />
        <SecondaryButton var="btn_all_no" label="全部拒绝" width={190} height={74} />
        <PrimaryButton var="btn_all_yes" label="全部同意" width={190} height={74} />
      </Centred>
    </PopUp>
  </view>
);
