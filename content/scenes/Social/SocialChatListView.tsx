/*
 * Lays out the page of chat contacts, with a count above a list that runs down to the bottom.
 */
import { Dot } from '#content/kit/Dot';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { Count, Nobody, PlayerRow } from './parts';

/**
 * The stranger mark has fixed text, so a row only needs to show or hide it. The time is
 * right-aligned and ends at x 660.
 */
const contact = (
  <PlayerRow>
    <label name="stranger" text="陌生人" x={250} y={66} fontSize={size.small} color={text.amber} />
    <label name="time" x={380} y={44} width={280} align="right" fontSize={size.small} color={text.normal} />
    <Dot x={652} y={-4} />
  </PlayerRow>
);

export default (
  <view {...screen}>
    <TabPage closes>
      <Count />
      <ListSign list="list" sign="talk" />
      <list var="list" top={72} bottom={0} width={680} repeatX={1} spaceY={10} vScrollBarSkin="" itemRender={contact} />
      <Nobody words="暂无联系人" />
    </TabPage>
  </view>
);
