/*
 * Lays out a tab page that reads from top to bottom: a row of bloodlines, the chosen one with its
 * level and description, its attributes now and after the upgrade, its skill, and the cost with
 * the upgrade button. The `stretchAt` values lie in the gaps between these sections. For example,
 * 142 falls between the first inset, which ends at 136, and the picture at 148, so a section that
 * moves needs its value moved too. `maxCostShow` and `maxLvShow` start hidden and lie over the
 * cost heading and the button row, so what is under them has to be hidden when they appear.
 */
import { captions, PrimaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The width of the page content, shared by the insets, headings and rules. The skill row is wider:
 * it starts at -35 and is 750 wide, so it reaches 35 past both edges, and an x inside it is 35
 * less when measured on the page.
 */
const width = 680;

/**
 * Five of these with four gaps of 18 take 652 of the 656 width of `bloodItemList`. The frame and
 * the icon are both centred in the 116 square. `selectFrame`, `maxL` and `redDot` start hidden and
 * come after the icon, so they draw over it.
 */
const bloodline = (
  <box width={116} height={116}>
    <image name="frame" x={3} y={3} width={110} height={110} />
    <image name="icon" x={15} y={15} width={86} height={86} />
    <image name="selectFrame" skin="uiRes/headicon/light.png" x={3} y={3} width={110} height={110} visible={false} />
    <label
      name="maxL"
      text="MAX"
      y={84}
      width={116}
      align="center"
      fontSize={size.small}
      bold
      color={text.amber}
      {...outlined}
      visible={false}
    />
    <image name="redDot" skin="uiRes/common1/dot.png" x={88} y={0} visible={false} />
  </box>
);

/**
 * The columns line up with the captions above the list, which itself starts at 60. The value now
 * is at 60 + 20 = 80, as is `txt_now`. The arrow is at 360, the same as 356 + 4 in `attr_Arrow`,
 * and the next value is at 430, the same as 356 + 74. Move a column and its caption together.
 * Three rows of 34 fit in the 104 height.
 */
const attribute = (
  <box width={560} height={34}>
    <label name="nowAttL" x={20} height={34} valign="middle" fontSize={size.normal} color={text.bright} />
    <image name="char2" skin="uiRes/common1/btn_next.png" x={300} y={3} width={28} height={28} />
    <label name="nextAttNum" x={370} height={34} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/**
 * The size of a skill: a 92 square with the name under it. The name is 150 wide and starts at (92
 * - 150) / 2 = -29, which centres it under the square. With `pre` the level moves from 28 to 43 to
 * make room for the text at 14. In the row, `skillDescBox` spans 206 to 678 and so covers the
 * place of the arrow at 355 and of `next_skillBox` at 458; the description and the next skill can
 * only be read one at a time.
 */
const skill = { width: 92, height: 134 };

/** `pre` is a text before the level. */
const Skill = ({ name, x, pre }: { name: string; x: number; pre?: boolean }) => (
  <box var={name} x={x} y={14} {...skill} mouseEnabled>
    <image skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" width={92} height={92} />
    <image name="frame" width={92} height={92} />
    <image name="icon" x={4} y={4} width={84} height={84} />
    {pre && <label name="lv_pre" text="Lv." x={14} y={66} height={26} fontSize={size.small} bold {...outlined} />}
    <label name="lv" x={pre ? 43 : 28} y={66} height={26} fontSize={size.small} bold {...outlined} />
    <label
      name="name"
      x={-29}
      y={96}
      width={150}
      height={34}
      {...middle}
      overflow="shrink"
      fontSize={size.normal}
      color={text.bright}
    />
  </box>
);

/** The bloodlines, and the next step of the chosen one. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[142, 390, 546, 546, 763, 830, 830, 880]}>
      <image {...frame('inset')} width={width} height={136} alpha={0.7} />
      <list
        var="bloodItemList"
        x={12}
        y={10}
        width={656}
        height={116}
        repeatY={1}
        spaceX={18}
        hScrollBarSkin=""
        itemRender={bloodline}
      />

      <image skin="uiRes/imgs/img_bloodline.png" y={148} width={width} height={236} />
      <box var="selectBloodItem" x={44} y={192} width={150} height={150}>
        <image name="frame" width={150} height={150} zOrder={1} />
        <image name="icon" x={15} y={15} width={120} height={120} zOrder={1} />
      </box>
      <label var="bloodName" x={244} y={208} height={44} valign="middle" fontSize={size.title} bold {...outlined} />
      <label var="dotL" text="·" x={394} y={208} height={44} valign="middle" fontSize={size.title} bold {...outlined} />
      <label var="bloodLv" x={436} y={208} height={44} valign="middle" fontSize={size.large} bold {...outlined} />
      <label
        var="bloodDesc"
        x={244}
        y={268}
        width={400}
        wordWrap
        leading={8}
        fontSize={size.normal}
        color={text.normal}
      />
      <label
        var="txt_ruleHead"
        right={62}
        y={160}
        height={44}
        valign="middle"
        fontSize={size.small}
        color={text.amber}
      />
      <button var="helpBtn" skin="uiRes/common1/btn_help.png" x={622} y={160} width={44} height={44} />

      <image {...frame('inset')} y={394} width={width} height={148} alpha={0.7} />
      <label
        var="txt_now"
        text="当前属性"
        x={80}
        y={402}
        height={32}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <box var="attr_Arrow" x={356} y={402} width={220} height={32}>
        <image skin="uiRes/common1/btn_next.png" x={4} y={2} width={28} height={28} />
        <label text="升级后" x={74} height={32} valign="middle" fontSize={size.small} color={text.dim} />
      </box>
      <list var="attList" x={60} y={438} width={560} height={104} repeatX={1} itemRender={attribute} />

      <Heading text="血脉技能" y={550} width={width} />
      <image {...frame('inset')} y={598} width={width} height={164} alpha={0.7} />
      <box x={-35} y={600} width={750} height={160} mouseThrough>
        <Skill name="skillBox" x={80} pre />
        <box var="skillDescBox" x={206} y={12} width={472} height={138}>
          <html var="descL" width={472} height={138} />
        </box>
        <image var="skill_Arrow" skin="uiRes/common1/btn_next.png" x={355} y={40} width={40} height={40} />
        <Skill name="next_skillBox" x={458} />
      </box>
      <html var="next_tip" x={120} y={764} width={440} height={60} />

      <image skin="uiRes/common1/mark.png" y={842} />
      <label
        var="txt_needMatHead"
        x={26}
        y={836}
        height={36}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <image skin="uiRes/common1/line.png" y={872} width={width} />
      <list var="costList" x={30} y={886} width={260} height={138} repeatY={1} spaceX={12} itemRender={<CostCell />} />
      <label
        var="maxCostShow"
        x={26}
        y={836}
        height={36}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
        visible={false}
      />
      <PrimaryButton
        var="upBtn"
        x={400}
        y={908}
        width={250}
        height={84}
        scripts={[{ runtime: 'Bus/Common/ButtonLongPress' }]}
      >
        <label var="upLabel" width={250} height={80} {...captions.primary} />
      </PrimaryButton>
      <label
        var="maxLvShow"
        y={934}
        width={width}
        align="center"
        fontSize={size.large}
        bold
        color={text.amber}
        {...outlined}
        visible={false}
      />
    </TabPage>
  </view>
);
