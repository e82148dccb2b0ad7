import { PrimaryButton } from '#content/kit/buttons';
import { Count, TaskRow } from './parts';

/** A daily task that was missed. */
export default (
  <TaskRow>
    <Count caption="可找回次数：" name="txt_num" y={58} />
    <Count caption="消耗找回点数：" name="txt_points" y={86} />
    <PrimaryButton var="btn_get" label="找回" x={486} y={30} width={172} height={68} />
  </TaskRow>
);
