import { everywhere, screen } from '#content/kit/place';
import { chat, menu, more } from './MainView/bottom';
import { art } from './MainView/buttons';
import { challenges, earnings, smallMap } from './MainView/field';
import { messages, output } from './MainView/gains';
import { passing, sides } from './MainView/sides';
import { tasks } from './MainView/tasks';
import { top } from './MainView/top';

/** The main HUD, shown in the city and in the field. */
export default (
  <view {...screen} mouseThrough>
    <image skin="uiRes/common2/shade_low.png" left={0} right={0} bottom={0} height={330} />
    {top}
    {smallMap}
    {earnings}
    {sides}
    {challenges}
    {tasks}
    {passing}
    {chat}
    {more}
    {menu}
    <box var="tipsRoot" {...everywhere} mouseThrough />
    {messages}
    {output}
    <image var="icon_fatigue" skin={art('icon_fatigue')} right={212} y={126} width={44} height={44} mouseEnabled />
  </view>
);
