import { type DisplayNode, type Label, NodeEvent } from '#engine';
import { ResConfig } from '../../../src/config/ResConfig';
import { LabelType, LayerType, UIPanel } from '../../../src/ui';
import { AniViewUI } from '../../../src/ui/scenes/TestViews/AniViewUI';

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
    const play = () => {
      m.ueMgr.show(effect.id, place);
    };
    if (effect.loop) play();
    cell.offAllCaller(this).on(NodeEvent.CLICK, this, play);
  }
}
