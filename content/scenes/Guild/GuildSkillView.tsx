/*
 * Builds the popup where one hero technology is picked from a strip and levelled up. The layout
 * holds no logic: nodes with a var are the handles through which a controller fills in texts,
 * icons and visibility. From top to bottom it runs from an empty holder for heroes, through the
 * selectable strip, to the details of one technology, with current values left of the arrow and
 * next values right of it. The red notice and the cost row take nearly the same strip (y 610 and
 * 604), so showing both at once makes them overlap.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { contributionIcon, goldIcon, Help } from './parts';

/**
 * Edge of a square cell, shared by the cell, its frames and the height of skill_list, so the strip
 * stays as tall as its cells. With a gap of 5, six cells take 6 * 92 + 5 * 5 = 577 of the list's
 * 580; a seventh has to be scrolled to.
 */
const side = 92;

/**
 * Template that skill_list repeats, which is why its parts carry a name to be looked up within one
 * cell, not a var that stands for one node in the view. Later children are drawn over earlier
 * ones, so the selection frame and the dot come last. Both start hidden and have to be switched on
 * per cell.
 */
const technology = (
  <box width={side} height={side}>
    <image skin="uiRes/common2/ty_lab_quality.png" sizeGrid="12,12,12,12,0" width={side} height={side} />
    <image name="lock" skin="uiRes/common1/icon_lock.png" width={44} height={44} centerX={0} centerY={0} />
    <image name="skill_icon" width={66} height={66} x={13} y={4} />
    <label
      name="skill_lv"
      y={66}
      width={side}
      height={24}
      {...middle}
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <image
      name="img_select"
      skin="uiRes/common2/ty_clip_select_01.png"
      sizeGrid="12,12,12,12,0"
      width={side}
      height={side}
      visible={false}
    />
    <image name="skill_dot" skin="uiRes/common1/dot.png" x={side - 26} y={-4} visible={false} />
  </box>
);

/**
 * Shared look of the four attribute labels; colour is left out because current values are bright
 * and next ones green. The width of 240 ends the left column at 30 + 240 = 270, clear of the arrow
 * at 286, while the right column starts at 340. The const assertion keeps 'middle' a literal type
 * instead of widening it to string.
 */
const attribute = { width: 240, height: 40, valign: 'middle', fontSize: size.normal } as const;

/** The research centre, with each hero's technologies. */
export default (
  <view {...screen}>
    <PopUp title="研发中心" height={960}>
      <box var="role_parent" x={8} y={0} width={530} height={112} mouseThrough />
      <Help x={562} y={30} />
      <image {...frame('inset')} y={126} width={612} height={144} alpha={0.7} />
      <list
        var="skill_list"
        x={16}
        y={152}
        width={580}
        height={side}
        repeatY={1}
        spaceX={5}
        selectEnable
        hScrollBarSkin=""
        itemRender={technology}
      />

      <image {...frame('inset')} y={286} width={612} height={396} alpha={0.7} />
      <image skin="uiRes/common2/ty_lab_quality.png" sizeGrid="12,12,12,12,0" x={30} y={312} width={130} height={130} />
      <image var="icon_skill" x={40} y={322} width={110} height={110} />
      <label
        var="skill_name"
        x={190}
        y={350}
        width={400}
        height={50}
        valign="middle"
        fontSize={30}
        bold
        color={text.amber}
        {...outlined}
      />
      <label text="当前等级" x={30} y={462} width={250} height={36} valign="middle" fontSize={22} color={text.dim} />
      <label text="下一等级" x={340} y={462} width={250} height={36} valign="middle" fontSize={22} color={text.dim} />
      <image skin="uiRes/common2/ty_btn_arrow_01.png" x={286} y={504} width={36} height={36} />
      <label var="label_attr1" x={30} y={502} {...attribute} color={text.bright} />
      <label var="label_next_attr1" x={340} y={502} {...attribute} color={text.green} />
      <label var="label_attr2" x={30} y={546} {...attribute} color={text.bright} />
      <label var="label_next_attr2" x={340} y={546} {...attribute} color={text.green} />
      <label var="notice" y={610} width={612} height={48} {...middle} fontSize={size.normal} color={text.red} />
      <box var="consume" y={604} width={612} height={56} mouseThrough>
        <label text="消耗" x={30} width={70} height={56} valign="middle" fontSize={22} color={text.dim} />
        <image skin={contributionIcon} x={110} y={6} width={44} height={44} />
        <html var="dedication_num" x={162} y={14} width={187} height={30} />
        <image skin={goldIcon} x={390} y={6} width={44} height={44} />
        <label var="gold_num" x={442} height={56} valign="middle" fontSize={26} bold color={text.bright} />
      </box>

      <SecondaryButton var="btn_hall_up" label="升级研发中心" x={30} y={720} width={262} height={80}>
        <Dot var="up_dot" x={236} y={-8} />
      </SecondaryButton>
      <box x={320} y={720} width={262} height={80} mouseThrough>
        <PrimaryButton
          var="btn_skill_up"
          label="升 级"
          x={131}
          y={40}
          anchorX={0.5}
          anchorY={0.5}
          width={262}
          height={80}
          scripts={[{ runtime: 'Bus/Common/ButtonLongPress' }]}
        />
      </box>
      <label
        text="长按可连续升级"
        x={320}
        y={806}
        width={262}
        height={30}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
    </PopUp>
  </view>
);
