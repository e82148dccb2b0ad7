/*
 * Lists the rows of cfg_uecontrol, with a cell for each effect. Looping effects start when
 * drawEffect fills their cell; a tap goes to play(), which shows the others in the middle of the
 * view. The scene transition is an exception in both places, as its door has to be led through
 * several states.
 */
import type { Animator } from '#d3';
import { timer } from '#engine';
import { LabelType, LayerType, UEConst, UIPanel } from '#src/ui';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { AniViewUI } from '#src/ui/scenes/TestViews/AniViewUI';

const STATE_TIME = 800;
const MIDDLE = { x: 375, y: 600 };

type Effect = Tables['cfg_uecontrol'];

/** Shows every effect of the data. Looping ones play while their cell is visible, the others on a tap. */
export class EffectPage extends UIPanel<AniViewUI> {
  static readonly _name = 'EffectPage';
  static readonly ress = AniViewUI.ress;

  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new AniViewUI();
    const { effects } = this.ui;
    cellsOf(effects, { draw: drawEffect, tap: (effect) => this.play(effect) });
    effects.array = [...m.st.table.cfg_uecontrol.rows.values()];
  }

  private play({ id, loop }: Effect): void {
    // This test comes first, so the door runs whatever its loop setting says. A tap on another
    // looping effect does nothing.
    if (id === UEConst.UE_TRANS_SCENE) this.playDoor(id);
    else if (!loop) m.ueMgr.show(id, this.ui, MIDDLE);
  }

  /** Closes the door over the screen, turns its lock and opens it. */
  private playDoor(id: number): void {
    const states = ['jiqimen_guangbi', 'jiqimen_xuanzhuan', 'jiqimen_kaiqi'];
    // Runs four times: the first three calls each take a state and schedule the next, and the
    // fourth finds the list empty and hides the effect, 2400 after the start.
    const play = (animator: Animator | undefined): void => {
      const state = states.shift();
      if (state) animator?.play(state);
      else m.ueMgr.hide(id, this.ui);
      if (state) timer.once(STATE_TIME, this, play, [animator]);
    };
    m.ueMgr.show(id, this.ui, { x: 375, y: 667 }, null, { animator: play });
  }
}

function drawEffect({ place, name }: CellOf<AniViewUI['effects']>, { id, zh, loop }: Effect): void {
  name.text = `${id} ${zh ?? ''}`;
  // A cell can be filled again for another row, and the effect of the row before would otherwise
  // stay in it.
  m.ueMgr.removeAll(place);
  if (loop && id !== UEConst.UE_TRANS_SCENE) m.ueMgr.show(id, place);
}
