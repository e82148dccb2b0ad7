/*
 * Lays out the activation of a part. Unlike `EquipBuildStrongDialog` it shows the target alone,
 * since there is no earlier tier to compare, and its root is a `dialog` instead of a `view`.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Condition, CostList, PartBox } from './parts';

/**
 * Narrower than the two-part dialog, because a single centred part needs less room.
 */
const width = 472;
/**
 * The condition keeps 472 - 2 * 16 = 440 points.
 */
const margin = 16;

/** Activates a part. */
export default (
  <dialog {...screen}>
    <PopUp title="升 阶" width={520} height={620}>
      <label text="目标装备" width={width} align="center" fontSize={size.normal} color={text.amber} />
      <PartBox name="next_part" centerX={0} y={44} />
      <label text="消耗材料 ：" x={margin} y={234} fontSize={size.normal} color={text.amber} />
      <CostList name="list_cost" x={margin} y={272} />
      <Condition x={margin} y={384} width={width - 2 * margin} />
      <PrimaryButton var="btn_upgrade" label="升 级" width={240} height={76} centerX={0} y={452} />
    </PopUp>
  </dialog>
);
