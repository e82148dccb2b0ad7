import { Mask } from '../../kit/Mask';
import { screen } from '../../kit/place';
import { middle, outlined, size, text } from '../../kit/type';

const art = (name: string) => `uiRes/story/${name}.png`;
const figure = { y: 330, width: 740, height: 860 };
const name = { y: 1034, height: 56 };

/** A talk with somebody who isn't there. */
export default (
  <scene {...screen} mouseEnabled>
    <Mask name="UImask" alpha={0.5} />
    <box name="main_box" {...screen} mouseThrough>
      <image var="_self_pic" {...figure} x={-80} />
      <image var="_tar_pic" {...figure} x={90} />
      <image skin={art('talk_shade')} x={-400} y={820} width={1550} height={914} />
      <image var="_sayBg" skin={art('talk_panel')} sizeGrid="40,60,40,60,0" x={12} y={1060} width={726} height={220} />
      <image skin={art('talk_name')} sizeGrid="0,60,0,40,0" x={40} {...name} width={320} />
      <label
        var="_sayerName"
        x={66}
        {...name}
        width={260}
        valign="middle"
        fontSize={size.large}
        bold
        color={text.amber}
        {...outlined}
        overflow="shrink"
      />
      <label
        var="_sayContentLabel"
        x={54}
        y={1114}
        width={642}
        height={124}
        fontSize={size.large}
        leading={14}
        color={text.bright}
        wordWrap
      />
      <label
        var="_sayWaitLabel"
        x={640}
        y={1232}
        width={36}
        height={32}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
      <image skin={art('talk_next')} x={682} y={1236} width={24} height={24} />
      <box var="dialog" visible={false} />
    </box>
  </scene>
);
