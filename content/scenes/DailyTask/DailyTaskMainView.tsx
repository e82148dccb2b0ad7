/*
 * Shows the day's activity points beside a progress track with reward boxes, and below them the
 * scrolling task list. The rows are built by the DailyTaskItem runtime class, so this page only
 * reserves their size, and box_act starts empty for its boxes to be added by code.
 */
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * Must match the size of TaskRow, whose 130-high background leaves 8 units of space between rows.
 */
const row = { width: 680, height: 138 };
/**
 * Shared by the track and box_act so that a position along one is the same position along the
 * other.
 */
const bar = { x: 146, width: 480 };

/** Today's activity points with their reward boxes, and the tasks that earn them. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={680} height={184} />
      <image skin="uiRes/dailytask/points.png" x={14} y={16} width={112} height={112} />
      <label var="text_res" x={14} y={40} width={112} height={60} {...middle} {...golden} fontSize={42} />
      <label
        text="今日活跃度"
        x={4}
        y={136}
        width={132}
        height={32}
        {...middle}
        fontSize={size.small}
        color={text.normal}
        {...outlined}
      />
      <image var="bar_bg" {...frame('bar_back')} {...bar} y={108} height={22} />
      <box var="box_act" {...bar} y={18} height={148} mouseThrough />

      <ListSign list="list_task" sign="tasks" />
      <list
        var="list_task"
        top={198}
        bottom={46}
        width={680}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={<box runtime="Bus/DailyTask/view/DailyTaskItem" {...row} />}
      />
      <label
        text="每日5点刷新进度重置任务状态"
        bottom={0}
        width={680}
        height={34}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
    </TabPage>
  </view>
);
