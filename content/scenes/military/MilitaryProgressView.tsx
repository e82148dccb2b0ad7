/*
 * Shows the current task and, above it, a bar with three steps. The bar, its background and the
 * steps all have their middle at y = 48, and the steps come last, so they cover the bar where it
 * passes them. The blue bar starts with a width of 0 and is full at 508.
 */
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/** The progress bar, from the centre of the first step to that of the last. */
const way = { x: 52, width: 508 };
/**
 * Half of it is subtracted from a step's x, so that the step's centre lies on the bar.
 */
const side = 56;

/**
 * Three steps make two intervals, hence the division by 2. Indexes 0, 1 and 2 give x = 24, 278 and
 * 532 for `t1`, `t2` and `t3`; another step would need a different divisor.
 */
const step = (index: number) => (
  <image
    var={`t${index + 1}`}
    skin="uiRes/common2/ty_btn_work_gary.png"
    x={way.x + (index * way.width) / 2 - side / 2}
    y={20}
    width={side}
    height={side}
  />
);

/** The tasks for the next rank and the progress of the current one. */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="军阶任务" height={430} closeVar="close_btn">
        <image {...frame('bar_back')} x={way.x} y={38} width={way.width} height={20} />
        <image var="progress_bar" {...frame('bar_blue')} x={way.x} y={40} width={0} height={16} />
        {[0, 1, 2].map(step)}
        <image {...frame('inset')} y={100} width={612} height={230} alpha={0.7} />
        <label var="task_index" y={116} width={612} height={36} {...middle} fontSize={size.normal} color={text.amber} />
        <label
          var="task_name"
          y={158}
          width={612}
          height={44}
          {...middle}
          fontSize={size.large}
          bold
          color={text.bright}
        />
        <hbox var="box_desc" y={230} height={40} centerX={0} space={12} align="middle">
          <label var="task_desc" fontSize={size.normal} color={text.normal} />
          <label var="cur_num" fontSize={size.normal} bold />
        </hbox>
      </Window>
    </box>
  </view>
);
