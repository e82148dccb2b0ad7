/*
 * Lists heroes in two scrolling columns, with an empty page as the alternative. ListSign refers to
 * the list by the string 'list_role', so renaming the list's var means changing it in both places.
 */
import { EmptyPage } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { head } from './parts';

/**
 * Two cards of 324 with a gap of 8 fill the list's 656 exactly. The head has no position of its
 * own, so the box around it sets it 14 points from top and bottom.
 */
const hero = (
  <box width={324} height={128}>
    <image {...frame('row')} width={324} height={128} />
    <box x={16} y={14}>
      {head}
    </box>
    <label name="name" x={134} y={26} fontSize={size.large} bold color={text.bright} />
    <label name="status" x={134} y={72} fontSize={size.normal} />
  </box>
);

/** Heroes outside the line-up of five. */
export default (
  <scene {...screen}>
    <TabPage>
      <image {...frame('inset')} {...everywhere} alpha={0.6} />
      <ListSign list="list_role" sign="heroes" />
      <list
        var="list_role"
        x={12}
        top={12}
        bottom={12}
        width={656}
        repeatX={2}
        spaceX={8}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={hero}
      />
      <EmptyPage name="txt_none" sign="heroes" text={'还没有主阵以外的英雄\n使用道具商店的英雄卡可获得更多英雄'} />
    </TabPage>
  </scene>
);
