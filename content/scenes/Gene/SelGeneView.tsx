/*
 * Lays out a gene picker with two tabs above one list. box_access covers part of the list's area
 * and starts hidden; it holds the note for an empty bag and a list of entries to show instead. The
 * row template is built for 596, the list's own width, so change both numbers together.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';
import { geneRow, TabButton } from './parts';

/**
 * Row template for list_access. The frame is 52 high in a 58 high row, which makes a gap of 6
 * without any spaceY. Three rows take 174 of the list's 192; a fourth would not fit.
 */
const way = (
  <box width={360} height={58}>
    <image {...frame('input')} width={360} height={52} />
    <label
      name="name"
      width={360}
      height={52}
      align="center"
      valign="middle"
      fontSize={size.normal}
      color={text.green}
      underline
    />
  </box>
);

/** Lists the bag's genes for a slot. */
export default (
  <view {...screen}>
    <PopUp title="选择基因" height={960}>
      <TabButton name="btn_proprietary" label="专属基因" x={6} width={296} />
      <TabButton name="btn_general" label="通用基因" x={310} width={296} />
      <image {...frame('inset')} y={74} width={612} height={790} alpha={0.6} />
      <list
        var="list_gene"
        x={8}
        y={84}
        width={596}
        height={770}
        repeatX={1}
        spaceY={2}
        vScrollBarSkin=""
        itemRender={geneRow(596)}
      />
      <box var="box_access" y={250} width={612} height={400} visible={false}>
        <image skin="uiRes/gene/stage_1.png" centerX={0} alpha={0.35} />
        <label
          text="背包里没有可吸收的基因"
          y={112}
          width={612}
          align="center"
          fontSize={size.normal}
          color={text.dim}
        />
        <label
          var="txt_access"
          y={164}
          width={612}
          align="center"
          fontSize={size.normal}
          bold
          color={text.amber}
          {...outlined}
        />
        <list var="list_access" x={126} y={204} width={360} height={192} repeatX={1} itemRender={way} />
      </box>
    </PopUp>
  </view>
);
