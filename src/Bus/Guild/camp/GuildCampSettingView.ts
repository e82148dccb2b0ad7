import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampSettingViewUI } from '#src/ui/scenes/Guild/GuildCampSettingViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const settings = ['auto_enter', 'auto_accept'] as const;
type Setting = (typeof settings)[number];

/** The settings for entering the camp and accepting invitations automatically. */
export class GuildCampSettingView extends UIPanel<GuildCampSettingViewUI> {
  static readonly _name = 'GuildCampSettingView';
  static readonly ress = GuildCampSettingViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildCampSettingViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    for (const setting of settings) {
      const box = this.ui[setting].getComponent(CheckBoxComp);
      if (box) box.checkCb = (isOn) => void this.change(setting, Number(isOn));
    }
  }

  override afterShow(): void {
    this.showStored();
  }

  /** The boxes show only what the server has confirmed. */
  private showStored(): void {
    for (const setting of settings) {
      this.ui[setting].getComponent(CheckBoxComp)?.setCheckShow(m.guild_m.state.camp?.[setting] === 1);
    }
  }

  private async change(setting: Setting, flag: number): Promise<void> {
    const { model } = m.guild_m;
    this.showStored();
    const reply = await (setting === 'auto_enter' ? model.reqCampAutoEnter(flag) : model.reqCampAutoAccept(flag));
    if (reply && m.guild_m.state.camp) m.guild_m.state.camp[setting] = flag;
    this.showStored();
  }
}
