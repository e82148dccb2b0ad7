/*
 * Sets two portraits behind a text panel that is anchored to the bottom of the screen. The
 * portraits end 180 above the bottom and the panel's top is at 40 + 270 = 310, so their lowest 130
 * lie behind it. The shade is drawn between portraits and panel. The script fills in pictures,
 * speaker and text through the var names.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { size, speaker, speech, text } from '#content/kit/type';

const art = (name: string) => `uiRes/team/${name}.png`;
/** The picture fades out at the bottom, which the text panel covers. */
const figure = { width: 740, height: 860, bottom: 180 };
/**
 * Shared by the name plate and its label. The label sets x and width after the spread to override
 * them, which keeps its text 24 inside the plate's left edge. The negative y lifts the plate 26
 * above the panel.
 */
const name = { x: 44, y: -26, width: 300, height: 56 };

/** A dialogue between a city NPC and the leader. */
export default (
  <view {...screen}>
    <Mask name="UImask" var="black" alpha={1} />
    <image var="self_pic" {...figure} left={-30} />
    <image var="tar_pic" {...figure} right={-20} />
    <image skin={art('talk_shade')} left={0} right={0} bottom={0} height={520} />
    <box left={0} right={0} bottom={40} height={270} mouseThrough>
      <image skin={art('talk_panel')} sizeGrid="40,60,40,60,0" left={12} right={12} height={270} />
      <image skin={art('talk_name')} sizeGrid="0,60,0,40,0" {...name} />
      <label var="sayerName" {...name} x={68} width={250} {...speaker} />
      <label var="sayContentLabel" left={52} right={52} y={56} height={160} {...speech} />
      <box var="hint" right={44} y={218} width={160} height={36} mouseThrough>
        <label
          text="点击继续"
          width={126}
          height={36}
          align="right"
          valign="middle"
          fontSize={size.small}
          color={text.normal}
        />
        <image var="hintArrow" skin={art('talk_next')} x={134} y={8} width={22} height={22} />
      </box>
    </box>
    <SecondaryButton var="leaveBtn" label="跳 过" right={24} top={120} width={128} height={56} />
  </view>
);
