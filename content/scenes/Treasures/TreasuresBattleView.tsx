import { DangerButton } from '#content/kit/buttons';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { ResultFrame } from '#content/kit/ResultFrame';
import { middle, size, text } from '#content/kit/type';
import { Clock, ReadyCount } from '../Dungeons/hud';

/**
 * The cave fight overlay, which also shows the result. It blocks all taps, because opening a window would replace it on
 * its layer.
 */
export default (
  <view {...screen} mouseEnabled>
    <ReadyCount />
    <Clock bottom={48} />
    <DangerButton var="btn_exit" label="退出" left={20} bottom={50} width={150} height={60} />
    <box var="box_result" width={750} height={720} centerX={0} centerY={-40} visible={false}>
      <ResultFrame name="result" height={460}>
        <label var="txt_result" width={612} height={40} {...middle} fontSize={size.normal} color={text.normal} />
        <list var="list_award" y={64} height={110} centerX={0} repeatY={1} spaceX={20} itemRender={<ItemCell />} />
        <label
          var="txt_advice"
          text="提升英雄等级、强化装备后再来挑战吧"
          y={80}
          width={612}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.amber}
        />
      </ResultFrame>
    </box>
  </view>
);
