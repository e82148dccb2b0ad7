import type { Animator } from '#d3';
import { type DisplayNode, type Label, NodeEvent, timer } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { LabelType, LayerType, UEConst, UIPanel } from '#src/ui';
import { AniViewUI } from '#src/ui/scenes/TestViews/AniViewUI';

const STATE_TIME = 800;
const MIDDLE = { x: 375, y: 600 };

type Effect = Tables['cfg_uecontrol'];

/** Every effect of the data. One that loops plays as long as its cell shows, any other at a tap. */
export class EffectPage extends UIPanel<AniViewUI> {
  static readonly _name = 'EffectPage';
  static readonly ress = ['Scenes/TestViews/AniView.scene', ResConfig.engineUIRes.atlas.common1];

  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new AniViewUI();
    const { effects } = this.ui;
    effects.renderHandler = (cell: DisplayNode, index: number) => this.draw(cell, effects.getItem(index) as Effect);
    effects.array = [...m.st.table.cfg_uecontrol.rows.values()];
  }

  private draw(cell: DisplayNode, effect: Effect): void {
    const place = cell.getChildByName('place')!;
    const name = cell.getChildByName('name') as Label;
    name.text = `${effect.id} ${effect.zh ?? ''}`;
    m.ueMgr.removeAll(place);
    cell.offAllCaller(this);
    if (effect.id === UEConst.UE_TRANS_SCENE) cell.on(NodeEvent.CLICK, this, this.playDoor, [effect.id]);
    else if (effect.loop) m.ueMgr.show(effect.id, place);
    else cell.on(NodeEvent.CLICK, this, () => m.ueMgr.show(effect.id, this.ui, MIDDLE));
  }

  /** Closes the door over the screen, turns its lock and opens it. */
  private playDoor(id: number): void {
    const states = ['jiqimen_guangbi', 'jiqimen_xuanzhuan', 'jiqimen_kaiqi'];
    const play = (animator: Animator | undefined): void => {
      const state = states.shift();
      if (state) animator?.play(state);
      else m.ueMgr.hide(id, this.ui);
      if (state) timer.once(STATE_TIME, this, play, [animator]);
    };
    m.ueMgr.show(id, this.ui, { x: 375, y: 667 }, null, { animator: play });
  }
}
