/*
 * Lets the team's fighting order be arranged in a window with three places side by side. The
 * leader's and the members' hints lie on top of each other, so code must show just one.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Three places of 192 at steps of 210 fill 420 + 192 = 612, the hint's width.
 */
const slot = { runtime: 'Bus/groupPVP/ui/GroupPVPTeamSeqHead', y: 70, width: 192, height: 280 } as const;
const hint = { y: 8, width: 612, height: 48, ...middle, fontSize: size.normal, color: text.normal } as const;

/** The order in which the player's side fights. */
export default (
  <scene {...screen}>
    <Mask />
    <Window title="出战顺序" height={570} closeVar="btn_close">
      <label var="txt_leader" text="拖动头像，调整出战顺序" {...hint} />
      <label var="txt_member" text="出战顺序由队长决定" {...hint} />
      <scene var="ui_team0" x={0} {...slot} />
      <scene var="ui_team1" x={210} {...slot} />
      <scene var="ui_team2" x={420} {...slot} />
      <PrimaryButton var="btn_do" label="确定" y={384} width={290} centerX={0} />
    </Window>
  </scene>
);
