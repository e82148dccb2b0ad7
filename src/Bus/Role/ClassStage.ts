import { Ease, type Image, type Label, Tween } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';

interface ClassScreen {
  /** The node with the script that displays models. */
  readonly hero_texture: Image;
  readonly role_title: Image;
  readonly role_type: Image;
  readonly role_name: Label;
  /** Fills the gate with the class's colour. */
  readonly light: Image;
  readonly dial: Image;
}

/** Row of `cfg_general` that names a model's entrance animation. */
const ENTRANCE = 26;
const TURN_MS = 900;
const DIAL_TURN_MS = 60_000;

/** Presents a class in front of the gate: its model, light, title and attack type. */
export class ClassStage {
  private readonly turn = { yaw: 0 };

  constructor(private readonly ui: ClassScreen) {}

  open(): void {
    this.model?.show();
    D2TweenEffectUtil.spinTween(this.ui.dial, 0, DIAL_TURN_MS);
  }

  close(): void {
    Tween.clearAll(this.turn);
    Tween.clearAll(this.ui.dial);
    this.model?.hide();
  }

  /** The model turns to face the player as soon as it has loaded. */
  show({ id, describe_icon = [], attack_type = '' }: Tables['cfg_hero'], onShown?: () => void): void {
    const { role_title, role_type, role_name, light } = this.ui;
    [role_title.skin = '', role_type.skin = ''] = describe_icon;
    role_name.text = attack_type;
    light.skin = `uiRes/createRole/light_${id}.png`;
    const url = m.st.GetHeroModelRes(id);
    if (!url) return;
    this.model?.showModel(url, m.st.generalCfgItem(ENTRANCE)?.remark, () => {
      this.turnIn();
      onShown?.();
    });
  }

  private turnIn(): void {
    const { turn } = this;
    const update = () => UIModelShowScene.ins().rotateEuler(turn.yaw);
    turn.yaw = -110;
    update();
    Tween.to(turn, { yaw: 0, update }, TURN_MS, Ease.cubicOut, null, 0, true);
  }

  private get model(): UID3ModelShowComp | undefined {
    return this.ui.hero_texture.getComponent(UID3ModelShowComp);
  }
}
