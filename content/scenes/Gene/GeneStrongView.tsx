/*
 * Lays out the page where a gene is strengthened: a strip of genes, the chosen gene, its name row,
 * skill text, attribute gains, material cost and the button to confirm. The hero strip and
 * none_tips are siblings of all_ui, not children, so hiding all_ui clears the upgrade content
 * without touching either of them. Some elements share a place: txt_max starts at y 760, inside
 * the band of list_cost (712 to 850). This layout sets no visibility on them, so whatever drives
 * the page decides which is seen.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { Dot } from '#content/kit/Dot';
import { EmptyPage } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { CheckMark } from '#content/kit/toggles';
import { middle, outlined, size, text } from '#content/kit/type';
import { HeroStrip, Rules } from './parts';

/**
 * Shared by the page box, its frames, the heading and the full-width labels, so their centres fall
 * on x 340. Some fixed positions depend on it as well: gene_item starts at 282 and is 116 wide,
 * and 282 + 58 = 340. Recalculate those if this changes.
 */
const width = 680;

/**
 * Row template for list_att. Three rows fill the list exactly: 3 × 38 plus two gaps of 2 is 118,
 * the list's height. The bracket and arrow have no name because they are the same in each row; the
 * named labels take the values.
 */
const attribute = (
  <box width={600} height={38}>
    <image skin="uiRes/common1/mark.png" x={10} y={8} />
    <label name="nameStr" x={44} height={38} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="valueStr" x={230} height={38} valign="middle" fontSize={size.normal} bold color={text.bright} />
    <label text="(" x={390} height={38} valign="middle" fontSize={size.normal} color={text.green} />
    <image skin="uiRes/headicon/ty_arrow_up.png" x={402} y={8} width={22} height={22} />
    <label name="upStr" x={428} height={38} valign="middle" fontSize={size.normal} color={text.green} />
  </box>
);

/**
 * Both name and label are var names, not visible text; the caption is set later through the
 * label's var. The width in place is used three times, so that plate and text cover the whole box.
 * Boxes 1 and 2 span 10 to 310 and 370 to 670, with the arrow between them, while box 3 spans 160
 * to 520 on the same row and would overlap both.
 */
const NameBox = ({ name, label, ...place }: { name: string; label: string; x: number; width: number }) => (
  <box var={name} y={380} height={46} {...place}>
    <image {...frame('plate')} width={place.width} height={46} />
    <label
      var={label}
      width={place.width}
      height={46}
      {...middle}
      overflow="shrink"
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
  </box>
);

/** Raises the level of genes that a hero has absorbed. */
export default (
  <scene {...screen}>
    <TabPage stretchAt={[230, 230, 376, 432, 514, 656, 708, 860, 900]}>
      <HeroStrip />
      <box var="all_ui" width={width} height={1030} mouseThrough>
        <image {...frame('inset')} y={104} width={width} height={124} alpha={0.7} />
        <list
          var="list_gene"
          x={10}
          y={110}
          width={660}
          height={112}
          repeatY={1}
          spaceX={12}
          hScrollBarSkin=""
          itemRender={<GeneCell />}
        />
        <GeneCell var="gene_item" x={282} y={232} width={116} />
        <Rules name="btn_rule" right={0} y={234} />
        <NameBox name="box_name1" label="txt_name1" x={10} width={300} />
        <image var="img_next" skin="uiRes/common1/btn_next.png" x={316} y={379} width={48} height={48} />
        <NameBox name="box_name2" label="txt_name2" x={370} width={300} />
        <NameBox name="box_name3" label="txt_name3" x={160} width={360} />
        <html var="txt_skill" x={40} y={438} width={600} height={74} />
        <image {...frame('inset')} x={26} y={518} width={628} height={134} alpha={0.7} />
        <list var="list_att" x={40} y={526} width={600} height={118} repeatX={1} spaceY={2} itemRender={attribute} />
        <Heading text="消耗材料：" y={660} width={width} />
        <list var="list_cost" centerX={0} y={712} width={124} height={138} repeatY={1} itemRender={<CostCell />} />
        <AtTop var="txt_max" y={760} width={width} />
        <label var="txt_limit" y={866} width={width} align="center" fontSize={size.normal} color={text.red} />
        <CheckMark name="check_fast" label="开启快速强化" x={4} y={922} width={230} />
        <PrimaryButton var="btn_strong" label="进化" centerX={0} y={904} width={220} height={84}>
          <Dot var="strong_dot" x={194} y={-6} />
        </PrimaryButton>
      </box>
      <EmptyPage name="none_tips" sign="gene" text="该角色未注射可强化基因组。" />
    </TabPage>
  </scene>
);
