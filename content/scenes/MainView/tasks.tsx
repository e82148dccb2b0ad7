/*
 * Shows the current tasks at the left edge, with one tab to collapse them and another to bring
 * them back. The second tab starts at -40, its own width, so it waits just outside the screen
 * until code moves it in. Both tabs stand at the same height: the first has its lower edge at 322
 * + 148 + 28 - 100 = 398 from the bottom, which is the second one's offset.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { heavy, middle, size, text } from '#content/kit/type';
import { art } from './buttons';

/**
 * The height is left to the user of the plate, 100 for the main task and 58 for the other. The
 * sizeGrid keeps end strips of 40 and 8 from being stretched to the width.
 */
const plate = { skin: art('plate_left'), width: 360, sizeGrid: '0,40,0,8,0' };
/**
 * The const assertion keeps valign a literal type, which a plain object would widen to string.
 */
const award = { height: 28, valign: 'middle', fontSize: size.small, ...heavy } as const;

/** Collapses and expands the tasks. */
const tab = (settings: { var?: string; name?: string; left?: number; y?: number; bottom?: number }) => (
  <box {...settings} width={40} height={100} mouseEnabled>
    <image {...frame('tip')} x={-12} width={52} height={100} />
    <label
      text={'任\n务'}
      width={38}
      height={100}
      {...middle}
      leading={4}
      fontSize={22}
      color={text.amber}
      {...heavy}
    />
  </box>
);

/** The main task above the military rank task. Code sets their vertical position. */
export const tasks = (
  <>
    <box var="taskBox" left={0} bottom={322} width={400} height={148} mouseThrough visible={false}>
      <box name="mainTask" x={40} y={-28} width={360} height={100} mouseEnabled>
        <image {...plate} height={100} />
        <box name="desc_box" x={14} y={20} width={340} height={30} mouseThrough />
        <image name="main_task_line" skin="uiRes/common1/line.png" x={10} y={62} width={290} />
        <hbox name="awardDescBox" x={14} y={67} height={28} space={6} mouseThrough>
          <label text="奖励：" {...award} color="#bebebe" />
          <label name="awardName" {...award} />
          <label name="awardNum" {...award} color={text.bright} />
        </hbox>
        <Dot x={318} y={2} />
      </box>
      <box name="feederTask" x={40} y={72} width={360} height={58} mouseEnabled>
        <image {...plate} height={58} />
        <box name="desc_box" x={14} y={17} width={340} height={30} mouseThrough />
      </box>
      {tab({ name: 'task_off', y: -28 })}
    </box>
    {tab({ var: 'task_on', left: -40, bottom: 398 })}
  </>
);
