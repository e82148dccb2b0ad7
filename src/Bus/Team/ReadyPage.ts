/*
 * Shows the ready check inside the team window: the copy's name, the countdown, a card for each
 * member and the answer buttons. Clicks go straight to the presenter's `dealyReady`; the page
 * keeps no state of its own and changes when one of its methods is called.
 */
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { SureMember } from './teamItems';

type ReadyCell = CellOf<TeamViewUI['list_ready']>;

const MOST_CARDS = 4;

/** Asks whether to enter the copy now, and shows who is ready. */
export class ReadyPage {
  constructor(
    private readonly ui: TeamViewUI,
    presenter: TeamModule,
  ) {
    const { list_ready, btn_agree, btn_refuse, btn_refuseOnly } = ui;
    cellsOf(list_ready, { draw: drawCard });
    EngineUtil.bindClickEvent(btn_agree, () => void presenter.dealyReady(true));
    for (const button of [btn_refuse, btn_refuseOnly]) {
      EngineUtil.bindClickEvent(button, () => void presenter.dealyReady(false));
    }
  }

  /**
   * Sets the name between two fixed texts. The name comes first because the positions depend on
   * its width: widths of 60, 100 and 40 put the name at 60, the end at 160 and make the box 200
   * wide.
   */
  showCopy(name: string): void {
    const { box_tip, txt_tipStart, txt_copy, txt_tipEnd } = this.ui;
    txt_copy.text = name;
    txt_copy.x = txt_tipStart.width;
    txt_tipEnd.x = txt_copy.x + txt_copy.width;
    box_tip.width = txt_tipEnd.x + txt_tipEnd.width;
  }

  update(secondsLeft: number, members: readonly SureMember[]): void {
    const { txt_seconds, list_ready } = this.ui;
    // A negative number means that no countdown is known yet; 0 is still shown.
    txt_seconds.text = secondsLeft < 0 ? '' : String(secondsLeft);
    EngineUtil.resetListWidth(members.length, list_ready, MOST_CARDS);
    list_ready.array = members;
  }

  /**
   * After an answer a lone refuse button replaces the pair, so a player who has agreed can still
   * back out.
   */
  showButtons(hasAnswered: boolean): void {
    const { btn_agree, btn_refuse, btn_refuseOnly } = this.ui;
    btn_refuseOnly.visible = hasAnswered;
    btn_agree.visible = !hasAnswered;
    btn_refuse.visible = !hasAnswered;
  }
}

function drawCard(card: ReadyCell, { nickName, power, icon, isSure, isCaptain }: SureMember): void {
  card.head.skin = icon ?? TeamConst.defaultHeadIcon;
  card.name.text = nickName;
  card.power.text = String(power);
  card.ready.visible = isSure;
  card.captain.visible = isCaptain;
}
