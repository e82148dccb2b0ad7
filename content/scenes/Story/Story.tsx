import { frame } from '../../kit/frames';
import { everywhere, screen } from '../../kit/place';
import { outlined, size, text } from '../../kit/type';

const art = (name: string) => `uiRes/story/${name}.png`;
const name = { y: 1034, height: 56 };

/** Over a running story. The dialogue takes taps on the whole screen. */
export default (
  <scene {...screen}>
    <image name="img - black" var="black" {...frame('mask')} {...everywhere} alpha={0} />
    <box name="main_box" {...screen} mouseThrough>
      <box var="words" {...screen} mouseThrough />
      <box var="dialog" {...screen} visible={false} mouseThrough>
        <box x={-400} y={-400} width={1550} height={2134} mouseEnabled />
        <image var="role" y={476} width={600} height={697} />
        <image skin={art('talk_shade')} x={-400} y={820} width={1550} height={914} />
        <image skin={art('talk_panel')} sizeGrid="40,60,40,60,0" x={12} y={1060} width={726} height={220} />
        <image skin={art('talk_name')} sizeGrid="0,60,0,40,0" x={40} {...name} width={320} />
        <label
          var="txt_name"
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
          var="txt_content"
          x={54}
          y={1114}
          width={642}
          height={124}
          fontSize={size.large}
          leading={14}
          color={text.bright}
          wordWrap
        />
        <image skin={art('talk_next')} x={676} y={1236} width={24} height={24} />
      </box>
      <box var="mouse" {...screen} mouseThrough />
    </box>
    <box var="global" {...everywhere} mouseThrough />
  </scene>
);
