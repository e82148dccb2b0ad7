/*
 * Lays out a tier upgrade as the part before and after, the materials, the condition and the
 * button. The variables for cost, condition and button match those of `EquipBuildUpgradeDialog`.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Condition, CostList, PartBox } from './parts';

/**
 * The parts are placed evenly in this width: 30 to 210 and 302 to 482, with the arrow centred on
 * 256.
 */
const width = 512;
/**
 * Taken off both sides, it leaves the condition 480 points.
 */
const margin = 16;

/** Raises a part by a tier. */
export default (
  <view {...screen}>
    <PopUp title="提 示" width={560} height={620}>
      <label text="目标装备" width={width} align="center" fontSize={size.normal} color={text.amber} />
      <PartBox name="cur_part" x={30} y={44} />
      <image skin="uiRes/common1/btn_next.png" x={226} y={76} width={60} height={60} />
      <PartBox name="next_part" x={302} y={44} />
      <label text="消耗材料 ：" x={margin} y={234} fontSize={size.normal} color={text.amber} />
      <CostList name="list_cost" x={margin} y={272} />
      <Condition x={margin} y={384} width={width - 2 * margin} />
      <PrimaryButton var="btn_upgrade" label="升 阶" width={240} height={76} centerX={0} y={452} />
    </PopUp>
  </view>
);
