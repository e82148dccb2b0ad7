import { ink } from '#content/art/colors';
import { everywhere, screen } from '#content/kit/place';
import { heavy, size, text } from '#content/kit/type';

/** The names of the classes, each below its hero. */
export default (
  <scene {...screen} mouseThrough>
    <label text="选择你的序列" centerX={0} top={30} fontSize={46} color={text.amber} {...heavy} />
    <label text="轻触一位同伴" centerX={0} top={92} fontSize={size.normal} color={text.bright} {...heavy} />
    <box var="labels" {...everywhere} mouseThrough>
      {['猎鹰枪手', '夜魅刺客', '触手控制', '霾隙铁拳'].map((name, i) => (
        <label
          text={name}
          anchorX={0.5}
          x={200 + (i % 2) * 350}
          y={i < 2 ? 632 : 1156}
          fontSize={32}
          color={text.bright}
          {...heavy}
          bgColor={ink}
          borderColor="#4d6279"
          padding="7,24,7,24"
        />
      ))}
    </box>
  </scene>
);
