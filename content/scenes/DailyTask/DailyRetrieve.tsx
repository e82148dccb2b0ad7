import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/** Yesterday's missed tasks, and the points for buying them back. */
export default (
  <scene {...screen}>
    <TabPage>
      <image {...frame('plate')} width={680} height={60} />
      <image skin="uiRes/dailytask/icon_retrieve.png" x={24} y={5} width={50} height={50} />
      <label text="找回点数" x={86} height={60} valign="middle" fontSize={size.normal} color={text.normal} />
      <label
        var="txt_points"
        text="0"
        x={196}
        width={140}
        height={60}
        valign="middle"
        fontSize={size.large}
        bold
        color={text.amber}
        {...outlined}
      />
      <button var="btn_add" skin="uiRes/common1/btn_plus.png" stateNum={1} x={614} y={8} width={44} height={44} />
      <label
        text="完成日常任务获得"
        x={416}
        width={190}
        height={60}
        valign="middle"
        align="right"
        fontSize={size.small}
        color={text.dim}
      />
      <list
        var="list_task"
        top={76}
        bottom={46}
        width={680}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={<box runtime="Bus/DailyTask/view/DailyRetrieveItem" width={680} height={138} />}
      />
      <EmptyNote var="txt_none" sign="tasks" text="昨日没有错过任何任务，继续保持！" top={76} bottom={46} width={680} />
      <label var="txt_tips" bottom={0} width={680} height={34} {...middle} fontSize={size.small} color={text.dim} />
    </TabPage>
  </scene>
);
