/*
 * Compares a gene before and after an upgrade, with its skill, attributes and materials, below a
 * row of genes to pick from. All of that lives in all_ui, apart from none_tips, so code can switch
 * between the page and the empty note as a whole. Both main_box and all_ui start at -margin, which
 * undoes the inset of the page, and the nodes inside add margin again where they should line up
 * with it. The label txt_max lies over the area of the materials and serves a gene that needs
 * none.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { EmptyPage } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';

const width = 680;
/** Margin on both sides of the page's content. Nodes that code centres are positioned from the screen's edge. */
const margin = (screen.width - width) / 2;

/**
 * One side of the comparison. The x values end in .5 because the cell is 119 wide: 135.5 + 59.5 =
 * 195 and 495.5 + 59.5 = 555, both 180 from the arrow's centre at 375. The name is wider than the
 * cell and starts at -60 to stay centred below it. The lock starts hidden.
 */
const gene = (name: string, x: number) => (
  <GeneCell var={name} x={x} width={119}>
    <image
      name="lock"
      skin="uiRes/gene/ty_icon_lock.png"
      width={37}
      height={49}
      centerX={0}
      centerY={0}
      visible={false}
    />
    <label
      name="name"
      x={-60}
      y={148}
      width={239}
      align="center"
      fontSize={size.normal}
      color={text.bright}
      {...outlined}
    />
  </GeneCell>
);

/**
 * The icon box is 70 wide but its name has 240, so the label starts at -85: -85 + 120 = 35, the
 * middle of the icon. With the icons at 170 and 510 the names cover 85 to 325 and 425 to 665, so
 * they do not touch.
 */
const skill = (name: string, x: number) => (
  <box var={name} x={x} y={238} width={70} height={104} mouseEnabled>
    <image name="frame" skin="uiRes/gene/lab_genes_04.png" y={-7} width={70} height={84} />
    <image name="skin" x={8} y={8} width={54} height={54} />
    <label name="name" x={-85} y={80} width={240} align="center" fontSize={size.small} color={text.normal} />
  </box>
);

/**
 * Three columns start at 60, 230 and 360, and the last ends at 620, within the page. Two rows fit
 * the list, as 2 * 34 + 2 = 70 of its 72.
 */
const attribute = (
  <box width={width} height={34}>
    <label name="name" x={60} height={34} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="value" x={230} height={34} valign="middle" fontSize={size.normal} bold color={text.bright} />
    <html name="txt_html" x={360} y={3} width={260} height={30} />
  </box>
);

/**
 * Three of these fill the list exactly, as 3 * 100 + 2 * 12 = 324. The add sign and the stars
 * start hidden, and since the sign comes after the picture it covers it when shown.
 */
const material = (
  <box width={100} height={146}>
    <image name="frame" width={100} height={100} />
    <image name="skin" x={12} y={16} width={76} height={76} />
    <image name="img_add" skin="uiRes/gene/ty_icon_add.png" x={23} y={26} width={54} height={58} visible={false} />
    <Stars x={10} y={82} visible={false} />
    <label name="num" y={116} width={100} align="center" fontSize={size.small} bold {...outlined} />
    <Dot x={72} y={-2} />
  </box>
);

/** Raises the stars of a gene that the hero has absorbed. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[258, 258, 446, 494, 612, 660, 734, 782, 936]}>
      <box var="main_box" x={-margin} y={-14} width={screen.width} height={112} mouseThrough />
      <EmptyPage name="none_tips" sign="gene" text="该角色未注射可融合基因组。" />
      <box var="all_ui" x={-margin} y={122} width={screen.width} height={916} mouseThrough>
        <image {...frame('inset')} x={margin} width={width} height={130} alpha={0.7} />
        <list
          var="list_gene"
          x={margin + 14}
          y={10}
          width={width - 28}
          height={114}
          repeatY={1}
          spaceX={12}
          hScrollBarSkin=""
          itemRender={<GeneCell />}
        />
        <box y={144} width={screen.width} height={350} mouseThrough>
          {gene('gene_item', 135.5)}
          <image var="arrow" skin="uiRes/common1/btn_next.png" x={345} y={42} width={60} height={60} />
          {gene('next_gene_item', 495.5)}
          <Heading text="基因技能：" x={margin} y={184} width={width} />
          {skill('cur_skill', 170)}
          {skill('next_skill', 510)}
        </box>
        <Heading text="融合属性：" x={margin} y={494} width={width} />
        <list
          var="list_att_cur"
          x={margin}
          y={540}
          width={width}
          height={72}
          repeatX={1}
          spaceY={2}
          itemRender={attribute}
        />
        <Heading text="消耗材料：" x={margin} y={616} width={width} />
        <list
          var="list_materials"
          y={664}
          width={324}
          height={146}
          centerX={0}
          repeatY={1}
          spaceX={12}
          itemRender={material}
        />
        <AtTop var="txt_max" y={716} width={screen.width} />
        <PrimaryButton var="btn_fuse" label="进 阶" y={820} width={260} centerX={0}>
          <Dot x={232} y={-6} />
        </PrimaryButton>
        <label
          var="txt_rule"
          text="规则说明"
          right={margin + 6}
          y={842}
          fontSize={size.normal}
          color={text.amber}
          underline
          mouseEnabled
        />
      </box>
    </TabPage>
  </view>
);
