/*
 * Lays out the player search: a name field with its button, and the matching players below.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { Nobody, PlayerRow, State } from './parts';

/**
 * The popup is narrower than a page, so the row is 612 wide and the status moves left to end at
 * 600.
 */
const found = (
  <PlayerRow width={612}>
    <State x={470} />
  </PlayerRow>
);

export default (
  <view {...screen}>
    <PopUp title="查找玩家" height={860}>
      <TextField var="input" y={6} width={432} prompt="请输入玩家名称" maxChars={10} />
      <PrimaryButton var="btn_search" x={448} y={3} width={164} label="搜 索" />
      <list var="list" y={92} width={612} height={670} repeatX={1} spaceY={10} vScrollBarSkin="" itemRender={found} />
      <Nobody words="没有找到符合的玩家" y={270} />
    </PopUp>
  </view>
);
