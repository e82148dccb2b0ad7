/*
 * Shows the result of a neutral boss fight over a dark mask. The banner picture and `box_result`
 * share one rectangle, so the texts, lists and button use coordinates that start at the banner's
 * corner. From top to bottom they are heading, message, goods, genes and the confirm button.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { gainCell } from '#content/kit/GainCell';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { golden, middle, size, text } from '#content/kit/type';

/**
 * Centred in the 750 wide `main_box`, with 45 on each side. Moving it moves the banner and its
 * contents together.
 */
const plate = { x: 45, y: 180, width: 660, height: 640 };
/**
 * Spans the full plate so that centred text lines up with the banner.
 */
const line = { width: plate.width, ...middle };
/**
 * Settings common to both lists, which add only their own y and width.
 */
const list = { centerX: 0, height: 134, spaceX: 10, repeatY: 1, hScrollBarSkin: '', itemRender: gainCell } as const;

/** The player's damage rank on a defeated neutral boss, and the drops for it. */
export default (
  <dialog {...screen}>
    <Mask var="bg" beyond alpha={0.8} />
    <box name="main_box" width={750} height={920} centerX={0} centerY={0} mouseThrough>
      <image var="img_title" skin="uiRes/battleWin/ty_flat_win.png" sizeGrid="110,60,60,60,0" {...plate}>
        <image skin="uiRes/battleWin/img_win_01.png" x={30} y={-140} />
      </image>
      <box var="box_result" {...plate} mouseEnabled>
        <label var="txt_head" y={116} height={56} {...line} fontSize={size.title} {...golden} />
        <label var="txt_content" y={172} height={40} {...line} fontSize={size.normal} color={text.normal} />
        <list var="list_goods" {...list} y={236} width={590} />
        <list var="list_gene" {...list} y={366} width={470} />
        <PrimaryButton var="btn_ok" label="确定" y={524} width={270} height={80} centerX={0} />
      </box>
    </box>
  </dialog>
);
