/*
 * Lays out a dialogue over a dimmed screen: two large portraits, then the talk band with speaker
 * and words, then a wait label beside the arrow. The band follows the portraits so that it is
 * drawn over them.
 */
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { TallBox } from '#content/kit/stretch';
import { middle, size, text } from '#content/kit/type';
import { art, TalkBand } from './parts';

/**
 * Both portraits nearly coincide, at x -30 and 20, so the second covers much of the first when
 * both are shown.
 */
const figure = { y: 330, width: 740, height: 860 };

/** A dialogue with a character who is not in the scene. */
export default (
  <scene {...screen} mouseEnabled>
    <Mask name="UImask" alpha={0.5} />
    <TallBox stretchAt={[]}>
      <box {...screen} sink={1} mouseThrough>
        <image var="_self_pic" {...figure} x={-30} />
        <image var="_tar_pic" {...figure} x={20} />
        <TalkBand name="_sayerName" words="_sayContentLabel" panel="_sayBg" />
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
    </TallBox>
  </scene>
);
