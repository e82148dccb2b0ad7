/*
 * Lays out a ranking page: a rule line, column titles, a scrolling list, and a bar with the
 * player's own place and score. The page is shared between rankings, so the rule, the score
 * column's title and the label beside the player's score have no fixed text and must be set. The
 * empty note lies over the list area.
 */
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, size, text } from '#content/kit/type';
import { inRow, Rival, width } from './parts';

/**
 * Places the titles from 56 to 96, between the rule line, which ends at 50, and the list
 * background at 98.
 */
const head = { y: 56, height: 40, ...middle, fontSize: size.small, color: text.dim } as const;

/**
 * The badge covers the slot where Rival puts the rank number, so a row should show one or the
 * other. The name ends at 212 + 230 = 442, just before the score at 450; with the list's own x of
 * 10, the score lines up with its title at 460.
 */
const row = (
  <box width={660} height={98} mouseEnabled>
    <Rival height={94} nameWidth={230} />
    <image name="badge" x={18} y={5} width={84} height={84} />
    <label name="score" x={450} width={200} height={94} {...middle} fontSize={size.normal} bold color={text.amber} />
  </box>
);

/** One of the server's rankings, chosen by the tab. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={50} alpha={0.8} />
      <label var="lab_rule" width={width} height={50} {...middle} fontSize={size.small} color={text.normal} />
      <label text="排名" x={10} width={110} {...head} />
      <label text="玩家" x={140} width={250} {...head} />
      <label var="lab_title" x={460} width={200} {...head} />
      <image {...frame('inset')} top={98} bottom={104} width={width} alpha={0.7} />
      <list var="rank_list" x={10} top={106} bottom={112} width={660} repeatX={1} vScrollBarSkin="" itemRender={row} />
      <EmptyNote var="nullTip" sign="nobody" text="暂无玩家上榜" y={420} width={width} height={60} />
      <box bottom={0} width={width} height={92}>
        <image {...frame('row')} width={width} height={92} />
        <label text="我的排名：" x={40} {...inRow(92)} color={text.normal} />
        <label var="lab_myRank" x={162} {...inRow(92)} fontSize={size.large} bold color={text.bright} />
        <label var="lab_mine" x={296} width={148} align="right" {...inRow(92)} color={text.normal} />
        <label
          var="lab_myScore"
          x={448}
          width={216}
          overflow="shrink"
          {...inRow(92)}
          fontSize={size.large}
          bold
          color={text.amber}
        />
      </box>
    </TabPage>
  </view>
);
