/*
 * Shows a gene in a window over a mask, with its effect, skill type and attributes, and one button
 * to confirm. The captions are fixed text, and code fills the nodes beside or below them through
 * their vars. The effect text has room from 334 to 430, just short of the next caption at 448, so
 * a longer text would run into it.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { outlined, size, text } from '#content/kit/type';

/**
 * Used for the window and its panel, which must stay equal. The button ends at 646 + 70 = 716, 20
 * above the edge.
 */
const height = 736;
/**
 * Style that the three captions share, spread into their labels so that they change together.
 */
const caption = { fontSize: size.normal, bold: true, color: text.amber } as const;

/**
 * Two columns fill the list exactly, as 2 * 230 + 10 = 470, and two rows take 76 of its 78, so
 * four attributes are visible.
 */
const attribute = (
  <box width={230} height={38}>
    <label name="name" height={38} valign="middle" fontSize={size.normal} color={text.normal} />
    <label name="value" x={112} height={38} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/** Announces a newly gained gene. */
export default (
  <scene {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="content_box" {...pivoted} x={375} y={667} width={560} height={height} mouseEnabled>
        <image {...frame('panel')} width={560} height={height} />
        <Title text="获得新基因" width={400} y={-20} />
        <box var="gene_item" x={214} y={52} width={132} height={158}>
          <GeneCell name="gene" y={10} width={132} />
        </box>
        <label
          var="title"
          y={230}
          width={560}
          align="center"
          fontSize={size.title}
          bold
          color={text.bright}
          {...outlined}
        />
        <image {...frame('inset')} x={30} y={284} width={500} height={320} alpha={0.6} />
        <label text="基因效果：" x={50} y={300} {...caption} />
        <html var="des" x={50} y={334} width={450} height={96} />
        <label text="技能类型：" x={50} y={448} {...caption} />
        <label var="skill_type" x={176} y={448} fontSize={size.normal} color={text.bright} />
        <label text="等级属性：" x={50} y={486} {...caption} />
        <list var="list_att" x={50} y={520} width={470} height={78} repeatX={2} spaceX={10} itemRender={attribute} />
        <label
          text="注射基因可获得对应强力技能"
          y={616}
          width={560}
          align="center"
          fontSize={size.small}
          color={text.normal}
        />
        <PrimaryButton var="btn_sure" label="确 定" centerX={0} y={646} width={230} height={70} />
      </box>
    </box>
  </scene>
);
