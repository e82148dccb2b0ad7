/*
 * Lays out the confirmation for splitting a part: a warning that the part is reset, the list of
 * returned materials, and buttons to cancel or confirm.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { CostList } from './parts';

/**
 * The buttons are placed for this width: 36 to 236 and 276 to 476 leave 36 points at both edges
 * and 40 between.
 */
const width = 512;

/** Asks before a part is split. */
export default (
  <view {...screen}>
    <PopUp title="提示" width={560} height={420}>
      <label
        text={'拆解成功后, 当前部位会重置为初始状态\n并返还全部升级消耗材料'}
        y={4}
        width={width}
        align="center"
        leading={10}
        fontSize={size.normal}
        color={text.normal}
      />
      <CostList name="list_return" centerX={0} y={100} />
      <SecondaryButton var="btn_cancel" label="取 消" x={36} y={244} width={200} height={72} />
      <PrimaryButton var="btn_confirm" label="确 认" x={276} y={244} width={200} height={72} />
    </PopUp>
  </view>
);
