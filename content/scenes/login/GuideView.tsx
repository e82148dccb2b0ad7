import { frame } from '../../kit/frames';
import { everywhere, pivoted, screen } from '../../kit/place';
import { heavy, middle, size, text } from '../../kit/type';

const art = (name: string) => `uiRes/guide/${name}.png`;
const mark = { ...pivoted, width: 220, height: 220, mouseEnabled: false };

/** Over the game: points at a control and says what it is for. Code darkens the rest, and moves the text. */
export default (
  <view {...screen} mouseEnabled mouseThrough>
    <box var="marks" {...everywhere} mouseEnabled={false}>
      <image var="focusFrame_rect" visible={false} />
      <image var="focusFrame_circle" visible={false} />
      <image var="focusFrame_big_circle" skin={art('ring')} {...mark} />
      <image var="focusFrame_small_circle" skin={art('finger')} {...mark} />
    </box>
    <box centerX={0} y={310} width={750} height={150} mouseThrough>
      <box var="img_text" width={750} height={150} mouseEnabled={false}>
        <image {...frame('tip')} x={70} y={14} width={650} height={122} />
        <image skin="uiRes/headicon/head_npc_zhihuiguan.png" x={24} y={10} width={130} height={130} />
        <label
          name="_txt"
          x={172}
          y={22}
          width={524}
          height={106}
          valign="middle"
          wordWrap
          leading={10}
          fontSize={26}
          color={text.bright}
          overflow="shrink"
        />
      </box>
    </box>
    <box var="shipBtn" right={20} top={20} width={150} height={56} mouseEnabled>
      <image {...frame('plate')} width={150} height={56} />
      <label text="跳过引导" width={150} height={54} {...middle} {...heavy} fontSize={size.small} color={text.amber} />
    </box>
  </view>
);
