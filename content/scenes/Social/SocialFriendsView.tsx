/*
 * Lays out the friends page: a count, the list of friends with rank and status, and a button that
 * leads to the search.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { Count, Nobody, PlayerRow, State } from './parts';

/**
 * The rank ends at x 478, clear of the status at 530.
 */
const friend = (
  <PlayerRow>
    <image name="rank" x={410} y={24} width={68} height={68} />
    <State x={530} />
  </PlayerRow>
);

/**
 * Top 72 clears the count.
 */
export default (
  <view {...screen}>
    <TabPage closes>
      <Count />
      <ListSign list="list" sign="heroes" />
      <list var="list" top={72} bottom={96} width={680} repeatX={1} spaceY={10} vScrollBarSkin="" itemRender={friend} />
      <Nobody words="暂时没有好友，快去添加好友吧！" />
      <PrimaryButton var="btn_search" centerX={0} bottom={4} width={240} label="好友搜索" />
    </TabPage>
  </view>
);
