/*
 * Builds a pop-up with a rich-text description above a row of four reward cells, whose contents
 * are filled in by code. The cells become grid1 to grid4, so code that looks them up depends on
 * that numbering.
 */
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Cells are placed 130 apart, which leaves gaps of 20: they start at 12, 142, 272 and 402, and the
 * last ends at 512 of 652.
 */
const side = 110;

const Reward = ({ name, x }: { name: string; x: number }) => (
  <box var={name} x={x} y={388} width={side} height={side}>
    <image name="img_bg" width={side} height={side} />
    <image name="img_item" width={90} height={90} centerX={0} centerY={0} />
    <label name="label_num" right={10} bottom={8} fontSize={size.small} bold color={text.bright} {...outlined} />
  </box>
);

/** A daily task's hours, description and rewards. */
export default (
  <view {...screen}>
    <PopUp title="日常任务" titleVar="txt_title" width={700} height={610}>
      <image {...frame('inset')} width={652} height={320} />
      <html var="txt_content" x={21} y={24} width={610} height={243} />
      <Heading text="任务奖励" y={334} width={652} />
      {[1, 2, 3, 4].map((index) => (
        <Reward name={`grid${index}`} x={12 + 130 * (index - 1)} />
      ))}
    </PopUp>
  </view>
);
