/*
 * Lays out a page with a horizontal class list between two arrows, a row with a help icon and two
 * texts, and a goods list in two columns. The goods list is anchored to the top and bottom, so it
 * takes up the height that the fixed rows above leave. Its cells come from `goodsCell` with
 * `genes` on, which adds the second frame and icon. `gene_ness_tips` lies over that list and
 * starts hidden.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { CardName, goodsCell } from './parts';

/**
 * Size of the cell and of both its backgrounds. Five tabs with gaps of 1 take 589 of the list's
 * 592, and more have to scroll.
 */
const tab = { width: 117, height: 66 };

/**
 * The selected background covers the normal one and starts hidden, and the name comes after both
 * so that it stays readable. A name width of 101 with `CardName`'s default x of 8 leaves 8 on
 * either side of 117.
 */
const job = (
  <box {...tab}>
    <image name="bg" {...frame('tab')} {...tab} />
    <image name="seclect" {...frame('tab_on')} {...tab} visible={false} />
    <CardName width={101} height={62} />
    <Dot x={95} y={-2} />
  </box>
);

/** Sells genes and gene materials for one class at a time. */
export default (
  <view {...screen}>
    <TabPage>
      <image
        var="left_move"
        skin="uiRes/common2/ty_btn_arrow_02.png"
        {...pivoted}
        scaleX={-1}
        x={20}
        y={34}
        mouseEnabled
      />
      <list
        var="jobList"
        x={44}
        width={592}
        height={66}
        repeatY={1}
        spaceX={1}
        hScrollBarSkin=""
        selectEnable
        itemRender={job}
      />
      <image var="right_move" skin="uiRes/common2/ty_btn_arrow_01.png" {...pivoted} x={660} y={34} mouseEnabled />

      <image {...frame('plate')} x={0} y={80} width={680} height={48} alpha={0.8} />
      <image var="rule_tips" skin="uiRes/common1/btn_help.png" x={6} y={82} width={44} height={44} mouseEnabled />
      <label
        var="txt_iconHead"
        x={60}
        y={80}
        width={440}
        height={48}
        valign="middle"
        fontSize={size.small}
        color={text.normal}
      />
      <label
        var="clickEnter"
        x={520}
        y={80}
        width={140}
        height={48}
        valign="middle"
        align="right"
        fontSize={size.small}
        bold
        underline
        color={text.green}
        mouseEnabled
      />

      <list
        var="geneList"
        x={0}
        top={144}
        bottom={0}
        width={680}
        repeatX={2}
        spaceX={16}
        spaceY={12}
        vScrollBarSkin=""
        itemRender={goodsCell({ genes: true })}
      />
      <label
        var="gene_ness_tips"
        width={680}
        y={480}
        align="center"
        fontSize={size.normal}
        color={text.dim}
        visible={false}
      />
    </TabPage>
  </view>
);
