/*
 * Lays out a hero's suit screen: the hero's class name, two buttons for the kinds of suit, and a
 * container for each kind. Both containers occupy the same 700 by 760 rectangle, the size of
 * `SuitPartSubView`, and stretch alike. Neither is hidden here, so switching kinds means showing
 * one and hiding the other.
 */
import { ColoredButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { Ground } from '#content/kit/Ground';
import { screen } from '#content/kit/place';
import { TallBox } from '#content/kit/stretch';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * `name` and `dot` are the variables of the button and its red dot, and `skin` is the colour word
 * within the file name. At 135 and 385 the two boxes leave 20 points between them and 135 at
 * either side of the 750.
 */
const kind = (name: string, label: string, dot: string, skin: string, x: number) => (
  <box x={x} y={262} width={230} height={72} mouseThrough>
    <ColoredButton var={name} label={label} skin={`uiRes/common2/ty_btn _${skin}_mid.png`} width={230} height={72} />
    <Dot var={dot} x={204} y={-6} />
  </box>
);

/** The suits of one hero. */
export default (
  <view {...screen}>
    <Ground skin="uiRes/equips/sx_db.png" centerY={40} />
    <TallBox stretchAt={[346]}>
      <label
        var="job_name"
        y={220}
        width={750}
        height={36}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.bright}
        {...outlined}
      />
      {kind('btn_equip', '普通套装', 'dot1', 'yellow', 135)}
      {kind('btn_add', '精英套装', 'dot2', 'blue', 385)}
      <label
        var="rule_tips"
        text="套装规则"
        x={632}
        y={284}
        fontSize={size.small}
        color={text.amber}
        underline
        mouseEnabled
      />
      {['general_view', 'elite_view'].map((name) => (
        <box var={name} x={25} y={360} width={700} height={760} sink={0.2} grow={0.6} mouseThrough />
      ))}
    </TallBox>
  </view>
);
