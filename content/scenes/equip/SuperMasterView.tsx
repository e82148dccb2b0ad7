/*
 * Lays out a centred panel that compares the current master level with the next one. Both levels
 * come from the same component, which differs only in names, colour and an extra flag for the
 * current level. The two blocks and the dividing line are given no `y` here, so their vertical
 * places are not fixed by this layout.
 */
import { CloseTip } from '#content/kit/CloseTip';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { outlined, size, text } from '#content/kit/type';

const width = 480;

/**
 * `name` becomes the prefix of the variables, giving `cur_box` and `cur_rank` or `next_box` and
 * `next_rank`. Renaming a value here therefore renames what code must look up. `cur_flag` exists
 * for the current level only, so there is no `next_flag` to fill.
 */
const Level = ({ name, color }: { name: 'cur' | 'next'; color: string }) => (
  <box var={`${name}_box`} x={36} width={width - 72} height={120}>
    <hbox height={40} space={8} align="middle">
      <label var={`${name}_rank`} fontSize={size.normal} bold color={color} {...outlined} />
      {name === 'cur' && <label var="cur_flag" fontSize={size.small} color={text.green} />}
      <label var={`${name}_num`} fontSize={size.normal} color={text.bright} />
    </hbox>
    <box var={`${name}_attr`} x={14} y={50} width={width - 100} height={72} />
  </box>
);

/** The bonus for superior attributes. */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="h_panel" centerX={0} centerY={0} width={width} height={460} mouseEnabled>
        <image {...frame('panel')} {...everywhere} />
        <Title var="title" width={360} y={-20} />
        <button var="btn_close" skin="uiRes/common1/btn_close.png" x={width - 62} y={-16} />
        <label
          text={'身上装备的卓越属性越多，\n极品大师的等级越高。'}
          x={36}
          y={72}
          width={width - 72}
          leading={8}
          fontSize={size.small}
          color={text.dim}
        />
        <image var="lines" skin="uiRes/common1/line.png" x={24} width={width - 48} />
        <Level name="cur" color={text.amber} />
        <Level name="next" color={text.normal} />
        <CloseTip bottom={-52} />
      </box>
    </box>
  </view>
);
