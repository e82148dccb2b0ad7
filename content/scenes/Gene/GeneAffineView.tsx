/*
 * Arranges a page from top to bottom: heroes, a strip of gene slots, the chosen slot with its
 * progress bar, two level boxes side by side, the cost and the action button. Several nodes share
 * a place and stand for different states, so code has to choose between them. The label txt_max
 * lies within the area of the cost list, and none_tips lies across the inject button. The slot
 * strip is laid out at full size and then scaled: 7 * 119 + 6 * 14 = 917, and 917 * 0.72 is about
 * 660, which fits the page with 10 on either side.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { CountBar } from '#content/kit/CountBar';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { TabPage } from '#content/kit/TabPage';
import { CheckMark } from '#content/kit/toggles';
import { middle, outlined, size, text } from '#content/kit/type';
import { HeroStrip, Rules } from './parts';

/**
 * Width of the page's content. The two level boxes rely on it too, since 330 + 20 + 330 = 680, but
 * their positions are plain numbers and do not follow a change here.
 */
const width = 680;

/** The picture has no fixed size and takes that of its skin. */
const slot = (
  <box width={119} height={142}>
    <image name="frame" width={119} height={142} />
    <image name="skin" centerX={0} centerY={0} />
    <Stars x={19} y={108} visible={false} />
    <image name="_selected" skin="uiRes/gene/lab_genes_02.png" x={-3} y={-2} width={125} height={146} />
    <Dot x={92} y={0} />
  </box>
);

/**
 * Calls CostCell as a plain function and takes just the children of its result, so that they sit
 * in a box with this cell's own name, position and size. Whatever CostCell sets on its outer node
 * is dropped. This works as long as CostCell can be called without settings and returns a node
 * with children. The light draws over the cost and shares its centre, at 75 across.
 */
const food = (
  <box width={150} height={176}>
    <box name="cost" x={13} width={124} height={138}>
      {CostCell().children}
    </box>
    <image name="light" skin="uiRes/popup/select.png" x={24} y={-1} width={102} height={102} visible={false} />
    <label name="gain" y={140} width={150} align="center" fontSize={size.small} color={text.amber} />
  </box>
);

/**
 * The name is a prefix for two vars, so "cur" gives cur_att and cur_skill, and "next" gives
 * next_att and next_skill. Code fills the labels through these, hence the narrow type. The
 * attribute text shrinks to stay within 134 + 186 = 320, inside the box's 330.
 */
const Level = ({ caption, name, x }: { caption: string; name: 'cur' | 'next'; x: number }) => (
  <box x={x} y={492} width={330} height={146}>
    <image {...frame('inset')} width={330} height={146} alpha={0.7} />
    <label text={caption} x={18} y={12} fontSize={size.normal} bold color={text.amber} />
    <label text="亲和属性：" x={18} y={54} fontSize={size.normal} color={text.normal} />
    <label var={`${name}_att`} x={134} y={54} width={186} overflow="shrink" fontSize={size.normal} color={text.green} />
    <label var={`${name}_skill`} x={18} y={96} width={300} fontSize={size.normal} color={text.green} />
  </box>
);

/** Upgrades the affinity of a hero's gene slots. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[225, 282, 436, 484, 644, 700, 900, 900]}>
      <HeroStrip />
      <image {...frame('inset')} y={104} width={width} height={118} alpha={0.7} />
      <list
        var="list_gene"
        x={10}
        y={112}
        width={917}
        height={142}
        scaleX={0.72}
        scaleY={0.72}
        repeatX={7}
        repeatY={1}
        spaceX={14}
        itemRender={slot}
      />
      <image {...frame('plate')} centerX={0} y={228} width={520} height={46} />
      <label
        var="txt_title"
        y={228}
        width={width}
        height={46}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.bright}
        {...outlined}
      />
      <GeneCell var="gene_item" x={282} y={288} width={116} />
      <SecondaryButton var="btn_overview" label="亲和总览" right={0} y={330} width={160} height={56} />
      <Rules name="btn_rule" x={0} y={334} />
      <CountBar bar="bar_exp" count="txt_exp" color={text.bright} x={60} y={442} width={560} />
      <Level caption="当前等级" name="cur" x={0} />
      <Level caption="下一等级" name="next" x={350} />
      <Heading text="注入消耗：" y={652} width={width} />
      <list var="list_cost" centerX={0} y={704} width={150} height={176} repeatY={1} spaceX={20} itemRender={food} />
      <AtTop var="txt_max" y={770} width={width} />
      <CheckMark name="check_auto" label="自动选择等级最低槽位" x={0} y={930} width={320} />
      <PrimaryButton var="btn_inject" label="注 入" x={390} y={912} width={250} height={84}>
        <Dot var="inject_dot" x={224} y={-6} />
      </PrimaryButton>
      <label
        var="none_tips"
        text="尚未注基因组"
        x={390}
        y={938}
        width={250}
        align="center"
        fontSize={size.normal}
        color={text.dim}
      />
    </TabPage>
  </view>
);
