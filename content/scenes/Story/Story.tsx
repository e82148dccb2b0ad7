import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TallBox } from '#content/kit/stretch';
import { art, TalkBand } from './parts';

/** The overlay of a running story. The dialogue takes taps on the whole screen. */
export default (
  <scene {...screen}>
    <image name="img - black" var="black" {...frame('mask')} {...everywhere} alpha={0} />
    <TallBox stretchAt={[]}>
      <box var="words" {...screen} sink={0.5} mouseThrough />
      <box var="dialog" {...screen} sink={1} visible={false} mouseThrough>
        <box x={-400} y={-400} width={1550} height={2134} mouseEnabled />
        <image var="role" y={476} width={600} height={697} />
        <TalkBand name="txt_name" words="txt_content" />
        <image skin={art('talk_next')} x={676} y={1236} width={24} height={24} />
      </box>
    </TallBox>
    <box var="mouse" {...screen} centerX={0} top={0} mouseThrough />
    <box var="global" {...everywhere} mouseThrough />
  </scene>
);
