import { Bar } from '#content/kit/Bar';
import { middle, outlined, size, text } from '#content/kit/type';

interface HeroCellSettings {
  /** Shows level and health below the head. */
  isFighter?: boolean;
}

/** Selection marks: a frame around the portrait and a tick on it. */
const Marks = () => (
  <>
    <image name="select" skin="uiRes/barrier/ring.png" width={112} height={112} visible={false} />
    <image name="tick" skin="uiRes/common1/check_on.png" x={76} y={-3} width={36} height={36} visible={false} />
  </>
);

/** A hero's portrait. An empty slot shows only the frame. */
export const heroCell = ({ isFighter }: HeroCellSettings = {}) => (
  <box width={112} height={isFighter ? 160 : 112}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={4} y={4} width={104} height={104} />
    <image name="head" x={13} y={13} width={86} height={86} />
    <Marks />
    {isFighter && (
      <>
        <label
          name="grade"
          y={76}
          width={100}
          height={28}
          align="right"
          valign="middle"
          fontSize={size.small}
          bold
          color={text.bright}
          {...outlined}
        />
        <Bar name="blood" inCell color="green" x={4} y={118} width={104} height={20} />
      </>
    )}
  </box>
);

/** A reward icon, optionally on an empty cell's background. Items show their count. */
export const awardCell = ({ named = false, ground = false } = {}) => (
  <box width={110} height={named ? 138 : 110}>
    {ground && <image skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" x={4} width={102} height={102} />}
    <image name="frame" width={102} height={102} x={4} />
    <image name="icon" width={84} height={84} x={13} y={9} />
    <label
      name="num"
      x={4}
      y={70}
      width={94}
      height={28}
      align="right"
      valign="middle"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    {named && (
      <label
        name="name"
        x={-6}
        y={106}
        width={122}
        height={30}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        color={text.normal}
        {...outlined}
      />
    )}
  </box>
);
