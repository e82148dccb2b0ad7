/*
 * Stacks a row of guards, a strip with a name and level, and a row of skills inside a pop-up. The
 * name and level are single labels outside the guard cells, so they describe one guard at a time
 * and must be refilled along with the skills when the selection changes. txt_noSkill lies across
 * the skill row, at 340 to 380 within 300 to 440, and suits only an empty list.
 */
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The ring covers the whole cell, is drawn last and is not hidden here, so the code that fills a
 * cell has to set its visibility for selected and unselected guards alike. Five cells fill the
 * list: 5 * 108 = 540.
 */
const monster = (
  <box width={108} height={108}>
    <image skin="uiRes/headicon/ty_quality_red.png" x={4} y={4} width={100} height={100} />
    <image name="head" x={13} y={13} width={82} height={82} />
    <image name="select" skin="uiRes/barrier/ring.png" width={108} height={108} />
  </box>
);

/**
 * The frame is centred, (142 - 100) / 2 = 21, and the icon sits 9 inside it. Four cells take 4 *
 * 142 + 3 * 14 = 610 of 612; a fifth has to scroll.
 */
const skill = (
  <box width={142} height={140}>
    <image skin="uiRes/headicon/ty_quality_white.png" x={21} width={100} height={100} />
    <image name="icon" x={30} y={9} width={82} height={82} />
    <label
      name="name"
      y={106}
      width={142}
      height={30}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      color={text.normal}
      {...outlined}
    />
  </box>
);

/** The layer's guards and their skills. */
export default (
  <view {...screen}>
    <PopUp title="守卫情报" height={600}>
      <list
        var="list_monster"
        y={10}
        width={540}
        height={108}
        centerX={0}
        repeatY={1}
        hScrollBarSkin=""
        itemRender={monster}
      />
      <image {...frame('inset')} y={134} width={612} height={84} alpha={0.6} />
      <label
        var="txt_name"
        x={24}
        y={134}
        width={400}
        height={84}
        valign="middle"
        overflow="shrink"
        fontSize={size.large}
        bold
        color={text.bright}
      />
      <label
        var="txt_level"
        x={430}
        y={134}
        width={158}
        height={84}
        align="right"
        valign="middle"
        fontSize={size.normal}
        color={text.amber}
      />
      <Heading text="技能" y={240} width={612} />
      <list
        var="list_skill"
        y={300}
        width={612}
        height={140}
        repeatY={1}
        spaceX={14}
        hScrollBarSkin=""
        itemRender={skill}
      />
      <label
        var="txt_noSkill"
        text="只会普通攻击"
        y={340}
        width={612}
        height={40}
        {...middle}
        fontSize={size.normal}
        color={text.dim}
      />
      <label
        var="txt_hint"
        text="点击技能查看说明"
        y={456}
        width={612}
        height={32}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
    </PopUp>
  </view>
);
