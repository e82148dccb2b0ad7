import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { middle, size, text } from '#content/kit/type';
import { Count, TaskRow } from './parts';

/** A daily task with its progress and its "go" button. */
export default (
  <TaskRow>
    <label text="活跃度：" x={134} y={58} fontSize={size.small} color={text.dim} />
    <label var="txt_res" x={214} y={58} fontSize={size.small} bold color={text.amber} />
    <box var="box_open" width={680} height={130} mouseThrough>
      <Count caption="次数：" name="txt_num" y={86} />
      <image var="img_add" skin="uiRes/common1/btn_plus.png" x={262} y={80} width={34} height={34} mouseEnabled />
      <PrimaryButton var="btn_go" x={486} y={30} width={172} height={68} />
      <Dot var="img_dot" x={638} y={22} />
      <label
        var="txt_cd"
        x={456}
        y={98}
        width={220}
        height={26}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        color={text.amber}
        visible={false}
      />
      <box var="box_done" x={496} y={34} width={150} height={56} visible={false}>
        <image skin="uiRes/common2/ty_lab_completed_green.png" width={150} height={56} />
        <label text="已完成" width={150} height={56} {...middle} fontSize={size.normal} bold color={text.green} />
      </box>
    </box>
    <label
      var="txt_cap"
      x={436}
      y={20}
      width={226}
      height={90}
      {...middle}
      wordWrap
      leading={6}
      fontSize={size.small}
      color={text.red}
      visible={false}
    />
  </TaskRow>
);
