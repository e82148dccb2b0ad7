/*
 * Lays out a ranking as fixed column heads above a scrolling list. The list is anchored by `top`
 * and `bottom`, 8 points inside its inset frame, so both grow with the page while the heads stay
 * at the top.
 */
import { EmptyNote } from './EmptyNote';
import { frame } from './frames';
import { TierBadge } from './TierBadge';
import { middle, size, text } from './type';

const width = 680;
/**
 * Caption, `x` and width of each column, in the page's coordinates. The list starts at x 10, so a
 * score at 530 in its row spans 540 to 660 on the page, within its head's 530 to 660.
 */
const heads = [
  ['排名', 10, 110],
  ['角色名', 140, 250],
  ['段位', 400, 130],
  ['积分', 530, 130],
] as const;

/**
 * The ground is 94 of the 98 points high, which leaves a gap of 4. The badge's position is its
 * centre, so y 47 is the middle of the ground, and size 96 scales it to 0.4.
 */
const row = (
  <box width={660} height={98} mouseEnabled>
    <image name="img_bg" skin="uiRes/common2/ty_lab_carve.png" sizeGrid="20,24,20,24,0" width={660} height={94} />
    <image name="rank_idImg" x={18} y={5} width={84} height={84} />
    <label name="rank_id" x={10} width={100} height={94} {...middle} fontSize={size.large} bold color={text.bright} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={124} y={11} width={72} height={72} />
    <image name="rank_headIcon" x={130} y={17} width={60} height={60} />
    <label
      name="rank_headName"
      x={212}
      width={190}
      height={94}
      valign="middle"
      overflow="shrink"
      fontSize={size.normal}
      color={text.bright}
    />
    <TierBadge name="rank_icon" x={464} y={47} size={96} />
    <label name="rank_name" visible={false} />
    <label
      name="lab_score"
      x={530}
      width={120}
      height={94}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.amber}
    />
  </box>
);

/** A season's ranking on a tab page. It leaves 94 points free above and 124 below. */
export const TierBoard = () => (
  <>
    {heads.map(([title, x, room]) => (
      <label text={title} x={x} y={94} width={room} height={40} {...middle} fontSize={size.small} color={text.dim} />
    ))}
    <image {...frame('inset')} top={136} bottom={124} width={width} alpha={0.7} />
    <list var="rank_list" x={10} top={144} bottom={132} width={660} repeatX={1} vScrollBarSkin="" itemRender={row} />
    <EmptyNote var="nullTip" sign="nobody" text="暂无玩家上榜" y={420} width={width} height={60} />
  </>
);
