/*
 * Lays out a ranking window with rank, guild, number of participants and damage. The headings and
 * the row cells state the same x and width separately, so the two sets must be changed together.
 */
import { EmptyNote } from '#content/kit/EmptyNote';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { ZebraRow } from '#content/kit/ZebraRow';
import { Columns } from './parts';

/**
 * Size of the row and its striped background; cell takes its height from here as well.
 */
const row = { width: 612, height: 68 };
/**
 * Shared by the four labels. Each one adds its own width, which centring and shrinking both need.
 */
const cell = { height: row.height, ...middle, fontSize: size.normal, overflow: 'shrink' } as const;

/**
 * Row template for the list. The cells touch without gaps: 100 + 220 + 120 + 172 = 612, so
 * widening one means narrowing another.
 */
const guild = (
  <box {...row}>
    <ZebraRow name="item_bg" {...row} />
    <label name="rank" width={100} {...cell} bold color={text.amber} />
    <label name="name" x={100} width={220} {...cell} bold color={text.bright} />
    <label name="people_num" x={320} width={120} {...cell} color={text.normal} />
    <label name="hurt" x={440} width={172} {...cell} color={text.green} />
  </box>
);

/** The damage that each guild has dealt to one boss. */
export default (
  <view {...screen}>
    <PopUp title="伤害排行" height={620}>
      <Columns
        width={612}
        columns={[
          ['排名', 0, 100],
          ['兵团', 100, 220],
          ['参与人数', 320, 120],
          ['伤害', 440, 172],
        ]}
      />
      <list var="list" y={54} width={612} height={470} repeatX={1} vScrollBarSkin="" itemRender={guild} />
      <EmptyNote var="empty" text="还没有兵团发起挑战" sign="nobody" y={280} width={612} height={40} />
    </PopUp>
  </view>
);
