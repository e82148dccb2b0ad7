/*
 * Lays out the main gene page: a background, the hero model, a scrolling panel of seven slots
 * above it, and a bottom bar with mutation rate, rules and talent buttons. Order in the tree is
 * drawing order, so the model must come before the panel to stay behind the slots. The panel runs
 * from y 216 to 1084, where the bar begins. The rules icon and its label are separate mouse
 * targets, so both need a click handler.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { GeneCell } from '#content/kit/GeneCell';
import { ModelView } from '#content/kit/ModelView';
import { everywhere, screen } from '#content/kit/place';
import { TallBox } from '#content/kit/stretch';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The map at the end passes these values, not their positions, to slot, so they decide the item
 * names, the side and the height. Keep them consecutive from 0.
 */
const slots = [0, 1, 2, 3, 4, 5, 6];
const slotWidth = 120;
/** Vertical distance between slots. They are staggered on both sides of the strand, so that all seven are visible. */
const step = 106;
/**
 * Left edges of the two columns. They mirror each other on the 750 wide page: 92 is free on the
 * left, and 750 - 538 - 120 = 92 on the right.
 */
const sides = [92, 538];

/**
 * Builds one slot with the line that joins it to the middle. The line comes first so that the cell
 * covers its end, which reaches 10 under the cell on either side: 202 to 342 on the left, 400 to
 * 548 on the right. For index 3 the cell is item3 at x 538, y 12 + 3 × 106 = 330, with its line at
 * y 401.
 */
const slot = (index: number) => {
  const isLeft = index % 2 === 0;
  const y = 12 + index * step;
  return (
    <>
      <image
        skin="uiRes/common1/line.png"
        x={isLeft ? sides[0]! + slotWidth - 10 : 400}
        y={y + 71}
        width={isLeft ? 140 : sides[1]! - 390}
        alpha={0.6}
      />
      <GeneCell var={`item${index}`} x={isLeft ? sides[0] : sides[1]} y={y} width={slotWidth}>
        <image name="widget" skin="uiRes/gene/mark.png" x={2} y={6} width={34} height={34} visible={false} />
        <label
          name="grade"
          x={-25}
          y={146}
          width={170}
          align="center"
          fontSize={size.small}
          color="#BFE8FF"
          {...outlined}
        />
        <label
          name="name"
          x={-25}
          y={172}
          width={170}
          align="center"
          fontSize={size.small}
          color="#BFE8FF"
          {...outlined}
        />
      </GeneCell>
    </>
  );
};

/** A hero's absorbed genes, arranged around a DNA strand. */
export default (
  <view {...screen}>
    <image name="bg" skin="uiRes/imgs/img_gene_bg.png" minWidth={960} {...everywhere} centerX={0} />
    <TallBox stretchAt={[210, 1084]}>
      <ModelView
        name="box_render"
        x={-175}
        y={148}
        width={1100}
        height={1100}
        camera={{ place: [0, 1.2, 7.5], field: 30 }}
      />
      <panel var="gene_boxs" y={216} width={750} height={868} vScrollBarSkin="">
        {slots.map(slot)}
      </panel>
      <image {...frame('panel')} x={0} y={1084} width={750} height={120} />
      <SecondaryButton var="btn_mutation" x={34} y={1106} width={230} height={76} mouseEnabled>
        <label text="变异率" x={28} height={72} valign="middle" fontSize={size.normal} color={text.normal} />
        <label name="value" x={116} width={96} height={72} {...middle} fontSize={size.large} bold color={text.amber} />
      </SecondaryButton>
      <image var="rule_tips" skin="uiRes/common1/btn_help.png" x={290} y={1124} width={40} height={40} mouseEnabled />
      <label
        var="rule_tips_label"
        text="规则说明"
        x={336}
        y={1124}
        height={40}
        valign="middle"
        fontSize={size.normal}
        color={text.amber}
        underline
        mouseEnabled
      />
      <PrimaryButton var="talent" label="基因天赋" x={486} y={1106} width={230} height={76} />
    </TallBox>
  </view>
);
