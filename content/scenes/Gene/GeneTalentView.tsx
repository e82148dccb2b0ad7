/*
 * Lays out a window with a fixed header, showing the talent's picture, name and description, above
 * a scrolling list of skills. The header ends at y 150 and the list starts at 166, so a longer
 * description needs both moved.
 */
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Width of the header frame, the list and its rows. It must stay the same for all three, or the
 * rows no longer line up with the list.
 */
const width = 632;

/**
 * Row template for skill_list. The picture is inset by 8 on its 96 wide plate, giving 80. The name
 * has no width limit and active_flag starts at x 240, so a name longer than 110 runs into it. The
 * background is 6 shorter than the row, which with spaceY 4 leaves a visible gap of 10.
 */
const skill = (
  <box width={width} height={142}>
    <image {...frame('row')} width={width} height={136} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={16} y={20} width={96} height={96} />
    <image name="skin" x={24} y={28} width={80} height={80} />
    <label name="name" x={130} y={14} fontSize={size.normal} bold color={text.bright} {...outlined} />
    <label name="active_flag" x={240} y={17} fontSize={size.small} />
    <label name="unlock_lv" right={18} y={17} fontSize={size.small} color={text.amber} />
    <html name="dec" x={130} y={50} width={475} height={74} />
  </box>
);

/** The skills that a hero learns as its gene slots unlock. */
export default (
  <view {...screen}>
    <PopUp title="基因天赋" width={680} height={850}>
      <image {...frame('inset')} width={width} height={150} alpha={0.7} />
      <image var="talent_skin" skin="uiRes/headicon/head_icon.png" x={20} y={20} width={110} height={110} />
      <label var="talent_name" x={152} y={18} fontSize={size.large} bold color={text.amber} {...outlined} />
      <label var="attack_order" right={20} y={23} align="right" fontSize={size.small} color={text.green} />
      <label
        var="talent_dec"
        x={152}
        y={62}
        width={460}
        wordWrap
        leading={6}
        fontSize={size.small}
        color={text.normal}
      />
      <list
        var="skill_list"
        y={166}
        width={width}
        height={590}
        repeatX={1}
        spaceY={4}
        vScrollBarSkin=""
        itemRender={skill}
      />
    </PopUp>
  </view>
);
