/*
 * Lists what a neutral boss can give: two lines for the ranking rewards, then gene drops, then
 * item drops. Each part is a heading with its content below, placed by fixed y values, so making
 * one part taller means moving those after it.
 */
import { gainCell } from '#content/kit/GainCell';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * `as const` keeps `valign` as the literal type 'middle' instead of a plain string when the object
 * is spread.
 */
const line = { x: 26, width: 580, height: 40, valign: 'middle', fontSize: size.normal, color: text.bright } as const;
/**
 * The height of 134 is part of the layout: the gene list runs from 204 to 338, just above the next
 * heading at 342.
 */
const list = { centerX: 0, height: 134, spaceX: 10, repeatY: 1, hScrollBarSkin: '', itemRender: gainCell } as const;

/** A neutral boss's possible drops and the rewards for the top two places. */
export default (
  <dialog {...screen}>
    <Mask var="bg" beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="奖励总览" height={620} closeVar="btn_close">
        <Heading text="排名奖励" y={0} width={612} />
        <label var="txt_content0" y={50} {...line} />
        <label var="txt_content1" y={90} {...line} />
        <Heading text="基因掉落" y={146} width={612} />
        <list var="list_gene" {...list} y={204} width={470} />
        <Heading text="道具掉落" y={342} width={612} />
        <list var="list_award" {...list} y={398} width={590} />
      </Window>
    </box>
  </dialog>
);
