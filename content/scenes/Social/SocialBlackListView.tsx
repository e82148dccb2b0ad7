/*
 * Lays out the page of blocked players: a count on top, the list, a hint on what blocking does and
 * a button that clears the list.
 */
import { DangerButton } from '#content/kit/buttons';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { Count, Nobody, PlayerRow, State } from './parts';

/**
 * The status box spans x 530 to 660 of the 680 wide row.
 */
const blocked = (
  <PlayerRow>
    <State x={530} />
  </PlayerRow>
);

/**
 * The list starts below the 56 high count and ends above the hint.
 */
export default (
  <view {...screen}>
    <TabPage closes>
      <Count />
      <ListSign list="list" sign="hood" />
      <list
        var="list"
        top={72}
        bottom={136}
        width={680}
        repeatX={1}
        spaceY={10}
        vScrollBarSkin=""
        itemRender={blocked}
      />
      <Nobody words="暂无符合的玩家" />
      <label
        text="将玩家加入黑名单可以屏蔽对方的私聊和世界频道发言"
        centerX={0}
        bottom={92}
        fontSize={size.small}
        color={text.dim}
      />
      <DangerButton var="btn_clear" centerX={0} bottom={4} width={240} label="一键删除" />
    </TabPage>
  </view>
);
