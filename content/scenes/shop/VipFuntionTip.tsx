/*
 * Lays out two settings sections in a pop-up, one for repeated challenges and one for inspiring.
 * Each is a box with its own background, switch and note, so hiding the box hides all its
 * controls, including `box_autoCost` inside the second. Positions are fixed: `box_inspire` stays
 * at y = 240 when `box_times` is hidden unless code moves it. `img_line` is a sibling of both
 * sections and has to be shown or hidden separately.
 */
import { DropDown } from '#content/kit/DropDown';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { CheckMark, Switch } from '#content/kit/toggles';
import { outlined, size, text } from '#content/kit/type';

/**
 * Width of the sections and their backgrounds. The switches use 572, which leaves a margin of 20
 * on both sides.
 */
const width = 612;
/**
 * Shared by the notes below the two switches, which add just their `var` and `y`. Its own `width`
 * of 480 is unrelated to the constant above. `as const` makes the object read-only for the type
 * checker, since a change would reach both notes.
 */
const note = { x: 20, width: 480, fontSize: size.small, color: text.red } as const;

/** VIP benefits in a copy. Code shows the sections that apply. */
export default (
  <view {...screen}>
    <PopUp title="" height={640}>
      <box var="box_sections" width={width} height={500} mouseThrough>
        <box var="box_times" width={width} height={230} mouseThrough>
          <image {...frame('inset')} width={width} height={222} alpha={0.6} />
          <Switch name="switch_times" label="多倍挑战" x={20} y={16} width={572} />
          <label var="txt_timesNote" {...note} y={64} />
          <html var="html_times" x={20} y={110} width={572} height={32} />
          <html var="html_most" x={20} y={154} width={530} height={30} />
        </box>
        <box var="box_inspire" y={240} width={width} height={256} mouseThrough>
          <image {...frame('inset')} width={width} height={248} alpha={0.6} />
          <Switch name="switch_inspire" label="自动鼓舞" x={20} y={16} width={572} />
          <label var="txt_inspireNote" {...note} y={64} />
          <label
            var="txt_attributes"
            x={20}
            y={108}
            width={206}
            height={60}
            valign="middle"
            align="right"
            fontSize={size.normal}
            color={text.normal}
          />
          <DropDown name="combo_count" x={240} y={108} width={200} rows={3} />
          <image skin="uiRes/common2/icon_diamond.png" x={462} y={122} width={32} height={32} />
          <label
            var="txt_cost"
            x={502}
            y={108}
            width={100}
            height={60}
            valign="middle"
            fontSize={size.normal}
            bold
            {...outlined}
          />
          <box var="box_autoCost" x={20} y={184} width={560} height={48} mouseThrough>
            <CheckMark name="check_cost" label="金币不足时使用钻石" width={360} />
            <image skin="uiRes/common2/coin.png" x={442} y={8} width={32} height={32} />
            <label
              var="txt_gold"
              x={482}
              width={100}
              height={48}
              valign="middle"
              fontSize={size.normal}
              bold
              {...outlined}
            />
          </box>
        </box>
        <image var="img_line" skin="uiRes/common1/line.png" y={222} width={width} />
      </box>
    </PopUp>
  </view>
);
