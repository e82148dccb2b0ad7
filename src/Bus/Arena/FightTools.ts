import type { DisplayNode, Image, Label } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

type Toggle = NodeWith<{ _icon: Image; _txt: Label }>;

interface Buttons {
  readonly btn_chat: DisplayNode;
  readonly btn_simple: Toggle;
  readonly btn_assassin: Toggle;
}

/** Caption and icon of each toggle, when it is off and when it is on. */
const looks = {
  btn_simple: [
    [LanguageId.ARENA_SIMPLE_MODEL, 'icon_easy'],
    [LanguageId.ARENA_TOTAL_MODEL, 'icon_complete'],
  ],
  btn_assassin: [
    [LanguageId.ARENA_HIDE_ASSASSIN, 'icon_weapon_02'],
    [LanguageId.ARENA_SHOW_ASSASSIN, 'icon_weapon_01'],
  ],
} as const;
const toggles = ['btn_simple', 'btn_assassin'] as const;

/** The buttons of a PvP fight overlay: the chat, and two toggles that stay hidden. */
export class FightTools {
  private readonly isOn = { btn_simple: false, btn_assassin: false };

  constructor(private readonly buttons: Buttons) {
    EngineUtil.bindClickEvent(buttons.btn_chat, () => void m.main_m.openChatView(0));
    for (const name of toggles) {
      buttons[name].visible = false;
      EngineUtil.bindClickEvent(buttons[name], () => {
        this.isOn[name] = !this.isOn[name];
        this.draw();
      });
    }
  }

  draw(): void {
    for (const name of toggles) {
      const [caption, icon] = looks[name][this.isOn[name] ? 1 : 0];
      const { _txt, _icon } = childrenOf(this.buttons[name]);
      _txt.text = m.st.getLanguage(caption);
      _icon.skin = `uiRes/arena/${icon}.png`;
    }
  }
}
