import { PrimaryButton } from '../../kit/buttons';
import { CellName } from '../../kit/CellName';
import { GoodsCell } from '../../kit/GoodsCell';
import { Mask } from '../../kit/Mask';
import { screen } from '../../kit/place';
import { Stars } from '../../kit/Stars';
import { Window } from '../../kit/Window';

const award = (
  <box width={92} height={120}>
    <GoodsCell />
    <Stars x={6} y={64} visible={false} />
    <CellName y={96} width={92} />
  </box>
);

/** All that a world boss may drop. */
export default (
  <view {...screen}>
    <Mask var="black" beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="奖励总览" height={500}>
        <list
          var="sel_list"
          centerX={0}
          y={30}
          width={509}
          height={250}
          repeatX={5}
          spaceX={8}
          spaceY={10}
          hScrollBarSkin=""
          itemRender={award}
        />
        <PrimaryButton var="btn_sure" label="确 定" y={300} width={260} height={80} centerX={0} />
      </Window>
    </box>
  </view>
);
