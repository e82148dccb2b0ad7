/*
 * Shows information about one boss in a popup: head, name and type at the top, a description in
 * the middle and a row of skills below. The nodes with a `var` are the handles through which the
 * content is filled in; the popup's mask and close button get theirs through `maskVar` and
 * `closeVar`.
 */
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * Skill cell, whose parts are found by `name` because the list repeats it. Four cells of 128 with
 * gaps of 32 take 608 of the list's 612.
 */
const skill = (
  <box width={128} height={136}>
    <image name="frame" width={100} height={100} x={14} />
    <image name="icon" width={92} height={92} x={18} y={4} />
    <CellName y={104} width={128} />
  </box>
);

/**
 * `descBox` has a width but no height, so a long description can grow while the panel around it
 * stays 128 high.
 */
export default (
  <view {...screen}>
    <PopUp title="首领情报" height={680} maskVar="closeBg" closeVar="closeBtn">
      <box var="bossHead" x={8} y={14} width={130} height={130}>
        <image skin="uiRes/headicon/ty_quality_red.png" width={130} height={130} />
        <image name="icon" width={108} height={108} x={11} y={11} />
      </box>
      <label var="nameL" x={160} y={30} fontSize={size.title} bold color={text.bright} />
      <label var="typeL" x={160} y={86} width={440} fontSize={size.normal} color={text.amber} />
      <image {...frame('inset')} y={164} width={612} height={160} alpha={0.6} />
      <panel x={20} y={180} width={572} height={128} vScrollBarSkin="">
        <box var="descBox" width={572} />
      </panel>
      <Heading text="首领技能" y={346} width={612} />
      <list var="skillList" y={406} width={612} height={140} spaceX={32} hScrollBarSkin="" itemRender={skill} />
    </PopUp>
  </view>
);
