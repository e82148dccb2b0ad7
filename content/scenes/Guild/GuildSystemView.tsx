/*
 * Shows the guild's name, level, rating and funds above a grid of clickable cards for its
 * buildings. The cards come from one table: a row supplies the variables, picture and texts, and
 * its index gives the place in the grid. A controller reaches a card and its dot through the
 * variable names in that table.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, text } from '#content/kit/type';
import { Fact } from './parts';

/**
 * Tuple order is card variable, picture file stem, title, description and dot variable. Row order
 * decides the place, left to right and then down. An undefined dot variable leaves the dot out
 * altogether, as for the camp.
 */
const buildings = [
  ['guild_hall', 'hall', '兵团大厅', '捐献资金，提升兵团', 'hall_dot'],
  ['guild_research', 'research', '研发中心', '学习科技，强化英雄', 'skill_dot'],
  ['guild_store', 'store', '兵团商店', '用贡献换取物资', 'store_dot'],
  ['guild_box', 'box', '兵团宝箱', '人人有份的宝箱', 'box_dot'],
  ['guild_task', 'task', '兵团任务', '派遣队伍，互相加速', 'task_dot'],
  ['guild_activity', 'activity', '兵团营地', '篝火边的聚会', undefined],
] as const;

/**
 * Two cards and a gap fill the page: 330 + 20 + 330 = 680. Index 3 lands at x 350 and y 236 + 270
 * = 506. The stretchAt values lie just inside the rows' edges (241 and 476 in 236 to 486), so a
 * new height or gap calls for new values there.
 */
const card = { width: 330, height: 250, gap: 20 };

/** The guild overview, with buttons for its buildings. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[241, 476, 511, 746, 781, 1016]}>
      <image {...frame('inset')} width={680} height={210} alpha={0.7} />
      <image skin="uiRes/guild/emblem.png" x={24} y={20} width={170} height={170} />
      <label
        var="guild_name"
        x={222}
        y={22}
        width={430}
        height={52}
        valign="middle"
        fontSize={36}
        bold
        color={text.amber}
        {...outlined}
      />
      <Fact label="兵团等级" name="guild_lv" x={222} y={92} width={220} captionWidth={108} />
      <Fact label="兵团评级" name="guild_rating" x={452} y={92} width={210} captionWidth={108} />
      <Fact label="兵团资金" name="guild_funds" x={222} y={142} width={430} captionWidth={108} />
      {buildings.map(([entry, picture, name, words, dot], index) => (
        <box
          var={entry}
          x={(index % 2) * (card.width + card.gap)}
          y={236 + Math.floor(index / 2) * (card.height + card.gap)}
          width={card.width}
          height={card.height}
          mouseEnabled
        >
          <image {...frame('row')} width={card.width} height={card.height} />
          <image skin={`uiRes/guild/${picture}.png`} x={59} y={10} width={212} height={150} />
          <label
            text={name}
            y={160}
            width={card.width}
            height={40}
            {...middle}
            fontSize={28}
            bold
            color={text.bright}
            {...outlined}
          />
          <label text={words} y={200} width={card.width} height={32} {...middle} fontSize={20} color={text.dim} />
          {dot && <Dot var={dot} x={card.width - 40} y={10} sink={0} />}
        </box>
      ))}
    </TabPage>
  </view>
);
