/*
 * Stacks two level boxes, a preview button and a note in a vbox, so that a box that grows or
 * shrinks with its text moves what follows it. The button sits in a row of its own, because
 * centerX needs a parent as wide as the window's content to centre it in. Backgrounds use
 * everywhere instead of a fixed size and thus follow their boxes.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { outlined, size, text } from '#content/kit/type';

/**
 * The content's 540 is this width less 30 on each side, written out as a number in several places.
 * At the initial heights the note starts at 136 + 200 + 14 + 200 + 14 + 70 + 14 = 648 in a window
 * 700 high, so longer levels need a taller window.
 */
const width = 600;

/** One mutation level. Its height follows its text. */
const Level = ({ box, html }: { box: string; html: string }) => (
  <box var={box} width={540} height={200}>
    <image {...frame('inset')} {...everywhere} alpha={0.7} />
    <html var={html} x={20} y={18} width={500} height={160} />
  </box>
);

/** A hero's current mutation level and the next one. */
export default (
  <view {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="content_box" {...pivoted} x={375} y={667} width={width} height={700} mouseEnabled>
        <image {...frame('panel')} {...everywhere} />
        <Title text="基因变异" width={380} y={-20} />
        <button var="btn_close" skin="uiRes/common1/btn_close.png" x={width - 62} y={-16} />
        <label
          var="txt_rate"
          y={76}
          width={width}
          align="center"
          fontSize={size.title}
          bold
          color={text.amber}
          {...outlined}
        />
        <box var="img_new" x={430} y={68} width={84} height={44}>
          <image {...frame('btn_red')} width={84} height={44} />
          <label text="NEW" width={84} height={42} align="center" valign="middle" fontSize={size.small} bold />
        </box>
        <vbox var="box_levels" x={30} y={136} width={540} space={14}>
          <Level box="box_cur" html="txt_cur" />
          <Level box="box_next" html="txt_next" />
          <box width={540} height={70}>
            <SecondaryButton var="btn_preview" label="形态预览" centerX={0} width={220} height={68} />
          </box>
          <label
            var="txt_note"
            width={540}
            align="center"
            wordWrap
            leading={6}
            fontSize={size.small}
            color={text.normal}
          />
        </vbox>
      </box>
    </box>
  </view>
);
