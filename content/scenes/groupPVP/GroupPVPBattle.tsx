/*
 * Lays the match information over a running fight and lets touches through the scene's empty
 * areas. Each side has a panel at the top and a list of waiting fighters below it, mirrored by
 * left and right anchors.
 */
import { FightTools } from '#content/kit/FightTools';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { teamPanel } from '#content/kit/TeamPanel';
import { heavy, middle, size, text } from '#content/kit/type';
import { level } from './parts';

/**
 * Each panel is an empty scene here; the runtime class named in it supplies the behaviour. The top
 * value follows the spread, so it wins over one from teamPanel.
 */
const side = { runtime: 'Bus/groupPVP/ui/GroupPVPBattleRoleList', ...teamPanel, top: 8 } as const;

/**
 * Both lists share this template, so its children have names, not vars.
 */
const waiting = (
  <box width={96} height={108}>
    <image skin="uiRes/headicon/ty_quality_white.png" x={6} y={14} width={84} height={84} />
    <image name="head" x={13} y={21} width={70} height={70} />
    <image name="img_rd" skin="uiRes/groupPVP/tab_roleIndex_0.png" width={54} height={30} />
    <label name="txt_rd" width={50} height={30} {...level} fontSize={size.small} />
    <image {...frame('amount')} x={23} y={84} width={50} height={24} />
    <label name="lv" x={23} y={84} width={50} height={24} {...level} fontSize={size.small} />
  </box>
);
/**
 * The width holds two waiting fighters: 2 * 96 + 6 = 198.
 */
const bench = { top: 136, width: 198, height: 108, repeatY: 1, spaceX: 6, itemRender: waiting };

/** The bout overlay: current fighters at the top, waiting ones below them, and the timer. */
export default (
  <scene {...screen} mouseThrough>
    <list var="list_left" left={8} {...bench} />
    <list var="list_right" right={8} {...bench} />
    <scene var="ui_left" {...side} left={4} />
    <scene var="ui_right" {...side} right={4} />
    <box var="box_time" width={200} height={48} centerX={0} top={144}>
      <image {...frame('plate')} width={200} height={48} />
      <label var="txt_time" width={200} height={48} {...middle} fontSize={32} {...heavy} color={text.amber} />
    </box>
    <FightTools />
  </scene>
);
