/*
 * Builds a fixed popup that explains where parts come from. A constant table supplies the icon,
 * title and explanation of each source, and a map turns every entry into one row, with the row's
 * position worked out from its index.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * The first field completes the image name `icon_sys_<field>.png`, so it has to match an existing
 * icon. Rows sit 126 apart, at 0, 126 and 252, and the last ends at 370; a fourth would end at
 * 496, beyond the popup's 470.
 */
const ways = [
  ['daojushangdian', '道具商店', '每天都能用金币购买一星零件和零件箱'],
  ['yewai', '野外', '挂机时有机会捡到装甲零件箱'],
  ['lingjianbeibao', '零件合成', '三个相同的零件合成一个更高星级的零件'],
] as const;

/** Lists the sources of parts. */
export default (
  <view {...screen}>
    <PopUp name="main_box" title="获取零件" height={470}>
      {ways.map(([icon, name, how], index) => (
        <box y={index * 126} width={612} height={118}>
          <image {...frame('row')} width={612} height={118} />
          <image skin={`uiRes/main-view/icon_sys_${icon}.png`} x={18} y={15} width={88} height={88} />
          <label text={name} x={124} y={22} fontSize={size.large} bold color={text.amber} />
          <label text={how} x={124} y={66} fontSize={size.normal} color={text.normal} />
        </box>
      ))}
    </PopUp>
  </view>
);
