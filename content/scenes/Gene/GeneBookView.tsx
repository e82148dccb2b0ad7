/*
 * Offers two tabs, a sideways row of classes with an arrow at either end, a progress line and a
 * long list of genes for the chosen class. The upper part has fixed positions, while the gene list
 * and its backdrop are anchored to top and bottom, so they take up whatever height the page has.
 * ListSign refers to list_gene by its string and must follow if that var is renamed.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { growing } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { Rules, TabButton } from './parts';

const width = 680;

/**
 * Five of these fill the class row exactly, as 5 * 104 + 4 * 10 = 560. A wider cell would cut off
 * the fifth.
 */
const heroClass = (
  <box width={104} height={130}>
    <image skin="uiRes/headicon/ty_quality_white.png" x={4} y={4} width={96} height={96} />
    <image name="skin" x={11} y={11} width={82} height={82} />
    <image name="_selected" skin="uiRes/popup/select.png" x={2} y={2} width={100} height={100} />
    <label name="name" y={102} width={104} height={26} {...middle} fontSize={size.small} color={text.bright} />
    <Dot x={78} y={-2} />
  </box>
);

/**
 * The mask box comes after the picture and the texts and covers the whole row, so while it is
 * visible it dims them and takes the clicks meant for the picture. The shade inside it ignores the
 * mouse and leaves that to the box. The dot comes last and stays bright even on a locked row.
 */
const gene = (
  <box width={660} height={112}>
    <image {...frame('row')} width={660} height={106} />
    <image name="frame" skin="uiRes/gene/lab_genes_04.png" x={22} y={6} width={79} height={94} />
    <image name="skin" x={27} y={19} width={68} height={68} mouseEnabled />
    <label name="name" x={126} y={18} fontSize={size.large} bold color={text.bright} {...outlined} />
    <label name="dec" x={126} y={62} width={516} overflow="shrink" fontSize={size.small} color={text.normal} />
    <box name="mask" width={660} height={106} mouseEnabled>
      <Mask mouseEnabled={false} alpha={0.28} />
      <image name="lock" skin="uiRes/gene/ty_icon_lock.png" x={41} y={25} />
      <label
        name="limit"
        x={260}
        y={20}
        width={376}
        align="right"
        overflow="shrink"
        fontSize={size.small}
        bold
        color={text.amber}
        {...outlined}
      />
    </box>
    <Dot x={630} y={-4} />
  </box>
);

/**
 * Both arrows use the same picture. The left one is mirrored with scaleX -1, which flips it about
 * the pivot that pivoted sets, so x can be counted alike from both edges: 28 on the left and 680 -
 * 28 = 652 on the right.
 */
const arrow = { skin: 'uiRes/common2/ty_btn_arrow_01.png', ...pivoted, y: 144, width: 48, height: 48 } as const;

/** The gene book, by class. */
export default (
  <view {...screen}>
    <TabPage>
      <TabButton name="btn_own" label="已有职业" x={0} width={250} />
      <TabButton name="btn_other" label="其他职业" x={258} width={250} />
      <Rules name="btn_rule" right={0} y={8} />
      <image {...frame('inset')} y={72} width={width} height={146} alpha={0.7} />
      <button var="btn_left" {...arrow} x={28} scaleX={-1} />
      <list
        var="list_role"
        x={60}
        y={80}
        width={560}
        height={130}
        repeatY={1}
        spaceX={10}
        hScrollBarSkin=""
        itemRender={heroClass}
      />
      <button var="btn_right" {...arrow} x={width - 28} />
      <label
        var="txt_progress"
        y={226}
        width={width}
        height={40}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <image {...frame('inset')} left={0} right={0} top={270} bottom={0} alpha={0.6} />
      <ListSign list="list_gene" sign="gene" />
      <list
        var="list_gene"
        x={10}
        top={280}
        bottom={8}
        width={660}
        repeatX={1}
        spaceY={4}
        vScrollBarSkin=""
        cellGrowth={1.5}
        itemRender={growing(gene)}
      />
    </TabPage>
  </view>
);
