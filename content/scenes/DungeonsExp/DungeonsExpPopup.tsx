/*
 * Shows a finished run's rating, its result lines and the cost of the extra experience inside the
 * shared result frame. The texts are laid over two row plates: each label starts 2 units below its
 * plate and is 4 units shorter, so plates at 150 and 222 pair with labels at 152 and 224. Move
 * them together.
 */
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { ResultFrame } from '#content/kit/ResultFrame';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Base style of _pass and _exp; _exp overrides the color after the spread. _history lies on the
 * same row as _exp but is aligned right, ending at 582 of 612, which mirrors the left margin of
 * 30. Long values in both could meet in the middle.
 */
const line = { x: 30, height: 60, valign: 'middle', fontSize: size.normal, color: text.bright } as const;

/** The result of a run, and the offer to double its experience. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} centerX={0} centerY={0} mouseThrough>
      <box var="panel_victory" width={750} height={900} centerX={0} centerY={0} mouseThrough>
        <ResultFrame name="victoryPopWin" height={690}>
          <image var="_rating" x={196} width={220} height={130} />
          <label var="_newRecordImg" text="新纪录" x={430} y={30} rotation={-12} fontSize={32} {...golden} />
          {[150, 222].map((y) => (
            <image {...frame('row')} y={y} width={612} height={64} />
          ))}
          <label var="_pass" y={152} {...line} />
          <label var="_exp" y={224} {...line} color={text.amber} bold />
          <label
            var="_history"
            y={224}
            width={582}
            height={60}
            align="right"
            valign="middle"
            fontSize={size.small}
            color={text.green}
          />
          <box y={306} width={612} height={120}>
            <image {...frame('tip')} width={612} height={120} />
            <label
              var="_extraExp"
              y={16}
              width={612}
              height={44}
              {...middle}
              fontSize={size.normal}
              color={text.bright}
              {...heavy}
            />
            <image skin="uiRes/common1/icon_diamond.png" x={254} y={66} width={34} height={34} />
            <label var="_cost" x={298} y={66} height={34} valign="middle" fontSize={size.large} bold {...outlined} />
          </box>
        </ResultFrame>
      </box>
      <box var="panel_vip" visible={false} />
    </box>
  </view>
);
