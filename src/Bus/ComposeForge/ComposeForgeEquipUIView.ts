/*
 * Forge tab page for weapons: it supplies the layout and the rules text, while the shared base
 * class does the drawing and input handling.
 */
import { LanguageId } from '#src/config/LanguageId';
import { ComposeForgeEquipViewUI } from '#src/ui/scenes/ComposeForge/ComposeForgeEquipViewUI';
import { ComposeForgePage, forgePageFiles } from './ComposeForgePage';

declare global {
  interface Views {
    ComposeForgeEquipUIView: ComposeForgeEquipUIView;
  }
}

export class ComposeForgeEquipUIView extends ComposeForgePage<ComposeForgeEquipViewUI> {
  static readonly _name = 'ComposeForgeEquipUIView';
  static readonly ress = [...ComposeForgeEquipViewUI.ress, ...forgePageFiles];

  override afterInit(): void {
    this.ui = new ComposeForgeEquipViewUI();
    // Needs `this.ui` to be set first, because `bind` reads its controls at once.
    this.bind(LanguageId.FORGE_RULE_DES_3);
  }
}
