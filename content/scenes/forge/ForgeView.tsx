/*
 * Arranges two columns of five slots, the selected slot between them, and the level, attribute and
 * material controls below. Each column is a list of four plus a separate slot, so code must treat
 * the fifth apart from the list's items. The selected slot and box_ue are both centred on (375,
 * 460), the press's position, and must move with it. The stretchAt rows 226 and 866 fall in gaps:
 * above the slots at 236, and between the last slot's end at 828 and the panel at 872.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Ground } from '#content/kit/Ground';
import { pivoted, screen } from '#content/kit/place';
import { TallBox } from '#content/kit/stretch';
import { golden, middle, outlined, size, text } from '#content/kit/type';
import { StrongSlot } from './StrongSlot';

/**
 * Equals StrongSlot's default side, which the list template relies on because it passes no size.
 * Change both together.
 */
const side = 104;
/** Distance between slots. */
const step = 122;
/**
 * The height fits four slots and three gaps: 4 * 104 + 3 * 18 = 470. The fifth slot sits at 4 *
 * 122 = 488 inside the list, one more gap of 18 below that edge, so the column looks evenly
 * spaced.
 */
const places = { y: 236, width: side, height: 4 * side + 3 * (step - side) };

/** A list of four slots, and a fifth below it that code handles separately. */
const Places = ({ name, last, hint, x }: { name: string; last: string; hint: string; x: number }) => (
  <list var={name} x={x} {...places} repeatX={1} repeatY={4} spaceY={step - side} itemRender={<StrongSlot />}>
    <StrongSlot var={last} hint={hint} y={4 * step} />
  </list>
);

/**
 * Shared by the current and the next value so that they stay on one line. The first is
 * right-aligned and ends at 165 + 184 = 349, the second starts at 402, and the arrow at 375 stands
 * between them.
 */
const attribute = { y: 760, height: 44, valign: 'middle', fontSize: size.large, bold: true, ...outlined } as const;

/** A hero's equipment slots around the press that strengthens the selected one. */
export default (
  <scene {...screen}>
    <Ground skin="uiRes/imgs/img_intensify_bg.png" />
    <TallBox stretchAt={[226, 866]}>
      <image skin="uiRes/imgs/img_intensify_press.png" x={375} y={460} width={440} height={440} {...pivoted} />
      <Places name="_equip_left" last="_slot4" hint="uiRes/equips/place_6.png" x={24} />
      <Places name="_equip_right" last="_slot9" hint="uiRes/equips/place_12.png" x={622} />
      <StrongSlot var="_selet" x={299} y={384} side={152} />
      <box var="box_ue" x={275} y={360} width={200} height={200} />

      <box name="_static" {...screen} mouseThrough>
        <image {...frame('plate')} x={155} y={704} width={440} height={112} />
        <image var="_arrow" skin="uiRes/common1/btn_next.png" x={375} y={782} width={40} height={40} {...pivoted} />
        <image {...frame('panel')} y={872} width={750} height={318} />
        <image {...frame('inset')} x={26} y={896} width={698} height={170} />
        <image var="rule_tips" skin="uiRes/common1/btn_help.png" x={44} y={1104} width={48} height={48} mouseEnabled />
        <image var="_success" {...frame('plate')} x={375} y={330} width={340} height={72} {...pivoted} visible={false}>
          <label text="强化成功" width={340} height={72} {...middle} fontSize={42} {...golden} />
        </image>
      </box>

      <box name="_text" {...screen} mouseThrough>
        <label
          var="_strong"
          x={155}
          y={712}
          width={440}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.amber}
          {...outlined}
        />
        <label var="_attribute" {...attribute} x={165} width={184} align="right" color={text.bright} />
        <label var="_attributed" {...attribute} x={402} width={180} color={text.green} />
        <label
          var="_notice"
          x={104}
          y={1104}
          width={520}
          height={48}
          valign="middle"
          fontSize={size.normal}
          color={text.normal}
          mouseEnabled
        />
      </box>

      <StrongSlot var="_material" x={60} y={924} side={112} />
      <PrimaryButton
        var="btn_strong"
        x={216}
        y={936}
        width={260}
        height={88}
        scripts={[{ runtime: 'Bus/Common/ButtonLongPress', props: { delayTime: 400, speedTime: 200, toScale: 0.95 } }]}
      >
        <image name="_reddot" skin="uiRes/common1/dot.png" x={234} y={-6} visible={false} />
      </PrimaryButton>
      <AtTop var="txt_max" x={26} y={960} width={450} />
      <SecondaryButton var="btn_append" x={500} y={936} width={200} height={88} />
    </TallBox>
  </scene>
);
