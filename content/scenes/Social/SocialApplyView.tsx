/*
 * Lays out the page of friend requests: a list of players, each with a refuse and an accept
 * button, above two buttons that answer all requests at once.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { Nobody, PlayerRow } from './parts';

/**
 * The buttons are centred in the row's height of 116, as 29 + 58 + 29, with a gap of 12 between
 * them.
 */
const application = (
  <PlayerRow>
    <SecondaryButton name="btn_refuse" x={394} y={29} width={128} height={58} label="拒绝" />
    <PrimaryButton name="btn_accept" x={534} y={29} width={128} height={58} label="同意" />
  </PlayerRow>
);

/**
 * The list stops 96 above the bottom to leave room for the two buttons.
 */
export default (
  <view {...screen}>
    <TabPage closes>
      <ListSign list="list" sign="heroes" />
      <list
        var="list"
        top={0}
        bottom={96}
        width={680}
        repeatX={1}
        spaceY={10}
        vScrollBarSkin=""
        itemRender={application}
      />
      <Nobody words="当前没有好友申请" />
      <SecondaryButton var="btn_refuseAll" centerX={-140} bottom={4} width={220} label="一键拒绝" />
      <PrimaryButton var="btn_acceptAll" centerX={140} bottom={4} width={220} label="一键同意" />
    </TabPage>
  </view>
);
